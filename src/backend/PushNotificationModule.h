/*
 * Declares the contract between the push registration module and whatever adapter carries its
 * request, plus a mock that answers with a fixed id. Callers talk to the module, which picks the
 * adapter and forwards to it.
 */
#pragma once

#include <functional>
#include <string>

#include "backend/GameBackendModule.h"

namespace Quorlan::Velmora {

class IPushNotificationRemoteAdapter {
  public:
    // Virtual, so that an adapter can be deleted through a pointer to this interface.
    virtual ~IPushNotificationRemoteAdapter() = default;
    /// `onSuccess` gets the backend's registration id.
    virtual void RegisterClient(const std::string& pushId, std::function<void(const std::string&)> onSuccess,
                                GameBackendErrorHandler onError) = 0;
};

class MockPushNotificationRemoteAdapter : public IPushNotificationRemoteAdapter {
  public:
    // Public and constant, so code that runs against the mock can compare the id it receives.
    static constexpr const char* RegistrationId = "MockRegistrationIdFromClient";

    void RegisterClient(const std::string& pushId, std::function<void(const std::string&)> onSuccess,
                        GameBackendErrorHandler onError) override;
};

/// Tells the backend where the device can be reached.
class PushNotificationGBSModule : public GameBackendAdapterModule<IPushNotificationRemoteAdapter> {
  public:
    PushNotificationGBSModule();

    void RegisterClient(const std::string& pushId, std::function<void(const std::string&)> onSuccess,
                        GameBackendErrorHandler onError);
};

}  // namespace Quorlan::Velmora
