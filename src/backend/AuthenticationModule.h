#pragma once

#include <functional>
#include <string>

#include "backend/GameBackendModule.h"

namespace Quorlan::Velmora {

using AuthenticationSuccessHandler = std::function<void()>;
/// Gets whether the account is active, and if not, why.
using PlayerActiveHandler = std::function<void(bool isActive, const std::string& reason)>;

class IAuthenticationRemoteAdapter {
  public:
    virtual ~IAuthenticationRemoteAdapter() = default;
    /// Has to be true before the success callback of Authenticate is called.
    virtual bool IsAuthenticated() const = 0;
    virtual void Authenticate(AuthenticationSuccessHandler onSuccess, GameBackendErrorHandler onError) = 0;
    virtual void IsPlayerActive(PlayerActiveHandler onSuccess, GameBackendErrorHandler onError) = 0;
};

/// Signs everybody in at once.
class MockAuthenticationRemoteAdapter : public IAuthenticationRemoteAdapter {
  public:
    bool IsAuthenticated() const override { return m_isAuthenticated; }
    void Authenticate(AuthenticationSuccessHandler onSuccess, GameBackendErrorHandler onError) override;
    void IsPlayerActive(PlayerActiveHandler onSuccess, GameBackendErrorHandler onError) override;

  private:
    bool m_isAuthenticated = false;
};

/// Signs the player in and announces each result as a framework event. Every other module waits for it.
class AuthenticationGBSModule : public GameBackendAdapterModule<IAuthenticationRemoteAdapter> {
  public:
    AuthenticationGBSModule();

    bool IsAuthenticated() const { return GetAdapter() && GetAdapter()->IsAuthenticated(); }
    void Authenticate(AuthenticationSuccessHandler onSuccess, GameBackendErrorHandler onError);
    void IsPlayerActive(PlayerActiveHandler onSuccess, GameBackendErrorHandler onError);
};

}  // namespace Quorlan::Velmora
