/*
 * Passes live event requests on to an adapter and decides which adapter that is. Each request of
 * the module asks Gate for the adapter and does nothing more if it gets none. The factory prefers
 * the event file named in LocalBackend and otherwise leaves the choice to MakeInProcessAdapter,
 * with an adapter that knows no events.
 */
#include "backend/LiveEventModule.h"

#include "backend/LiveEventFile.h"
#include "backend/LiveEventRecords.h"
#include "backend/LocalBackend.h"
#include "backend/RemoteAdapterFactory.h"

namespace Quorlan::Velmora {

void LiveEventRemoteAdapterMockImpl::GetLiveEvent(const std::string& id, LiveEventHandler /*onSuccess*/,
                                                  GameBackendErrorHandler onError) {
    onError(GameBackendServiceException("There is no live event \"" + id + "\"."));
}

void LiveEventRemoteAdapterMockImpl::GetActiveLiveEvent(LiveEventHandler /*onSuccess*/,
                                                        GameBackendErrorHandler onError) {
    onError(GameBackendServiceException("No live event is active."));
}

// Having no event is a plain answer to this question, so it goes to onSuccess, while the two
// requests for an event itself report an error.
void LiveEventRemoteAdapterMockImpl::IsLiveEventActive(const std::string& /*id*/,
                                                       std::function<void(bool)> onSuccess,
                                                       GameBackendErrorHandler /*onError*/) {
    onSuccess(false);
}

std::unique_ptr<ILiveEventRemoteAdapter> LiveEventRemoteAdapterFactory::GetLiveEventBakendServiceAdapter(
    const std::string& adapterName) {
    // A file name in LocalBackend wins over adapterName. The adapter keeps its own copy of the
    // name, so it has to be set before the adapter is made; a later change doesn't reach it.
    if (!LocalBackend::LiveEvent.empty())
        return std::make_unique<LiveEventRemoteAdapterFileImpl>(LocalBackend::LiveEvent);
    return MakeInProcessAdapter<ILiveEventRemoteAdapter, LiveEventRemoteAdapterMockImpl>(
        adapterName, "LiveEventRemoteAdapterFactory", "the live event");
}

LiveEventGBSModule::LiveEventGBSModule()
    : GameBackendAdapterModule("LiveEvent", "LiveEvent module adapter is not set.",
                               LiveEventRemoteAdapterFactory::GetLiveEventBakendServiceAdapter) {}

void LiveEventGBSModule::GetLiveEvent(const std::string& id, LiveEventHandler onSuccess,
                                      GameBackendErrorHandler onError) {
    if (ILiveEventRemoteAdapter* adapter = Gate(onError)) {
        // The callbacks are moved only now, since Gate needed onError intact. The other two
        // requests keep the same order.
        adapter->GetLiveEvent(id, std::move(onSuccess), std::move(onError));
    }
}

void LiveEventGBSModule::GetActiveLiveEvent(LiveEventHandler onSuccess, GameBackendErrorHandler onError) {
    if (ILiveEventRemoteAdapter* adapter = Gate(onError)) {
        adapter->GetActiveLiveEvent(std::move(onSuccess), std::move(onError));
    }
}

void LiveEventGBSModule::IsLiveEventActive(const std::string& id, std::function<void(bool)> onSuccess,
                                           GameBackendErrorHandler onError) {
    if (ILiveEventRemoteAdapter* adapter = Gate(onError)) {
        adapter->IsLiveEventActive(id, std::move(onSuccess), std::move(onError));
    }
}

}  // namespace Quorlan::Velmora
