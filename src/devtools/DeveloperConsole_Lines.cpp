/*
 * Turns a typed line into a method call, or into reading or setting a value. RunLine swaps in the
 * aliases first, so an alias may itself bring the word "print ", then cuts the line into object,
 * component, member and arguments. FindComponent looks up the target, and RunMember acts on what
 * ConsoleClass knows of it. A path that leads nowhere ends quietly, while a value that can't be
 * set is reported in the output.
 */
#include <algorithm>

#include "devtools/ConsoleClass.h"
#include "devtools/DeveloperConsole.h"
#include "engine/scene/World.h"
#include "framework/StringUtils.h"

namespace Quorlan::Velmora {

namespace {

using Framework::StringUtils::ToLower;

constexpr std::string_view k_print = "print ";

bool IsSameName(const std::string& a, const std::string& b) {
    return ToLower(a) == ToLower(b);
}

}  // namespace

Engine::Component* DeveloperConsole::FindComponent(const std::string& object, const std::string& component) {
    const Engine::SceneObject* found = Engine::World::FindObject(object);
    if (!found) return nullptr;
    const auto isIt = [&component](const Engine::Component* each) {
        // Case counts here, unlike for members and "print ": "cameramanager" doesn't find
        // CameraManager.
        return each->Type().Name() == component;
    };
    const auto it = std::ranges::find_if(found->Components(), isIt);
    return it == found->Components().end() ? nullptr : *it;
}

std::size_t DeveloperConsole::PrintPrefix(const std::string& line) {
    return ToLower(line).starts_with(k_print) ? k_print.size() : 0;
}

std::string DeveloperConsole::WithoutAliases(std::string line) const {
    for (const auto& [name, value] : m_aliasList) {
        // An empty name would be found at every position, and the loop below would never end.
        if (name.empty() || !line.starts_with(name)) continue;
        // The search goes on behind the inserted value, so a value that contains its own alias
        // isn't replaced again without end.
        for (std::size_t at = 0; (at = line.find(name, at)) != std::string::npos; at += value.size())
            line.replace(at, name.size(), value);
    }
    return line;
}

void DeveloperConsole::RunLine(std::string line) {
    line = WithoutAliases(std::move(line));
    const std::size_t printPrefix = PrintPrefix(line);
    line.erase(0, printPrefix);

    // The object's name may have spaces, so the arguments begin behind the first one after it.
    const std::size_t objectEnd = std::min(line.find('.'), line.size());
    const std::size_t pathEnd = std::min(line.find(' ', objectEnd), line.size());
    // In "Console.ConsoleCommands.SetCoins 500" objectEnd is 7 and pathEnd is 32. The piece
    // between them starts with the dot, so part 0 is empty and the component is part 1. Without a
    // dot both ends are the line's size, and the path is too short to run.
    const std::vector<std::string> path =
        ConsoleValues::Split(std::string_view(line).substr(objectEnd, pathEnd - objectEnd), '.');
    constexpr std::size_t k_component = 1;
    constexpr std::size_t k_member = 2;
    if (path.size() <= k_member) return;
    Engine::Component* component = FindComponent(line.substr(0, objectEnd), path[k_component]);
    if (!component) return;
    RunMember(*component, path[k_member], ConsoleValues::Words(std::string_view(line).substr(pathEnd)),
              printPrefix > 0);
}

void DeveloperConsole::RunMember(Engine::Component& component, const std::string& member,
                                 const std::vector<std::string>& words, bool printResult) {
    const ConsoleClass* known = ConsoleClass::Find(component);
    if (!known) return;
    const auto isMember = [&member](const auto& entry) { return IsSameName(entry.name, member); };
    // Methods come first, so a value with the same name as a method can't be reached.
    if (const auto method = std::ranges::find_if(known->Methods(), isMember);
        method != known->Methods().end()) {
        const std::optional<std::string> result = known->Prepare(method->name, words)->run(component);
        if (result && printResult) PrintToConsole(*result);
        return;
    }
    const auto value = std::ranges::find_if(known->Values(), isMember);
    if (value == known->Values().end()) return;
    // A value is told with or without "print ". When there are words, only the first is used.
    if (words.empty()) {
        PrintToConsole(value->text(component));
    } else if (!value->set || !value->set(component, words[0])) {
        PrintToConsole("Failed to set variable of type " + value->type);
    }
}

}  // namespace Quorlan::Velmora
