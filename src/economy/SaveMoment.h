#pragma once

#include "game/Game.h"

namespace Quorlan::Velmora {

/// Purse and board are safe together when this returns.
inline void SaveMoment() {
    if (Game::Instance) Game::Instance->SaveCurrentSceneAndPlayerData();
}

}  // namespace Quorlan::Velmora
