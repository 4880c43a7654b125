/*
 * Gives the player a free chest when one is unlocked, with the number of earlier claims choosing
 * which. Two values hold all the state: the time of the last claim and the number of claims.
 * TryClaimChest makes the chest first, then moves both values through ResetDailyChestTimer and
 * saves. Getters derive the countdown and the next chest from them, and OnLoad and OnSave exchange
 * them with the player's record.
 */
#include "economy/QLDailyChestsManager.h"

#include "analytics/QLAnalyticsHelper.h"
#include "economy/DailyChestDefinition.h"
#include "economy/EconomyNews.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "foundation/PrefabDB.h"
#include "foundation/Ticks.h"
#include "fx/Sounds.h"
#include "game/CameraManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveSet.h"
#include "ui/onboard/FloatingText.h"

namespace Quorlan::Velmora {

namespace {

/// Since 1970, UTC. 0 is long past: a new player finds a chest ready.
double s_timeOfLastDailyChest = 0;
std::int32_t s_totalDailyFreeChestsReceived = 0;

const StaticState::Registration s_resetDailyChests(StaticState::Lifetime::Player, "daily chests", [] {
    s_timeOfLastDailyChest = 0;
    s_totalDailyFreeChestsReceived = 0;
});

}  // namespace

double QLDailyChestsManager::GetTimeUntilDailyChestUnlocked() {
    return s_timeOfLastDailyChest + k_dailyChestInterval - Engine::Time::Utc();
}

float QLDailyChestsManager::GetFractionOfTimeLeft() {
    // This value grows: 0 right after a claim, 0.75 with a quarter of the interval left, 1 when it
    // is over, and more than 1 after that.
    return static_cast<float>(1 - GetTimeUntilDailyChestUnlocked() / k_dailyChestInterval);
}

std::string QLDailyChestsManager::GetIdOfNextDailyChest() {
    const auto* chest = DailyChestDefinition::GetChestDefinitionAfterDays(s_totalDailyFreeChestsReceived);
    return chest ? chest->ChestId : "";
}

std::int32_t QLDailyChestsManager::GetNextChestNumber() {
    const auto count = static_cast<std::int32_t>(DailyChestDefinition::Definitions.size());
    // Wraps round: with 7 definitions, 6 claims give 7 and 7 claims give 1. An empty catalogue
    // gives 1, which also avoids dividing by zero.
    return count > 0 ? s_totalDailyFreeChestsReceived % count + 1 : 1;
}

std::int32_t QLDailyChestsManager::GetTotalChestsCollected() {
    return s_totalDailyFreeChestsReceived;
}

Engine::Vec2 QLDailyChestsManager::GetStartingPointForChest() {
    const MatchObjectDefinition* plinth = MatchObjectDefinition::Find(plinthID);
    const DrawnObject::List* plinths = plinth ? DrawnObject::DrawnObjectLists.Find(plinth) : nullptr;
    return plinths && !plinths->empty() ? plinths->front()->DrawnCenter().XY() : Engine::Vec2();
}

void QLDailyChestsManager::TryClaimChest() {
    if (!IsDailyChestUnlocked()) return;
    // Read before the claim is counted, since the count decides which chest is next.
    const std::string name = GetIdOfNextDailyChest();
    DrawnObject* chest = DrawnObject::CreateAtPointAndSwoopToFreeCell(
        PrefabDB::GetPrefab(name), GetStartingPointForChest(), nullptr,
        PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_ShopBuyImpact), true);
    // No chest was made: time and count stay as they were, so the claim can be tried again.
    if (!chest) return;
    ResetDailyChestTimer();
    // Comes after both the chest and the reset; with an older save a restart could offer the same
    // chest again.
    SaveSet::SaveNow();
    QLAnalyticsHelper::SendRewardChestEvent(QLAnalyticsHelper::EVENT_DATA_VALUE__REWARD_CHEST_LOYALTY,
                                            QLAnalyticsHelper::EVENT_DATA_VALUE__REWARD_CHEST_COLLECTED, name,
                                            -1, -1);
    FloatingText::CreateInfoText("+" + chest->Definition->Name() + "!", InfoTextColorID::Green, *chest,
                                 {.staysWithObject = true, .drifts = true, .rises = true, .turns = true});
    Sounds::PlayAt(&AudioManager::SFX_Moon_GachaHit, chest->DrawnObjectPosition());
    if (CameraManager::Exists()) CameraManager::Instance()->SetFollowTarget(chest, true);
}

void QLDailyChestsManager::ResetDailyChestTimer() {
    // The next interval starts at the claim and not when the chest became ready, so waiting
    // doesn't pile up chests.
    s_timeOfLastDailyChest = Engine::Time::Utc();
    ++s_totalDailyFreeChestsReceived;
    EconomyNews::Tell();
}

void QLDailyChestsManager::OnLoad(const SaveData_PlayerData& data) {
    s_timeOfLastDailyChest = Ticks::FileTimeToUtc(data.timeOfLastDailyChest);
    s_totalDailyFreeChestsReceived = data.totalDailyChestsReceived;
}
void QLDailyChestsManager::OnSave(SaveData_PlayerData& data) {
    // Converted back to a file time, the form that OnLoad expects.
    data.timeOfLastDailyChest = Ticks::FileTimeFromUtc(s_timeOfLastDailyChest);
    data.totalDailyChestsReceived = s_totalDailyFreeChestsReceived;
}

}  // namespace Quorlan::Velmora
