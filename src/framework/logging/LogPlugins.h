#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <typeindex>
#include <vector>

#include "framework/logging/LogFormatter.h"

namespace Quorlan::Framework {

/// An output of the logger. It decides itself what to do with an entry whose level is off.
class ILogPlugin {
  public:
    virtual ~ILogPlugin() = default;
    virtual void Write(const LogFormatter& entry) = 0;
};

/// Writes to the engine's log, and so to the log file, in release builds too.
class PlatformNativeLoggerPlugin : public ILogPlugin {
  public:
    void Write(const LogFormatter& entry) override;
};

/// Keeps what is written, for tests and tools.
class TestPlugin : public ILogPlugin {
  public:
    struct Entry {
        LogLevel logLevel;
        std::string category;
        std::string message;
        /// As an output shows it.
        std::string text;
    };

    void Write(const LogFormatter& entry) override;
    /// The newest entry, which stays in the list; none when there is none.
    const Entry* Pop() const { return m_stack.empty() ? nullptr : &m_stack.back(); }
    const std::vector<Entry>& Stack() const { return m_stack; }
    void Clear() { m_stack.clear(); }

  private:
    std::vector<Entry> m_stack;
};

/// The outputs in the order in which they were added, at most one of a class. Any thread may write.
class PluginContainer : public ILogPlugin {
  public:
    /// Throws std::invalid_argument for a second one of a class.
    void AddPlugin(std::shared_ptr<ILogPlugin> plugin);
    void RemovePlugin(const std::shared_ptr<ILogPlugin>& plugin);
    void ClearPlugins();
    std::shared_ptr<ILogPlugin> GetPlugin(std::type_index type) const;
    bool HasPlugin(std::type_index type) const { return GetPlugin(type) != nullptr; }
    template <class T>
    std::shared_ptr<T> GetPlugin() const {
        return std::static_pointer_cast<T>(GetPlugin(typeid(T)));
    }
    template <class T>
    bool HasPlugin() const {
        return HasPlugin(typeid(T));
    }

    void Write(const LogFormatter& entry) override;

  private:
    mutable std::recursive_mutex m_mutex;
    std::vector<std::shared_ptr<ILogPlugin>> m_plugins;
};

}  // namespace Quorlan::Framework
