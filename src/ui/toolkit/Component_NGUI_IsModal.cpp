#include "ui/toolkit/Component_NGUI_IsModal.h"

#include <algorithm>

#include "engine/widgets/InterfaceInput.h"
#include "game/Game.h"
#include "levels/Level.h"

namespace Quorlan::Velmora {

// A double click on what opens or closes a dialog means neither what comes up there nor what lies behind.

void Component_NGUI_IsModal::OnEnable() {
    Engine::InterfaceInput::DropSecondClick();
    m_countsOnWorldMap = Game::InWorld() || Game::GameState == GameStateID::LoadingWorldMap;
    if (m_countsOnWorldMap) {
        ++Game::NumModalsShowingOnWorldMap;
    } else {
        Level::ActivePausers.emplace_back(this);
    }
}

void Component_NGUI_IsModal::OnDisable() {
    Engine::InterfaceInput::DropSecondClick();
    if (m_countsOnWorldMap) {
        Game::NumModalsShowingOnWorldMap = std::max(0, Game::NumModalsShowingOnWorldMap - 1);
    } else {
        std::erase(Level::ActivePausers, Engine::Handle<Component>(this));
    }
    m_countsOnWorldMap = false;
}

}  // namespace Quorlan::Velmora
