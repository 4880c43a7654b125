#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/SceneObject.h"
#include "framework/events/EventDispatcher.h"
#include "framework/services/AbstractService.h"
#include "framework/storage/IPersistencyService.h"

namespace Quorlan::Velmora {

class IGameBackendService;

/// Whether and how the device can be reached with push notifications.
class IPushNotification : public Framework::IService {
  public:
    virtual void Register() = 0;
    /// True once the backend has confirmed a token of this device.
    virtual bool IsRegistered() const = 0;
    virtual bool IsAvailable() const = 0;
    virtual bool HasPermission() const = 0;
    /// Empty before the platform has delivered one.
    virtual std::string GetToken() const = 0;
};

/// Keeps the device's push token and registers it with the backend, as soon as the player is signed in.
class PushNotificationServiceBase : public Framework::AbstractService, public IPushNotification {
  public:
    static constexpr const char* KEY__DEVICE_TOKEN = "key_device_token";
    static constexpr const char* KEY__DEVICE_REGISTERED = "key_push_device_registered";

    PushNotificationServiceBase();

    bool IsRegistered() const override { return m_db->GetBool(KEY__DEVICE_REGISTERED); }
    std::string GetToken() const override { return m_db->GetString(KEY__DEVICE_TOKEN); }
    void Awake() override {}
    void Destroy() override;

  protected:
    /// The platform delivers tokens to the object of this name.
    template <class Listener>
    void CreateTokenListener(const char* objectName) {
        if (!IsListenerFree()) return;
        Engine::SceneObject& object = Engine::SceneObject::Create(objectName);
        object.SurviveSceneChanges();
        object.AddComponent<Listener>().Init([this](const std::string& token) { OnTokenReceived(token); });
        m_permissionListenerGo = &object;
    }

  private:
    bool IsListenerFree() const;
    void OnTokenReceived(const std::string& token);
    void RegisterDevice(const std::string& token);
    void OnSignedIn(const std::string& eventType, const Framework::EventPayload* payload);
    void OnSignInFailed(const std::string& eventType, const Framework::EventPayload* payload);
    void StopWaitingForSignIn();
    void PostToken(const std::string& token);

    Framework::IPersistencyService* m_db = nullptr;
    IGameBackendService* m_backend = nullptr;
    Engine::Handle<Engine::SceneObject> m_permissionListenerGo;
    /// Under way, or waiting for the sign-in.
    bool m_isRegisteringDevice = false;
};

/// Gets the tokens that the platform delivers.
class PushNotificationServiceListenerBase : public Engine::Component {
  public:
    using TokenReceivedHandler = std::function<void(const std::string& token)>;

    void Init(TokenReceivedHandler callback) { m_callback = std::move(callback); }
    void OnTokenReceived(const std::string& token) {
        if (m_callback) m_callback(token);
    }

  private:
    TokenReceivedHandler m_callback;
};

class PushNotificationServicePlatformAndroidListener : public PushNotificationServiceListenerBase {
  public:
    static void Describe(Engine::TypeDescriber<PushNotificationServicePlatformAndroidListener>& type);

    /// The platform calls this by name.
    void onTokenRefresh(const std::string& refreshedToken) { OnTokenReceived(refreshedToken); }
};

class PushNotificationServicePlatformAndroid : public PushNotificationServiceBase {
  public:
    static constexpr const char* k_listenerName = "_PushNotificationListener";

    void Register() override {}
    bool IsAvailable() const override { return false; }
    bool HasPermission() const override { return true; }
    void Start() override {
        CreateTokenListener<PushNotificationServicePlatformAndroidListener>(k_listenerName);
    }
};

/// Can't be reached, and only tells the log who wanted to be.
class PushNotificationServiceMock : public IPushNotification {
  public:
    void Register() override;
    bool IsRegistered() const override { return false; }
    bool IsAvailable() const override { return false; }
    bool HasPermission() const override { return false; }
    std::string GetToken() const override { return ""; }
    void Awake() override {}
    void Start() override {}
    void Destroy() override {}
};

namespace PushNotificationService {

std::unique_ptr<IPushNotification> GetPlatformService();

}  // namespace PushNotificationService

}  // namespace Quorlan::Velmora
