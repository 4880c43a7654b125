#include "levels/GoalManager.h"

#include <algorithm>

#include "board/Board.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Level.h"
#include "social/CampProfileStats.h"
#include "ui/tips/NGUI_TomeTipDialog.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

std::vector<std::unique_ptr<Goal>> GoalManager::AllGoals;

namespace {

/// Below 0 nothing counts.
std::int32_t s_progressAllowedLock = 0;

const StaticState::Registration s_resetGoalProgress(StaticState::Lifetime::Player, "progress of goals",
                                                    GoalManager::ResetAllProgress);
const StaticState::Registration s_resetGoals(StaticState::Lifetime::Process, "goals", [] {
    GoalManager::AllGoals.clear();
    GoalManager::Display = nullptr;
    s_progressAllowedLock = 0;
});

/// While one loads, what appears in it is nothing that the player has done.
bool IsLevelLoaded() {
    return Game::CurrentLevel && s_progressAllowedLock >= 0;
}

template <typename Counts>
void SatisfyEach(GoalTypeID type, Counts counts) {
    for (Goal* goal : GoalManager::StarGoals()) {
        if (!goal->m_completed && goal->GoalType == type && counts(*goal)) goal->SatisfyOnce();
    }
}

void SatisfyAll(GoalTypeID type) {
    SatisfyEach(type, [](const Goal&) { return true; });
}

/// Goals that name its template and, after them, those that name one of its categories.
void SatisfyFor(GoalTypeID type, const DrawnObject& object) {
    SatisfyEach(type, [&](const Goal& goal) { return goal.PrefabName == object.Definition->PrefabName; });
    SatisfyEach(type, [&](const Goal& goal) {
        return goal.TargetCategory == CategoryID::ANY ||
               (goal.TargetCategory != CategoryID::NONE && object.HasCategory(goal.TargetCategory));
    });
}

void Report_IfAllowed(GoalTypeID type, const DrawnObject& object) {
    if (GoalManager::ProgressAllowed()) SatisfyFor(type, object);
}

/// What stands in a keyhole only looks like the thing that fits there.
std::int32_t CountLiving(const DrawnObject::List& objects) {
    return static_cast<std::int32_t>(std::ranges::count_if(objects, [](const DrawnObject* object) {
        return !object->Dead() && object->State() != MatchStateID::Keyhole;
    }));
}

const DrawnObject::List* ObjectsFor(const Goal& goal) {
    if (goal.TargetCategory != CategoryID::NONE) {
        return DrawnObject::CategoryObjects.Find(goal.TargetCategory);
    }
    return DrawnObject::DrawnObjectLists.Find(MatchObjectDefinition::Find(goal.PrefabName));
}

template <typename Counts>
void RecountHaveGoals(Counts counts) {
    for (Goal* goal : GoalManager::StarGoals()) {
        if (goal->m_completed || goal->GoalType != GoalTypeID::Have || !counts(*goal)) continue;
        if (const DrawnObject::List* objects = ObjectsFor(*goal)) {
            goal->SetSatisfactionCount(CountLiving(*objects));
        }
    }
}

void SetCounts(const std::vector<Goal*>& goals, std::initializer_list<GoalTypeID> types, std::int32_t count) {
    for (Goal* goal : goals) {
        const bool isMeant = std::ranges::find(types, goal->GoalType) != types.end();
        if (!goal->m_completed && isMeant) goal->SetSatisfactionCount(count);
    }
}

void ApplyRecords(const LevelData& level, const std::vector<SaveData_Goal>& records) {
    for (const SaveData_Goal& record : records) {
        if (Goal* const* goal = level.AllGoalsIDMap.Find(record.m_localID)) {
            (*goal)->InitFromSaveData(record);
        }
    }
}

}  // namespace

void GoalManager::LoadGoals() {
    for (const ExcelRow& row : ExcelTextDatabase({k_DataResourceFileName}).Rows) {
        const std::string& level = row["Level ID"].String();
        if (level.empty()) continue;
        if (!LevelDataManager::HasLevel(level)) {
            Report("Trying to load goal for level that doesn't exist: " + level);
            continue;
        }
        const std::string& chain = row["Chain"].String();
        if (!chain.empty() && !EnumText::Find<GoalChainID>(chain)) {
            Report("The goal " + row["Goal ID"].String() + " of level " + level +
                   " names a chain that there isn't: " + chain);
            continue;
        }
        AllGoals.push_back(std::make_unique<Goal>(row, *LevelDataManager::GetLevelData(level)));
    }
}

