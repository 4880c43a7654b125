#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "framework/context/KeyValueContainer.h"

namespace Quorlan::Framework {

class IFactory {
  public:
    virtual ~IFactory() = default;
    virtual bool Init(bool storeAsSingleton) = 0;
    virtual bool Destroy() = 0;
    virtual bool IsInitialized() const = 0;
};

/// Hands out what was added under a key; the first value of a key stays. Empty until Init.
template <class Key, class Value>
class AbstractFactory : public IFactory {
  public:
    bool Init(bool /*storeAsSingleton*/) override {
        m_factoryDataMap.Clear();
        m_initialized = true;
        return true;
    }
    bool Destroy() override { return true; }
    bool IsInitialized() const override { return m_initialized; }

    void Add(const Key& key, Value value) {
        if (m_initialized) m_factoryDataMap.Put(key, std::move(value), false);
    }
    /// The value type's default for an absent key.
    Value Get(const Key& key) const { return m_factoryDataMap.Get(key); }
    void Remove(const Key& key) { m_factoryDataMap.Remove(key); }
    bool Contains(const Key& key) const { return m_factoryDataMap.Contains(key); }
    int Count() const { return m_factoryDataMap.Count(); }

  private:
    KeyValueContainer<Key, Value> m_factoryDataMap;
    bool m_initialized = false;
};

class ISingletonInstance {
  public:
    virtual ~ISingletonInstance() = default;
    virtual std::string GetSingletonKey() const = 0;
};

/// Supplies the objects that a factory starts with.
template <class T>
class IFactoryInitalizer {
  public:
    virtual ~IFactoryInitalizer() = default;
    virtual void Init() = 0;
    virtual std::vector<std::shared_ptr<T>> GetAllData() = 0;
};

/// Single objects, each under its own key.
class SingletonFactory : public AbstractFactory<std::string, std::shared_ptr<ISingletonInstance>> {
  public:
    explicit SingletonFactory(std::shared_ptr<IFactoryInitalizer<ISingletonInstance>> initializer)
        : m_initializer(std::move(initializer)) {}

    bool Init(bool storeAsSingleton) override {
        AbstractFactory::Init(storeAsSingleton);
        for (std::shared_ptr<ISingletonInstance>& instance : m_initializer->GetAllData()) {
            const std::string key = instance->GetSingletonKey();
            Add(key, std::move(instance));
        }
        return true;
    }

  private:
    std::shared_ptr<IFactoryInitalizer<ISingletonInstance>> m_initializer;
};

/// The factories of the program by name.
namespace FactoryContainer {

/// False, and nothing changes, without a key or a factory, or for a known key that must not be overridden.
bool Register(const std::string& key, std::shared_ptr<IFactory> factory, bool override = true);
/// None for an absent key.
std::shared_ptr<IFactory> Get(const std::string& key);
/// Returns the factory, which is not destroyed.
std::shared_ptr<IFactory> Remove(const std::string& key);
/// False in every case.
bool Remove(const std::string& key, bool destroyFactory);
void Clear();
int Size();

}  // namespace FactoryContainer

}  // namespace Quorlan::Framework
