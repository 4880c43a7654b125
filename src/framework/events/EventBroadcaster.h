#pragma once

#include <algorithm>
#include <any>
#include <map>
#include <vector>

#include "framework/events/Callback.h"

namespace Quorlan::Framework {

/// Lets others listen to one object's events by key. Main thread only.
template <class Key>
class EventBroadcaster {
  public:
    using Listener = Callback<const Key&, const std::any&>;

    /// An equal callback is added once for a key.
    void AddListener(const Key& key, Listener callback) {
        if (!callback || Holds(key, callback)) return;
        m_listeners[key].push_back(std::move(callback));
    }
    void RemoveListener(const Key& key, const Listener& callback) {
        if (const auto found = m_listeners.find(key); found != m_listeners.end()) {
            std::erase(found->second, callback);
        }
    }
    /// Calls in the order of registration; listeners may come and go meanwhile.
    void FireListeners(const Key& key, const std::any& data = {}) const {
        const auto found = m_listeners.find(key);
        if (found == m_listeners.end()) return;
        const std::vector<Listener> listeners = found->second;
        for (const Listener& listener : listeners) {
            if (Holds(key, listener)) listener(key, data);
        }
    }
    void ResetListeners() { m_listeners.clear(); }

  private:
    bool Holds(const Key& key, const Listener& callback) const {
        const auto found = m_listeners.find(key);
        return found != m_listeners.end() &&
               std::find(found->second.begin(), found->second.end(), callback) != found->second.end();
    }

    std::map<Key, std::vector<Listener>> m_listeners;
};

/// An object that others can listen to.
template <class Key>
class IListenable {
  public:
    virtual ~IListenable() = default;
    virtual EventBroadcaster<Key>& Broadcaster() = 0;

    void AddListener(const Key& key, typename EventBroadcaster<Key>::Listener callback) {
        Broadcaster().AddListener(key, std::move(callback));
    }
    void RemoveListener(const Key& key, const typename EventBroadcaster<Key>::Listener& callback) {
        Broadcaster().RemoveListener(key, callback);
    }
    void FireListeners(const Key& key, const std::any& data = {}) { Broadcaster().FireListeners(key, data); }
    void ResetListeners() { Broadcaster().ResetListeners(); }
};

}  // namespace Quorlan::Framework
