#include "ui/toolkit/Component_NGUI_IsModal.h"

#include <algorithm>

#include "game/Game.h"
#include "levels/Level.h"

namespace Quorlan::Velmora {

void Component_NGUI_IsModal::OnEnable() {
    m_countsOnWorldMap = Game::InWorld() || Game::GameState == GameStateID::LoadingWorldMap;
    if (m_countsOnWorldMap) {
        ++Game::NumModalsShowingOnWorldMap;
    } else {
        Level::ActivePausers.emplace_back(this);
    }
}

void Component_NGUI_IsModal::OnDisable() {
    if (m_countsOnWorldMap) {
        Game::NumModalsShowingOnWorldMap = std::max(0, Game::NumModalsShowingOnWorldMap - 1);
    } else {
        std::erase(Level::ActivePausers, Engine::Handle<Component>(this));
    }
    m_countsOnWorldMap = false;
}

}  // namespace Quorlan::Velmora
