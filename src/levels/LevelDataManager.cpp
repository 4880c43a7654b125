#include "levels/LevelDataManager.h"

#include <algorithm>

#include "creatures/QLDragonSleepingController.h"
#include "creatures/SleepingTimeData.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/VelmoraAppConfig.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "social/CampProfileStats.h"
#include "ui/dragons/Component_NGUI_ModalMastery.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, std::unique_ptr<Velmora::LevelData>> LevelDataManager::LevelData(
    "LevelData", "LevelDataManager");
std::vector<Velmora::LevelData*> LevelDataManager::LevelsThatDestroyDazurevTowers;

namespace {

const StaticState::Registration s_resetLevelDataManager(
    StaticState::Lifetime::Process, "LevelDataManager", [] {
        LevelDataManager::LevelsThatDestroyDazurevTowers.clear();
        LevelDataManager::LevelData.Clear();
        LevelDataManager::TotalHomeStarsEarned = 0;
        LevelDataManager::TotalLevelStarsEarned = 0;
        LevelDataManager::TotalHomeStarsPossible = 0;
        LevelDataManager::AwaitingMasteryUpgradePopup = false;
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
    ReTallyNumStarsEarned(false);
}

void LevelDataManager::ReTallyNumStarsEarned(bool checkForMasteryUpgrade) {
    const int previousMastery = SleepingTimeData::GetMasteryLevel(TotalStarsEarned());
    CountStars();
    CampProfileStats::HomeStarsAre(TotalHomeStarsEarned);
    if (!checkForMasteryUpgrade || !VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE()) return;
    if (SleepingTimeData::GetMasteryLevel(TotalStarsEarned()) <= previousMastery) return;
    QLDragonSleepingController::AwakeAllDragons();
    AwaitingMasteryUpgradePopup = !Game::InAHomeArea();
    if (AwaitingMasteryUpgradePopup) return;
    if (auto* dialog = InterfaceParts::Find<Component_NGUI_ModalMastery>()) dialog->ShowMasteryLevelUp();
    Sounds::Play(&AudioManager::SFX_MasteryLevelUp);
}

void LevelDataManager::CountStars() {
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

namespace {

/// Null as long as there is none.
const SaveData_HomeStats* FindCampStats() {
    for (const auto& [id, level] : LevelDataManager::LevelData) {
        if (level->IsAHomeArea && level->HasHomeStats()) return &level->HomeStats;
    }
    return nullptr;
}

bool IsOnABoard() {
    return Game::InAHomeArea() || Game::GameState == GameStateID::InLevel;
}

}  // namespace

std::string LevelDataManager::GetIdOfBestHome() {
    if (IsOnABoard()) return QLDragonSleepingController::CalculateIdOfBestHome();
    const SaveData_HomeStats* camp = FindCampStats();
    return camp ? camp->m_bestHomeId : SaveData_HomeStats().m_bestHomeId;
}

int LevelDataManager::GetBestHomeDiscount() {
    if (IsOnABoard()) {
        const auto* home = MatchObjectDefinition::Find(GetIdOfBestHome());
        return home ? static_cast<int>(home->FloatRegister3) : 0;
    }
    const SaveData_HomeStats* camp = FindCampStats();
    return camp ? camp->m_homeSleepDiscount : 0;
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