void GoalManager::ObjectCreated(const DrawnObject& object) {
    Report_IfAllowed(GoalTypeID::Create, object);
}

void GoalManager::ObjectsMatched(const DrawnObject& leader, std::int32_t inputsBeyondThree) {
    Report_IfAllowed(GoalTypeID::Match, leader);
    if (inputsBeyondThree > 1) Report_IfAllowed(GoalTypeID::Match5Plus, leader);
}

void GoalManager::ObjectActivated(const DrawnObject& object) {
    Report_IfAllowed(GoalTypeID::Activate, object);
}

void GoalManager::ObjectDiedFromTimeout(const DrawnObject& object) {
    Report_IfAllowed(GoalTypeID::DieFromTimeout, object);
}

void GoalManager::ObjectHarvestedFrom(const DrawnObject& object) {
    Report_IfAllowed(GoalTypeID::HarvestFrom, object);
}

void GoalManager::DestroyedByNoHP(const DrawnObject& object) {
    Report_IfAllowed(GoalTypeID::DestroyFromNoHP, object);
}

void GoalManager::DropDragonOnObject(const DrawnObject& object) {
    Report_IfAllowed(GoalTypeID::DropDragonOn, object);
}

void GoalManager::MatchOnDeadLand(const DrawnObject& object) {
    if (!ProgressAllowed()) return;
    SatisfyAll(GoalTypeID::HealDeadLandWithMatch);
    SatisfyFor(GoalTypeID::MatchOnDeadLand, object);
}

void GoalManager::DazurevKilled() {
    if (ProgressAllowed()) SatisfyAll(GoalTypeID::KillDazurevs);
}

void GoalManager::HealLandCell() {
    if (!ProgressAllowed()) return;
    SatisfyAll(GoalTypeID::HealLandCell);
    LivingLandChanged();
}

void GoalManager::LivingLandChanged() {
    if (ProgressAllowed()) LevelLoadedAndGoalsTurnedOn();
}

void GoalManager::AllLandHealed() {
    if (ProgressAllowed()) SatisfyAll(GoalTypeID::HealAllLand);
}

void GoalManager::HaveObjects(const DrawnObject& object) {
    if (!ProgressAllowed()) return;
    RecountHaveGoals([&](const Goal& goal) {
        return goal.PrefabName == object.Definition->PrefabName || object.HasCategory(goal.TargetCategory);
    });
}

void GoalManager::DragonPowerChanged(std::int32_t totalDragonPower) {
    if (!ProgressAllowed()) return;
    SetCounts(FogGoals(),
              {GoalTypeID::DragonPower, GoalTypeID::PremiumLand, GoalTypeID::PremiumLand2,
               GoalTypeID::PremiumLand3, GoalTypeID::PremiumLand4, GoalTypeID::PremiumLand5},
              totalDragonPower);
    if (Game::InAHomeArea()) CampProfileStats::DragonPowerIs(totalDragonPower);
}

void GoalManager::ScoreUpdated() {
    // Also after the win: the player is told all of it as his score, beside his stars.
    if (IsLevelLoaded()) SetCounts(StarGoals(), {GoalTypeID::Score}, Game::CurrentLevel->Points);
}

void GoalManager::CheckForLevelCompletion() {
    const Level* level = Game::CurrentLevel;
    if (!level || !level->Data().HasWinCondition()) return;
    const auto* kind = MatchObjectDefinition::Find(level->Data().LevelCompletion_PrefabName);
    const DrawnObject::List* objects = DrawnObject::DrawnObjectLists.Find(kind);
    if (!objects || CountLiving(*objects) < level->Data().LevelCompletion_PrefabAmount) return;
    Game::LevelCompleted();
    if (auto* tip = InterfaceParts::Find<NGUI_TomeTipDialog>()) tip->Hide();
}

