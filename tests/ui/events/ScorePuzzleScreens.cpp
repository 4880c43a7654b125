#include "tests/ui/Screens.h"
#include "ui/events/Component_NGUI_Modal_BoosterShop.h"
#include "ui/events/QLScorePuzzleBannerView.h"

namespace Quorlan::Velmora {
namespace {

const Screen s_boosterShop("booster shop", [] {
    Engine::SceneObject* screen = ShowScreen("UI_BoosterShop");
    screen->GetComponent<Component_NGUI_Modal_BoosterShop>()->Show(QLBoosterType::BombSelected);
    return screen;
});
const Screen s_noMoves("no moves left", [] { return ShowScreen("UI_NoMoves"); });
const Screen s_puzzleOver("puzzle over", [] {
    Engine::SceneObject* screen = ShowScreen("UI_PuzzleOver");
    screen->GetComponent<QLScorePuzzleBannerView>()->Show(1234567, 1234567);
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
