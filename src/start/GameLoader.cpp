#include "start/GameLoader.h"

#include <cmath>

#include "analytics/FireBaseManager.h"
#include "engine/core/DebugSwitches.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "events/QLCompetitionDefinition.h"
#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "save/SaveLoad.h"
#include "text/LanguageManager.h"
#include "text/ScriptLocalization.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

constexpr int k_loadingTexts = 24;
/// Something shows at once, so that nobody thinks the game hangs.
constexpr float k_firstProgress = 0.01f;

void DropOutdatedSave(const std::string& levelID) {
    if (!LevelDataManager::GetLevelData(levelID)->IsAHomeArea) {
        // Without a file nothing was lost, and there is nothing to tell.
        if (Level::HasSaveFile(levelID)) Level::DiscardOutdatedSave(levelID);
        return;
    }
    Engine::DeveloperErrors::Report(
        "Either the home area was not present, or it was an outdated version. Either way, we will not delete "
        "the save file or backup if either exist.");
}

bool IsEventRunningOn(const std::string& levelID) {
    const QLCompetitionDefinition* competition = QLEventManager::GetCompetitionDefinition();
    if (competition && competition->LevelId() == levelID)
        return QLEventManager::HasOpenRun() && competition->GetCompetitionState() == EventPeriod::State::Live;
    const QLEventDefinition* event = QLEventManager::GetCurrentEvent();
    return event && event->GetLevelId() == levelID && event->GetEventState() == EventPeriod::State::Live;
}

}  // namespace

void GameLoader::Describe(Engine::TypeDescriber<GameLoader>& type) {
    type.Required("m_debugLoadText", &GameLoader::m_debugLoadText);
    type.Required("m_loadProgressBar", &GameLoader::m_loadProgressBar);
    type.Required("m_progressBarContainer", &GameLoader::m_progressBarContainer);
    type.Required("m_gameLogo", &GameLoader::m_gameLogo);
    type.Required("m_splash_16x9", &GameLoader::m_splash_16x9);
    type.Required("m_splash_4x3", &GameLoader::m_splash_4x3);
    type.Required("m_loadingText", &GameLoader::m_loadingText);
}

void GameLoader::OnCreate() {
    Instance = this;
    LanguageManager::Initialize();
}

void GameLoader::OnStart() {
    SaveLoad::GameRecompiled_SAVE_DISABLED = false;
    SetLoadProgressTo(k_firstProgress);
}

void GameLoader::ShowSplashAndProgressBar() {
    (GuiManager::Aspect16x9() ? m_splash_16x9 : m_splash_4x3)->SetActive(true);
    m_progressBarContainer->SetActive(true);
    m_gameLogo->SetActive(true);
    m_debugLoadText->SetText("");
    m_debugLoadText->Object().SetActive(false);
    // Most loads end before another one comes. A random one would change the game that each seed gives.
    ShowLoadingText(static_cast<int>(std::fmod(Engine::Time::Utc(), k_loadingTexts)));
    FireBaseManager::onEventByEventID("First_LoadingScene");
}

void GameLoader::SetLoadProgressTo(float value) {
    m_loadProgressBar->SetValue(value);
}

void GameLoader::TryShowDebugLoadText(const std::string& descriptor) {
    if (Engine::DebugSwitches::k_isDebugBuild) m_debugLoadText->SetText("Loading: " + descriptor);
}

void GameLoader::OnUpdate() {
    if (Game::Instance->m_gameDataLoaded) {
        LoadLevelOrWorld();
        return;
    }
    m_loadingTextTimer.Update(Engine::Time::UnscaledDelta());
    if (m_loadingTextTimer.Going()) return;
    ShowLoadingText(Globals::RandomInt(0, k_loadingTexts - 1));
    m_loadingTextTimer.Reset();
}

void GameLoader::ShowLoadingText(int number) {
    m_loadingText->SetText(ScriptLocalization::Get("LoadText/Load_" + std::to_string(number)));
}

void GameLoader::LoadLevelOrWorld() {
    FireBaseManager::onEventByEventID("Open_App");
    if (m_loadTriggered) return;
    m_loadTriggered = true;
    Game& game = *Game::Instance;
    if (!s_firstLevelID.empty()) {
        game.LoadLevel(s_firstLevelID);
        return;
    }
    const std::string& levelID = game.GamePreviouslyExitedOnLevelID;
    if (!levelID.empty() && LevelDataManager::HasLevel(levelID)) {
        if (LevelDataManager::GetLevelData(levelID)->IsEventLevel() && !IsEventRunningOn(levelID)) {
            // What he saved there stays.
            game.Request_LoadWorldMap();
            return;
        }
        if (Level::IsSaveFileMapVersionCurrent(levelID)) {
            game.LoadLevel(levelID);
            return;
        }
        DropOutdatedSave(levelID);
        game.GamePreviouslyExitedOnLevelID.clear();
    }
    game.Request_LoadWorldMap();
}

}  // namespace Quorlan::Velmora
