#pragma once

#include <any>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "backend/GameBackendModule.h"
#include "backend/SocialUser.h"

namespace Quorlan::Velmora {

class ISocialRemoteAdapter {
  public:
    virtual ~ISocialRemoteAdapter() = default;
    virtual bool IsConnected() const = 0;
    virtual void Connect(std::function<void(const SocialUser&)> onSuccess,
                         GameBackendErrorHandler onError) = 0;
    /// The friends who play.
    virtual void RequestGameFriendList(std::function<void(const std::vector<SocialUser>&)> onSuccess,
                                       GameBackendErrorHandler onError) = 0;
    /// `onSuccess` gets the ids of those who were invited.
    virtual void AppInvite(const std::map<std::string, std::any>& options,
                           std::function<void(const std::vector<std::string>&)> onSuccess,
                           GameBackendErrorHandler onError) = 0;
};

/// The player's account on a social network. No adapter speaks to one yet, so every request fails.
class SocialGBSModule : public GameBackendAdapterModule<ISocialRemoteAdapter> {
  public:
    SocialGBSModule();

    bool IsConnected() const { return GetAdapter() && GetAdapter()->IsConnected(); }
    void Connect(std::function<void(const SocialUser&)> onSuccess, GameBackendErrorHandler onError);
    void RequestGameFriendList(std::function<void(const std::vector<SocialUser>&)> onSuccess,
                               GameBackendErrorHandler onError);
    void AppInvite(const std::map<std::string, std::any>& options,
                   std::function<void(const std::vector<std::string>&)> onSuccess,
                   GameBackendErrorHandler onError);

  private:
    ISocialRemoteAdapter* RequireAdapterTo(const char* purpose, const GameBackendErrorHandler& onError) const;
};

}  // namespace Quorlan::Velmora
