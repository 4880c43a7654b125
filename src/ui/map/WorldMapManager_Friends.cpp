#include <algorithm>
#include <utility>

#include "backend/QLServices.h"
#include "engine/core/Log.h"
#include "engine/scene/Templates.h"
#include "social/ISocialModuleFriendService.h"
#include "ui/friends/Component_NGUI_FriendNode.h"
#include "ui/friends/FriendAnswers.h"
#include "ui/map/WorldMapManager.h"

namespace Quorlan::Velmora {

void WorldMapManager::ShowFriends() {
    using Users = ISocialModuleFriendService::Users;
    ISocialModuleFriendService& service = QLServices::GetFriendService();
    if (!service.IsSocialModuleEnabled()) return;
    const auto show = [this](const Users& active, const Users&, const Users&) { AddFriendNodes(active); };
    service.GetFriendLists(FriendAnswers::For(this, show), nullptr);
}

void WorldMapManager::AddFriendNodes(const std::vector<QLUserModel>& friends) {
    // Places and friends both keep their order.
    std::vector<std::pair<std::string, std::vector<std::string>>> picturesByLevel;
    for (const QLUserModel& user : friends) {
        auto group = std::ranges::find(picturesByLevel, user.BestLevelId,
                                       [](const auto& entry) { return entry.first; });
        if (group == picturesByLevel.end()) {
            picturesByLevel.emplace_back(user.BestLevelId, std::vector<std::string>());
            group = picturesByLevel.end() - 1;
        }
        group->second.push_back(user.ProfilePicUrl);
    }
    for (const auto& [levelID, pictures] : picturesByLevel) {
        const WorldMapLocation* location = GetLocationForLevelID(levelID);
        if (!location) {
            Engine::Log::Warning("[WorldMap] Couldn't find friend level " + levelID);
            continue;
        }
        Engine::Templates::Create(friendNodePrefab, &location->Object())
            ->GetComponent<Component_NGUI_FriendNode>()
            ->Init(pictures);
    }
}

}  // namespace Quorlan::Velmora
