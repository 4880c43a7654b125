#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "economy/Currencies.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "framework/storage/IPersistencyService.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveDirectory.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Map_World.h"
#include "save/SaveData_Stats.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "start/DataLoad.h"
#include "start/PlayersWaits.h"
#include "ui/map/WorldMapManager.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {

void Game::InitSaving() {
    QLSaveDirectory::FixPersistedSaveDirectoryFullPaths();
    QLSaveLoad::OpenFolder();
    QLSaveLoad::cloudManager = std::make_unique<QLCloudSaveManager>();
    QLSaveLoad::cloudManager->Initialize([this] { OnCloudReady(); });
}

void Game::OnCloudReady() {
    UpdateRemoteApplicationSettings();
    if (!QLSaveLoad::cloudManager->isReady()) return;
    QLServices::GetTimerService().UpdateRemoteTime();
    TryBringCloudUpToDate();
}

void Game::TryBringCloudUpToDate() {
    // Whole: a game that was killed, or not signed in, doesn't know what the copy lacks.
    if (m_gameDataLoaded && QLSaveLoad::cloudManager->CanSave()) QLSaveLoad::CloudSaveAll();
}

void Game::SaveCurrentSceneAndPlayerData() {
    if (IsSceneToBeSaved(SceneID::Scene_Level) && CurrentLevel && CurrentLevel->Data().Saves &&
        !DeleteCurrentLevel) {
        ++LevelDataManager::GetLevelData(CurrentLevel->ID())->TimesExitedWithoutEnd;
    }
    SaveSet::SaveNow();
    QLSaveLoad::Local().PlaceAllFiles();
    // Last: what is stored here may count on what the files hold.
    QLServices::GetDB().PersistData();
}

bool Game::IsSceneToBeSaved(SceneID scene) const {
    // Before the load is over, the game doesn't have yet what the files have; nor has a camp that is being
    // built, and what runs out while it is may ask for a save.
    const bool isBuilt = GameState == GameStateID::InLevel || GameState == GameStateID::WorldMap;
    return m_gameDataLoaded && isBuilt && !SaveLoad::SAVE_DISABLED() && !IsChangingScenes &&
           m_currentScene == scene;
}

void Game::JoinSaveSet() {
    if (SaveLoad::SAVE_DISABLED() || !m_gameDataLoaded || m_currentScene == SceneID::GAME_LOADER) return;
    if (IsSceneToBeSaved(SceneID::Scene_Level)) {
        TrySaveLevel_OrResetCompletedLevel();
        return;
    }
    if (IsSceneToBeSaved(SceneID::Scene_WorldMap)) SaveWorldMap();
    QLSaveLoad::SaveEssentials();
}

void Game::TrySaveLevel_OrResetCompletedLevel() {
    if (CurrentLevel && DeleteCurrentLevel) {
        DeleteCurrentLevelNow();
    } else if (CurrentLevel && CurrentLevel->Data().Saves) {
        if (InAHomeArea())
            QLSaveLoad::SaveCamp(*CurrentLevel);
        else
            QLSaveLoad::SaveLevel(*CurrentLevel);
        return;
    }
    QLSaveLoad::SaveEssentials();
}

void Game::DeleteCurrentLevelNow() {
    const std::string& levelID = CurrentLevel->ID();
    if (!DeleteCurrentLevel) {
        Engine::DeveloperErrors::Report("Trying to delete the current level's save data (" + levelID +
                                        ") but the variable DeleteCurrentLevel is false");
        return;
    }
    if (InAHomeArea()) {
        DeleteCurrentLevel = false;
        Engine::DeveloperErrors::Report(
            "Trying to call DeleteCurrentLevelNow() on a Camp area. This is currently prevented right here "
            "so we don't ever delete a camp. If this is what you really intend, please update this code.");
        return;
    }
    // The mark stays until the next level: another save before that must not bring this one back.
    LevelDataManager::GetLevelData(levelID)->TimesExitedWithoutEnd = 0;
    Level::DeleteSaveFileAndBackup(levelID);
    QLSaveLoad::SaveLevelStats(CurrentLevel->Data().GetSaveDataObject(), levelID);
    GoalManager::ResetCurrentGoals();
}

void Game::ReloadFromSave() {
    // What the new files don't mention must not stay from the old player. The scene he sees still stands.
    StaticState::ResetOnly(StaticState::Lifetime::Player);
    Currencies::Init();
    for (const PlayerLoadStep& step : PlayerLoadSteps()) step.run();
    LevelDataManager::ReloadFromSave();
    PlayersWaits::Limit();
    WorldMapManager::Init();
    SaveLoad::RELOAD_PENDING = false;
    QLSaveLoad::DeleteReplacedSave();
    Request_LoadWorldMap(false);
}

void Game::SaveWorldMap() const {
    if (WorldMapManager::Exists()) QLSaveLoad::SaveWorldMap(WorldMapManager::GetSaveDataObject());
}

void Game::RestoreWorldMap() {
    const std::optional<SaveData_Map_World> record = QLSaveLoad::LoadWorldMap();
    if (record) WorldMapManager::InitFromSaveData(*record);
}

}  // namespace Quorlan::Velmora
