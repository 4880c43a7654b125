#pragma once

namespace Quorlan::Velmora::GameBackendServiceConsts {

inline constexpr const char* SDK_VERSION = "2.0.6";
inline constexpr const char* LOG_WRITER_CATEGORY = "GameBackend";

/// Where a remote adapter keeps what it knows of the player.
inline constexpr const char* LOCAL_DB_GAMESPARKS_PLAYER_ID = "gamesparksPlayerID";
inline constexpr const char* LOCAL_DB_DEVICE_ID = "gamesparksDeviceID";
inline constexpr const char* LOCAL_DB_GAMESPARKS_PLAYER_ALREADY_MAPPED_WITH_HALCYX_USER =
    "gamesparksHalcyxMappingSucceeded";

namespace Context {

inline constexpr const char* NAME = "ctx/gamebackend";
/// The adapter's name, a text.
inline constexpr const char* KEY__USED_ADAPTER = "gameBackendAdapter";
/// A std::vector<GameBackendModuleType>.
inline constexpr const char* KEY__ENABLED_MODULES = "enabledModules";

}  // namespace Context

namespace Adapter {

inline constexpr const char* MOCK = "Mock";
inline constexpr const char* GAMESPARKS = "Gamesparks";

}  // namespace Adapter

namespace QLEvent {

inline constexpr const char* GBS_AUTHENTICATION_SUCCESS = "qlevent-gbs-auth-success";
inline constexpr const char* GBS_AUTHENTICATION_ERROR = "qlevent-gbs-auth-error";

}  // namespace QLEvent

}  // namespace Quorlan::Velmora::GameBackendServiceConsts
