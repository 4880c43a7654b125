#pragma once

#include "creatures/BeingDefinition.h"

namespace Quorlan::Velmora {

enum class MonsterTypeID : std::int32_t {
    NONE,
    RANDOM,
    Normal,
    Harvester,
    Builder,
    Zoomer,
    Defender,
    Worker,
    Trophy,
    Miner,
    Attacker,
    Matcher,
    Bomber,
    Alchemist,
    Healer,
    TreasureHunter,
};

/// A kind of dragon.
class MonsterDefinition : public BeingDefinition {
  public:
    static constexpr float k_fastSpeedMultiplierOnWalkSpeed = 2;

    MonsterTypeID MonsterType = MonsterTypeID::NONE;
    std::int32_t DragonPower = 0;
    bool Harvests = false;
    float HarvestSpeedMultiplier = 1;
    float BuildSpeedMultiplier = 1;
    std::int32_t WorkCapacityLegacy = 0;

    std::int32_t WorkCapacity() const { return WorkCapacityLegacy; }

    /// Reads the next rows of the dragon sheets; the data load calls it once a frame.
    static LoadProgress LoadMonsterDefs();

    void LoadRowMonsterData(const ExcelRow& row);
};

}  // namespace Quorlan::Velmora
