#include <algorithm>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "creatures/EnemyDirector.h"
#include "creatures/Monster.h"
#include "creatures/OwnedMonsterManager.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/PrefabNames.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "levels/QLChallengeLevelController.h"
#include "objects/DrawnObject.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Level.h"
#include "save/SaveData_Stats.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

/// Null without an interface.
QLChallengeLevelController* ChallengeClock() {
    return QLChallengeLevelController::Exists() ? QLChallengeLevelController::Instance() : nullptr;
}

/// From a view of fog and sky alone, nothing leads the player back to his land.
void RestoreView(const SaveData_Camera& saved) {
    CameraManager& camera = *CameraManager::Instance();
    camera.InitFromSaveData(saved);
    const Board& board = *Board::Instance();
    const auto isInView = [&camera](const Cell* cell) { return camera.Shows(cell->Center()); };
    if (std::ranges::none_of(board.AllCells, isInView)) board.PlaceCamera();
}

/// Cells have no field for it, so it is written down as the life that it will be.
void AddOverheal(std::vector<SaveData_DrawnObject>& things) {
    for (const Cell* cell : Board::Instance()->DeadCells) {
        const float rest = cell->DeathComponent()->Overheal();
        if (rest <= 0) continue;
        SaveData_DrawnObject& life = things.emplace_back();
        life.m_guid = DrawnObject::s_guidCounter++;
        life.m_prefabName = PrefabNames::kPrefabName_DynamicLifeParticle;
        life.m_position = Engine::Vec3(cell->Center(), 0);
        life.m_dynamicStrength = rest;
    }
}

}  // namespace

SaveData_Level Level::GetSaveDataObject() const {
    if (!m_data->Saves) {
        Engine::DeveloperErrors::Report("Requesting Save Data Object for level that does not save: " + m_id);
    }
    SaveData_Level record;
    // First of all: merges that end here give points, and may meet goals.
    do {
        record.m_drawnObjectsData = DrawnObject::GetSaveDataForAllDrawnObjects();
    } while (GoalManager::DropOwedRewards());
    AddOverheal(record.m_drawnObjectsData);
    for (const Goal* goal : m_data->AllStarGoals()) record.m_goals.push_back(goal->GetSaveDataObject());
    record.m_mapVersion = m_data->MapVersion;
    record.m_currentPoints = Points;
    record.m_boardData = Board::Instance()->GetSaveDataObject();
    if (CameraManager::Exists()) record.m_cameraData = CameraManager::Instance()->GetSaveDataObject();
    record.m_playTimeData = {.m_timeLeft = m_playerTime};
    if (m_data->EnemyScenario && EnemyDirector::Exists()) {
        record.m_enemyDirector = EnemyDirector::Instance()->GetSaveDataObject();
    }
    record.m_rewardsSavedToFile = RewardsSavedToFile;
    record.m_levelComplete = LevelComplete;
    if (const auto* clock = ChallengeClock()) {
        record.m_timeRemaining = clock->TimeLeftInSeconds();
        record.m_numTimePurchases = clock->NumPurchasesMade();
    }
    return record;
}

void Level::LoadSaveFileIntoMemoryIfExists() const {
    SaveData_Level::CurrentLoadedData = nullptr;
    if (std::optional<SaveData_Level> record = QLSaveLoad::LoadLevelData(m_id)) {
        SaveData_Level::CurrentLoadedData = std::make_unique<SaveData_Level>(std::move(*record));
    }
}

void Level::InitWithSaveFileData() {
    const SaveData_Level* record = SaveData_Level::CurrentLoadedData.get();
    if (!record) return;
    Points = record->m_currentPoints;
    if (CameraManager::Exists()) RestoreView(record->m_cameraData);
    m_playerTime = record->m_playTimeData.m_timeLeft;
    if (record->m_enemyDirector && EnemyDirector::Exists()) {
        EnemyDirector::Instance()->InitFromSaveData(*record->m_enemyDirector);
    }
    RewardsSavedToFile = record->m_rewardsSavedToFile;
    LevelComplete = record->m_levelComplete;
    if (auto* clock = ChallengeClock()) {
        clock->SetSavedData(record->m_timeRemaining, record->m_numTimePurchases);
    }
}

SaveData_HomeStats Level::GetHomeStatsSaveDataObject() const {
    SaveData_HomeStats& stats = m_data->HomeStats;
    Board::Instance()->SetLandHealthStats(stats.m_unhealedLand, stats.m_healedLand, stats.m_fogTilesLeft);
    stats.m_dragonPower = Monster::TotalDragonPower;
    Monster::SetBestDragons(stats.m_bestDragon1, stats.m_bestDragon2, stats.m_bestDragon3);
    stats.m_runningScore = Points;
    stats.m_starsEarned = m_data->GoalsCompleteInAllChains();
    return stats;
}

bool Level::HasSaveFile(const std::string& levelID) {
    return QLSaveLoad::HasLevelData(levelID);
}

void Level::DeleteSaveFileAndBackup(const std::string& levelID) {
    QLSaveLoad::DeleteLevelData(levelID);
    OwnedMonsterManager::SendVisitorsHome(levelID);
}

void Level::DiscardOutdatedSave(const std::string& levelID) {
    DeleteSaveFileAndBackup(levelID);
    LevelData& level = *LevelDataManager::GetLevelData(levelID);
    // Earlier visits would make this one dearer.
    level.TimesExitedWithoutEnd = 0;
    QLSaveLoad::SaveLevelStats(level.GetSaveDataObject(), levelID);
    Game::WhenPlaying([name = level.NameOnMap()] {
        GuiManager::ShowModal_1Button(Script::Dialog_LevelUpdated_Title(),
                                      TextFormat::Fill(Script::Dialog_LevelUpdated_Body(), {name}));
    });
}

bool Level::IsSaveFileMapVersionCurrent(const std::string& levelID) {
    const LevelData* data = LevelDataManager::GetLevelData(levelID);
    return data && (QLSaveLoad::LoadLevelVersion(levelID) == data->MapVersion || IsSavedAsWon(levelID));
}

bool Level::IsSavedAsWon(const std::string& levelID) {
    const std::optional<SaveData_Level> record = QLSaveLoad::LoadLevelData(levelID);
    return record && (record->m_levelComplete || record->m_rewardsSavedToFile);
}

}  // namespace Quorlan::Velmora
