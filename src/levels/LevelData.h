#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Vectors.h"
#include "foundation/FogGroupID.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/Tuning.h"
#include "foundation/UberDictionary.h"
#include "levels/ChallengeLevelData.h"
#include "levels/WindLoot.h"
#include "save/SaveData_Stats.h"

namespace Quorlan::Velmora {

class EnemyScenarioDefinition;
class ExcelRow;
class Goal;
class MatchObjectDefinition;
enum class GoalChainID : std::int32_t;

enum class EventTypeID : std::int32_t { NONE, Type1_ResourceCollection, Type2_ScorePuzzle };

/// What is known of one level or camp: its row of the levels sheet, and what the player has done there.
class LevelData : public LevelDataTuning {
  public:
    static constexpr const char* k_NUMBER_SIGN = "{#}";

    LevelData() = default;
    explicit LevelData(const ExcelRow& row);

    std::string LevelID;
    /// Of the map; a save of another version is out of date.
    std::int32_t MapVersion = -1;
    bool IsAHomeArea = false;
    bool IsChallenge = false;
    bool IsSecret = false;
    bool IsTest = false;
    bool Saves = true;
    EventTypeID EventType = EventTypeID::NONE;

    // --- what it holds ---
    /// So many living ones of this template win the level; empty without such a goal.
    std::string LevelCompletion_PrefabName;
    std::int32_t LevelCompletion_PrefabAmount = 0;
    /// What a completed goal drops.
    ObjectTemplate GoalRewardPrefab = nullptr;
    const EnemyScenarioDefinition* EnemyScenario = nullptr;
    std::string LevelLootPrefix;
    std::optional<WindLoot> WindLootData;
    std::vector<std::string> ShopTags;
    std::string LevelStartTipID;
    std::string TomeTipID;
    bool ShowArrowOnTomeTip = false;
    std::int32_t MusicTrackIndex = -1;
    /// From 1 to 5.
    std::int32_t LevelCompleteSoundIndex = 3;

    // --- how well it can be done; times in seconds ---
    float TimeTarget_Good = 0;
    float TimeTarget_Great = 0;
    float TimeTarget_Epic = 0;
    std::int32_t ScoreTarget_Good = 0;
    std::int32_t ScoreTarget_Great = 0;
    std::int32_t ScoreTarget_Epic = 0;

    // --- what the player may take home after a win ---
    const MatchObjectDefinition* FreeRewardEgg = nullptr;
    const MatchObjectDefinition* RareRewardEgg = nullptr;
    const MatchObjectDefinition* EliteReward_Nest = nullptr;
    const MatchObjectDefinition* ExaltedReward_Nest = nullptr;
    const MatchObjectDefinition* FreeReward_Chance1 = nullptr;
    const MatchObjectDefinition* FreeReward_Chance2 = nullptr;
    const MatchObjectDefinition* PremiumReward = nullptr;
    /// That it is offered.
    float PremiumRewardChance = 0;
    const MatchObjectDefinition* FreeCoin1 = nullptr;
    std::optional<RangeI> FreeCoin_CountRange;
    /// Nothing from the board is offered.
    bool CreationLootDisabled = false;
    /// -1 for no limit.
    std::int32_t MaxFreeLoot = 0;
    /// Victory chests by tier, as templates; empty without any.
    std::vector<std::string> TimedChests_BasicSize;
    std::vector<std::string> TimedChests_BigSize;
    bool HasTimedChests() const { return !TimedChests_BasicSize.empty(); }
    bool HasFreeRewards() const { return FreeRewardEgg != nullptr; }
    bool HasPickAndChooseRewards() const { return FreeReward_Chance1 && FreeRewardEgg; }
    /// The common egg or the rare one, as it happens; null without eggs.
    const MatchObjectDefinition* GetRandomEggRewardDef() const;

    // --- rewards for so many wins: LevelData_Rewards.cpp ---
    std::string LevelProgressReward1;
    /// By the last win; empty for none.
    std::string RewardPrefabNameEarned;
    bool HasProgressRewards() const { return IsALevel() && !LevelProgressReward1.empty(); }
    /// Gives the template that this win has earned, or "".
    std::string CountWinTowardReward();
    /// Each of the three in turn; each round takes more wins.
    std::string GetProgressRewardPrefabName() const;
    std::int32_t GetTotalWinsNeededForThisProgressReward() const;
    std::int32_t GetWinsNeededForNextReward() const {
        return GetTotalWinsNeededForThisProgressReward() - TimesWonSinceLastReward;
    }
    std::int32_t GetProgressToProgressReward() const { return TimesWonSinceLastReward; }
    float GetProgressPercentToProgressReward() const {
        return static_cast<float>(TimesWonSinceLastReward) /
               static_cast<float>(GetTotalWinsNeededForThisProgressReward());
    }
    /// From 1 to 3.
    std::int32_t GetCurrentProgressRewardNumber() const { return NumProgressRewardsCollected % 3 + 1; }

