#include "backend/PlayerProfileModule.h"

#include "backend/RemoteAdapterFactory.h"

namespace Quorlan::Velmora {

void MockPlayerProfileRemoteAdapter::SetDisplayName(const std::string& displayName, bool /*shouldBeUnique*/,
                                                    std::function<void()> onSuccess,
                                                    GameBackendErrorHandler /*onError*/) {
    // Kept so that the next GetPlayerProfileData reports it; until the first call that is "You".
    m_displayName = displayName;
    onSuccess();
}

void MockPlayerProfileRemoteAdapter::GetPlayerProfileData(
    std::function<void(const PlayerProfileData&)> onSuccess, GameBackendErrorHandler /*onError*/) {
    // Filled by position, so it relies on the field order of PlayerProfileData: name, country, id
    // mappings, segments. The first id is 32 characters long, 31 zeros and a 1.
    onSuccess({m_displayName,
               "TR",
               {{"halcyxUserID", std::string(31, '0') + "1"}, {"facebookUserID", std::string(8, '0')}},
               {{"D1", "D1"}}});
}

PlayerProfileGBSModule::PlayerProfileGBSModule()
    : GameBackendAdapterModule(
          "Player Profile", "Player Profile module adapter is not set.", [](const std::string& name) {
              return MakeInProcessAdapter<IPlayerProfileRemoteAdapter, MockPlayerProfileRemoteAdapter>(
                  name, "PlayerProfileRemoteAdapterFactory", "the player profile");
          }) {}

void PlayerProfileGBSModule::SetDisplayName(const std::string& displayName, bool shouldBeUnique,
                                            std::function<void()> onSuccess,
                                            GameBackendErrorHandler onError) {
    // Gate needs onError still intact, so the handler is moved only afterwards, into the adapter
    // call.
    if (IPlayerProfileRemoteAdapter* adapter = Gate(onError)) {
        adapter->SetDisplayName(displayName, shouldBeUnique, std::move(onSuccess), std::move(onError));
    }
}

void PlayerProfileGBSModule::GetPlayerProfileData(std::function<void(const PlayerProfileData&)> onSuccess,
                                                  GameBackendErrorHandler onError) {
    if (IPlayerProfileRemoteAdapter* adapter = Gate(onError)) {
        adapter->GetPlayerProfileData(std::move(onSuccess), std::move(onError));
    }
}

}  // namespace Quorlan::Velmora
