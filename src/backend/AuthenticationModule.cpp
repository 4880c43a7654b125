/*
 * Signs the player in through an exchangeable adapter and reports the outcome to the caller and
 * then as a framework event. The module first asks RequireAdapter for the adapter and gives up
 * when there is none; otherwise it wraps the callbacks and hands them over. The mock answers
 * inside the call itself, so callers must cope with a callback that runs before Authenticate
 * returns.
 */
#include "backend/AuthenticationModule.h"

#include "backend/GameBackendConsts.h"
#include "backend/RemoteAdapterFactory.h"
#include "framework/events/EventDispatcher.h"

namespace Quorlan::Velmora {

using Framework::EventDispatcher::DispatchEvent;
using namespace GameBackendServiceConsts;

void MockAuthenticationRemoteAdapter::Authenticate(AuthenticationSuccessHandler onSuccess,
                                                   GameBackendErrorHandler /*onError*/) {
    // Set first, so that a success callback which asks IsAuthenticated already gets true.
    m_isAuthenticated = true;
    onSuccess();
}

void MockAuthenticationRemoteAdapter::IsPlayerActive(PlayerActiveHandler onSuccess,
                                                     GameBackendErrorHandler /*onError*/) {
    onSuccess(true, "");
}

AuthenticationGBSModule::AuthenticationGBSModule()
    : GameBackendAdapterModule(
          "Authentication", "Authentication adapter is not set. Try again later.",
          [](const std::string& name) {
              return MakeInProcessAdapter<IAuthenticationRemoteAdapter, MockAuthenticationRemoteAdapter>(
                  name, "AuthenticationRemoteAdapterFactory", "authentication");
          }) {}

void AuthenticationGBSModule::Authenticate(AuthenticationSuccessHandler onSuccess,
                                           GameBackendErrorHandler onError) {
    IAuthenticationRemoteAdapter* adapter = RequireAdapter(onError);
    if (!adapter) return;
    // The caller's callback runs before the event is dispatched, so event listeners find whatever
    // it has set up. If the callback throws, the event is not sent.
    adapter->Authenticate(
        [onSuccess = std::move(onSuccess)] {
            onSuccess();
            DispatchEvent(QLEvent::GBS_AUTHENTICATION_SUCCESS);
        },
        [onError](const GameBackendServiceException& error) {
            onError(error);
            DispatchEvent(QLEvent::GBS_AUTHENTICATION_ERROR);
        });
}

void AuthenticationGBSModule::IsPlayerActive(PlayerActiveHandler onSuccess, GameBackendErrorHandler onError) {
    // No event follows this query. The callbacks are moved only after RequireAdapter has had its
    // use of onError.
    if (IAuthenticationRemoteAdapter* adapter = RequireAdapter(onError)) {
        adapter->IsPlayerActive(std::move(onSuccess), std::move(onError));
    }
}

}  // namespace Quorlan::Velmora
