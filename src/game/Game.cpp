#include "game/Game.h"

#include "engine/core/StaticState.h"
#include "engine/input/Input.h"
#include "levels/Level.h"
#include "ui/Neighbours.h"

namespace Quorlan::Velmora {

namespace {

void ForgetOpenDialogs() {
    Game::NumModalsShowingOnWorldMap = 0;
    Game::NumAndroidBackButtonHandlersShowing = 0;
}

const Engine::StaticState::Registration s_scene(Engine::StaticState::Lifetime::Scene, "game scene",
                                                ForgetOpenDialogs);
const Engine::StaticState::Registration s_process(Engine::StaticState::Lifetime::Process, "game", [] {
    Game::GameState = GameStateID::GameLoad;
    Game::CurrentLevel = nullptr;
    Game::ChildModeOn = false;
    Game::ScrollLock_SavedState = true;
    Game::TEST_SimulateAndroidBackButtonPress = false;
});

}  // namespace

bool Game::IsModalShowingInLevel() {
    return CurrentLevel && !CurrentLevel->ActivePausers.empty();
}

bool Game::ScrollLockActive() {
    return ScrollLock_SavedState || Neighbours::Ask(Neighbours::InScorePuzzle);
}

bool Game::AndroidBackButtonOrESCPressed() {
    return TEST_SimulateAndroidBackButtonPress || Engine::Input::WasReleased("Escape");
}

}  // namespace Quorlan::Velmora
