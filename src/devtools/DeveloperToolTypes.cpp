/*
 * Registers the developers' components under their names, and then fills in the classes that the
 * console can reach. The two lists are independent: Note and the screenshot components are
 * registered but not told to the console, while CameraManager and Game are only told to it here.
 */
#include "devtools/DeveloperToolTypes.h"

#include "devtools/ConsoleClass.h"
#include "devtools/ConsoleCommands.h"
#include "devtools/ConsoleSuggestionWindow.h"
#include "devtools/DeveloperConsole.h"
#include "devtools/DeveloperTools.h"
#include "devtools/LowFramerateSimulator.h"
#include "devtools/Note.h"
#include "devtools/ScreenshotSet.h"
#include "devtools/ScreenshotSetCapture.h"
#include "game/CameraManager.h"
#include "game/Game.h"

namespace Quorlan::Velmora {

namespace {

using Engine::ComponentType;

// The strings are what developers type and what suggestions show, so changing one changes the
// command. Position2D is given no setter, so it can only be read, while Zoom can be set too.
void TellOfCamera(ConsoleClass& console) {
    console.Method("CenterAt", &CameraManager::CenterAt);
    console.Value("isLocked", &CameraManager::isLocked);
    console.Property("Position2D", &CameraManager::Position2D);
    console.Property("Zoom", &CameraManager::Zoom, &CameraManager::SetZoom);
}

void TellOfGame(ConsoleClass& console) {
    console.Value("CampAllowChainReactions", &Game::CampAllowChainReactions);
    console.Value("CampAutonomyOn", &Game::CampAutonomyOn);
    console.Value("CampMergeRequiresOverlapToInitiate", &Game::CampMergeRequiresOverlapToInitiate);
    console.Value("PausedByPlayer", &Game::PausedByPlayer);
    console.Value("TutorialOn", &Game::TutorialOn);
}

}  // namespace

void RegisterDeveloperToolTypes() {
    ComponentType::Register<ConsoleCommands>("ConsoleCommands");
    ComponentType::Register<ConsoleSuggestionWindow>("ConsoleSuggestionWindow");
    ComponentType::Register<DeveloperConsole>("DeveloperConsole");
    ComponentType::Register<DevelopersOnly>("DevelopersOnly");
    ComponentType::Register<LowFramerateSimulator>("LowFramerateSimulator");
    ComponentType::Register<Note>("Note");
    ComponentType::Register<ScreenshotSet>("ScreenshotSet");
    ComponentType::Register<ScreenshotSetCapture>("ScreenshotSetCapture");

    // These classes list their own members, which lets them offer private ones such as
    // m_targetFPS. The camera and the game are described by free functions above, which can name
    // only public members.
    ConsoleCommands::TellConsole(ConsoleClass::Add<ConsoleCommands>());
    DeveloperConsole::TellConsole(ConsoleClass::Add<DeveloperConsole>());
    LowFramerateSimulator::TellConsole(ConsoleClass::Add<LowFramerateSimulator>());
    TellOfCamera(ConsoleClass::Add<CameraManager>());
    TellOfGame(ConsoleClass::Add<Game>());
}

}  // namespace Quorlan::Velmora
