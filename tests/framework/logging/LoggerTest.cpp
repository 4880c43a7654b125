/*
 * Checks how filter rules switch log levels per category and how a log entry is put together.
 * Effect turns the levels that a rule touches into a string with one character per level, so that
 * a case can be compared at a glance. The other tests go through QLLogger, and the last one reads
 * the entries back from a test plugin.
 */
#include "framework/logging/LoggerRuleProcessor.h"
#include "tests/framework/FrameworkTest.h"

using namespace Quorlan::Framework;
using testing::HasSubstr;

namespace {

using LoggerTest = FrameworkTest;

/// "+" for each level that the rule switches on, "-" for off, "." for untouched.
std::string Effect(const std::string& rule, const std::string& category) {
    const std::map<LogLevel, bool> levels = LoggerRuleProcessor::GetAffectedLogLevelsByRule(rule, category);
    std::string text(k_logLevelCount, '.');
    for (const auto& [level, on] : levels) text[static_cast<std::size_t>(level)] = on ? '+' : '-';
    return text;
}

}  // namespace

TEST_F(LoggerTest, RulesSwitchTheLevelsTheyName) {
    // Levels follow the last dot, joined by a bar. An empty level means all seven, an unknown one
    // is passed over beside a known one, and a rule without a dot touches nothing. "Quorlan.*"
    // covers what lies below Quorlan, but not Quorlan itself.
    const struct {
        const char* rule;
        const char* category;
        const char* effect;
    } cases[] = {
        {"Quorlan.*.verbose=true", "Quorlan.Framework", "+......"},
        {"Quorlan.*.verbose=true", "Quorlan", "......."},
        {"*.=false", "Any", "-------"},
        {" *.debug|info=0 ", "Any", ".--...."},
        {"*.debug|nonsense=1", "Any", ".+....."},
        {"ServiceLocator.debug=false", "ServiceLocator", ".-....."},
        {"ServiceLocator.debug=false", "ServiceLocator2", "......."},
        {"ServiceLocator=false", "ServiceLocator", "......."},
    };
    for (const auto& [rule, category, effect] : cases) EXPECT_EQ(Effect(rule, category), effect) << rule;
}

TEST_F(LoggerTest, ABadRuleIsRefusedAtOnceAndForgotten) {
    for (const char* rule : {"debug", "=true", "a.debug=yes", "NotYetThere.=true", "*.info|info=1"}) {
        EXPECT_THROW(QLLogger::SetFilterRule(rule), std::invalid_argument) << rule;
    }
    // The category is first asked for here, and the rule refused above must not come back to make
    // that fail.
    EXPECT_NO_THROW(QLLogger::GetLogWriter("NotYetThere"));
}

TEST_F(LoggerTest, EntriesCarryTimeLevelAndCategory) {
    Quorlan::Engine::Time::SetWallClock(1797602709);
    Quorlan::Engine::Time::SetLocalOffsetSeconds(0);
    const auto log = QLLogger::GetPluginContainer().GetPlugin<TestPlugin>();
    const LogWriter writer = QLLogger::GetLogWriter("Bell");
    writer.Info("ding");
    EXPECT_EQ(log->Pop()->text, "[QL] [2026-12-18 14:05:09] [Info] [Bell] ding");

    QLLogger::GetConfiguration().timestamp = false;
    // A custom entry is shown as Debug, and a color wraps the whole line, prefix included.
    writer.Log(LogLevel::Custom, "dong", "#ff0000");
    EXPECT_EQ(log->Pop()->text, "<color=#ff0000>[QL] [Debug] [Bell] dong</color>");
    writer.Log(LogLevel::Custom, "dong");
    EXPECT_EQ(log->Pop()->text, "[QL] [Debug] [Bell] dong");
    QLLogger::GetConfiguration().timestamp = true;

    writer.Verbose("hush");
    // Still the entry before: verbose is off for this category until a rule allows it, so "hush"
    // never reached the plugin.
    EXPECT_EQ(log->Pop()->message, "dong");
    QLLogger::SetFilterRule("Bell.verbose=1");
    QLLogger::GetLogWriter("Bell").Verbose("heard now");
    EXPECT_EQ(log->Pop()->message, "heard now");
}
