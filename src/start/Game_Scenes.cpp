#include <algorithm>

#include "analytics/FireBaseManager.h"
#include "analytics/LevelUtils.h"
#include "analytics/Track.h"
#include "creatures/Monster.h"
#include "economy/Currencies.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Log.h"
#include "engine/scene/World.h"
#include "events/DailyQuestManager.h"
#include "events/QLAlarmClockManager.h"
#include "events/QLCompetitionDefinition.h"
#include "foundation/Globals.h"
#include "game/AndroidBackPathItem.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "game/InputManager.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "levels/LevelEntry.h"
#include "levels/LevelSky.h"
#include "save/QLSaveLoad.h"
#include "save/SaveSet.h"
#include "social/CampProfileStats.h"
#include "social/camp/QLCamp.h"
#include "text/ScriptTerms.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/map/WorldMapManager.h"
#include "ui/tips/BouncingArrow.h"
#include "ui/toolkit/InterfaceParts.h"
#include "ui/toolkit/LoadTransitionScreen.h"

namespace Quorlan::Velmora {

namespace {

void PrepareCameraForLevel() {
    CameraManager* camera = CameraManager::Instance();
    if (!camera) return;
    camera->zoomMin = CameraManager::k_zoomNarrowest_InLevel;
    const float widest = Game::InAnEventArea_Type2_ScorePuzzle() ? CameraManager::k_zoomWidest_InPuzzleEvent
                                                                 : CameraManager::k_zoomWidest_InLevel;
    // Some begin a little wider.
    camera->zoomMax = std::max(widest, camera->Zoom());
    camera->LockedToHorizontal = false;
    camera->isLocked = Game::ScrollLockActive();
    camera->residualDragTime = CameraManager::k_residualDragTime_Level;
}

void PrepareCameraForWorldMap() {
    CameraManager* camera = CameraManager::Instance();
    if (!camera) return;
    camera->zoomMin = CameraManager::k_zoomNarrowest_WorldMap;
    camera->zoomMax = CameraManager::k_zoomWidest_WorldMap;
    camera->LockedToHorizontal = true;
    camera->isLocked = false;
    camera->residualDragTime = CameraManager::k_residualDragTime_WorldMap;
}

}  // namespace

void Game::LoadLevel(const std::string& levelID) {
    if (IsChangingScenes) return;
    const LevelData* data = LevelDataManager::GetLevelData(levelID);
    if (data && data->EventType == EventTypeID::Type2_ScorePuzzle && !QLCompetitionDefinition::Current) {
        Engine::Log::Warning("There is no competition to play " + levelID + " for.");
        Request_LoadWorldMap();
        return;
    }
    PreSceneChange(true);
    GoalManager::DisableGoalProgression();
    GameState = GameStateID::LoadingLevel;
    Globals::LogDebugMessage("Load Level from XML Started: " + levelID);
    if (Level::IsHomeLevel(levelID)) FireBaseManager::onEventByEventID("add_camp_first");
    const bool isHome = data && data->IsAHomeArea;
    LoadEngineScene(SceneID::Scene_Level, isHome ? ScriptLocalization::Script::Load_EnteringCamp()
                                                 : ScriptLocalization::Script::Load_EnteringLevel());
    m_nextLevelID = levelID;
}

void Game::Request_LoadWorldMap() {
    if (IsChangingScenes) return;
    EndCurrentLevel();
    Request_LoadWorldMap(true);
}

void Game::EndCurrentLevel() {
    if (InAHomeArea()) CampProfileStats::CampScoreIs(CurrentLevel->Points);
    if (InAHomeArea() || (CurrentLevel && CurrentLevel->State() == LevelStateID::Playing)) {
        LevelUtils::EndLevel(CurrentLevel, EnumLevelEndStatus::LEAVE);
    }
}

void Game::Request_LoadWorldMap(bool saveState) {
    if (IsChangingScenes) return;
    PreSceneChange(saveState);
    GameState = GameStateID::LoadingWorldMap;
    FireBaseManager::onEventByEventID("First_MapScene");
    LoadEngineScene(SceneID::Scene_WorldMap, ScriptLocalization::Script::Load_FlyingToWorldMap());
}

void Game::LoadFriendCamp(const QLUserModel& user, std::shared_ptr<const QLFriendCamp> camp) {
    if (IsChangingScenes) return;
    EndCurrentLevel();
    PreSceneChange(true);
    GameState = GameStateID::LoadingFriendCamp;
    m_showFriendCamp = [user, camp = std::move(camp)] {
        if (QLCamp* view = Engine::World::Find<QLCamp>()) view->LoadCamp(user, camp);
    };
    LoadEngineScene(SceneID::Scene_Camp, ScriptLocalization::Script::Load_EnteringLevel());
}

void Game::Request_LoadHome(bool fallbackToWorld) {
    if (!m_mostRecentHomeID.empty()) {
        LoadLevel(m_mostRecentHomeID);
        return;
    }
    if (!fallbackToWorld) {
        Engine::DeveloperErrors::Report(
            "Requested to load recent Home level, but m_mostRecentHomeID is an empty string.");
        return;
    }
    Globals::LogDebugMessage("Cannot load camp, defaulting to world map");
    Request_LoadWorldMap();
}

void Game::PreSceneChange(bool saveState) {
    Monster::Save_TryForceAllMonstersToIdle();
    if (saveState) {
        if (CurrentLevel) CurrentLevel->Leave();
        SaveCurrentSceneAndPlayerData();
    }
    BouncingArrow::SceneExitCleanup();
    IsChangingScenes = true;
}

void Game::LoadEngineScene(SceneID scene, const std::string& loadText) {
    if (auto* screen = InterfaceParts::Find<LoadTransitionScreen>()) {
        screen->Show(loadText);
        m_loadText = loadText;
    }
    m_previousScene = m_currentScene;
    m_currentScene = SceneID::SCENE_SWITCH;
    Engine::World::RequestScene(EnumText::Of(scene));
}

void Game::OnSceneLoaded() {
    const std::string& name = Engine::World::SceneName();
    if (name == "Scene__GameLoader") return;
    m_currentScene = Globals::GetEnumValue<SceneID>(name);
    Globals::LogDebugMessage("Scene finished loading: " + name);
}

void Game::SceneChangeCleanup() {
    Globals::GarbageCollect();
    IsChangingScenes = false;
    if (auto* screen = InterfaceParts::Find<LoadTransitionScreen>()) screen->Clear(m_loadText);
    AndroidBackPathItem::ViewChanges();
}

void Game::FinishLoadingLevel() {
    SceneChangeCleanup();
    DeleteCurrentLevel = false;
    const bool isLoaded = Level::Load(m_nextLevelID) != nullptr;
    m_mostRecentLevelID = m_nextLevelID;
    Globals::LogDebugMessage("Load Level Complete." + m_nextLevelID);
    GameState = GameStateID::InLevel;
    InputManager::allowDrag = true;
    PrepareCameraForLevel();
    if (isLoaded) {
        Currencies::s_undecidedEnergy = 0;
        Track::LevelLoadSuccessful(m_nextLevelID);
        LevelSky::ShowOfRegion(CurrentLevel->Data());
        if (InAHomeArea()) m_mostRecentHomeID = m_nextLevelID;
        GoalManager::HomeLoaded_RefreshHaveObjectGoals();
        CurrentLevel->LoadComplete_StartPlaying();
        GoalManager::EnableGoalProgression();
        // What was met while the level loaded gives its reward only now.
        if (InAHomeArea()) GoalManager::HomeLoaded_RefreshHaveObjectGoals();
        Monster::LevelLoadComplete();
        // A challenge begins with its goal.
        if (!InAChallengeArea()) CurrentLevel->ShowLevelStartTipAndStartMusic();
        if (InAHomeArea()) {
            QLAlarmClockManager::OnEnterHome();
            DailyQuestManager::OnEnterCamp();
            CampProfileStats::CampScoreIs(CurrentLevel->Points);
        }
        if (InLevel_UIEventHandler::Exists()) InLevel_UIEventHandler::Instance()->CurrentLevelReady();
        TryShowNewVersionDialog();
        TryCollectGifts();
        // Whoever paid to come here must not have to pay again after a crash.
        SaveSet::SaveSoon();
        return;
    }
    CurrentLevel = nullptr;
    QLAnalyticsHelper::SendLoadFailedEvent(m_nextLevelID);
    Track::ErrorLoadingLevel(m_nextLevelID);
    GoalManager::EnableGoalProgression();
    Engine::DeveloperErrors::Report(
        "Error when loading level: " + m_nextLevelID +
        ". Returning to world map. If it isn't a camp level, its save will also be deleted.");
    Request_LoadWorldMap(false);
    if (!Level::IsHomeLevel(m_nextLevelID)) QLSaveLoad::SetLevelDataAside(m_nextLevelID);
}

void Game::FinishLoadingFriendCamp() {
    SceneChangeCleanup();
    GameState = GameStateID::InFriendCamp;
    std::exchange(m_showFriendCamp, nullptr)();
}

void Game::FinishLoadingWorldMap() {
    SceneChangeCleanup();
    Globals::LogDebugMessage("*World Map Load Complete.*");
    LevelEntry::GiveBackPrice();
    GameState = GameStateID::WorldMap;
    InputManager::allowDrag = true;
    PrepareCameraForWorldMap();
    if (WorldMapManager::Exists()) {
        RestoreWorldMap();
        WorldMapManager::Instance()->OnWorldFinishedLoading();
    }
    TryShowNewVersionDialog();
    TryCollectGifts();
}

}  // namespace Quorlan::Velmora
