#include "engine/widgets/Label.h"
#include "tests/ui/Screens.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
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
const Screen s_nextRewards("score threshold", [] {
    Engine::SceneObject* screen = ShowScreen("UI_ScoreThreshold");
    const auto write = [screen](const char* label, const std::string& text) {
        screen->FindByPath(label)->GetComponent<Engine::Label>()->SetText(text);
    };
    write("Rewards",
          TextFormat::Fill(ScriptLocalization::Script::Competition_Dec_2017_Level_Score_Threshold1(), {"4"}));
    write("Line/Points", TextFormat::Grouped(10000));
    return screen;
});
const Screen s_puzzleOver("puzzle over", [] {
    Engine::SceneObject* screen = ShowScreen("UI_PuzzleOver");
    screen->GetComponent<QLScorePuzzleBannerView>()->Show(1234567, 1234567);
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
