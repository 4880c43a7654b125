/*
 * Keeps the callbacks of each event in two tables, one for repeated and one for one-time
 * listeners, and calls them in the order in which they were added. Fire is written so that a
 * callback may change these tables while it runs.
 */
#include "framework/advertising/AdListeners.h"

#include <algorithm>

namespace Quorlan::Framework::inline Services::inline Advertising {

void AdListeners::Reset() {
    m_listeners.clear();
    m_oneTimeListeners.clear();
}

void AdListeners::Add(AdEvent event, const AdCallback& callback, bool singleFire) {
    if (singleFire) {
        m_oneTimeListeners[event].push_back(callback);
    } else {
        m_listeners[event].push_back(callback);
    }
}

bool AdListeners::Has(AdEvent event, const AdCallback& callback, bool singleFire) const {
    const auto isAmong = [&](const auto& listeners) {
        const auto found = listeners.find(event);
        return found != listeners.end() && std::ranges::find(found->second, callback) != found->second.end();
    };
    return singleFire ? isAmong(m_oneTimeListeners) : isAmong(m_listeners);
}

// Takes out the first match among the repeated listeners, so one that was added twice is still
// called once per event. One-time listeners stay.
void AdListeners::Remove(AdEvent event, const AdCallback& callback) {
    std::vector<AdCallback>& listeners = m_listeners[event];
    const auto found = std::ranges::find(listeners, callback);
    if (found != listeners.end()) listeners.erase(found);
}

void AdListeners::Fire(AdEvent event, const AdEventData* record) {
    while (!m_oneTimeListeners[event].empty()) {
        // Copied and taken off the queue before the call, since the callback may add to this queue
        // or reset it.
        const AdCallback callback = m_oneTimeListeners[event].front();
        m_oneTimeListeners[event].pop_front();
        callback(event, record);
    }
    // Walks over a copy, as adding or removing would invalidate the iterators. A listener removed
    // meanwhile is still called this time.
    for (const AdCallback& callback : std::vector<AdCallback>(m_listeners[event])) callback(event, record);
}

}  // namespace Quorlan::Framework::inline Services::inline Advertising
