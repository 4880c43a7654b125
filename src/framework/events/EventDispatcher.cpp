#include "framework/events/EventDispatcher.h"

#include <algorithm>
#include <mutex>
#include <optional>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/core/StaticState.h"
#include "framework/Cryptography.h"

namespace Quorlan::Framework {

namespace {

struct Listener {
    EventDispatchAction callback;
    std::string reference;
    bool dispatchOnce = false;
};

std::mutex s_mutex;
std::map<std::string, std::vector<Listener>> s_listeners;

const StaticState::Registration s_resetEventListeners(StaticState::Lifetime::Process, "event listeners", [] {
    const std::lock_guard lock(s_mutex);
    s_listeners.clear();
});

/// The caller holds the lock.
std::vector<Listener>& ListenersOf(const std::string& eventType) {
    static std::vector<Listener> none;
    const auto found = s_listeners.find(eventType);
    return found == s_listeners.end() ? none : found->second;
}

template <class Condition>
void RemoveFirst(const std::string& eventType, Condition condition) {
    const std::lock_guard lock(s_mutex);
    std::vector<Listener>& listeners = ListenersOf(eventType);
    const auto found = std::find_if(listeners.begin(), listeners.end(), condition);
    if (found != listeners.end()) listeners.erase(found);
}

std::vector<std::string> ReferencesOf(const std::string& eventType) {
    const std::lock_guard lock(s_mutex);
    std::vector<std::string> references;
    for (const Listener& listener : ListenersOf(eventType)) references.push_back(listener.reference);
    return references;
}

std::optional<Listener> FindListener(const std::string& eventType, const std::string& reference) {
    const std::lock_guard lock(s_mutex);
    for (const Listener& listener : ListenersOf(eventType)) {
        if (listener.reference == reference) return listener;
    }
    return std::nullopt;
}

}  // namespace

std::string EventDispatcher::AddEventListener(const std::string& eventType, EventDispatchAction callback,
                                              bool dispatchOnce) {
    if (eventType.empty() || !callback) return "";
    const std::string reference = Guid::New();
    const std::lock_guard lock(s_mutex);
    s_listeners[eventType].push_back({std::move(callback), reference, dispatchOnce});
    return reference;
}

void EventDispatcher::RemoveEventListener(const std::string& eventType, const std::string& listenerRef) {
    RemoveFirst(eventType, [&](const Listener& listener) { return listener.reference == listenerRef; });
}

void EventDispatcher::RemoveEventListener(const std::string& eventType, const EventDispatchAction& callback) {
    RemoveFirst(eventType, [&](const Listener& listener) { return listener.callback == callback; });
}

void EventDispatcher::DispatchEvent(const std::string& eventType, const EventPayload* payload) {
    const std::vector<std::string> references = ReferencesOf(eventType);
    for (auto reference = references.rbegin(); reference != references.rend(); ++reference) {
        const std::optional<Listener> listener = FindListener(eventType, *reference);
        if (!listener) continue;
        Engine::Guard([&eventType] { return "A listener to \"" + eventType + "\""; },
                      [&] { listener->callback(eventType, payload); });
        if (listener->dispatchOnce) RemoveEventListener(eventType, *reference);
    }
}

int EventDispatcher::EventListenerCountByType(const std::string& eventType) {
    return static_cast<int>(ReferencesOf(eventType).size());
}

}  // namespace Quorlan::Framework
