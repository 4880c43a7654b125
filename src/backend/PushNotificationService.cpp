/*
 * Carries a push token from the platform to the backend. A listener object in the scene hands the
 * token over, it is stored, and it is posted at once if the player is signed in or else after the
 * sign-in event. One flag, m_isRegisteringDevice, covers both the wait and the request, so a
 * second registration can't start in between. The stored token is what a delayed post reads.
 */
#include "backend/PushNotificationService.h"

#include "backend/GameBackend.h"
#include "backend/GameBackendConsts.h"
#include "backend/GameBackendService.h"
#include "backend/PushNotificationModule.h"
#include "engine/core/Log.h"

namespace Quorlan::Velmora {

namespace EventDispatcher = Framework::EventDispatcher;
using namespace GameBackendServiceConsts::QLEvent;

PushNotificationServiceBase::PushNotificationServiceBase() {
    // Both pointers start as null and are used without a check later on, so they must be set
    // before the first token arrives or IsRegistered is asked.
    DependsOn(m_db);
    DependsOn(m_backend);
}

void PushNotificationServiceBase::Destroy() {
    // The event listeners are bound to this object, so they have to go before it does.
    StopWaitingForSignIn();
    if (m_permissionListenerGo) m_permissionListenerGo->Destroy();
    m_permissionListenerGo = nullptr;
}

// CreateTokenListener asks this first. The listener object survives scene changes, so a second
// Start would otherwise put another one of the same name beside it.
bool PushNotificationServiceBase::IsListenerFree() const {
    if (m_permissionListenerGo) Engine::Log::Info("[PushService] Listener is already in scene");
    return !m_permissionListenerGo;
}

void PushNotificationServiceBase::OnTokenReceived(const std::string& token) {
    Engine::Log::Info("[PushService] Received push token");
    // Stored before RegisterDevice runs, because OnSignedIn later posts what GetToken reads, not
    // the token that began the wait.
    m_db->SetString(KEY__DEVICE_TOKEN, token, true);
    RegisterDevice(token);
}

void PushNotificationServiceBase::RegisterDevice(const std::string& token) {
    // A token that comes during the wait for sign-in needs no second pair of listeners: it is
    // already stored and will be read when the wait ends.
    if (m_isRegisteringDevice) return;
    // Set before PostToken, since an adapter may answer synchronously, as the mock does; set
    // afterwards, it would overwrite the callback's false and block later registrations.
    m_isRegisteringDevice = true;
    if (m_backend->IsAvailable() && m_backend->IsAuthenticated()) {
        PostToken(token);
        return;
    }
    Engine::Log::Info("[PushService] Waiting for backend authentication");
    EventDispatcher::AddEventListener(GBS_AUTHENTICATION_SUCCESS,
                                      {this, &PushNotificationServiceBase::OnSignedIn}, false);
    EventDispatcher::AddEventListener(GBS_AUTHENTICATION_ERROR,
                                      {this, &PushNotificationServiceBase::OnSignInFailed}, false);
}

// Removes both listeners whichever event came, so that the other can't fire for a wait that is
// already over.
void PushNotificationServiceBase::StopWaitingForSignIn() {
    EventDispatcher::RemoveEventListener(GBS_AUTHENTICATION_SUCCESS,
                                         {this, &PushNotificationServiceBase::OnSignedIn});
    EventDispatcher::RemoveEventListener(GBS_AUTHENTICATION_ERROR,
                                         {this, &PushNotificationServiceBase::OnSignInFailed});
}

void PushNotificationServiceBase::OnSignedIn(const std::string& /*eventType*/,
                                             const Framework::EventPayload* /*payload*/) {
    StopWaitingForSignIn();
    // A newer token may have come while we waited.
    PostToken(GetToken());
}

void PushNotificationServiceBase::OnSignInFailed(const std::string& /*eventType*/,
                                                 const Framework::EventPayload* /*payload*/) {
    StopWaitingForSignIn();
    // Lets the next token start a new attempt; the stored one stays in place.
    m_isRegisteringDevice = false;
    Engine::Log::Warning("[PushService] Backend failed to authenticate");
}

void PushNotificationServiceBase::PostToken(const std::string& token) {
    Engine::Log::Warning("[PushService] Backend authenticate success, registering client...");
    PushNotificationGBSModule* module = GameBackend::PushNotificationModule();
    // Without the module no callback will ever clear the flag, so it is cleared here.
    if (!module) {
        m_isRegisteringDevice = false;
        return;
    }
    module->RegisterClient(
        token,
        [this](const std::string&) {
            m_isRegisteringDevice = false;
            m_db->SetBool(KEY__DEVICE_REGISTERED, true, /* flush */ true);
            Engine::Log::Info("[PushService] Successfully registered device");
        },
        [this](const GameBackendServiceException& error) {
            m_isRegisteringDevice = false;
            Engine::Log::Error(std::string("[PushService] Error while registering device: ") + error.what());
        });
}

void PushNotificationServicePlatformAndroidListener::Describe(
    Engine::TypeDescriber<PushNotificationServicePlatformAndroidListener>& type) {
    // Ties the name the platform calls to the method, so the string must stay as the platform
    // spells it.
    type.Method("onTokenRefresh", &PushNotificationServicePlatformAndroidListener::onTokenRefresh);
}

void PushNotificationServiceMock::Register() {
    Engine::Log::Info("[PushService] [Mock] Registering for push notification");
}

std::unique_ptr<IPushNotification> PushNotificationService::GetPlatformService() {
    return std::make_unique<PushNotificationServicePlatformAndroid>();
}

}  // namespace Quorlan::Velmora
