#include "ui/friends/ReceivedGift.h"

#include "analytics/QLAnalyticsHelper.h"
#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveLoad.h"

namespace Quorlan::Velmora {

bool ReceivedGift::IsKnown(const QLGiftModel& gift) {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(gift.GiftId);
    return kind && kind->CanSpawnDirectly;
}

void ReceivedGift::Grant(const QLGiftModel& gift) {
    QLAnalyticsHelper::SendFriendsEvent("accept_gift", gift.PlayerId);
    const DrawnObject* given =
        SaveLoad::IsInOpenCamp()
            ? DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(gift.GiftId),
                                            {.particles = PrefabDB::GetPrefab("ParticleRoot_ShopBuyImpact"),
                                             .particlesZPush = -0.5f,
                                             .shakeCamera = true,
                                             .searchCenter = Engine::Vec2()})
            : nullptr;
    if (!given) SaveLoad::AddItemToSavedBringHomeRewards(gift.GiftId);
}

}  // namespace Quorlan::Velmora
