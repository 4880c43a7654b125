#include "creatures/DragonMerging.h"

#include <algorithm>

#include "creatures/Monster.h"
#include "game/CameraManager.h"

namespace Quorlan::Velmora {

namespace {

/// The view stays, as the player may have fixed it.
void BringIntoView(Monster& dragon) {
    if (!CameraManager::Exists()) return;
    const CameraManager& camera = *CameraManager::Instance();
    if (!camera.Shows(dragon.DrawnCenter().XY()))
        dragon.SetRootPosition(camera.ScreenCenterWorldCoords().XY());
}

}  // namespace

int DragonMerging::CountFor(const Monster* dragon) {
    if (!dragon || !dragon->IsMergeableFromDragonBookUI()) return 0;
    const auto count = std::ranges::count_if(Monster::Monsters, [dragon](const Monster* other) {
        return other->Definition == dragon->Definition && other->IsMergeableFromDragonBookUI();
    });
    if (count >= 5) return 5;
    return count >= 3 ? 3 : 0;
}

std::vector<Monster*> DragonMerging::FindGroup(Monster* dragon) {
    const auto size = static_cast<std::size_t>(CountFor(dragon));
    if (size == 0) return {};
    std::vector<Monster*> group{dragon};
    for (Monster* other : Monster::Monsters) {
        if (group.size() == size) break;
        const bool isLike = other != dragon && other->Definition == dragon->Definition;
        if (isLike && other->IsMergeableFromDragonBookUI()) group.push_back(other);
    }
    return group;
}

bool DragonMerging::Merge(const std::vector<Monster*>& group) {
    for (Monster* dragon : group) {
        dragon->TryEjectFromHome();
        // Or it is still on its way there.
        if (dragon->InAHome()) dragon->SetToIdle();
    }
    Monster& leader = *group.front();
    BringIntoView(leader);
    for (Monster* dragon : group) {
        if (dragon != &leader && dragon->TryClaimForMatch(leader)) leader.m_matchPartners.push_back(dragon);
    }
    if (leader.m_matchPartners.size() + 1 == group.size() && leader.TryActivateMatch()) return true;
    leader.ClearMatchPartners();
    return false;
}

}  // namespace Quorlan::Velmora
