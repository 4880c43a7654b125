#include "framework/logging/QLLogger.h"

#include <map>
#include <mutex>
#include <stdexcept>
#include <vector>

#include "engine/core/Time.h"
#include "framework/TypeNames.h"
#include "framework/logging/LoggerRuleProcessor.h"

namespace Quorlan::Framework {

namespace {

struct Root {
    Root() { plugins.AddPlugin(std::make_shared<PlatformNativeLoggerPlugin>()); }

    std::mutex mutex;
    PluginContainer plugins;
    LogConfiguration configuration;
    std::vector<std::string> rules;
    std::map<std::string, std::shared_ptr<LogCategory>> categories;
};

Root& TheRoot() {
    static Root root;
    return root;
}

}  // namespace

void LogWriter::Log(LogLevel level, const std::string& message, const std::string& color) const {
    const double localTime = Engine::Time::Utc() + static_cast<double>(Engine::Time::LocalOffsetSeconds());
    m_plugin->Write({*m_configuration, *m_category, level, message, color, localTime});
}

LogWriter QLLogger::GetLogWriter(const std::string& categoryName) {
    if (categoryName.empty()) throw std::invalid_argument("Category cannot be empty or null.");
    Root& root = TheRoot();
    const std::lock_guard lock(root.mutex);
    std::shared_ptr<LogCategory>& category = root.categories[categoryName];
    if (!category) {
        category = std::make_shared<LogCategory>(categoryName);
        for (const std::string& rule : root.rules) category->SetFilterRule(rule);
    }
    return {category, root.plugins, root.configuration};
}

LogWriter QLLogger::GetLogWriter(std::type_index type, bool useFullClassname) {
    return GetLogWriter(useFullClassname ? FullTypeName(type) : ShortTypeName(type));
}

void QLLogger::SetFilterRule(const std::string& rule) {
    LoggerRuleProcessor::Check(rule);
    Root& root = TheRoot();
    const std::lock_guard lock(root.mutex);
    root.rules.push_back(rule);
    for (const auto& [name, category] : root.categories) category->SetFilterRule(rule);
}

PluginContainer& QLLogger::GetPluginContainer() {
    return TheRoot().plugins;
}

LogConfiguration& QLLogger::GetConfiguration() {
    return TheRoot().configuration;
}

}  // namespace Quorlan::Framework
