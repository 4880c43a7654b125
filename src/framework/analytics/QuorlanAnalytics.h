#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "framework/analytics/Event.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

class QuorlanAnalyticsConfig;

/// The maker's analytics. Until Init has accepted a configuration, everything else only leaves a line in the
/// log. Main thread only.
class QuorlanAnalytics {
  public:
    /// Once a run.
    static void Init(const QuorlanAnalyticsConfig& configuration);
    /// Says in the log what is missing.
    static bool IsValidConfig(const QuorlanAnalyticsConfig& configuration);
    /// Null before Init.
    static QuorlanAnalyticsConfig* config();

    static void TrackEvent(const std::string& name, const AnalyticsParameters& parameters = {});
    static void TrackRevenue(std::int32_t amount, const AnalyticsParameters& parameters = {});
    /// For a server to send.
    static std::optional<Event> CreateServerRevenueEvent(std::int32_t amount,
                                                         const AnalyticsParameters& parameters = {});
    /// An empty advertising id stands for the configured one. `onDone` hears whether the server took it.
    static void TrackAttribution(const std::string& attributionID, const std::string& advertisingID,
                                 std::function<void(bool arrived)> onDone);
};

}  // namespace Quorlan::Framework::QLAnalytics::SDK
