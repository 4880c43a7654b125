#include "backend/SocialModule.h"

namespace Quorlan::Velmora {

SocialGBSModule::SocialGBSModule()
    : GameBackendAdapterModule("Social", "",
                               [](const std::string&) { return std::unique_ptr<ISocialRemoteAdapter>(); }) {}

ISocialRemoteAdapter* SocialGBSModule::RequireAdapterTo(const char* purpose,
                                                        const GameBackendErrorHandler& onError) const {
    if (!GetAdapter()) {
        onError(GameBackendServiceException(
            std::string("[SocialGBSModule] Social Adapter is not set, so cannot ") + purpose + "."));
    }
    return GetAdapter();
}

void SocialGBSModule::Connect(std::function<void(const SocialUser&)> onSuccess,
                              GameBackendErrorHandler onError) {
    if (ISocialRemoteAdapter* adapter = RequireAdapterTo("connect user", onError)) {
        adapter->Connect(std::move(onSuccess), std::move(onError));
    }
}

void SocialGBSModule::RequestGameFriendList(std::function<void(const std::vector<SocialUser>&)> onSuccess,
                                            GameBackendErrorHandler onError) {
    if (ISocialRemoteAdapter* adapter = RequireAdapterTo("request game friends list", onError)) {
        adapter->RequestGameFriendList(std::move(onSuccess), std::move(onError));
    }
}

void SocialGBSModule::AppInvite(const std::map<std::string, std::any>& options,
                                std::function<void(const std::vector<std::string>&)> onSuccess,
                                GameBackendErrorHandler onError) {
    if (ISocialRemoteAdapter* adapter = RequireAdapterTo("send app invite", onError)) {
        adapter->AppInvite(options, std::move(onSuccess), std::move(onError));
    }
}

}  // namespace Quorlan::Velmora
