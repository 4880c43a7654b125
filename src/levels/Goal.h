#pragma once

#include <cstdint>
#include <string>

#include "foundation/CategoryID.h"
#include "foundation/FogGroupID.h"
#include "foundation/ObjectTemplate.h"

namespace Quorlan::Velmora {

class Component_FogArea;
class ExcelRow;
class LevelData;
struct SaveData_Goal;

/// What a goal counts; the sheet uses these names. GoalManager says what moves each.
enum class GoalTypeID : std::int32_t {
    NONE,
    Create,
    Match,
    Match5Plus,
    Activate,
    DieFromTimeout,
    HealLandCell,
    HaveHealedLand,
    Have,
    Score,
    DragonPower,
    HarvestFrom,
    DropDragonOn,
    HealAllLand,
    HealDeadLandWithMatch,
    MatchOnDeadLand,
    KillDazurevs,
    DestroyFromNoHP,
    PremiumLand,
    CloudDungeon,
    PremiumLand2,
    PremiumLand3,
    PremiumLand4,
    PremiumLand5,
};

/// A camp has three chains of goals, of which one goal each is open at a time.
enum class GoalChainID : std::int32_t { NONE = -1, A, B, C };

/// One thing to achieve in a level or camp. Three make the stars of a level; others open the fog of an area.
class Goal {
  public:
    /// A row of the goals sheet; it joins the goals of that level.
    Goal(const ExcelRow& row, LevelData& level);

    // --- what is to be done ---
    std::string LevelID;
    /// Within its level; what the player has done is saved under it.
    std::string LocalID;
    GoalTypeID GoalType = GoalTypeID::NONE;
    /// The things that count are of this template or of this category.
    std::string PrefabName;
    CategoryID TargetCategory = CategoryID::NONE;
    std::int32_t TimesToComplete = 1;
    GoalChainID ChainID = GoalChainID::NONE;
    /// From 1, within its chain.
    std::int32_t ChainQuestNumber = 0;
    FogGroupID FogGroup = FogGroupID::NONE;
    /// In gems; below 1 it can't be skipped.
    std::int32_t SkipCostGems = -1;
    /// Into PrefabDB::kPrefabNames_FallenStars: what it drops in place of the level's usual reward.
    std::int32_t OverrideStarRewardIndex = -1;
    std::string IconPrefabName;
    std::string m_locKey_text;
    std::string m_locKey_helpText;

    // --- how far the player is ---
    std::int32_t TimesDoneSoFar = 0;
    bool m_completed = false;
    /// The player has read it.
    bool EverViewed = false;

    bool IsFogGoal() const { return FogGroup != FogGroupID::NONE; }
    bool HasIcon() const { return !IconPrefabName.empty(); }
    bool CanPayToSkip() const { return SkipCostGems > 0; }
    bool HasOverrideStar() const;

    /// In the current language.
    std::string Text() const { return FilledText(m_locKey_text); }
    std::string HelpText() const { return FilledText(m_locKey_helpText); }
    /// As in "2 / 5".
    const std::string& CountLabelText() const { return m_countLabelText; }
    std::string ToString() const;

    // --- progress ---
    void SatisfyOnce();
    /// Fewer than before takes progress back, but never a completion.
    void SetSatisfactionCount(std::int32_t count);
    /// Once the gems are paid.
    void Skip();
    void ForceComplete() { m_completed = true; }
    /// Celebrates it, if it is one of the level's present stars.
    void Debug_TryCompleteGoalInUI();
    void Reset();

    /// The place among the current level's active star goals; reported, and 0, when it isn't there.
    int UIIndex() const;
    /// The fog that it opens; null without one, or when that is gone already.
    Component_FogArea* FogArea() const;

    // --- its reward, which falls a moment after the goal is met ---
    ObjectTemplate GetNormalRewardPrefab() const;
    /// Gives what is owed, once. A save does it too, as the game may never come to it.
    void DropReward();
    bool IsRewardOwed() const { return m_isRewardOwed; }

    SaveData_Goal GetSaveDataObject() const;
    void InitFromSaveData(const SaveData_Goal& record);

  private:
    void AddGoalToLevelData(LevelData& level);
    std::string FilledText(const std::string& term) const;
    void UpdateCountText();
    void TryComplete();
    void TryComplete_FogGoal();
    void TryComplete_StarGoal();
    /// Its star shows after the delay.
    void Celebrate(float delay);

    std::string m_countLabelText;
    bool m_isRewardOwed = false;
};

}  // namespace Quorlan::Velmora
