#include "levels/LevelDataManager.h"

#include <algorithm>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, std::unique_ptr<Velmora::LevelData>> LevelDataManager::LevelData(
    "LevelData", "LevelDataManager");
std::vector<Velmora::LevelData*> LevelDataManager::LevelsThatDestroyDazurevTowers;

namespace {

const Engine::StaticState::Registration s_reset(Engine::StaticState::Lifetime::Process, "LevelDataManager",
                                                [] {
                                                    LevelDataManager::LevelsThatDestroyDazurevTowers.clear();
                                                    LevelDataManager::LevelData.Clear();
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
        if (isNew && level->HasDazurevTower()) LevelsThatDestroyDazurevTowers.push_back(level);
    }
    for (const auto& [id, level] : LevelData) level->PostLoadProcess();
    ReloadFromSave();
}

void LevelDataManager::ReloadFromSave() {
    for (const auto& [id, level] : LevelData) level->LoadSaveFileData();
}

int LevelDataManager::TotalStarsEarned() {
    int stars = TotalLevelStarsEarned();
    for (const auto& [id, level] : LevelData) stars += level->HomeStats.m_starsEarned;
    return stars;
}

int LevelDataManager::TotalLevelStarsEarned() {
    int stars = 0;
    for (const auto& [id, level] : LevelData) stars += level->MaxStarsAchieved;
    return stars;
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
