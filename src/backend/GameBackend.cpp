#include "backend/GameBackend.h"

#include <map>
#include <memory>
#include <typeindex>

#include "backend/AuthenticationModule.h"
#include "backend/CommonModule.h"
#include "backend/GameBackendService.h"
#include "backend/LeaderboardModule.h"
#include "backend/LiveEventModule.h"
#include "backend/PersistencyModule.h"
#include "backend/PlayerProfileModule.h"
#include "backend/PushNotificationModule.h"
#include "backend/SocialModule.h"
#include "engine/core/StaticState.h"
#include "social/VLSocialGBSModule.h"

namespace Quorlan::Velmora {

namespace {

IGameBackendService* s_service = nullptr;
std::map<std::type_index, std::shared_ptr<IGameBackendServiceModule>> s_modules;

const Engine::StaticState::Registration s_reset{Engine::StaticState::Lifetime::Process, "game backend", [] {
                                                    s_service = nullptr;
                                                    s_modules.clear();
                                                }};

template <class Module>
Module* Cached() {
    std::shared_ptr<IGameBackendServiceModule>& module = s_modules[typeid(Module)];
    if (!module && s_service) module = s_service->GetModule<Module>();
    return static_cast<Module*>(module.get());
}

}  // namespace

void GameBackend::Init(IGameBackendService& service) {
    if (!s_service) s_service = &service;
}

AuthenticationGBSModule* GameBackend::AuthenticationModule() {
    return Cached<AuthenticationGBSModule>();
}
CommonGBSModule* GameBackend::CommonModule() {
    return Cached<CommonGBSModule>();
}
LeaderboardGBSModule* GameBackend::LeaderboardModule() {
    return Cached<LeaderboardGBSModule>();
}
LiveEventGBSModule* GameBackend::LiveEventModule() {
    return Cached<LiveEventGBSModule>();
}
PersistencyGBSModule* GameBackend::PersistencyModule() {
    return Cached<PersistencyGBSModule>();
}
PlayerProfileGBSModule* GameBackend::PlayerProfileModule() {
    return Cached<PlayerProfileGBSModule>();
}
PushNotificationGBSModule* GameBackend::PushNotificationModule() {
    return Cached<PushNotificationGBSModule>();
}
SocialGBSModule* GameBackend::SocialModule() {
    return Cached<SocialGBSModule>();
}
VLSocialGBSModule* GameBackend::VLSocialModule() {
    return Cached<VLSocialGBSModule>();
}

}  // namespace Quorlan::Velmora
