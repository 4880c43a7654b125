#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string>

#include "events/VictoryChestVO.h"

namespace Quorlan::Velmora {

class SaveData_PlayerData;
enum class PurchaseResult;

/// Chests that were won in levels wait in a room with three slots. One at a time opens, in real time or at
/// once for gems, and then comes to the camp.
class VictoryChestManager {
  public:
    static constexpr std::size_t chestCount = 3;
    /// Healed land of the camp up to which the player gets the first and the second kind of chest.
    static constexpr std::int32_t CHEST_THRESHOLDS[] = {199, 374};

    static std::array<VictoryChestVO, chestCount> chestsInventory;
    static VictoryChestVO& Slot(std::int32_t chestIndex) {
        return chestsInventory.at(static_cast<std::size_t>(chestIndex));
    }

    static bool FeatureIsActive();
    /// Which of a level's chests belongs to the player.
    static std::size_t GetCurrentTierIndex();

    static bool IsThereFreeSpace() { return NumberOfOccupiedSlots() < static_cast<std::int32_t>(chestCount); }
    static std::int32_t NumberOfOccupiedSlots();
    /// It isn't saved before KeepNewChest: a game that is killed while the player still chooses his rewards
    /// offers all of them once more.
    static void AddNewChestToInventory(const std::string& prefabName);
    /// The caller saves.
    static void KeepNewChest();

    static bool IsUnlockingInProgress() { return GetChestCurrentlyUnlocking() != nullptr; }
    /// Null when none is.
    static const VictoryChestVO* GetChestCurrentlyUnlocking();
    static bool CanStartUnlocking() { return !IsUnlockingInProgress(); }
    static void StartUnlocking(std::int32_t chestIndex);
    /// Gives out a chest that is ready.
    static void CollectChest(std::int32_t chestIndex);
    /// The same before its time, for gems.
    static PurchaseResult OpenNow(std::int32_t chestIndex);

    static void OnSave(SaveData_PlayerData& data);
    static void OnLoad(const SaveData_PlayerData& data);

    // --- for the developer console ---
    static void DeleteChestsInventory() { chestsInventory = {}; }
    static void Debug_ReduceUnlockTimeInUnlockingChest();

  private:
    static void GiveOut(VictoryChestVO& chest);
};

}  // namespace Quorlan::Velmora
