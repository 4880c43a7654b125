/*
 * Fills the game's tuning variables from a sheet with a "Variable" and a "Value" column.
 * LoadGlobalVariables reads the sheet into one dictionary, then fills the storage amounts, the
 * variables listed in k_variables, and the two intervals that need conversion. These reads go
 * through Read, which reports a missing key and leaves the variable as it was. The values in the
 * code thus serve as fallbacks, and game code should read the variables after loading.
 */
#include <algorithm>
#include <variant>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "foundation/Tuning.h"

namespace Quorlan::Velmora {

UberDictionary<CurrencyID, std::int32_t> Globals::CurrencyBaseStorageAmounts("CurrencyBaseStorageAmounts",
                                                                             "Globals");

namespace {

// The callback empties the storage amounts alone; the variables in k_variables keep the values
// last read.
const StaticState::Registration s_resetGlobals(StaticState::Lifetime::Process, "Globals",
                                               [] { Globals::CurrencyBaseStorageAmounts.Clear(); });

using Variables = UberDictionary<std::string, ExcelCell>;

// Ties a sheet key to the variable it fills. The variable's type picks the alternative of the
// variant, so a variable of a new type needs its own alternative here and an ExcelCell::To that
// can fill it.
struct GlobalVariable {
    const char* key;
    std::variant<std::int32_t*, float*, bool*, std::string*, std::optional<RangeF>*, std::optional<RangeI>*>
        field;
};

// To make another variable tunable, add a row; the loading loop needs no change. The key has to
// match the text in the sheet's "Variable" column. Values that need conversion or a lower limit
// don't belong here, as the loop stores the cell as it is.
const GlobalVariable k_variables[] = {
    {"Chance of Free Item on Level Recomplete", &Globals::k_chanceToGetFreeItemOnLevelRecomplete},
    {"Max Concurrent Monsters Harvesting", &MonsterTuning::s_baseNumConcurrentHarvesters},
    {"Speed Bonus Points Multiplier Range", &LevelTuning::s_speedBonusPointsMutliplierRange},
    {"Multiplier of Level Good Time to get Default Best Time",
     &LevelDataTuning::k_goodTimeMultForDefaultBestTime},
    {"Dead Tile Revival Points Multiplier On Level Win", &LevelTuning::s_winDeadTileRestorePointsMult},
    {"Dead Tile Revival Points Multiplier On Pull Object Off",
     &CellTuning::k_pointMultiplierForHealingDeadTileByPullingObjectFromIt},
    {"Tiles Left At Which To Add Level Dying VFX", &BoardTuning::k_tilesLeftAtWhichToAddLevelDyingVFX},
    {"Premium Cost per Energy", &CurrenciesTuning::k_energyCostInPremium},
    {"DropBonusPoints_InHomeLevels", &Globals::DropBonusPoints_InHomeLevels},
    {"DropBonusPoints_InAwayLevels", &Globals::DropBonusPoints_InAwayLevels},
    {"DropBonusPoints_MinStars", &Globals::DropBonusPoints_MinStars},
    {"Rare Egg Chance in Level Rewards", &Globals::k_rareEggChance},
    {"Pick and Choose Rewards: Elite Nest Chance", &Globals::k_pickAndChoose_EliteNestChance},
    {"Pick and Choose Rewards: Exalted Nest Chance", &Globals::k_pickAndChoose_ExaltedNestChance},
    {"Pick and Choose Rewards: Basic Egg Free Chance", &Globals::k_pickAndChoose_BasicEggIsFreeChance},
    {"Pick and Choose Rewards: Basic Egg Free Chance - Victory Chests",
     &Globals::k_pickAndChoose_BasicEggIsFreeChance_VictoryChest},
    {"Pick and Choose Rewards: Chance of Basic Egg if Not Free",
     &Globals::k_pickAndChoose_ChanceOfBasicEggIfNotFree},
    {"Level_Progress_Reward_2", &LevelDataTuning::k_levelProgressReward2},
    {"Level_Progress_Reward_3", &LevelDataTuning::k_levelProgressReward3},
    {"Level_WinsToReward1", &LevelDataTuning::k_baseWinsToReward1},
    {"Level_WinsToReward2", &LevelDataTuning::k_baseWinsToReward2},
    {"Level_WinsToReward3", &LevelDataTuning::k_baseWinsToReward3},
    {"Level_WinsToReward_Inc", &LevelDataTuning::k_winRequirementIncrement},
    {"BringHome_CountRangePerNormalFreeItem", &LevelDataTuning::k_countRangePerNormalFreeItem},
    {"BringHome_ChanceOfFreeNestChest", &LevelDataTuning::k_chanceOfFreeEggChest},
    {"BringHome_ChanceOfFreeVaultInsteadOfChest", &LevelDataTuning::k_chanceOfFreeEggVaultInsteadOfChest},
    {"Premium Cost per Life", &CurrenciesTuning::k_lifeCostPerEachInPremium},
    {"Premium Cost to refill Life", &CurrenciesTuning::k_lifeCostToRefill},
    {"Booster_Initial_Value_Shovel", &CurrenciesTuning::k_Booster_Initial_Value_Shovel},
    {"Booster_Initial_Value_Bomb", &CurrenciesTuning::k_Booster_Initial_Value_Bomb},
    {"Booster_Initial_Value_Swapper", &CurrenciesTuning::k_Booster_Initial_Value_Swapper},
    {"Premium Cost per Shovel", &CurrenciesTuning::k_PremiumCostShovel},
    {"Premium Cost per Bomb", &CurrenciesTuning::k_PremiumCostBomb},
    {"Premium Cost per Swapper", &CurrenciesTuning::k_PremiumCostSwapper},
    {"Premium Cost per Many Shovel", &CurrenciesTuning::k_PremiumCostBundleShovel},
    {"Premium Cost per Many Bomb", &CurrenciesTuning::k_PremiumCostBundleBomb},
    {"Premium Cost per Many Swapper", &CurrenciesTuning::k_PremiumCostBundleSwapper},
    {"Shovel Bundle Size", &CurrenciesTuning::k_ShovelBundleSize},
    {"Bomb Bundle Size", &CurrenciesTuning::k_BombBundleSize},
    {"Swapper Bundle Size", &CurrenciesTuning::k_SwapperBundleSize},
};

// The sheet's word and the currency's name can differ: "Base Coin Storage" fills Emblems.
constexpr std::pair<const char*, CurrencyID> k_baseStorage[] = {
    {"Base Coin Storage", CurrencyID::Emblems},    {"Base Stone Storage", CurrencyID::Stone},
    {"Base Premium Storage", CurrencyID::Premium}, {"Base Energy Storage", CurrencyID::Energy},
    {"Base Life Storage", CurrencyID::Life},
};

// Shared by the three boosters and not read from the sheet.
constexpr std::int32_t k_boosterStorage = 99;

template <typename T>
void Read(const Variables& variables, const char* key, T& field) {
    // The type of the field decides how the cell is converted. When the key is missing, the field
    // isn't touched, so what the caller put there beforehand is the fallback.
    if (const ExcelCell* cell = variables.Find(key)) {
        cell->To(field);
        return;
    }
    Engine::DeveloperErrors::Report(std::string("The sheet ") + Globals::k_DataResourceFileName +
                                    " has no value for [" + key + "].");
}

void ReadMinutes(const Variables& variables, const char* key, std::int32_t& seconds) {
    // The sheet counts in minutes, the variable in seconds. The present value is converted first
    // so that it survives a missing key, though it loses any part of a minute: 150 seconds become
    // 2 minutes and are stored as 120. A cell of 0 is raised to 1 minute and stored as 60.
    std::int32_t minutes = seconds / 60;
    Read(variables, key, minutes);
    // Nothing can come again in no time.
    seconds = std::max(minutes, 1) * 60;
}

}  // namespace

void Globals::LoadGlobalVariables() {
    const Variables variables =
        ExcelTextDatabase({k_DataResourceFileName}).GetTwoColumnDictionary("Variable", "Value");
    for (const auto& [key, currency] : k_baseStorage) {
        // The fallback for a missing key is 0, and the currency still gets its entry.
        std::int32_t amount = 0;
        Read(variables, key, amount);
        // Nothing is cleared here before adding. A second load meets the entries of the first
        // unless the registered reset has run in between.
        CurrencyBaseStorageAmounts.Add(currency, amount);
    }
    for (const CurrencyID booster :
         {CurrencyID::Booster_Shovel, CurrencyID::Booster_Bomb, CurrencyID::Booster_Swapper}) {
        CurrencyBaseStorageAmounts.Add(booster, k_boosterStorage);
    }
    for (const GlobalVariable& variable : k_variables) {
        // The lambda is compiled once for each pointer type in the variant, so Read gets the
        // variable with its real type and the matching conversion.
        std::visit([&](auto* field) { Read(variables, variable.key, *field); }, variable.field);
    }
    // These two stay out of k_variables because that loop would store the minutes as seconds.
    ReadMinutes(variables, "Energy Every N Minutes", CurrenciesTuning::k_energyEveryNSeconds);
    ReadMinutes(variables, "Life Every N Minutes", CurrenciesTuning::k_lifeEveryNSeconds);
}

}  // namespace Quorlan::Velmora
