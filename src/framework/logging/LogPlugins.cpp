/*
 * Hands log entries to the outputs. PluginContainer is an output itself and passes each entry to
 * its plugins in order, while the plugins shown here check on their own whether the entry is
 * enabled. One recursive mutex guards the list and is held during the writes too, so plugins
 * reached through one container are written to by one thread at a time.
 */
#include "framework/logging/LogPlugins.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "framework/TypeNames.h"

namespace Quorlan::Framework {

namespace {

// Through a reference to a polymorphic class, typeid gives the class of the object itself, not
// ILogPlugin.
std::type_index ClassOf(const ILogPlugin& plugin) {
    return typeid(plugin);
}

Engine::Log::Level EngineLevel(LogLevel level) {
    if (level == LogLevel::Warning) return Engine::Log::Level::Warning;
    if (level == LogLevel::Critical || level == LogLevel::Fatal) return Engine::Log::Level::Error;
    // Verbose, Debug and Custom share Info with the engine's log; the entry's text still tells
    // them apart by label, with Custom as Debug.
    return Engine::Log::Level::Info;
}

}  // namespace

void PlatformNativeLoggerPlugin::Write(const LogFormatter& entry) {
    if (entry.IsEnabled()) Engine::Log::Write(EngineLevel(entry.logLevel), entry.BuildMessage());
}

void TestPlugin::Write(const LogFormatter& entry) {
    if (!entry.IsEnabled()) return;
    // Copies the category's name, since the entry only refers to its category.
    m_stack.push_back({entry.logLevel, entry.category.category, entry.message, entry.BuildMessage()});
}

void PluginContainer::AddPlugin(std::shared_ptr<ILogPlugin> plugin) {
    const std::lock_guard lock(m_mutex);
    // The plugin must not be null, as it is dereferenced to learn its class.
    const std::type_index type = ClassOf(*plugin);
    // Locks the mutex again on the same thread, which is why it has to be recursive.
    if (HasPlugin(type)) {
        throw std::invalid_argument("The plugin of " + ShortTypeName(type) + " is already added.");
    }
    m_plugins.push_back(std::move(plugin));
}

void PluginContainer::RemovePlugin(const std::shared_ptr<ILogPlugin>& plugin) {
    const std::lock_guard lock(m_mutex);
    // Compares pointers, so another plugin of the same class stays, and an unknown one changes
    // nothing.
    std::erase(m_plugins, plugin);
}

void PluginContainer::ClearPlugins() {
    const std::lock_guard lock(m_mutex);
    m_plugins.clear();
}

std::shared_ptr<ILogPlugin> PluginContainer::GetPlugin(std::type_index type) const {
    const std::lock_guard lock(m_mutex);
    for (const std::shared_ptr<ILogPlugin>& plugin : m_plugins) {
        // Only the exact class matches, not one derived from it, which is what lets the template
        // version use a static cast.
        if (ClassOf(*plugin) == type) return plugin;
    }
    return nullptr;
}

void PluginContainer::Write(const LogFormatter& entry) {
    const std::lock_guard lock(m_mutex);
    for (const std::shared_ptr<ILogPlugin>& plugin : m_plugins) plugin->Write(entry);
}

}  // namespace Quorlan::Framework
