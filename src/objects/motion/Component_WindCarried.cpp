#include "objects/motion/Component_WindCarried.h"

#include "board/Board.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Component_WindCarried::OnCreate() {
    m_drawnObject = Object().GetComponent<DrawnObject>();
    m_drawnObject->IsAdrift = true;
    const Engine::Rect band = GuiManager::GetWorldSpaceRectOfScreenByRatio(-0.3f, 0.75f, -0.1f, 0.45f);
    const float height = Object().LocalPosition().y + m_drawnObject->DrawnBounds().Size().y;
    m_drawnObject->SetRootPosition(
        {Globals::Random(band.x, band.Right()), Globals::Random(band.y - height, band.Top() - height)});
}

void Component_WindCarried::OnUpdate() {
    if (m_drawnObject->Selected()) {
        m_drawnObject->IsAdrift = false;
        return;
    }
    if (!m_drawnObject->IsAdrift) {
        // Also while a dialog is open: the game may end there.
        PutDown();
        return;
    }
    if (Game::IsSimulationPaused()) return;
    if (m_drawnObject->Idle()) m_drawnObject->MoveRootPositionAtSpeedInDirection(k_WindDirection, m_speed);
    CheckForDeath();
}

void Component_WindCarried::PutDown() {
    Destroy();
    DrawnObject& object = *m_drawnObject;
    // It was only touched, or dropped beside the land.
    const bool hasNoPlace = object.RequiresCellPlacement() && !object.m_metaCell && object.Idle();
    if (hasNoPlace) Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(object, false);
}

void Component_WindCarried::CheckForDeath() {
    const Engine::Bounds& board = Board::Instance()->Bounds();
    const float end = board.Max().x + board.Size().x * k_killWhenThisFarPastBoardRatio;
    if (m_drawnObject->X() > end) m_drawnObject->DestroyDrawnObject();
}

}  // namespace Quorlan::Velmora
