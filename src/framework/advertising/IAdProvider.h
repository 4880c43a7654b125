#pragma once

#include "framework/advertising/IAdvertising.h"
#include "framework/services/IAnalyticsService.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

/// Whoever brings advertisements. Its owner wakes and starts it before anything else is asked of it.
class IAdProvider : public IService, public IAdvertising {
  public:
    /// Who hears what became of the advertisements; null for nobody.
    virtual void RegisterProvider(IAnalyticsService* provider) = 0;
};

}  // namespace Quorlan::Framework::inline Services::inline Advertising
