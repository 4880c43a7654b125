#pragma once

#include <memory>
#include <string>

#include "framework/advertising/IAdvertising.h"
#include "framework/services/IAnalyticsService.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

/// Tells analytics what became of advertisements: the event "ad_request". Without a provider nobody hears it.
class AdUtility {
  public:
    void RegisterProvider(IAnalyticsService* provider) { m_analyticsProvider = provider; }
    /// Added to each event, as their owner has them then. None of them may be named like a field of the
    /// event.
    void SetExtraAnalyticParameters(std::shared_ptr<const AnalyticsParameters> parameters) {
        m_analyticsParameters = std::move(parameters);
    }

    /// Throws std::invalid_argument, and tells nothing, when an extra parameter has a name that is taken.
    void TrackAdEvent(const std::string& type, const std::string& adUnitID, const std::string& networkType,
                      const AdNetworkData& networkData) const;

  private:
    void AppendAnalyticsParameters(AnalyticsParameters& parameters) const;

    IAnalyticsService* m_analyticsProvider = nullptr;
    std::shared_ptr<const AnalyticsParameters> m_analyticsParameters;
};

}  // namespace Quorlan::Framework::inline Services::inline Advertising
