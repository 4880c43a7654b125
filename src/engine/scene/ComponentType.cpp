/*
 * Holds the map from registered names to component types, and looks up fields and methods by name
 * within one type. Registration in the header ends in AddName, and Find reads the same map, so a
 * type has to be registered before it can be found. CallMethod goes from a live component to its
 * type's method entry and runs it.
 */
#include "engine/scene/ComponentType.h"

#include <algorithm>
#include <map>

#include "engine/core/DeveloperErrors.h"

namespace Quorlan::Engine {

namespace {

std::map<std::string, const ComponentType*, std::less<>>& Registered() {
    static std::map<std::string, const ComponentType*, std::less<>> types;
    return types;
}

template <class Entry>
const Entry* FindByName(const std::vector<Entry>& entries, std::string_view name) {
    const auto isIt = [name](const Entry& entry) { return entry.name == name; };
    const auto found = std::find_if(entries.begin(), entries.end(), isIt);
    return found == entries.end() ? nullptr : &*found;
}

}  // namespace

// emplace leaves an existing entry as it is: when a name is registered twice, the first type
// stays.
void ComponentType::AddName(std::string_view name, const ComponentType& type) {
    Registered().emplace(name, &type);
}

const ComponentType* ComponentType::Find(std::string_view name) {
    const auto found = Registered().find(name);
    return found == Registered().end() ? nullptr : found->second;
}

const ComponentType::FieldEntry* ComponentType::FindField(std::string_view name) const {
    return FindByName(m_fields, name);
}

const ComponentType::MethodEntry* ComponentType::FindMethod(std::string_view name) const {
    return FindByName(m_methods, name);
}

bool CallMethod(Component& component, std::string_view method, const Json* argument) {
    const ComponentType::MethodEntry* entry = component.Type().FindMethod(method);
    if (!entry) {
        DeveloperErrors::Report(component.Type().Name() + " has no method \"" + std::string(method) + "\".");
        return false;
    }
    // The argument isn't checked beforehand. A method that takes a value reads it inside call, so
    // one of the wrong kind leaves here as a FieldError.
    entry->call(component, argument);
    return true;
}

}  // namespace Quorlan::Engine
