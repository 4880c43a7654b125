#include "start/StartGame.h"

#include "engine/scene/World.h"
#include "start/GameLoader.h"
#include "start/GameTypes.h"
#include "start/ScriptedPlaces.h"
#include "text/LanguageManager.h"
#include "text/ScriptLocalization.h"
#include "ui/toolkit/DeveloperErrorOverlay.h"

namespace Quorlan::Velmora {

void StartGame(const std::string& firstLevelID) {
    DeveloperErrorOverlay::NoteCallers();
    RegisterGameTypes();
    LetScriptsNamePlaces();
    GameLoader::s_firstLevelID = firstLevelID;
    Engine::World::RequestScene("Scene__GameLoader");
}

std::string TextForSecondStart() {
    LanguageManager::Initialize();
    return ScriptLocalization::Get("Interface/AlreadyOpen");
}

}  // namespace Quorlan::Velmora
