#pragma once

namespace Quorlan::Velmora {

class AuthenticationGBSModule;
class CommonGBSModule;
class IGameBackendService;
class LeaderboardGBSModule;
class LiveEventGBSModule;
class PersistencyGBSModule;
class PlayerProfileGBSModule;
class PushNotificationGBSModule;
class SocialGBSModule;
class VLSocialGBSModule;

/// The backend's modules within easy reach. Each is none while it isn't loaded, and stays what it was once it
/// has been asked for.
namespace GameBackend {

/// The first service stays.
void Init(IGameBackendService& service);

AuthenticationGBSModule* AuthenticationModule();
CommonGBSModule* CommonModule();
LeaderboardGBSModule* LeaderboardModule();
LiveEventGBSModule* LiveEventModule();
PersistencyGBSModule* PersistencyModule();
PlayerProfileGBSModule* PlayerProfileModule();
PushNotificationGBSModule* PushNotificationModule();
SocialGBSModule* SocialModule();
/// The game's own: friends and gifts.
VLSocialGBSModule* VLSocialModule();

// --- whether the service was asked for a module; it may have had none ---
bool AuthenticationModuleEnabled();
bool CommonModuleEnabled();
bool LeaderboardModuleEnabled();
bool LiveEventModuleEnabled();
bool PersistencyModuleEnabled();
bool PlayerProfileModuleEnabled();
bool PushNotificationModuleEnabled();
bool SocialModuleEnabled();
bool VLSocialModuleEnabled();

}  // namespace GameBackend

}  // namespace Quorlan::Velmora
