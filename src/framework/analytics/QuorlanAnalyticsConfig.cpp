/*
 * Gathers what the SDK needs to know about user, application and device, and picks the server's
 * address. The constructor reads device, system and time zone; the setters return the object
 * itself, so that calls can be chained before it goes to QuorlanAnalytics::Init. The core works on
 * a copy, so later changes to the caller's object do not reach it.
 */
#include "framework/analytics/QuorlanAnalyticsConfig.h"

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include "engine/core/Time.h"
#include "engine/native/NativeServices.h"
#include "framework/BuildSettings.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

namespace {

// The parts come from the absolute value and the sign goes in front, so no part prints its own
// minus: -12600 becomes "-03:30:00".
std::string AsTimeSpan(std::int64_t seconds) {
    const std::int64_t size = std::abs(seconds);
    char text[32];
    std::snprintf(text, sizeof text, "%s%02d:%02d:%02d", seconds < 0 ? "-" : "",
                  static_cast<int>(size / 3600), static_cast<int>(size / 60 % 60),
                  static_cast<int>(size % 60));
    return text;
}

}  // namespace

// The native services must be there before the first configuration is made. The time zone is read
// once and does not follow a later change.
QuorlanAnalyticsConfig::QuorlanAnalyticsConfig(bool setEnvAutomatically)
    : Device(Engine::Native::TheServices().device->Model()),
      OS(Engine::Native::TheServices().device->System()),
      Timezone(AsTimeSpan(Engine::Time::LocalOffsetSeconds())) {
    if (setEnvAutomatically) SetEnvironmentAutomatically();
}

QuorlanAnalyticsConfig& QuorlanAnalyticsConfig::SetApplicationId(std::string id) {
    ApplicationId = std::move(id);
    return *this;
}
QuorlanAnalyticsConfig& QuorlanAnalyticsConfig::SetMode(SDK::Mode mode) {
    Mode = mode;
    return *this;
}
QuorlanAnalyticsConfig& QuorlanAnalyticsConfig::SetUserId(std::string id) {
    UserUniqueId = std::move(id);
    return *this;
}
QuorlanAnalyticsConfig& QuorlanAnalyticsConfig::SetIDFA(std::string id) {
    IDFA = std::move(id);
    return *this;
}
QuorlanAnalyticsConfig& QuorlanAnalyticsConfig::SetApplicationVersion(std::string version) {
    ApplicationVersion = std::move(version);
    return *this;
}
QuorlanAnalyticsConfig& QuorlanAnalyticsConfig::SetEnvironment(Environment environment) {
    Env = environment;
    return *this;
}
QuorlanAnalyticsConfig& QuorlanAnalyticsConfig::SetBuffertype(BufferType type) {
    // The core chooses its buffer by this once, in its constructor; a later change has no effect
    // there.
    bufferType = type;
    return *this;
}
QuorlanAnalyticsConfig& QuorlanAnalyticsConfig::SetEnvironmentAutomatically() {
    return SetEnvironment(Environment::Production);
}
QuorlanAnalyticsConfig& QuorlanAnalyticsConfig::AddToPayload(const std::string& key, TextProvider provider) {
    // emplace leaves an existing entry alone, so after the exception the key still has its first
    // provider.
    if (!PayloadAdditions.emplace(key, std::move(provider)).second) {
        throw std::invalid_argument("every event carries \"" + key + "\" already");
    }
    return *this;
}

std::string QuorlanAnalyticsConfig::AnalyticsEndpoint() const {
    // Looked up at each call, so a changed environment counts from the next call on.
    return BuildSettings::Get(Env == Environment::Sandbox ? ANALYTICS_URL_SANDBOX : ANALYTICS_URL_PROD);
}

}  // namespace Quorlan::Framework::QLAnalytics::SDK
