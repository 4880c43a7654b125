#pragma once

#include <any>
#include <cstdint>
#include <map>
#include <string>

#include "framework/services/IService.h"

namespace Quorlan::Framework::inline Services::inline Analytics {

using AnalyticsParameters = std::map<std::string, std::string>;

/// Something that one analytics implementation tells the others.
struct AnalyticsImplementationEvent {
    std::string type;
    std::any data;
};

class IAnalyticsService : public IService {
  public:
    /// Empty when no implementation has this id.
    virtual std::any CreateServerRevenueEvent(const std::string& implementationId, std::int32_t amount,
                                              const AnalyticsParameters& parameters) = 0;
    virtual void TrackRevenue(std::int32_t amount, const AnalyticsParameters& parameters) = 0;
    virtual void TrackEvent(const std::string& eventName, const AnalyticsParameters& parameters) = 0;
    virtual void PublishEvent(const AnalyticsImplementationEvent& implementationEvent) = 0;
};

}  // namespace Quorlan::Framework::inline Services::inline Analytics
