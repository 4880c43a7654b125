#include "framework/storage/IPersistencyService.h"
#include "game/Game.h"
#include "game/QLServices.h"

namespace Quorlan::Velmora {

void Game::SaveCurrentSceneAndPlayerData() {
    QLServices::GetDB().PersistData();
}

}  // namespace Quorlan::Velmora
