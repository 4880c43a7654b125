#pragma once

#include "backend/AnalyticsAdapter.h"
#include "framework/analytics/QuorlanAnalyticsConfig.h"

namespace Quorlan::Velmora {

/// An attribution platform has told where this player came from.
struct AdjustAttributionEvent : Framework::AnalyticsImplementationEvent {
    static constexpr const char* TYPE = "AdjustAttributionEvent";

    explicit AdjustAttributionEvent(std::string attributionID)
        : AnalyticsImplementationEvent{TYPE, {}}, adId(std::move(attributionID)) {}

    std::string adId;
};

/// Hands everything to the maker's analytics SDK, which this one configures and starts.
class QuorlanAnalyticsAdapter : public AbstractAnalyticsAdapter {
  public:
    static constexpr const char* IMPLEMENTATION_ID = "QuorlanAnalytics";
    static constexpr const char* ATTRIBUTION_SENT_DB_KEY = "AttributionSent";

    void SetService(AnalyticsService* service) override;
    std::any CreateServerRevenueEvent(std::int32_t amount,
                                      const Framework::AnalyticsParameters& parameters) override;
    void TrackRevenue(std::int32_t amount, const Framework::AnalyticsParameters& parameters) override;
    void TrackEvent(const std::string& eventName, const Framework::AnalyticsParameters& parameters) override;
    void AddConfigFromContext(const std::string& key, AnalyticsTextProvider provider) override;
    void RemoveConfigFromContext(const std::string& key) override;
    void Start() override;
    void Destroy() override { SetService(nullptr); }
    std::string GetImplementationId() const override { return IMPLEMENTATION_ID; }

  private:
    bool SetConfigFromContext();
    /// Once in the life of an installation.
    void OnImplementationEventReceived(const Framework::AnalyticsImplementationEvent& event);
    /// The SDK has its own copy as soon as it runs.
    Framework::QLAnalytics::SDK::QuorlanAnalyticsConfig& RunningConfig();

    Framework::QLAnalytics::SDK::QuorlanAnalyticsConfig config{true};
    bool m_isSendingAttribution = false;
};

}  // namespace Quorlan::Velmora
