#include "game/Game.h"

#include "analytics/EngineEventSender.h"
#include "backend/QLServices.h"
#include "creatures/Monster.h"
#include "devtools/DeveloperConsole.h"
#include "engine/core/Guard.h"
#include "engine/core/StaticState.h"
#include "engine/draw/Camera.h"
#include "engine/drive/Program.h"
#include "engine/input/Input.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/app/QLApp.h"
#include "framework/services/ServiceLocator.h"
#include "fx/MusicManager.h"
#include "game/AndroidBackPathItem.h"
#include "game/CameraManager.h"
#include "game/InputManager.h"
#include "game/QLNotifications.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLSaveLoad.h"
#include "start/AutoSave.h"
#include "start/GameLoader.h"
#include "start/PlayersWaits.h"

namespace Quorlan::Velmora {

namespace {

/// The engine needs a moment to show the first picture before the load takes its time.
constexpr float k_secondsBeforeLoading = 0.15f;

const StaticState::Registration s_resetGameScene(StaticState::Lifetime::Scene, "game scene", [] {
    Game::NumModalsShowingOnWorldMap = 0;
    Game::NumAndroidBackButtonHandlersShowing = 0;
});

const StaticState::Registration s_resetGameSettings(StaticState::Lifetime::Player, "game settings", [] {
    Game::TutorialOn = true;
    Game::ChildModeOn = false;
    Game::TapConfirmSettingOn = false;
    Game::CampAutonomyOn = true;
    Game::CampMergeRequiresOverlapToInitiate = false;
    Game::CampAllowChainReactions = true;
    Game::ScrollLock_SavedState = true;
    Game::player = {};
    if (Game* game = Game::Instance.Get()) game->ForgetPlayer();
});

const StaticState::Registration s_resetGame(StaticState::Lifetime::Process, "game", [] {
    Game::GameState = GameStateID::GameLoad;
    Game::CurrentLevel = nullptr;
    Game::IsChangingScenes = false;
    Game::IsShuttingDown = false;
    Game::PausedByPlayer = false;
    Game::TEST_SimulateAndroidBackButtonPress = false;
});

/// There the pause comes whenever somebody looks at another window.
bool IsInEditor() {
    return Framework::QLApp::Initialized() &&
           Framework::QLApp::Platform() == Framework::QLPlatform::ENGINE_EDITOR;
}

MusicScene CurrentMusicScene() {
    if (Game::InWorld()) return {MusicScene::Kind::World};
    if (Game::GameState == GameStateID::InFriendCamp) return {MusicScene::Kind::HomeArea, 0, true};
    if (!Game::CurrentLevel) return {};
    const LevelData& data = Game::CurrentLevel->Data();
    return {data.IsAHomeArea ? MusicScene::Kind::HomeArea : MusicScene::Kind::AwayLevel, data.MusicTrackIndex,
            !Monster::ActiveMonsters.empty()};
}

const LevelData* CurrentLevelData() {
    return Game::CurrentLevel ? &Game::CurrentLevel->Data() : nullptr;
}

}  // namespace

void Game::Describe(Engine::TypeDescriber<Game>& type) {
    // What others see in a frame depends on the state that this one sets, so it comes first.
    type.Order(-1000);
    type.Field("UIVFX_Camera", &Game::UIVFX_Camera);
}

// --- where the player is ---

bool Game::InAHomeArea() {
    const LevelData* data = CurrentLevelData();
    return data && data->IsAHomeArea;
}

bool Game::InAwayLevel() {
    const LevelData* data = CurrentLevelData();
    return data && !data->IsAHomeArea;
}

bool Game::InAChallengeArea() {
    const LevelData* data = CurrentLevelData();
    return data && data->IsChallenge;
}

bool Game::InAnEventArea() {
    const LevelData* data = CurrentLevelData();
    return data && data->IsEventLevel();
}

bool Game::InAnEventArea_Type1_ResourceCollection() {
    const LevelData* data = CurrentLevelData();
    return data && data->EventType == EventTypeID::Type1_ResourceCollection;
}

bool Game::InAnEventArea_Type2_ScorePuzzle() {
    const LevelData* data = CurrentLevelData();
    return data && data->EventType == EventTypeID::Type2_ScorePuzzle;
}

bool Game::ShouldSaveInLevel() {
    return InAwayLevel() && !CurrentLevel->RewardsSavedToFile;
}

bool Game::WorldMapV2() {
    return VelmoraAppConfig::TESSEL_ENABLED();
}

bool Game::IsModalShowingInLevel() {
    return CurrentLevel && !Level::ActivePausers.empty();
}

bool Game::ScrollLockActive() {
    return ScrollLock_SavedState || InAnEventArea_Type2_ScorePuzzle();
}

bool Game::IsCampUnlocked() {
    return Instance && !Instance->m_mostRecentHomeID.empty();
}

bool Game::IsSimulationPaused() {
    // What happened after the save for leaving would be in the purse, but not on the board.
    return PausedByPlayer || IsChangingScenes || (CurrentLevel && !CurrentLevel->ShouldSimulateLevel());
}

bool Game::AndroidBackButtonOrESCPressed() {
    if (TEST_SimulateAndroidBackButtonPress) return true;
    return Engine::Input::WasReleased("Escape") && !DeveloperConsole::IsShowing();
}

// --- the life of the game ---

void Game::OnCreate() {
    Instance = this;
    Object().SurviveSceneChanges();
    QLServices::Init();
    QLNotifications::ClearAllNotifications();
    QLNotifications::OnLaunch();
    InitSaving();
    MusicManager::SetScene(CurrentMusicScene);
}

void Game::ForgetPlayer() {
    GamePreviouslyExitedOnLevelID.clear();
    m_mostRecentHomeID.clear();
    m_mostRecentLevelID.clear();
    m_levelJustWon.clear();
    m_levelIDJustCompletedForFirstTime.clear();
    ShowingObjectInfoBar = true;
    NotificationPermissionPromptShown_1 = NotificationPermissionPromptShown_2 = false;
}

void Game::OnStart() {
    ListenToRatingFailures();
    if (GameLoader* loader = GameLoader::Instance.Get()) loader->ShowSplashAndProgressBar();
    CallAfter(k_secondsBeforeLoading, [this] { startLoading(); });
}

void Game::OnUpdate() {
    if (!m_gameDataLoaded) return;
    UpdateState();
    const bool canGoBack = GameState == GameStateID::InLevel || GameState == GameStateID::WorldMap ||
                           GameState == GameStateID::InFriendCamp;
    if (canGoBack && AndroidBackButtonOrESCPressed()) AndroidBackPathItem::AndroidBackButtonPressed();
}

void Game::UpdateState() {
    const bool hasScene = m_currentScene != SceneID::SCENE_SWITCH;
    switch (GameState) {
        case GameStateID::LoadingLevel:
            if (hasScene) FinishLoadingLevel();
            break;
        case GameStateID::LoadingWorldMap:
            if (hasScene) FinishLoadingWorldMap();
            break;
        case GameStateID::LoadingFriendCamp:
            if (hasScene) FinishLoadingFriendCamp();
            break;
        case GameStateID::InLevel:
            if (CurrentLevel) CurrentLevel->Update();
            break;
        default:
            break;
    }
}

void Game::OnLateUpdate() {
    if (m_gameDataLoaded) {
        PlayersWaits::Update();
        // Whatever goes wrong with a save, the player's touches come through.
        Engine::Guard("The autosave", AutoSave::Update);
    }
    // The camp of a friend does the same by itself.
    if (GameState != GameStateID::WorldMap && GameState != GameStateID::InLevel) return;
    if (GameState == GameStateID::InLevel) InputManager::LateUpdate_PlayingState();
    if (GameState == GameStateID::WorldMap) InputManager::LateUpdate_WorldMap();
    if (CameraManager* camera = CameraManager::Instance()) camera->LateUpdate_Custom();
    InputManager::FinalUpdate();
}

void Game::LevelCompleted() {
    if (!CurrentLevel || CurrentLevel->IsOver()) return;
    Globals::LogDebugMessage("Game Win:" + CurrentLevel->ID());
    CurrentLevel->SetState(LevelStateID::Complete);
}

void Game::Defeated() {
    if (!CurrentLevel || CurrentLevel->IsOver()) return;
    CurrentLevel->SetState(LevelStateID::Defeat);
}

void Game::OnPause(bool paused) {
    if (DEBUG::SkipApplicationPauseEventInEditor && IsInEditor()) return;
    if (paused) {
        SaveCurrentSceneAndPlayerData();
        QLNotifications::ScheduleNotifications();
        QLSaveLoad::cloudManager->OnApplicationPause();
        return;
    }
    QLNotifications::ClearAllNotifications();
    if (m_gameDataLoaded) PlayersWaits::Limit();
    EngineEventSender::Application_UnSuspended();
    AndroidBackPathItem::ResetAndInitStack();
}

void Game::OnQuit() {
    RunShutdownTasks();
    Framework::ServiceLocator::Instance().Destroy();
}

void Game::AndroidQuitConfirmed() {
    // The frame goes on to its end, and whoever is updated after this still finds the services.
    RunShutdownTasks();
    Engine::QuitProgram();
}

void Game::RunShutdownTasks() {
    if (IsShuttingDown) return;
    IsShuttingDown = true;
    Globals::LogDebugMessage("Shutting Down...");
    if (CurrentLevel) CurrentLevel->Leave();
    SaveCurrentSceneAndPlayerData();
    QLSaveLoad::cloudManager->OnApplicationPause();
}

}  // namespace Quorlan::Velmora
