#include <algorithm>

#include "analytics/QLAnalyticsHelper.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "events/DailyQuestManager.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/AudioManager.h"
#include "fx/Sounds.h"
#include "game/CameraManager.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "ui/quests/Modal_DailyQuest.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

/// Nobody else has a say in them.
DrawnObject::List FindThingsToGive(const MatchObjectDefinition& kind) {
    const DrawnObject::List* all = DrawnObject::DrawnObjectLists.Find(&kind);
    DrawnObject::List free = all ? *all : DrawnObject::List();
    std::erase_if(free, [](const DrawnObject* thing) { return thing->Dead() || thing->IsBeyondReach(); });
    return free;
}

Modal_DailyQuest* OpenDialog() {
    auto* dialog = InterfaceParts::Find<Modal_DailyQuest>();
    return dialog && dialog->IsShowing() ? dialog : nullptr;
}

/// On a full board an orb takes the bag's place.
void GiveBag(const char* bag, const std::string& thing, std::int32_t count) {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(thing);
    const DrawnObject* ship = DailyQuestManager::GetShip();
    if (!kind || count < 1) return;
    DrawnObject* given = DrawnObject::CreateAtPointAndSwoopToFreeCell(
        bag, ship ? ship->DrawnCenter().XY() : DailyQuestManager::k_DuzeSpawnPoint);
    if (!given) return;
    LootBundle& loot = given->CustomLootBundle();
    loot.Clear();
    for (; count > 0; --count) loot.AddLoot(DrawnObject::Create_SaveData(*kind));
    // In a full camp it may land far from the ship.
    if (CameraManager::Exists()) CameraManager::Instance()->SetFollowTarget(given, true);
}

}  // namespace

std::int32_t DailyQuestManager::GetCountOfRequestedItemAvailableInCamp() {
    const auto count = static_cast<std::int32_t>(FindThingsToGive(GetRequestedItemDefinition()).size());
    const std::int32_t needed = std::max(GetRemainingItemCount(), 0);
    // The next visit brings another wish, and nothing for a part of this one.
    if (count < needed && ShouldRefresh()) return 0;
    return std::min(count, needed);
}

void DailyQuestManager::CollectAvailableItemsFromCamp() {
    constexpr float k_untilTheDialogIsGone = 0.5f;
    DrawnObject* ship = GetShip();
    if (!ship || !HasQuest()) return;
    if (Modal_DailyQuest* dialog = OpenDialog()) {
        dialog->Hide();
        ship->CallAfter(k_untilTheDialogIsGone, HandOver);
    } else {
        HandOver();
    }
}

void DailyQuestManager::HandOver() {
    DrawnObject* ship = GetShip();
    // The player may leave while the dialog closes: then the things are in the camp's save already.
    if (!ship || !HasQuest() || !SaveLoad::IsInOpenCamp()) return;
    const std::int32_t count = GetCountOfRequestedItemAvailableInCamp();
    if (count < 1) return;
    DrawnObject::List things = FindThingsToGive(GetRequestedItemDefinition());
    things.resize(static_cast<std::size_t>(count));
    quest.activeQuest->collectedItemCount += count;
    s_inTheAir += count;
    for (DrawnObject* thing : things) {
        FlyToShip(*thing, *ship);
        thing->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
    }
    SaveSet::SaveNow();
}

void DailyQuestManager::FlyToShip(DrawnObject& item, DrawnObject& ship) {
    const Engine::Handle<DrawnObject> target(&ship);
    DrawnObject* picture = DrawnObject::CreateIcon_ForInWorld(item.Definition->Prefab());
    if (!picture) {
        ReachedShip(&ship);
        return;
    }
    Engine::SceneObject& flying = *picture->Root();
    flying.SetPosition(item.Position());
    Globals::SetSortingLayerOnAll(flying, "Flying Objects", false);
    if (Engine::SceneObject* trail = Globals::CreateFromPrefab(PrefabDB::kPrefabName_DailyQuest_ItemTrail_FX))
        trail->SetParentAtOrigin(&flying);
    Engine::Tweens::Start(flying, {.kind = Engine::TweenKind::MoveTo,
                                   .name = "FlyToShip",
                                   .seconds = 1,
                                   .amount = ship.DrawnCenter().XY(),
                                   .ease = Engine::Ease::InOutCubic,
                                   .isLocal = false,
                                   .onDone = [target, &flying] {
                                       flying.Destroy();
                                       ReachedShip(target.Get());
                                   }});
}

void DailyQuestManager::ReachedShip(DrawnObject* ship) {
    s_inTheAir = std::max(s_inTheAir - 1, 0);
    if (ship) Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_DailyQuest_ItemHit_FX, ship->DrawnCenter());
    Sounds::Play(&AudioManager::SFX_Duze_ItemHitsShip);
    if (!HasQuest()) return;
    if (IsCompleted()) Sounds::Play(&AudioManager::SFX_Duze_QuestConditionComplete);
    if (Modal_DailyQuest* dialog = OpenDialog()) dialog->ShowProgress();
}

void DailyQuestManager::CompleteQuest() {
    if (!HasQuest() || !IsCompleted()) return;
    if (Modal_DailyQuest* dialog = OpenDialog()) dialog->Hide();
    const DailyQuestActiveInfo done = *quest.activeQuest;
    GiveBag(PrefabDB::kPrefabName_DailyQuest_Rucksack, done.rewardedItemId, done.rewardItemCount);
    if (ThrowDiceForBonus())
        GiveBag(PrefabDB::kPrefabName_DailyQuest_Rucksack_Bonus, done.bonusItemId, done.bonusItemCount);
    ++quest.numOfQuestsCompleted;
    quest.previousQuestId = done.questId;
    quest.activeQuest.reset();
    SaveSet::SaveNow();
    QLAnalyticsHelper::SendDailyQuestEvent(done.questId, AnalyticsWords::EVENT_DATA_VALUE__QUEST_COLLECT);
    Sounds::Play(&AudioManager::SFX_Duze_TapCollectReward);
}

bool DailyQuestManager::ThrowDiceForBonus() {
    return quest.activeQuest->bonusChance > static_cast<float>(Globals::RandomInt(0, 99));
}

}  // namespace Quorlan::Velmora