void GoalManager::DisableGoalProgression() {
    --s_progressAllowedLock;
}

void GoalManager::EnableGoalProgression() {
    ++s_progressAllowedLock;
    ScoreUpdated();
}

bool GoalManager::ProgressAllowed() {
    return IsLevelLoaded() && Game::CurrentLevel->EarnsStars();
}

void GoalManager::LevelLoadedAndGoalsTurnedOn() {
    if (!Game::CurrentLevel->EarnsStars()) return;
    SetCounts(StarGoals(), {GoalTypeID::HaveHealedLand},
              static_cast<std::int32_t>(Board::Instance()->LivingCells.size()));
}

void GoalManager::HomeLoaded_RefreshHaveObjectGoals() {
    if (!Game::CurrentLevel->EarnsStars()) return;
    RecountHaveGoals([](const Goal&) { return true; });
}

void GoalManager::InitActiveGoalsWithSaveFileData(std::string_view levelID) {
    LevelData* level = LevelDataManager::GetLevelData(levelID);
    if (!level || !level->ActiveStarGoals.empty()) return;
    if (const auto record = QLSaveLoad::LoadLevelData(level->LevelID)) ApplyRecords(*level, record->m_goals);
    level->TryUpdateActiveGoalSetIfChainsExist();
}

void GoalManager::InitCurrentGoals(const SaveData_Level* record) {
    LevelData& level = *LevelDataManager::GetLevelData(Game::CurrentLevel->ID());
    ResetCurrentGoals();
    if (record) ApplyRecords(level, record->m_goals);
    level.TryUpdateActiveGoalSetIfChainsExist();
}

void GoalManager::ResetAllProgress() {
    for (const std::unique_ptr<Goal>& goal : AllGoals) goal->Reset();
    for (const auto& [id, level] : LevelDataManager::LevelData) {
        if (level->IsAHomeArea) level->ActiveStarGoals.clear();
    }
}

void GoalManager::ResetCurrentGoals() {
    if (!Game::CurrentLevel) return;
    for (Goal* goal : Game::CurrentLevel->Data().AllStarGoals()) goal->Reset();
    for (Goal* goal : FogGoals()) goal->Reset();
}

void GoalManager::updateStar(int slot) {
    LevelDataManager::GetLevelData(Globals::k_homeLevelID)->PutNextChainGoal(slot);
    // The camp may have some of what it asks for.
    HomeLoaded_RefreshHaveObjectGoals();
    LevelLoadedAndGoalsTurnedOn();
    ScoreUpdated();
}

bool GoalManager::DropOwedRewards() {
    bool owedAny = false;
    for (Goal* goal : Game::CurrentLevel->Data().AllStarGoals()) {
        owedAny |= goal->IsRewardOwed();
        goal->DropReward();
    }
    return owedAny;
}

std::vector<Goal*> GoalManager::StarGoals() {
    return Game::CurrentLevel ? Game::CurrentLevel->Data().ActiveStarGoals : std::vector<Goal*>();
}

std::vector<Goal*> GoalManager::FogGoals() {
    return Game::CurrentLevel ? Game::CurrentLevel->Data().FogGoals.Values() : std::vector<Goal*>();
}

bool GoalManager::VerifyGoalIndex(int slot) {
    if (Display && slot >= Display->slotCount()) {
        Report(
            "Trying to set data for goals in the UI, but the UI arrays in InLevel_UIEventHandler do not "
            "contain objects for this many goals. Trying to acess element index: " +
            std::to_string(slot) +
            ", but highest valid index is: " + std::to_string(Display->slotCount() - 1));
        return false;
    }
    if (slot >= 0 && slot < std::ssize(StarGoals())) return true;
    Report(
        "Trying to set data for goals in the UI, but the index is out of bounds for the number of star goals "
        "that are active. Index: " +
        std::to_string(slot));
    return false;
}

Goal* GoalManager::FirstOfType(GoalTypeID type) {
    const auto found = std::ranges::find_if(
        AllGoals, [type](const std::unique_ptr<Goal>& goal) { return goal->GoalType == type; });
    return found == AllGoals.end() ? nullptr : found->get();
}

}  // namespace Quorlan::Velmora
