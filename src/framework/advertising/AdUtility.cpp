/*
 * Puts together the event "ad_request" from the caller's values, the network's data and the extra
 * parameters, then hands it to the analytics provider.
 */
#include "framework/advertising/AdUtility.h"

#include <algorithm>
#include <stdexcept>

namespace Quorlan::Framework::inline Services::inline Advertising {

void AdUtility::TrackAdEvent(const std::string& type, const std::string& adUnitID,
                             const std::string& networkType, const AdNetworkData& networkData) const {
    // Without a provider, the names of the extra parameters aren't checked either.
    if (!m_analyticsProvider) return;
    AnalyticsParameters parameters{{"type", type}, {"ad_unit_id", adUnitID}, {"network_type", networkType}};
    // The network's own unit id gets a separate name beside "ad_unit_id" and is left out when
    // absent.
    if (const auto unit = networkData.find("adUnitID"); unit != networkData.end())
        parameters.emplace_back("mp_adUnitID", unit->second);
    AppendAnalyticsParameters(parameters);
    m_analyticsProvider->TrackEvent("ad_request", parameters);
}

void AdUtility::AppendAnalyticsParameters(AnalyticsParameters& parameters) const {
    if (!m_analyticsParameters) return;
    for (const auto& [name, value] : *m_analyticsParameters) {
        // Also compares with the extras added earlier in this loop, so two extras of the same name
        // throw too.
        if (std::ranges::find(parameters, name, [](const auto& pair) { return pair.first; }) !=
            parameters.end())
            throw std::invalid_argument("The event \"ad_request\" already has a \"" + name + "\".");
        parameters.emplace_back(name, value);
    }
}

}  // namespace Quorlan::Framework::inline Services::inline Advertising
