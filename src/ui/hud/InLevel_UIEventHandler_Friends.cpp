#include <algorithm>

#include "backend/QLServices.h"
#include "levels/LevelDataManager.h"
#include "social/ISocialModuleFriendService.h"
#include "ui/friends/Component_NGUI_EditCampProfile.h"
#include "ui/friends/Component_NGUI_FriendHub.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

/// The player has heard that others can visit him, or has come so far that he needn't.
bool KnowsOfVisitors() {
    constexpr const char* k_level = "Level_Grasslands_8";
    if (LevelDataManager::HasLevel(k_level) && LevelDataManager::GetLevelData(k_level)->EverCompleted()) {
        return true;
    }
    const std::vector<std::string>& read = TomeTip::TipsShownBefore;
    return std::ranges::find(read, TomeTip::k_visitorsID) != read.end();
}

}  // namespace

void InLevel_UIEventHandler::ShowFriends(bool isHome) {
    const ISocialModuleFriendService& service = QLServices::GetFriendService();
    const bool isNamed = service.HasCampProfileBeenSet();
    FriendHubButton->SetActive(isHome && service.IsSocialModuleEnabled() && isNamed);
    if (isHome && !isNamed && KnowsOfVisitors()) ShowEditProfile();
}

void InLevel_UIEventHandler::ShowFriendHubPanel() {
    InterfaceParts::Find<Component_NGUI_FriendHub>()->Show();
}

void InLevel_UIEventHandler::ShowEditProfile() {
    InterfaceParts::Find<Component_NGUI_EditCampProfile>()->Show(true);
}

}  // namespace Quorlan::Velmora
