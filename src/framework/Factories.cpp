/*
 * Keeps factories in one map for the whole process, each under a text key. The map shares
 * ownership, so a factory taken with Get outlives its removal for as long as the caller holds it.
 */
#include "framework/Factories.h"

#include "engine/core/StaticState.h"

namespace Quorlan::Framework {

namespace {

std::map<std::string, std::shared_ptr<IFactory>> s_factoryMap;

const StaticState::Registration s_resetFactories(StaticState::Lifetime::Process, "factories",
                                                 FactoryContainer::Clear);

}  // namespace

bool FactoryContainer::Register(const std::string& key, std::shared_ptr<IFactory> factory, bool override) {
    if (key.empty() || !factory) return false;
    // Without override the first factory under a key stays and the new one is refused.
    if (!override && s_factoryMap.contains(key)) return false;
    s_factoryMap[key] = std::move(factory);
    return true;
}

std::shared_ptr<IFactory> FactoryContainer::Get(const std::string& key) {
    const auto found = s_factoryMap.find(key);
    return found == s_factoryMap.end() ? nullptr : found->second;
}

std::shared_ptr<IFactory> FactoryContainer::Remove(const std::string& key) {
    // Fetched before erasing, so the caller gets the factory, or null for an unknown key.
    std::shared_ptr<IFactory> factory = Get(key);
    s_factoryMap.erase(key);
    return factory;
}

bool FactoryContainer::Remove(const std::string& key, bool destroyFactory) {
    const std::shared_ptr<IFactory> factory = Remove(key);
    // By now the factory is out of the map, so Destroy can't find it there under this key.
    if (factory && destroyFactory) factory->Destroy();
    return false;
}

void FactoryContainer::Clear() {
    // Only lets go of the factories; Destroy is not called on them.
    s_factoryMap.clear();
}

int FactoryContainer::Size() {
    return static_cast<int>(s_factoryMap.size());
}

}  // namespace Quorlan::Framework
