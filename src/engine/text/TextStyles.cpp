/*
 * Keeps the named text styles in a map that is filled from JSON on the first Find() and emptied
 * when static state is reset, after which the next Find() loads again.
 */
#include "engine/text/TextStyles.h"

#include <map>
#include <nlohmann/json.hpp>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/JsonText.h"
#include "engine/core/StaticState.h"
#include "engine/resources/Resources.h"

namespace Quorlan::Engine::TextStyles {

namespace {

struct State {
    std::map<std::string, TextStyle, std::less<>> styles;
    bool isLoaded = false;
};

State s_state;
const StaticState::Registration s_resetTextStyles(StaticState::Lifetime::Process, "text styles",
                                                  [] { s_state = State{}; });

void Load() {
    // Set before reading, because a style with "like" calls Find() while this still runs and would
    // otherwise load again without end. Such a style sees only those stored before it.
    s_state.isLoaded = true;
    const std::string text = Resources::ReadText("fonts", "styles").value_or("{}");
    FieldReader plain;
    std::string name;
    try {
        const Json styles = ReadJson<Json>(text);
        for (const auto& [key, value] : styles.items()) {
            name = key;
            TextStyle style;
            ReadField(style, value, plain);
            s_state.styles[name] = style;
        }
    } catch (const std::exception& problem) {
        DeveloperErrors::Report("styles.json: \"" + name + "\": " + problem.what());
    }
}

}  // namespace

// The pointer leads into the map and holds until the state is reset.
const TextStyle* Find(std::string_view name) {
    if (!s_state.isLoaded) Load();
    const auto found = s_state.styles.find(name);
    return found == s_state.styles.end() ? nullptr : &found->second;
}

}  // namespace Quorlan::Engine::TextStyles
