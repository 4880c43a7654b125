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

namespace {

/// Of the words below a place, in world units. Friends stand under them.
constexpr float k_lineHeight = 0.23f;

}  // namespace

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
        Engine::SceneObject* node = Engine::Templates::Create(friendNodePrefab, &location->Object());
        if (location->IsInProgressTextShown())
            node->SetLocalPosition(node->LocalPosition() - Engine::Vec3{0, k_lineHeight, 0});
        node->GetComponent<Component_NGUI_FriendNode>()->Init(pictures);
    }
}

}  // namespace Quorlan::Velmora
