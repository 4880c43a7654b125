#pragma once

#include "creatures/BeingDefinition.h"

namespace Quorlan::Velmora {

/// A kind of enemy: how it moves, and which evil it does.
class EnemyDefinition : public BeingDefinition {
  public:
    std::optional<RangeF> IdleTimeRange;
    float Chance_EvilAction = 0;
    float AttackObjectRange = 0;

    /// It breaks objects up to an item level. The weights say how often it chooses each of the three evils.
    bool Breaks = false;
    float Weight_Break = 0;
    std::int32_t Break_UpToLevel = 0;
    std::optional<RangeF> SecondsToAttackForRange;

    /// It kills land that is dead up to a level already.
    bool KillsTiles = false;
    float Weight_KillTile = 0;
    std::int32_t KillTile_UpToLevel = 0;
    float KillTile_Seconds = 0;

    bool Steals = false;
    float Weight_Steal = 0;
    std::int32_t Steal_UpToLevel = 0;
    float Steal_SecondsPerLevel = 0;

    std::string ChannelSpellPrefabEffectName;

    static void LoadEnemyDefs();

    void LoadRowEnemyData(const ExcelRow& row);
};

}  // namespace Quorlan::Velmora
