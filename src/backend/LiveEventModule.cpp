#include "backend/LiveEventModule.h"

#include "backend/LiveEventRecords.h"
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

void LiveEventRemoteAdapterMockImpl::IsLiveEventActive(const std::string& /*id*/,
                                                       std::function<void(bool)> onSuccess,
                                                       GameBackendErrorHandler /*onError*/) {
    onSuccess(false);
}

LiveEventGBSModule::LiveEventGBSModule()
    : GameBackendAdapterModule(
          "LiveEvent", "LiveEvent module adapter is not set.", [](const std::string& name) {
              return MakeInProcessAdapter<ILiveEventRemoteAdapter, LiveEventRemoteAdapterMockImpl>(
                  name, "LiveEventRemoteAdapterFactory", "the live event");
          }) {}

void LiveEventGBSModule::GetLiveEvent(const std::string& id, LiveEventHandler onSuccess,
                                      GameBackendErrorHandler onError) {
    if (ILiveEventRemoteAdapter* adapter = Gate(onError)) {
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
