#pragma once

#include <any>
#include <map>
#include <string>

#include "framework/events/Callback.h"

namespace Quorlan::Framework {

using EventPayload = std::map<std::string, std::any>;
/// Gets the event's type and its payload, which may be none.
using EventDispatchAction = Callback<const std::string&, const EventPayload*>;

/// The process-wide bus of named events. Listeners may be removed from any thread; they are called on the
/// thread that dispatches.
namespace EventDispatcher {

/// Returns the reference by which to remove this one listener; empty, and nothing is registered, without a
/// type or a callback.
std::string AddEventListener(const std::string& eventType, EventDispatchAction callback, bool dispatchOnce);
void RemoveEventListener(const std::string& eventType, const std::string& listenerRef);
/// Removes the first listener with an equal callback.
void RemoveEventListener(const std::string& eventType, const EventDispatchAction& callback);
/// The listener registered last is called first. One that is removed meanwhile is not called any more, one
/// that is added meanwhile not yet.
void DispatchEvent(const std::string& eventType, const EventPayload* payload = nullptr);
int EventListenerCountByType(const std::string& eventType);

}  // namespace EventDispatcher

}  // namespace Quorlan::Framework
