#pragma once

#include <any>
#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "framework/services/IService.h"

namespace Quorlan::Framework::inline Services::inline Analytics {

/// Pairs of key and value in the order in which they are sent; a value that the caller doesn't know is
/// absent.
using AnalyticsParameters = std::vector<std::pair<std::string, std::optional<std::string>>>;

/// Something that one analytics implementation tells the others.
struct AnalyticsImplementationEvent {
    AnalyticsImplementationEvent(std::string type_, std::any data_)
        : type(std::move(type_)), data(std::move(data_)) {}
    virtual ~AnalyticsImplementationEvent() = default;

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
