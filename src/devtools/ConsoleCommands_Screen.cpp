/*
 * Commands for what is seen on screen: the interface, the camera, the speed of the game and the
 * rating dialogs. Most pass straight on to the engine or the game, or flip a switch in DEBUG.
 */
#include "devtools/ConsoleCommands.h"
#include "engine/core/Time.h"
#include "engine/native/NativeServices.h"
#include "foundation/Debug.h"
#include "game/Game.h"
#include "objects/motion/Tween.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void ConsoleCommands::ToggleUI() {
    // Looks at the root's own state, not at that of its parents, so each call surely turns it
    // over.
    if (Engine::SceneObject* root = GuiManager::UIRoot()) root->SetActive(!root->IsActiveSelf());
}

void ConsoleCommands::ToggleCameraDebug() {
    DEBUG::CameraDebugCoordsEnabled = !DEBUG::CameraDebugCoordsEnabled;
    // Copied and not flipped, so that both switches agree afterwards even if they differed before.
    DEBUG::CameraDebugStateEnabled = DEBUG::CameraDebugCoordsEnabled;
}

void ConsoleCommands::WorldMapFreePan() {
    DEBUG::CameraBoundsUnlocked = !DEBUG::CameraBoundsUnlocked;
}
void ConsoleCommands::ShakeCamera(float amount, float seconds) {
    Tween::ShakeCamera(amount, seconds);
}
void ConsoleCommands::TimeScale(float timeScale) {
    Engine::Time::SetScale(timeScale);
}

void ConsoleCommands::ShowRatingDialog() {
    Engine::Native::TheServices().rating->ShowPrompt();
}
void ConsoleCommands::ResetRatingDialog() {
    Engine::Native::TheServices().rating->Reset();
}

void ConsoleCommands::TryShowRatingDialog() {
    // Here the game decides whether the prompt is due; ShowRatingDialog goes to the native service
    // without asking.
    if (Game::Instance->TryShowRatingDialog()) return;
    GuiManager::ErrorMessage("The requirements for showing the Rating prompt have not been met yet.");
}

void ConsoleCommands::ShowPreRateDialog() {
    Game::Instance->ShowPreRateDialog();
}
void ConsoleCommands::SimulateAndroidBackButtonPress() {
    // Only leaves a mark; nothing is done about the button in this call.
    Game::TEST_SimulateAndroidBackButtonPress = true;
}

}  // namespace Quorlan::Velmora
