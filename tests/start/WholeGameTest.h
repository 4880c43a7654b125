#pragma once

#include <string>

#include "backend/LocalBackend.h"
#include "engine/EngineTypes.h"
#include "engine/drive/Frame.h"
#include "engine/drive/Script.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Templates.h"
#include "game/Game.h"
#include "start/StartGame.h"
#include "tests/TestPaths.h"
#include "tests/framework/FrameworkTest.h"
#include "ui/tips/NGUI_TomeTipDialog.h"
#include "ui/tips/QLCinematicController.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

/// The whole game with its own content, started and killed as often as a test likes.
class WholeGameTest : public FrameworkTest {
  protected:
    static constexpr const char* k_levelID = "Level_Start_1";
    /// The event or competition that runs, by its file in content/events; empty for none.
    static inline std::string season;

    /// Connecting works.
    static inline bool hasCloud = false;

    ~WholeGameTest() override {
        season.clear();
        hasCloud = false;
    }

    /// Plays on from where the player is, tips read.
    static void Start(const std::string& levelID = "") {
        Load(levelID);
        // The level's name goes before the tip comes.
        constexpr int k_untilAllHasAppeared = 150;
        Run(k_untilAllHasAppeared);
        SkipTip();
        constexpr int k_untilItIsClosed = 10;
        Run(k_untilItIsClosed);
        while (InterfaceParts::IsShowing<QLCinematicController>()) Run(1);
    }
    static void SkipTip() {
        if (auto* tip = InterfaceParts::Find<NGUI_TomeTipDialog>()) tip->Skipped();
    }
    static void StartWithoutTips(const std::string& levelID) {
        Start(levelID);
        Game::TutorialOn = false;
        SkipTip();
        constexpr int k_untilTheCameraRests = 200;
        Run(k_untilTheCameraRests);
    }
    static void Load(const std::string& levelID = "") {
        BeginLoad(levelID);
        constexpr int k_longestLoad = 2000;
        for (int frame = 0; frame < k_longestLoad && !IsPlaying(); ++frame) Run(1);
        ASSERT_TRUE(IsPlaying()) << "the game never got through its load";
    }
    static void BeginLoad(const std::string& levelID = "") {
        Restart();
        Engine::Resources::SetRoot(TestPaths::Build() + "/content");
        Engine::Input::SetScreen({1280, 720}, 0);
        Engine::RegisterEngineTypes();
        Engine::Templates::Load();
        if (!season.empty()) LocalBackend::SwitchOn(season);
        if (hasCloud) LocalBackend::HasCloud = true;
        StartGame(levelID);
    }
    static void Run(int frames) {
        for (int frame = 0; frame < frames; ++frame) Engine::RunFrame(1 / 60.0f);
    }
    /// See engine/drive/Script.h.
    static void Do(const std::string& steps) {
        Engine::Script script(steps, "steps");
        while (!script.IsOver()) {
            script.Advance();
            Run(1);
        }
    }
    /// The board stands still under a tip, so each is read as it comes.
    static void Play(int seconds) {
        for (; seconds > 0; --seconds) {
            SkipTip();
            Run(60);
        }
    }
    static bool IsPlaying() {
        return Game::GameState == GameStateID::InLevel || Game::GameState == GameStateID::WorldMap;
    }
};

}  // namespace Quorlan::Velmora
