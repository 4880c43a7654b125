#include "events/VictoryChestManager.h"

#include <algorithm>

#include "analytics/QLAnalyticsHelper.h"
#include "economy/Purchase.h"
#include "engine/core/StaticState.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "levels/LevelDataManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Words = AnalyticsWords;

std::array<VictoryChestVO, VictoryChestManager::chestCount> VictoryChestManager::chestsInventory;

namespace {

/// Null when all are the player's for good.
const VictoryChestVO* s_newChest = nullptr;

const StaticState::Registration s_resetVictoryChests(StaticState::Lifetime::Player, "victory chests",
                                                     [] { VictoryChestManager::OnLoad({}); });

void SendEvent(const char* step, const VictoryChestVO& chest, std::int32_t secondsLeft = -1) {
    QLAnalyticsHelper::SendRewardChestEvent(Words::EVENT_DATA_VALUE__REWARD_CHEST_VICTORY, step,
                                            chest.ToSaveData().m_chestPrefabName,
                                            VictoryChestManager::NumberOfOccupiedSlots(), secondsLeft);
}

void DropInCamp(const MatchObjectDefinition& kind) {
    DrawnObject::CreateInFreeCell(
        kind.Prefab(), {.particles = PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_ShopBuyImpact),
                        .particlesZPush = 0.5f,
                        .shakeCamera = true,
                        .searchCenter = GuiManager::GetScreenCenterInWorldSpace().XY()});
}

}  // namespace

bool VictoryChestManager::FeatureIsActive() {
    return VelmoraAppConfig::RETENTION_CHESTS_ENABLED();
}

std::size_t VictoryChestManager::GetCurrentTierIndex() {
    const auto* camp = LevelDataManager::LevelData.Find(Globals::k_homeLevelID);
    const std::int32_t healed = camp ? (*camp)->HomeStats.m_healedLand : 0;
    return static_cast<std::size_t>(
        std::ranges::count_if(CHEST_THRESHOLDS, [&](std::int32_t limit) { return healed > limit; }));
}

std::int32_t VictoryChestManager::NumberOfOccupiedSlots() {
    return static_cast<std::int32_t>(std::ranges::count_if(chestsInventory, &VictoryChestVO::IsNotEmpty));
}

void VictoryChestManager::AddNewChestToInventory(const std::string& prefabName) {
    const auto slot = std::ranges::find_if_not(chestsInventory, &VictoryChestVO::IsNotEmpty);
    if (slot == chestsInventory.end()) {
        GuiManager::ErrorMessage("Tried to add victory chest to inventory but it's full.");
        return;
    }
    VictoryChestVO chest;
    chest.Fill(prefabName);
    SendEvent(Words::EVENT_DATA_VALUE__REWARD_CHEST_RECEIVED, chest);
    *slot = chest;
    s_newChest = slot;
    Globals::LogDebugMessage("[QUORLAN] Victory Chest: Added chest");
}

void VictoryChestManager::KeepNewChest() {
    s_newChest = nullptr;
}

const VictoryChestVO* VictoryChestManager::GetChestCurrentlyUnlocking() {
    const auto chest = std::ranges::find_if(chestsInventory, &VictoryChestVO::IsUnlocking);
    return chest == chestsInventory.end() ? nullptr : chest;
}

void VictoryChestManager::StartUnlocking(std::int32_t chestIndex) {
    VictoryChestVO& chest = Slot(chestIndex);
    if (chest.GetState() != VictoryChestState::Locked || !CanStartUnlocking()) return;
    chest.StartUnlocking();
    SaveSet::SaveNow();
    SendEvent(Words::EVENT_DATA_VALUE__REWARD_CHEST_UNLOCK_STARTED, chest);
}

void VictoryChestManager::CollectChest(std::int32_t chestIndex) {
    VictoryChestVO& chest = Slot(chestIndex);
    if (chest.GetState() != VictoryChestState::Ready) return;
    SendEvent(Words::EVENT_DATA_VALUE__REWARD_CHEST_COLLECTED, chest, 0);
    GiveOut(chest);
    SaveSet::SaveNow();
}

PurchaseResult VictoryChestManager::OpenNow(std::int32_t chestIndex) {
    VictoryChestVO& chest = Slot(chestIndex);
    if (!chest.IsNotEmpty()) return PurchaseResult::NothingGiven;
    const Purchase purchase{CurrencyID::Premium, chest.Kind()->OnTapGemCost, EnumEconSpendType::SPEEDUP,
                            chest.Kind()};
    return purchase.Make([&] {
        SendEvent(Words::EVENT_DATA_VALUE__REWARD_CHEST_UNLOCK_SKIPPED, chest, chest.TimeToUnlockInSeconds());
        GiveOut(chest);
        return true;
    });
}

void VictoryChestManager::GiveOut(VictoryChestVO& chest) {
    const MatchObjectDefinition& kind = *chest.Kind();
    if (SaveLoad::IsInOpenCamp()) {
        DropInCamp(kind);
    } else {
        SaveLoad::AddItemToSavedBringHomeRewards(kind.PrefabName);
    }
    chest.SetEmpty();
}

void VictoryChestManager::OnSave(SaveData_PlayerData& data) {
    data.victoryChestsInventory.clear();
    for (const VictoryChestVO& chest : chestsInventory) {
        data.victoryChestsInventory.push_back(&chest == s_newChest ? SaveData_VictoryChest()
                                                                   : chest.ToSaveData());
    }
}

void VictoryChestManager::OnLoad(const SaveData_PlayerData& data) {
    chestsInventory = {};
    s_newChest = nullptr;
    const std::size_t count = std::min(data.victoryChestsInventory.size(), chestCount);
    for (std::size_t i = 0; i < count; ++i)
        chestsInventory[i] = VictoryChestVO(data.victoryChestsInventory[i]);
}

void VictoryChestManager::Debug_ReduceUnlockTimeInUnlockingChest() {
    constexpr std::int64_t k_secondsLeft = 30;
    for (VictoryChestVO& chest : chestsInventory) {
        if (chest.IsUnlocking()) chest.Debug_LeaveSeconds(k_secondsLeft);
    }
}

}  // namespace Quorlan::Velmora
