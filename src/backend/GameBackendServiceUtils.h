#pragma once

#include <optional>
#include <string>

#include "framework/storage/IPersistencyService.h"

/// Who the player is, for an adapter that signs him in to a remote backend. None where nobody knows.
namespace Quorlan::Velmora::GameBackendServiceUtils {

Framework::IPersistencyService* GetLocalDBProvider();
/// By which the backend knows the player.
std::optional<std::string> GetGameSparksDeviceAuthPlayerID();
std::optional<std::string> GetStoredDeviceID();
/// By which the game knows him.
std::optional<std::string> GetHalcyxUserID();
inline std::string GetPlatform() {
    return "android";
}

}  // namespace Quorlan::Velmora::GameBackendServiceUtils