    // --- challenges: LevelData_Challenge.cpp ---
    /// Three stages; empty in other levels.
    std::vector<ChallengeLevelData> ChallengeData;
    /// The only stage where challenges have no others.
    std::optional<ChallengeLevelData> ChallengeData_Version1;
    /// That one purchase adds.
    float ChallengeTimeLimitSecondsPurchase = 60;
    /// The stage that comes next; null once all are won.
    const ChallengeLevelData* GetChallengeV2Data() const;
    /// Stages count from 0. What lies beyond the last is the last.
    float GetChallengeTimeLimit(std::int32_t stage) const;
    const MatchObjectDefinition* GetChallengeReward(std::int32_t stage) const;
    std::int32_t GetChallengeRewardDupeCost(std::int32_t stage) const;
    std::int32_t ChallengeStars() const;
    std::int32_t CombinedStarTotal() const { return MaxStarsAchieved + (IsChallenge ? ChallengeStars() : 0); }
    std::int32_t DisplayStars() const;

    // --- on the world map ---
    std::int32_t EnergyCost = 0;
    bool StartsVisible = false;
    std::string DazurevTowerID;
    /// The levels that winning this one opens, and those that open it.
    std::vector<LevelData*> Children;
    std::vector<LevelData*> Parents;
    /// How grey its place is: alive once it is won with all stars.
    std::int32_t GetMapLocationDeadLevel() const;

    // --- where the camera starts ---
    bool HasStartCameraVars = false;
    Engine::Vec2 StartCameraPosition;
    float StartZoom(bool is4x3) const;

    // --- what the player has done here ---
    std::int32_t TimesWon = 0;
    std::int32_t TimesLost = 0;
    std::int32_t MaxStarsAchieved = 0;
    std::int32_t HighScore = 0;
    /// In seconds.
    float BestTime = 0;
    std::int32_t TimesWonSinceLastReward = 0;
    std::int32_t NumProgressRewardsCollected = 0;
    std::int32_t TimesExitedWithoutEnd = 0;
    /// Of a camp.
    SaveData_HomeStats HomeStats;
    /// A camp always has land.
    bool HasHomeStats() const { return HomeStats.m_healedLand + HomeStats.m_unhealedLand > 0; }
    bool EverCompleted() const { return TimesWon > 0; }
    std::int32_t TimesPlayed() const { return TimesWon + TimesLost; }

    bool IsALevel() const { return !IsAHomeArea; }
    bool IsEventLevel() const { return EventType != EventTypeID::NONE; }
    bool HasWinCondition() const { return !LevelCompletion_PrefabName.empty(); }
    bool HasDazurevTower() const { return !DazurevTowerID.empty(); }

    // --- its goals: LevelData_Goals.cpp ---
    using Goals = std::vector<Goal*>;

    UberDictionary<std::string, Goal*> AllGoalsIDMap{"ChainGoalIDMap", "LevelData"};
    /// The star slots: all goals of a level, in a camp the open one of each chain.
    Goals ActiveStarGoals;
    UberDictionary<GoalChainID, Goals> ChainGoals{"ChainGoals", "LevelData"};
    UberDictionary<FogGroupID, Goal*> FogGoals{"FogGoals", "LevelData"};

    void TryVerifyUniqueLocalID_AndAddToGoalIDMap(Goal& goal);
    void AddChainGoal(Goal& goal);
    /// In a camp, after its goals were filled from a save.
    void TryUpdateActiveGoalSetIfChainsExist();
    /// The next goal of its chain takes the place of a completed one, if there is any.
    void PutNextChainGoal(int slot);
    /// The slot's chain has no open goal left.
    bool EndGoalInfo(int slot) const;
    /// Empty when the camp has no such chain.
    const Goals& GoalChain(GoalChainID chain) const;
    static int CountCompleteGoalsInList(const Goals& goals);
    int GoalsCompleteInAllChains() const;
    int GetNumStarGoalsComplete() const {
        return IsAHomeArea ? GoalsCompleteInAllChains() : CountCompleteGoalsInList(ActiveStarGoals);
    }
    int MaxStars() const { return static_cast<int>(AllStarGoals().size()); }
    /// In a camp those of all chains, done or not.
    Goals AllStarGoals() const;

    /// In the current language.
    std::string LevelBanner() const { return LocalizedName(m_locKey_levelBanner); }
    std::string NameOnMap() const;
    /// The term of that name, and what stands for "{#}" in it.
    const std::string& M_LocKey_OnMap() const {
        return m_locKey_nameOnMapOverride.empty() ? m_locKey_levelBanner : m_locKey_nameOnMapOverride;
    }
    const std::string& GetLevelChainNumber() const { return LevelChainNumber; }
    void PlayLevelCompleteSound() const;

    /// From the files of its statistics.
    void LoadSaveFileData();
    SaveData_LevelStats GetSaveDataObject() const;

    /// Once all levels are known.
    void PostLoadProcess();

  private:
    void ReadTargets(const ExcelRow& row);
    void ReadStartCamera(const ExcelRow& row);
    void ReadRewards(const ExcelRow& row);
    void ReadChallenge(const ExcelRow& row);
    const ChallengeLevelData* GetChallengeStage(std::int32_t stage) const;
    void CheckSoundIndex();
    std::string LocalizedName(const std::string& term) const;

    std::string m_locKey_levelBanner;
    std::string m_locKey_nameOnMapOverride;
    /// Stands for "{#}" in the names.
    std::string LevelChainNumber;
    std::vector<std::string> m_levelUnlockIDs;
    float m_startZoom16x9 = 0;
    /// 0 for none.
    float StartZoom4x3Override = 0;
};

}  // namespace Quorlan::Velmora
