/*
 * Supplies the log messages for failed context reads and a mock adapter that writes what it is
 * told to the log and sends nothing. Its messages pass through one private Log method, and the
 * parameters of an event are not logged.
 */
#include "backend/AnalyticsAdapter.h"

namespace Quorlan::Velmora {

// Only logs. The refusal itself is the false that SetConfigFromContext returns, which the calling
// adapter has to act on.
void AbstractAnalyticsAdapter::ReportMissing(const std::string& key) const {
    Logger().Critical("The context does not contain mandotary property '" + key +
                      "'. Analytics Service will not be initialized.");
}

// Reached for optional keys too: a value that is present but has another type fails whether or not
// it was required.
void AbstractAnalyticsAdapter::ReportWrongType(const std::string& key, const std::string& type) const {
    Logger().Critical("The context does not contain a valid " + key + ". It should be type of " + type + ".");
}

void MockAnalyticsAdapter::Log(const std::string& text) const {
    Logger().Log(Framework::LogLevel::Custom, text, Framework::QLLogger::DEFAULT_MOCK_LOG_COLOR);
}

void MockAnalyticsAdapter::Start() {
    // AnalyticsService::Start asks IsReady right after this call, and without the flag it would
    // stop there and drop later events.
    isReady = true;
    Log("Mock Analytics starting.");
}

void MockAnalyticsAdapter::Destroy() {
    Log("Mock Analytics destroying.");
}

std::any MockAnalyticsAdapter::CreateServerRevenueEvent(
    std::int32_t amount, const Framework::AnalyticsParameters& /*parameters*/) {
    Log("Creating Server Revenue Event: " + std::to_string(amount));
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

// The provider is dropped unasked, so the log shows the key but no value.
void MockAnalyticsAdapter::AddConfigFromContext(const std::string& key, AnalyticsTextProvider /*provider*/) {
    Log("Adding config from context: " + key);
}

void MockAnalyticsAdapter::RemoveConfigFromContext(const std::string& key) {
    Log("Removing config from context: " + key);
}

}  // namespace Quorlan::Velmora
