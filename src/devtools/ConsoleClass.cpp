#include "devtools/ConsoleClass.h"

#include <map>

namespace Quorlan::Velmora {

namespace {

std::map<std::string, ConsoleClass>& Known() {
    static std::map<std::string, ConsoleClass> classes;
    return classes;
}

}  // namespace

ConsoleClass& ConsoleClass::Add(const std::string& name) {
    return Known()[name] = {};
}

const ConsoleClass* ConsoleClass::Find(const Engine::Component& component) {
    const auto found = Known().find(component.Type().Name());
    return found == Known().end() ? nullptr : &found->second;
}

std::optional<ConsoleClass::Call> ConsoleClass::Prepare(std::string_view method, const Words& words) const {
    std::optional<Call> best;
    std::size_t parametersOfBest = 0;
    for (const MethodEntry& entry : m_methods) {
        if (entry.name != method) continue;
        Call call = entry.prepare(words);
        const bool isBetter =
            !best || call.argumentsRead > best->argumentsRead ||
            (call.argumentsRead == best->argumentsRead && entry.parameters < parametersOfBest);
        if (!isBetter) continue;
        best = std::move(call);
        parametersOfBest = entry.parameters;
    }
    return best;
}

}  // namespace Quorlan::Velmora
