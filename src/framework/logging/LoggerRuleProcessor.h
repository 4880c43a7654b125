#pragma once

#include <map>
#include <string>

#include "framework/logging/LogLevel.h"

/// Rules such as "*.debug|info=0" or "ServiceLocator.verbose=true" switch log levels by category.
namespace Quorlan::Framework::LoggerRuleProcessor {

/// What the rule says about this category: empty when it doesn't concern it. Throws std::invalid_argument for
/// a text that is no rule.
std::map<LogLevel, bool> GetAffectedLogLevelsByRule(const std::string& rule, const std::string& categoryName);
/// Throws std::invalid_argument when some category, perhaps one to come, could not follow the rule.
void Check(const std::string& rule);

}  // namespace Quorlan::Framework::LoggerRuleProcessor
