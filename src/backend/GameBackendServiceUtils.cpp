#include "backend/GameBackendServiceUtils.h"

#include "backend/GameBackendConsts.h"
#include "backend/GameBackendService.h"
#include "backend/GameBackendServiceException.h"
#include "backend/QLServices.h"
#include "framework/context/Context.h"
#include "framework/services/IUserService.h"

namespace Quorlan::Velmora {

using namespace GameBackendServiceConsts;

namespace {

std::optional<std::string> Stored(const char* key, const char* what) {
    const Framework::IPersistencyService* store = GameBackendServiceUtils::GetLocalDBProvider();
    if (!store) {
        GameBackendService::Log(std::string("Could not get ") + what +
                                "; because local DB Provider is null.");
        return std::nullopt;
    }
    return store->HasKey(key) ? std::optional(store->GetString(key)) : std::nullopt;
}

bool IsKnownAdapter(const char* method) {
    const std::string adapter =
        Framework::Context::GetInstance().Get<std::string>(Context::NAME, Context::KEY__USED_ADAPTER, "");
    if (adapter == Adapter::GAMESPARKS || adapter == Adapter::MOCK) return true;
    throw GameBackendServiceException(std::string("You should implement the 'GameBackendServiceUtils.") +
                                      method + "' method for the " + adapter + " adapter.");
}

}  // namespace

bool GameBackendServiceUtils::IsAvailable() {
    return IsKnownAdapter("IsAvailable");
}
bool GameBackendServiceUtils::IsAuthenticated() {
    return IsKnownAdapter("IsAuthenticated");
}

Framework::IPersistencyService* GameBackendServiceUtils::GetLocalDBProvider() {
    try {
        return &QLServices::GetDB();
    } catch (const std::exception& error) {
        GameBackendService::Log(std::string("Could not get local database provider. Error details: ") +
                                error.what());
        return nullptr;
    }
}

std::optional<std::string> GameBackendServiceUtils::GetGameSparksDeviceAuthPlayerID() {
    return Stored(LOCAL_DB_GAMESPARKS_PLAYER_ID, "GameSparks Device Auth Player ID");
}

std::optional<std::string> GameBackendServiceUtils::GetStoredDeviceID() {
    return Stored(LOCAL_DB_DEVICE_ID, "the store device ID");
}

std::optional<std::string> GameBackendServiceUtils::GetHalcyxUserID() {
    try {
        return QLServices::GetUserService().GetUserID();
    } catch (const std::exception& error) {
        GameBackendService::Log(std::string("Could not get the Halcyx User ID from the UserService. Error "
                                            "details: ") +
                                error.what());
        return std::nullopt;
    }
}

}  // namespace Quorlan::Velmora
