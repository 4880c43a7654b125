#include "ui/friends/ReceivedGift.h"

#include "analytics/QLAnalyticsHelper.h"
#include "foundation/PrefabDB.h"
#include "game/CameraManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"

namespace Quorlan::Velmora {

bool ReceivedGift::IsKnown(const QLGiftModel& gift) {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(gift.GiftId);
    return kind && kind->CanSpawnDirectly;
}

void ReceivedGift::Grant(const QLGiftModel& gift) {
    QLAnalyticsHelper::SendFriendsEvent(AnalyticsWords::EVENT_DATA_VALUE__ACCEPT_GIFT, gift.PlayerId);
    Drop(gift.GiftId);
    SaveSet::SaveNow();
}

void ReceivedGift::Drop(const std::string& prefabName) {
    DrawnObject* given =
        SaveLoad::IsInOpenCamp()
            ? DrawnObject::CreateInFreeCell(
                  PrefabDB::GetPrefab(prefabName),
                  {.particles = PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_ShopBuyImpact),
                   .particlesZPush = -0.5f,
                   .shakeCamera = true,
                   .isSeen = true})
            : nullptr;
    if (!given) {
        SaveLoad::AddItemToSavedBringHomeRewards(prefabName);
        return;
    }
    // The next free place may be far away.
    CameraManager::Instance()->SetFollowTarget(given, true);
}

}  // namespace Quorlan::Velmora
