/*
 * Passes a device's push id to the backend through a remote adapter and returns the registration
 * id by callback. The module supplies a factory that makes the adapter from a name, and
 * RegisterClient forwards only if Gate yields one.
 */
#include "backend/PushNotificationModule.h"

#include "backend/RemoteAdapterFactory.h"

namespace Quorlan::Velmora {

void MockPushNotificationRemoteAdapter::RegisterClient(const std::string& /*pushId*/,
                                                       std::function<void(const std::string&)> onSuccess,
                                                       GameBackendErrorHandler /*onError*/) {
    // Runs before RegisterClient returns, so a caller must have its own state set before it calls.
    onSuccess(RegistrationId);
}

PushNotificationGBSModule::PushNotificationGBSModule()
    : GameBackendAdapterModule(
          "PushNotification", "PushNotification module adapter is not set.", [](const std::string& name) {
              return MakeInProcessAdapter<IPushNotificationRemoteAdapter, MockPushNotificationRemoteAdapter>(
                  name, "PushNotificationRemoteAdapterFactory", "push notifications");
          }) {}

void PushNotificationGBSModule::RegisterClient(const std::string& pushId,
                                               std::function<void(const std::string&)> onSuccess,
                                               GameBackendErrorHandler onError) {
    // When Gate gives null, neither callback is moved or passed on from here.
    if (IPushNotificationRemoteAdapter* adapter = Gate(onError)) {
        adapter->RegisterClient(pushId, std::move(onSuccess), std::move(onError));
    }
}

}  // namespace Quorlan::Velmora
