#pragma once

#include <memory>
#include <string>
#include <vector>

#include "backend/AnalyticsAdapter.h"
#include "framework/app/QLApp.h"
#include "framework/events/Callback.h"
#include "framework/services/AbstractService.h"

namespace Quorlan::Velmora {

/// Hands everything that is tracked to each of its adapters. Until all of them are ready, events are dropped.
class AnalyticsService : public Framework::AbstractService, public Framework::IAnalyticsService {
  public:
    using ImplementationEventListener = Framework::Callback<const Framework::AnalyticsImplementationEvent&>;

    /// With the maker's own analytics, or, in a build that names no server for it, with a log of what is
    /// tracked.
    AnalyticsService();
    explicit AnalyticsService(std::vector<std::unique_ptr<IAnalyticsAdapter>> implementations);

    /// Works before the service is ready too.
    std::any CreateServerRevenueEvent(const std::string& implementationId, std::int32_t amount,
                                      const Framework::AnalyticsParameters& parameters) override;
    void TrackRevenue(std::int32_t amount, const Framework::AnalyticsParameters& parameters) override;
    void TrackEvent(const std::string& eventName, const Framework::AnalyticsParameters& parameters) override;
    void PublishEvent(const Framework::AnalyticsImplementationEvent& implementationEvent) override;

    void AddImplementationEventListener(ImplementationEventListener listener);
    void RemoveImplementationEventListener(const ImplementationEventListener& listener);
    void AddConfigFromContext(const std::string& key, const AnalyticsTextProvider& provider);
    void RemoveConfigFromContext(const std::string& key);
    /// None when no adapter has this id.
    IAnalyticsAdapter* GetImplementationById(const std::string& id) const;
    bool IsReady() const { return m_isReady; }
    Framework::QLEnvironment Environment() const { return m_environment; }

    void Awake() override;
    void Start() override;
    void Destroy() override;

  private:
    bool CheckIfReady() const;

    std::vector<std::unique_ptr<IAnalyticsAdapter>> m_implementations;
    std::vector<ImplementationEventListener> m_listeners;
    Framework::QLEnvironment m_environment = Framework::QLEnvironment::PRODUCTION;
    bool m_isReady = false;
};

}  // namespace Quorlan::Velmora
