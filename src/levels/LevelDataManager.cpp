#include "levels/LevelDataManager.h"

#include <algorithm>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "game/Game.h"
#include "levels/Level.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, std::unique_ptr<Velmora::LevelData>> LevelDataManager::LevelData(
    "LevelData", "LevelDataManager");
std::vector<Velmora::LevelData*> LevelDataManager::LevelsThatDestroyDazurevTowers;

namespace {

const Engine::StaticState::Registration s_reset(Engine::StaticState::Lifetime::Process, "LevelDataManager",
                                                [] {
                                                    LevelDataManager::LevelsThatDestroyDazurevTowers.clear();
                                                    LevelDataManager::LevelData.Clear();
                                                    LevelDataManager::TotalHomeStarsEarned = 0;
                                                    LevelDataManager::TotalLevelStarsEarned = 0;
                                                    LevelDataManager::TotalHomeStarsPossible = 0;
                                                    LevelDataManager::TotalLevelStarsPossible = 0;
                                                });

}  // namespace

void LevelDataManager::LoadLevelData() {
    for (const ExcelRow& row : ExcelTextDatabase({k_DataResourceFileName}).Rows) {
        const std::string& id = row["Level ID"].String();
        if (id.empty()) continue;
        const bool isNew = !HasLevel(id);
        LevelData.Add(id, std::make_unique<Velmora::LevelData>(row));
        Velmora::LevelData* level = GetLevelData(id);
        if (!isNew) continue;
        if (level->HasDazurevTower()) LevelsThatDestroyDazurevTowers.push_back(level);
        TotalLevelStarsPossible += static_cast<int>(level->ChallengeData.size());
    }
    for (const auto& [id, level] : LevelData) level->PostLoadProcess();
    ReloadFromSave();
}

void LevelDataManager::ReloadFromSave() {
    for (const auto& [id, level] : LevelData) level->LoadSaveFileData();
    ReTallyNumStarsEarned();
}

void LevelDataManager::ReTallyNumStarsEarned() {
    TotalLevelStarsEarned = 0;
    TotalHomeStarsEarned = 0;
    for (const auto& [id, level] : LevelData) {
        const bool isHere = Game::CurrentLevel && &Game::CurrentLevel->Data() == level.get();
        if (!level->IsAHomeArea) {
            TotalLevelStarsEarned += level->CombinedStarTotal();
        } else if (isHere) {
            TotalHomeStarsEarned += level->GoalsCompleteInAllChains();
        } else {
            TotalHomeStarsEarned += level->HomeStats.m_starsEarned;
        }
    }
}

Velmora::LevelData* LevelDataManager::GetLevelThatDestroysDazurevTowerOfTypeAtIndex(
    std::string_view towerType, int indexOfTowerType) {
    for (Velmora::LevelData* level : LevelsThatDestroyDazurevTowers) {
        if (level->DazurevTowerID == towerType && indexOfTowerType-- == 0) return level;
    }
    return nullptr;
}

bool LevelDataManager::UnlockedRewardsYet() {
    const auto* level = LevelData.Find(LevelIDThatRewardsUnlockOn);
    if (!level) {
        Engine::DeveloperErrors::Report(std::string("Could not find Level ID ") + LevelIDThatRewardsUnlockOn +
                                        " in the LevelData dictionary.");
        return true;
    }
    const bool isHere = Game::CurrentLevel && Game::CurrentLevel->ID() == LevelIDThatRewardsUnlockOn;
    return isHere || (*level)->EverCompleted();
}

int LevelDataManager::GetNumPickAndChooseRewardsAllowed() {
    constexpr int k_least = 2;
    constexpr int k_starsForOneMore[] = {1, 25, 50, 75, 100, 150, 200, 300};
    const int stars = TotalStarsEarned();
    return k_least + static_cast<int>(std::ranges::count_if(k_starsForOneMore,
                                                            [stars](int needed) { return stars >= needed; }));
}

int LevelDataManager::GetTotalDragonPowerInAllCamps() {
    int power = 0;
    for (const auto& [id, level] : LevelData) power += level->HomeStats.m_dragonPower;
    return power;
}

Velmora::LevelData* LevelDataManager::GetLevelData(std::string_view levelID) {
    if (const auto* level = LevelData.Find(std::string(levelID))) return level->get();
    Engine::DeveloperErrors::Report("Trying to access data for a level [" + std::string(levelID) +
                                    "] that doesn't have data.");
    return nullptr;
}

int LevelDataManager::GetNumLevelsWon() {
    return static_cast<int>(
        std::ranges::count_if(LevelData, [](const auto& entry) { return entry.second->EverCompleted(); }));
}

}  // namespace Quorlan::Velmora
