#pragma once

#include <any>
#include <map>
#include <string>

#include "framework/context/KeyValueContainer.h"

namespace Quorlan::Framework {

/// The configuration that services read: named contexts, each a map of text keys to values of any type.
/// Texts are stored as std::string. Contexts hold secrets: never write one to the log.
class Context {
  public:
    static Context& GetInstance();
    /// Drops every context.
    static void Destroy();

    /// An existing context is kept, unless `overwrite` empties it. True in every case.
    bool CreateContext(const std::string& name, bool overwrite = false);
    bool HasContext(const std::string& name) const { return m_contextMap.contains(name); }

    /// An empty value when the context or the key is absent.
    std::any GetData(const std::string& contextName, const std::string& key) const;
    /// The value, or `fallback` when it is absent or of another type.
    template <class T>
    T Get(const std::string& contextName, const std::string& key, T fallback) const {
        const std::any* value = Find(contextName, key);
        const T* typed = value ? std::any_cast<T>(value) : nullptr;
        return typed ? *typed : fallback;
    }
    /// Does nothing for a context that doesn't exist; a key that is there changes only with `update`.
    /// The result is always false, and nobody uses it.
    bool PutData(const std::string& contextName, const std::string& key, std::any value, bool update);
    void RemoveData(const std::string& contextName, const std::string& key);
    bool ContainsData(const std::string& contextName, const std::string& key) const {
        return Find(contextName, key) != nullptr;
    }

  private:
    const std::any* Find(const std::string& contextName, const std::string& key) const;

    std::map<std::string, KeyValueContainer<std::string, std::any>> m_contextMap;
};

class ContextDataBuilder;

/// Fills contexts in one chain of calls: begin a context, put its data, end it, begin the next.
class ContextBuilder {
  public:
    static ContextBuilder Create() { return {}; }
    /// Creates the context if it isn't there yet; what it holds is kept.
    ContextDataBuilder BeginContext(const std::string& name);
};

class ContextDataBuilder {
  public:
    explicit ContextDataBuilder(std::string contextName) : m_contextName(std::move(contextName)) {}

    ContextDataBuilder& PutData(const std::string& key, std::any value, bool update);
    ContextDataBuilder& RemoveData(const std::string& key);
    ContextBuilder EndContext() { return {}; }

  private:
    std::string m_contextName;
};

}  // namespace Quorlan::Framework
