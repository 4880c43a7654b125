#pragma once

#include <optional>
#include <string>

#include "framework/storage/IPersistencyService.h"

/// What an adapter to a remote backend asks: whether it is known, and who the player is. None where nobody
/// knows.
namespace Quorlan::Velmora::GameBackendServiceUtils {

/// Both know only the adapters that there are; for another one they throw a GameBackendServiceException.
bool IsAvailable();
bool IsAuthenticated();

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
