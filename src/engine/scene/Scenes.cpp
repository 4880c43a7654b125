#include "engine/scene/Scenes.h"

#include <memory>
#include <nlohmann/json.hpp>
#include <string>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/JsonText.h"
#include "engine/resources/Resources.h"
#include "engine/scene/TemplateBuilder.h"
#include "engine/scene/TemplateMerge.h"
#include "engine/scene/Templates.h"

namespace Quorlan::Engine::Scenes {

bool Exists(std::string_view name) {
    return Resources::FindPath("scenes", name).has_value();
}

bool Build(std::string_view name) {
    const std::string text = Resources::ReadText("scenes", name).value_or("");
    try {
        // The whole scene is one template while it is built, so that its parts can refer to each other.
        const Json scene = Templates::Merge({{"children", ReadJson<Json>(text)}});
        std::unique_ptr<SceneObject> holder(TemplateBuilder(std::string(name), scene).Build(""));
        TemplateBuilder::EnterWorldWithout(std::move(holder));
        return true;
    } catch (const std::exception& error) {
        DeveloperErrors::Report("scenes/" + std::string(name) + ".json: " + error.what());
        return false;
    }
}

}  // namespace Quorlan::Engine::Scenes
