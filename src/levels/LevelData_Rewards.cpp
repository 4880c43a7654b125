#include <limits>

#include "engine/core/DeveloperErrors.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "levels/LevelData.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

namespace {

/// An unknown name is reported.
void ReadKind(const ExcelRow& row, const char* column, const MatchObjectDefinition*& kind) {
    if (!row.HasValue(column)) return;
    const std::string& name = row[column].String();
    kind = MatchObjectDefinition::Find(name);
    if (kind) return;
    Engine::DeveloperErrors::Report("Level " + row["Level ID"].String() + " names a thing in \"" + column +
                                    "\" that there isn't: " + name);
}

}  // namespace

void LevelData::ReadRewards(const ExcelRow& row) {
    if (row.HasValue("Timed Chest Prefix")) {
        const std::string& prefix = row["Timed Chest Prefix"].String();
        for (const char* tier : {"T1", "T2", "T3"}) {
            TimedChests_BasicSize.push_back(prefix + tier);
            TimedChests_BigSize.push_back(prefix + tier + "_Big");
        }
    }
    ReadKind(row, "Basic Reward Egg", FreeRewardEgg);
    ReadKind(row, "Rare Reward Egg", RareRewardEgg);
    ReadKind(row, "Free Coin 1", FreeCoin1);
    row.ReadIfValue("Free Coin Count Range", FreeCoin_CountRange);
    ReadKind(row, "Free Reward Chance 1", FreeReward_Chance1);
    ReadKind(row, "Free Reward Chance 2", FreeReward_Chance2);
    ReadKind(row, "Premium Loot", PremiumReward);
    if (PremiumReward) row.Read("Premium Loot Chance", PremiumRewardChance);
    row.ReadIfValue("Disable Creation Loot?", CreationLootDisabled);
    ReadKind(row, "Elite Reward: Egg Nest", EliteReward_Nest);
    ReadKind(row, "Exalted Reward: Egg Nest", ExaltedReward_Nest);
    row.Read("Max Free Loot", MaxFreeLoot);
    row.Read("Progress Reward 1", LevelProgressReward1);
    if (FreeRewardEgg && (!EliteReward_Nest || !ExaltedReward_Nest)) {
        Engine::DeveloperErrors::Report("Level " + LevelID +
                                        " Has rewards, but not all the Elite / Exalted Egg Nest Rewards are "
                                        "set.");
    }
}

const MatchObjectDefinition* LevelData::GetRandomEggRewardDef() const {
    if (FreeRewardEgg && RareRewardEgg) return Globals::CoinFlip() ? FreeRewardEgg : RareRewardEgg;
    return FreeRewardEgg ? FreeRewardEgg : RareRewardEgg;
}

std::string LevelData::CountWinTowardReward() {
    if (!HasProgressRewards()) return "";
    if (++TimesWonSinceLastReward < GetTotalWinsNeededForThisProgressReward()) return "";
    const std::string earned = GetProgressRewardPrefabName();
    TimesWonSinceLastReward = 0;
    ++NumProgressRewardsCollected;
    return earned;
}

std::string LevelData::GetProgressRewardPrefabName() const {
    if (!HasProgressRewards()) return "";
    switch (GetCurrentProgressRewardNumber()) {
        case 1:
            return LevelProgressReward1;
        case 2:
            return k_levelProgressReward2;
        default:
            return k_levelProgressReward3;
    }
}

std::int32_t LevelData::GetTotalWinsNeededForThisProgressReward() const {
    if (!HasProgressRewards()) return std::numeric_limits<std::int32_t>::max();
    const std::int32_t bases[] = {k_baseWinsToReward1, k_baseWinsToReward2, k_baseWinsToReward3};
    return NumProgressRewardsCollected / 3 * k_winRequirementIncrement +
           bases[NumProgressRewardsCollected % 3];
}

}  // namespace Quorlan::Velmora
