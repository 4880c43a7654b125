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
#include "backend/VLSocialGBSModule.h"
#include "engine/core/StaticState.h"

namespace Quorlan::Velmora {

namespace {

IGameBackendService* s_service = nullptr;
std::map<std::type_index, std::shared_ptr<IGameBackendServiceModule>> s_modules;

const StaticState::Registration s_resetGameBackend(StaticState::Lifetime::Process, "game backend", [] {
    s_service = nullptr;
    s_modules.clear();
});

template <class Module>
Module* Cached() {
    if (!s_service) return nullptr;
    std::shared_ptr<IGameBackendServiceModule>& module = s_modules[typeid(Module)];
    if (!module) module = s_service->GetModule<Module>();
    return static_cast<Module*>(module.get());
}

template <class Module>
bool WasAskedFor() {
    return s_modules.contains(typeid(Module));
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

bool GameBackend::AuthenticationModuleEnabled() {
    return WasAskedFor<AuthenticationGBSModule>();
}
bool GameBackend::CommonModuleEnabled() {
    return WasAskedFor<CommonGBSModule>();
}
bool GameBackend::LeaderboardModuleEnabled() {
    return WasAskedFor<LeaderboardGBSModule>();
}
bool GameBackend::LiveEventModuleEnabled() {
    return WasAskedFor<LiveEventGBSModule>();
}
bool GameBackend::PersistencyModuleEnabled() {
    return WasAskedFor<PersistencyGBSModule>();
}
bool GameBackend::PlayerProfileModuleEnabled() {
    return WasAskedFor<PlayerProfileGBSModule>();
}
bool GameBackend::PushNotificationModuleEnabled() {
    return WasAskedFor<PushNotificationGBSModule>();
}
bool GameBackend::SocialModuleEnabled() {
    return WasAskedFor<SocialGBSModule>();
}
bool GameBackend::VLSocialModuleEnabled() {
    return WasAskedFor<VLSocialGBSModule>();
}

}  // namespace Quorlan::Velmora
