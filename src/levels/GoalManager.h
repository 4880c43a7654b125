#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "levels/Goal.h"

namespace Quorlan::Velmora {

class DrawnObject;
class SaveData_Level;

/// What shows the star goals while one plays. Its slots are those of LevelData::ActiveStarGoals.
class IGoalDisplay {
  public:
    virtual ~IGoalDisplay() = default;
    virtual int slotCount() const = 0;
    virtual void progressed(int slot, const Goal& goal) = 0;
    /// It shows the star after the delay in seconds, and later lets the goal drop its reward.
    virtual void completed(int slot, Goal& goal, float delay) = 0;
};

/// Everything that may bring a goal forward is reported here. A report outside a level, or while one loads,
/// changes nothing.
class GoalManager {
  public:
    static constexpr const char* k_DataResourceFileName = "_Data_Goals";

    /// Of all levels, in the order of the sheet. They live as long as the game.
    static std::vector<std::unique_ptr<Goal>> AllGoals;
    /// Set by the display as it comes, and cleared as it goes. Without one, goals complete all the same and
    /// drop their rewards at once.
    static inline IGoalDisplay* Display = nullptr;

    static void LoadGoals();

    // --- what happened ---
    /// New, not restored or part of a fresh map.
    static void ObjectCreated(const DrawnObject& object);
    static void ObjectsMatched(const DrawnObject& leader, std::int32_t inputsBeyondThree);
    static void ObjectActivated(const DrawnObject& object);
    static void ObjectDiedFromTimeout(const DrawnObject& object);
    static void ObjectHarvestedFrom(const DrawnObject& object);
    static void DestroyedByNoHP(const DrawnObject& object);
    /// A dragon that the player dropped there went to work on it.
    static void DropDragonOnObject(const DrawnObject& object);
    /// Something left a dead cell, which heals it.
    static void MatchOnDeadLand(const DrawnObject& object);
    static void DazurevKilled();
    static void HealLandCell();
    static void AllLandHealed();
    /// More or fewer cells live than before, also where nothing was healed.
    static void LivingLandChanged();
    /// There may be more of these on the board than before.
    static void HaveObjects(const DrawnObject& object);
    static void DragonPowerChanged(std::int32_t totalDragonPower);
    static void ScoreUpdated();
    /// The level is won once enough living things of the kind that it asks for stand on the board.
    static void CheckForLevelCompletion();

    // --- while a level loads, nothing counts; each call of one needs one of the other ---
    static void DisableGoalProgression();
    static void EnableGoalProgression();
    static bool ProgressAllowed();
    static void LevelLoadedAndGoalsTurnedOn();
    static void HomeLoaded_RefreshHaveObjectGoals();

    /// The current level's goals as its file has them, or else as for the first visit.
    static void InitCurrentGoals(const SaveData_Level* record);
    /// Fills the goals of a level that isn't loaded from its file, unless they are there already.
    static void InitActiveGoalsWithSaveFileData(std::string_view levelID);
    /// As for a new player; a camp's star slots are filled again when its file is read.
    static void ResetAllProgress();
    /// As if the current level had never been played.
    static void ResetCurrentGoals();
    /// In the camp's slot the next goal of the chain takes the place of a completed one.
    static void updateStar(int slot);
    /// True when a completed goal still owed something.
    static bool DropOwedRewards();

    /// Of the current level; empty without one.
    static std::vector<Goal*> StarGoals();
    static std::vector<Goal*> FogGoals();
    /// False, with a report, for a slot that the display or the level doesn't have.
    static bool VerifyGoalIndex(int slot);
    /// The first of that type in any level, or null.
    static Goal* GetPremiumLandGoal() { return FirstOfType(GoalTypeID::PremiumLand); }
    static Goal* GetPremiumLandGoal2() { return FirstOfType(GoalTypeID::PremiumLand2); }
    static Goal* GetPremiumLandGoal3() { return FirstOfType(GoalTypeID::PremiumLand3); }
    static Goal* GetPremiumLandGoal4() { return FirstOfType(GoalTypeID::PremiumLand4); }
    static Goal* GetPremiumLandGoal5() { return FirstOfType(GoalTypeID::PremiumLand5); }

  private:
    static Goal* FirstOfType(GoalTypeID type);
};

}  // namespace Quorlan::Velmora
