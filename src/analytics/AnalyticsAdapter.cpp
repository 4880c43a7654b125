/*
 * Turns the calls defined here into lines of the log; amounts and names are written out, the
 * parameters are left aside. Start also makes the adapter ready, and Destroy leaves that as it is.
 */
#include "analytics/AnalyticsAdapter.h"

namespace Quorlan::Velmora {

void MockAnalyticsAdapter::Log(const std::string& text) {
    // The writer is asked for under this class's type, which keeps the lines apart from those of
    // other classes.
    Framework::QLLogger::GetLogWriter(typeid(MockAnalyticsAdapter))
        .Log(Framework::LogLevel::Custom, text, Framework::QLLogger::DEFAULT_MOCK_LOG_COLOR);
}

void MockAnalyticsAdapter::Start() {
    m_isReady = true;
    Log("Mock Analytics starting.");
}

void MockAnalyticsAdapter::Destroy() {
    Log("Mock Analytics destroying.");
}

std::any MockAnalyticsAdapter::CreateServerRevenueEvent(
    std::int32_t amount, const Framework::AnalyticsParameters& /*parameters*/) {
    Log("Creating Server Revenue Event: " + std::to_string(amount));
    // An empty any: whoever casts it to a value must check has_value() first, or std::any_cast
    // throws.
    return {};
}

void MockAnalyticsAdapter::TrackRevenue(std::int32_t amount,
                                        const Framework::AnalyticsParameters& /*parameters*/) {
    Log("Tracking Revenue: " + std::to_string(amount));
}

void MockAnalyticsAdapter::TrackEvent(const std::string& eventName,
                                      const Framework::AnalyticsParameters& /*parameters*/) {
    Log("Tracking Event: " + eventName);
}

void MockAnalyticsAdapter::AddConfigFromContext(const std::string& key, AnalyticsTextProvider /*provider*/) {
    Log("Adding config from context: " + key);
}

void MockAnalyticsAdapter::RemoveConfigFromContext(const std::string& key) {
    Log("Removing config from context: " + key);
}

}  // namespace Quorlan::Velmora
