#pragma once

#include <memory>
#include <string>
#include <typeindex>

#include "framework/logging/LogFormatter.h"
#include "framework/logging/LogPlugins.h"

namespace Quorlan::Framework {

/// Writes entries of one category. Copies and other writers of the same category share its switches.
class LogWriter {
  public:
    LogWriter(std::shared_ptr<const LogCategory> category, PluginContainer& plugin,
              const LogConfiguration& configuration)
        : m_category(std::move(category)), m_plugin(&plugin), m_configuration(&configuration) {}

    void Log(LogLevel level, const std::string& message, const std::string& color = "") const;
    void Verbose(const std::string& message) const { Log(LogLevel::Verbose, message); }
    void Debug(const std::string& message) const { Log(LogLevel::Debug, message); }
    void Info(const std::string& message) const { Log(LogLevel::Info, message); }
    void Warning(const std::string& message) const { Log(LogLevel::Warning, message); }
    void Critical(const std::string& message) const { Log(LogLevel::Critical, message); }
    void Fatal(const std::string& message) const { Log(LogLevel::Fatal, message); }

  private:
    std::shared_ptr<const LogCategory> m_category;
    PluginContainer* m_plugin;
    const LogConfiguration* m_configuration;
};

/// The logger of the services: categories with a switch for each level, and any number of outputs.
/// Any thread may ask for a writer and write.
namespace QLLogger {

inline constexpr const char* DEFAULT_MOCK_LOG_COLOR = "#ff00ffff";
inline constexpr const char* COLOR__RED = "#ff0000ff";
inline constexpr const char* COLOR__GREEN = "#00ff00ff";
inline constexpr const char* COLOR__BLUE = "#0000ffff";
inline constexpr const char* COLOR__YELLOW = "#ffff00ff";

/// Throws std::invalid_argument for an empty name.
LogWriter GetLogWriter(const std::string& categoryName);
/// The category is named after the class.
LogWriter GetLogWriter(std::type_index type, bool useFullClassname = false);

/// Holds for the categories there are and for those to come. Throws std::invalid_argument, and changes
/// nothing, for a text that is no rule.
void SetFilterRule(const std::string& rule);
PluginContainer& GetPluginContainer();
LogConfiguration& GetConfiguration();

}  // namespace QLLogger

}  // namespace Quorlan::Framework
