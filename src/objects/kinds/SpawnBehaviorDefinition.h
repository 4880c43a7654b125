#pragma once

#include <cstdint>
#include <optional>

#include "engine/sound/AudioClip.h"
#include "foundation/Ranges.h"

namespace Quorlan::Velmora {

class ExcelRow;
class LootTable;

/// How objects of a kind make other objects by themselves, in pulses.
class SpawnBehaviorDefinition {
  public:
    LootTable* SpawnNearby_LootTable = nullptr;
    RangeI SpawnCountPerPulse{1, 1};
    RangeF SpawnPulseSecondsRange;
    bool SuppressSpawnSwoop = false;
    bool ShowProgressBar = false;
    /// In cells.
    std::int32_t SpawnRadius = 0;
    /// How many pulses there are; below 0 they never end.
    std::int32_t SpawnCycleCharges = -1;
    const Engine::AudioClip* SFX_SpawnItem = nullptr;

    explicit SpawnBehaviorDefinition(const ExcelRow& row);

    bool HasInfiniteSpawns() const { return SpawnCycleCharges < 0; }
};

}  // namespace Quorlan::Velmora
