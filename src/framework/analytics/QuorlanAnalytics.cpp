/*
 * Holds the process's single QuorlanAnalyticsCore and forwards calls to it. Init checks the
 * configuration and builds the core; the tracking calls fetch it through Core(), which gives null
 * as long as there is none. They then do nothing more, except that attribution still answers its
 * callback.
 */
#include "framework/analytics/QuorlanAnalytics.h"

#include <memory>

#include "engine/core/StaticState.h"
#include "framework/analytics/QuorlanAnalyticsCore.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

namespace {

std::unique_ptr<QuorlanAnalyticsCore> _analytics;

// Destroys the core when the registered state is reset. After that Core() gives null again and
// Init can build a new one.
const StaticState::Registration s_resetAnalyticsSDK(StaticState::Lifetime::Process, "analytics SDK",
                                                    [] { _analytics.reset(); });

void Log(const std::string& text) {
    QLLogger::GetLogWriter(typeid(QuorlanAnalytics)).Info(text);
}

/// Null, with a word in the log, before there is one.
QuorlanAnalyticsCore* Core() {
    if (!_analytics) Log("SDK has not been initialized. Initialize it first with QuorlanAnalytics.Init().");
    return _analytics.get();
}

}  // namespace

void QuorlanAnalytics::Init(const QuorlanAnalyticsConfig& configuration) {
    // Validity comes first, so a second call with a bad configuration logs the complaint, not that
    // the SDK is running.
    if (!IsValidConfig(configuration)) {
        Log("Invalid configuration provided.");
    } else if (_analytics) {
        Log("Already initialized, no action taken.");
    } else {
        // The pointer stays null until the constructor returns, so calls made through this class
        // in the meantime find no core. If the constructor throws, Init can be called again.
        _analytics = std::make_unique<QuorlanAnalyticsCore>(configuration);
    }
}

bool QuorlanAnalytics::IsValidConfig(const QuorlanAnalyticsConfig& configuration) {
    const struct {
        const std::string& value;
        const char* complaint;
    } required[] = {
        {configuration.ApplicationId, "Config does not provide an application identifier."},
        {configuration.UserUniqueId, "Config does not provide a unique user identifier."},
        {configuration.ApplicationVersion,
         "Config does not provide an Application Version, events will not be logged without a version."},
    };
    // Stops at the first empty value: with all three missing, only the application identifier is
    // named.
    for (const auto& [value, complaint] : required) {
        if (!value.empty()) continue;
        Log(complaint);
        return false;
    }
    return true;
}

// Points at the core's own copy, not at the object given to Init. Unlike Core(), it logs nothing
// when there is none.
QuorlanAnalyticsConfig* QuorlanAnalytics::config() {
    return _analytics ? &_analytics->Config() : nullptr;
}

void QuorlanAnalytics::TrackEvent(const std::string& name, const AnalyticsParameters& parameters) {
    if (QuorlanAnalyticsCore* core = Core()) core->TrackEvent(name, parameters);
}

void QuorlanAnalytics::TrackRevenue(std::int32_t amount, const AnalyticsParameters& parameters) {
    if (QuorlanAnalyticsCore* core = Core()) core->TrackRevenue(amount, parameters);
}

std::optional<Event> QuorlanAnalytics::CreateServerRevenueEvent(std::int32_t amount,
                                                                const AnalyticsParameters& parameters) {
    const QuorlanAnalyticsCore* core = Core();
    return core ? std::optional(core->CreateServerRevenueEvent(amount, parameters)) : std::nullopt;
}

void QuorlanAnalytics::TrackAttribution(const std::string& attributionID, const std::string& advertisingID,
                                        std::function<void(bool)> onDone) {
    QuorlanAnalyticsCore* core = Core();
    if (!core) {
        // Called before this method returns, and without a test, so the callback must hold a
        // function.
        onDone(false);
        return;
    }
    const std::string& id = advertisingID.empty() ? core->Config().IDFA : advertisingID;
    if (id.empty()) Log("You need to provide IDFA either via parameter or in Config for Attribution.");
    core->TrackAttribution(attributionID, id, std::move(onDone));
}

}  // namespace Quorlan::Framework::QLAnalytics::SDK
