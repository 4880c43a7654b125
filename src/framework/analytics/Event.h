#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "framework/services/IAnalyticsService.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

class QuorlanAnalyticsConfig;
class Session;

enum class EventType { INSTALL, LOGIN, EVENT, REVENUE, SERVER_REVENUE };

/// One event as the server reads it: the fields have their names there.
struct Event {
    /// When it happened, who did it, in which application, and the letter of the event's type.
    std::int64_t t = 0;
    std::string u;
    std::string a;
    std::string e;
    /// The session, what the type asks for, and the payload.
    AnalyticsParameters s;
    AnalyticsParameters d;
    std::optional<AnalyticsParameters> p;

    /// One line without white space.
    std::string ToJson() const;
    /// Throws std::invalid_argument for a text that is no event.
    static Event FromJson(const std::string& json);
};

struct EventUtils {
    /// Nothing for an event without a payload.
    static void AddOnlineStatusToPayload(Event& event, const std::string& online);
};

struct EventFactory {
    /// The payload's values stay the caller's, but for "o" and "t", which belong to the SDK.
    static Event CreateEvent(const Session& session, EventType type,
                             std::optional<AnalyticsParameters> payload, const std::string& eventName,
                             std::int32_t amount, const QuorlanAnalyticsConfig& config);
    static const char* getEventTypeName(EventType type);

  private:
    static AnalyticsParameters getSessionDetails(const Session& session);
    static AnalyticsParameters getEventDetails(EventType type, const std::string& eventName,
                                               std::int32_t amount, const QuorlanAnalyticsConfig& config);
    static void addPayloadAdditions(const QuorlanAnalyticsConfig& config, AnalyticsParameters& payload,
                                    std::int64_t time);
};

}  // namespace Quorlan::Framework::QLAnalytics::SDK
