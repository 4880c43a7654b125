#pragma once

#include <deque>
#include <map>
#include <vector>

#include "framework/advertising/IAdvertising.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

/// Who hears of which event: once, or each time.
class AdListeners {
  public:
    void Reset();
    void Add(AdEvent event, const AdCallback& callback, bool singleFire);
    bool Has(AdEvent event, const AdCallback& callback, bool singleFire) const;
    void Remove(AdEvent event, const AdCallback& callback);
    /// First those who hear it once, also any that they add; then all others, who may come and go meanwhile.
    void Fire(AdEvent event, const AdEventData* record = nullptr);

  private:
    std::map<AdEvent, std::vector<AdCallback>> m_listeners;
    std::map<AdEvent, std::deque<AdCallback>> m_oneTimeListeners;
};

}  // namespace Quorlan::Framework::inline Services::inline Advertising
