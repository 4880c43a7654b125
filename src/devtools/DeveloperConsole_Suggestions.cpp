/*
 * Works out what could complete the typed line, and puts the chosen name into it.
 * FindAllGameObjects keeps a list of object names that is renewed only now and then, and
 * FindSuggestions picks objects, components or members by how many dots have been typed. The lists
 * go through Suggest into m_suggestions, from which SelectedIn and ApplyAutocompleteText take the
 * chosen name. FindSuggestions has to run after the text changes and before a name is applied,
 * since it also brings the window index back into range.
 */
#include <algorithm>

#include "devtools/ConsoleClass.h"
#include "devtools/DeveloperConsole.h"
#include "engine/core/Time.h"
#include "engine/scene/World.h"
#include "framework/StringUtils.h"

namespace Quorlan::Velmora {

namespace {

/// To look at every object takes long.
constexpr float k_findObjectsFrequency = 5;

bool StartsWith(const std::string& name, const std::string& start) {
    using Framework::StringUtils::ToLower;
    return ToLower(name).starts_with(ToLower(start));
}

}  // namespace

void DeveloperConsole::FindAllGameObjects() {
    // The countdown starts at 0, so the first call searches at once. Unscaled time keeps it
    // running while the game's own time stands still.
    m_untilObjectsAreFound -= Engine::Time::UnscaledDelta();
    if (m_untilObjectsAreFound > 0) return;
    m_untilObjectsAreFound = k_findObjectsFrequency;
    m_gameObjectNames.clear();
    // Of all others there is nothing to say.
    for (const Engine::Component* component : Engine::World::FindAll<Engine::Component>()) {
        const std::string& name = component->Object().Name();
        // Objects may share a name, which is listed once.
        if (ConsoleClass::Find(*component) &&
            std::ranges::find(m_gameObjectNames, name) == m_gameObjectNames.end())
            m_gameObjectNames.push_back(name);
    }
}

void DeveloperConsole::Suggest(const char* title, std::vector<std::string> names) {
    // Empty lists are dropped here, so whatever stands in m_suggestions has at least one name.
    // SelectedIn relies on that when it subtracts 1 from the size.
    if (!names.empty()) m_suggestions.push_back({title, std::move(names)});
}

void DeveloperConsole::FindSuggestions() {
    m_suggestions.clear();
    const std::vector<std::string> parts =
        ConsoleValues::Split(std::string_view(m_consoleText).substr(PrintPrefix(m_consoleText)), '.');
    // "Main Camera.Cam" has two parts and asks for components. An argument with a decimal point,
    // as in "Main Camera.CameraManager.Zoom 1.5", makes four parts, for which nothing is
    // suggested.
    if (parts.size() == 1) SuggestObjects(parts[0]);
    if (parts.size() == 2 && !m_onlyAcceptAliases) SuggestComponents(parts[0], parts[1]);
    if (parts.size() == 3 && !m_onlyAcceptAliases) SuggestMembers(parts[0], parts[1], parts[2]);
    // With no lists the maximum of 1 keeps the unsigned subtraction from wrapping, and the index
    // becomes 0.
    m_autocompleteWindowIndex =
        std::min(m_autocompleteWindowIndex, std::max<std::size_t>(m_suggestions.size(), 1) - 1);
}

void DeveloperConsole::SuggestObjects(const std::string& start) {
    std::vector<std::string> names;
    if (!m_onlyAcceptAliases) {
        std::ranges::copy_if(m_gameObjectNames, std::back_inserter(names),
                             [&start](const std::string& name) { return StartsWith(name, start); });
    }
    for (const DeveloperConsoleAlias& alias : m_aliasList) {
        if (StartsWith(alias.aliasName, start)) names.push_back(alias.aliasName);
    }
    Suggest("GameObjects", std::move(names));
}

void DeveloperConsole::SuggestComponents(const std::string& object, const std::string& start) {
    const Engine::SceneObject* found = Engine::World::FindObject(object);
    if (!found) return;
    std::vector<std::string> names;
    for (const Engine::Component* component : found->Components()) {
        const std::string& name = component->Type().Name();
        if (ConsoleClass::Find(*component) && StartsWith(name, start)) names.push_back(name);
    }
    Suggest("Components", std::move(names));
}

void DeveloperConsole::SuggestMembers(const std::string& object, const std::string& component,
                                      const std::string& start) {
    const Engine::Component* found = FindComponent(object, component);
    const ConsoleClass* known = found ? ConsoleClass::Find(*found) : nullptr;
    if (!known) return;
    std::vector<std::string> methods;
    for (const ConsoleClass::MethodEntry& method : known->Methods()) {
        // Several method entries may have the same name, which is shown once.
        if (StartsWith(method.name, start) && std::ranges::find(methods, method.name) == methods.end())
            methods.push_back(method.name);
    }
    Suggest("Methods", std::move(methods));
    std::vector<std::string> values;
    for (const ConsoleClass::ValueEntry& value : known->Values()) {
        if (StartsWith(value.name, start)) values.push_back(value.name);
    }
    Suggest("Fields & Properties", std::move(values));
}

std::size_t DeveloperConsole::SelectedIn(const Suggestions& suggestions) const {
    // The index is shared by lists of different lengths: index 4 in a list of three names selects
    // the last one, 2.
    return std::min(m_autocompleteIndex, suggestions.names.size() - 1);
}

void DeveloperConsole::ApplyAutocompleteText() {
    std::string line = m_consoleText;
    if (!m_suggestions.empty()) {
        const Suggestions& suggestions = m_suggestions[m_autocompleteWindowIndex];
        const std::size_t dot = line.rfind('.');
        // Only the part being typed is replaced. "print Main Camera.Cam" is cut behind the dot at
        // 17, and "print Ma", which has no dot, behind "print ".
        line.erase(dot == std::string::npos ? PrintPrefix(line) : dot + 1);
        line += suggestions.names[SelectedIn(suggestions)];
    }
    // With nothing to suggest, a dot left at the end is taken off.
    if (line.ends_with('.')) line.pop_back();
    SetLine(line);
    m_entry->SetFocused(true);
}

}  // namespace Quorlan::Velmora
