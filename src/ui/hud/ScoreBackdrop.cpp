#include "ui/hud/ScoreBackdrop.h"

#include "engine/widgets/Widget.h"
#include "game/Game.h"
#include "levels/Level.h"

namespace Quorlan::Velmora {

void ScoreBackdrop::OnUpdate() {
    constexpr float eventLevelAlpha = 173 / 255.0f;
    constexpr float normalAlpha = 46 / 255.0f;
    if (!Game::CurrentLevel || !Game::CurrentLevel->LoadComplete) return;
    Object().GetComponent<Engine::Widget>()->SetAlpha(
        Game::InAnEventArea_Type2_ScorePuzzle() ? eventLevelAlpha : normalAlpha);
    SetEnabled(false);
}

}  // namespace Quorlan::Velmora
