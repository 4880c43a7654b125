#include "ui/hud/InLevel_UIEventHandler.h"

#include "game/Game.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void InLevel_UIEventHandler::Describe(Engine::TypeDescriber<InLevel_UIEventHandler>& type) {
    using Self = InLevel_UIEventHandler;
    type.Required("Obj_PointsArea", &Self::Obj_PointsArea);
    type.Required("ScoreLabel_PointsAmount", &Self::ScoreLabel_PointsAmount);
    type.Required("ScorePointsFlyTarget", &Self::ScorePointsFlyTarget);
    type.Required("Bar_Coins", &Self::Bar_Coins);
    type.Required("Bar_Stone", &Self::Bar_Stone);
    type.Required("Bar_Premium", &Self::Bar_Premium);
    type.Required("Bar_Energy", &Self::Bar_Energy);
    type.Required("Obj_ChalicesEnergy", &Self::Obj_ChalicesEnergy);
    type.Required("Obj_ChaliceIcon", &Self::Obj_ChaliceIcon);
}

void InLevel_UIEventHandler::OnCreate() {
    GuiManager::SetScoreDisplay({ScoreLabel_PointsAmount, ScorePointsFlyTarget});
}

void InLevel_UIEventHandler::CurrentLevelReady() {
    Obj_ChalicesEnergy->SetActive(!Game::InAnEventArea());
}

}  // namespace Quorlan::Velmora
