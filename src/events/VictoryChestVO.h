#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "save/SaveData_Events.h"

namespace Quorlan::Velmora {

class MatchObjectDefinition;

enum class VictoryChestState : std::int32_t { Empty, Locked, Unlocking, Ready };

/// A slot of the chest room. What its chest costs, and how long it takes to open, stands in the chest's kind.
class VictoryChestVO {
  public:
    static constexpr const char* k_Empty = SaveData_VictoryChest::k_Empty;

    VictoryChestVO() = default;
    explicit VictoryChestVO(SaveData_VictoryChest data) : m_data(std::move(data)) {}
    const SaveData_VictoryChest& ToSaveData() const { return m_data; }

    /// A chest goes on opening while the game is closed.
    VictoryChestState GetState() const;
    /// Null in an empty slot. A chest that has left the game since leaves an empty slot, too.
    const MatchObjectDefinition* Kind() const;
    bool IsNotEmpty() const { return Kind() != nullptr; }
    bool IsUnlocking() const { return GetState() == VictoryChestState::Unlocking; }

    // --- in seconds ---
    std::int64_t TimeToUnlockFromDefinition() const;
    double TimeSinceUnlockStarted() const;
    std::int32_t TimeToUnlockInSeconds() const;
    /// What has passed, from 0 to 1.
    float GetRemainingTimePercentage() const;
    std::string GetFormattedTimeRemaining() const;

    void Fill(const std::string& chestPrefabName);
    void StartUnlocking();
    /// Begins anew when it began in what is now the future; see foundation/Waits.h.
    void LimitWait();
    void SetEmpty() { m_data = {}; }
    /// For the developer console.
    void Debug_LeaveSeconds(std::int64_t seconds);

  private:
    SaveData_VictoryChest m_data;
};

}  // namespace Quorlan::Velmora
