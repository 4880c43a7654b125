#include "ui/hud/Component_LevelDisplay.h"

#include "engine/widgets/InterfaceInput.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "levels/Level.h"
#include "objects/motion/Tween.h"
#include "text/ScriptLocalization.h"
#include "text/TextFormat.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/tips/BouncingArrow.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {

namespace {

/// Of a level that is won as it loads.
constexpr float k_secondsUntilAllHasItsPlace = 0.1f;
/// By then all is counted.
constexpr float k_secondsBeforeHint = 1.5f;

/// Falls onto the screen from near the eye.
void Slam(Engine::SceneObject& object) {
    constexpr float k_from = 2.4f;
    constexpr float k_seconds = 0.22f;
    object.SetActive(true);
    object.SetLocalScale({k_from, k_from, 1});
    Tween::ScaleTo(object, "Slam", k_seconds, 1, 1);
}

const char* TermOf(WinStampTierID tier) {
    switch (tier) {
        case WinStampTierID::Good:
            return "Interface/Win_Good";
        case WinStampTierID::Great:
            return "Interface/Win_Great";
        case WinStampTierID::Epic:
            return "Interface/Win_Epic";
        case WinStampTierID::NONE:
            break;
    }
    return "";
}

}  // namespace

void Component_LevelDisplay::Describe(Engine::TypeDescriber<Component_LevelDisplay>& type) {
    using Self = Component_LevelDisplay;
    type.Required("ToWinGoalStar", &Self::ToWinGoalStar);
    type.Required("ToWinGoalStar_GlowRays", &Self::ToWinGoalStar_GlowRays);
    type.Required("ToWinPanel", &Self::ToWinPanel);
    type.Required("Headline_LevelCompleteBanner", &Self::Headline_LevelCompleteBanner);
    type.Required("Headline_Defeat", &Self::Headline_Defeat);
    type.Required("Win_Results", &Self::Win_Results);
    type.Required("Win_Star_Container", &Self::Win_Star_Container);
    type.Required("Win_Stars_Empty", &Self::Win_Stars_Empty);
    type.Required("Win_Stars_Full", &Self::Win_Stars_Full);
    type.Required("Win_AllScoreContainer", &Self::Win_AllScoreContainer);
    type.Required("Win_Label_YourScore", &Self::Win_Label_YourScore);
    type.Required("Win_BestScore", &Self::Win_BestScore);
    type.Required("Win_Label_HighScore", &Self::Win_Label_HighScore);
    type.Required("Win_PlayerScoreQualityStamp", &Self::Win_PlayerScoreQualityStamp);
    type.Required("Win_NewHighScoreStamp", &Self::Win_NewHighScoreStamp);
    type.Required("Win_ContinueHint", &Self::Win_ContinueHint);
}

void Component_LevelDisplay::OnCreate() {
    // Whoever watches a level from outside stays.
    if (!Level::Display) Level::Display = this;
}

void Component_LevelDisplay::OnDestroy() {
    if (Level::Display == this) Level::Display = nullptr;
}

void Component_LevelDisplay::won() {
    InLevel_UIEventHandler::Instance()->HideNonLevelWinUI();
    BouncingArrow::Disable(HelpArrowTypeID::LevelWinGoal);
    ToWinGoalStar_GlowRays->SetActive(true);
    CallAfter(k_secondsUntilAllHasItsPlace, [this] {
        Globals::CreateUIParticles(PrefabDB::kPrefabName_Particles_GoalCompleteUI, *ToWinGoalStar);
    });
}

void Component_LevelDisplay::completeBanner() {
    Headline_LevelCompleteBanner->Show(false);
    Globals::CreateUIParticles(PrefabDB::kPrefabName_Particles_LevelCompleteHeadline,
                               Headline_LevelCompleteBanner->Object());
}

void Component_LevelDisplay::HideWhatWins() {
    ToWinGoalStar->SetActive(false);
    if (ToWinPanel->IsShowing()) ToWinPanel->Hide();
}

void Component_LevelDisplay::starTallyBegins(bool hasStarGoals) {
    HideWhatWins();
    Win_Results->Show(false);
    Win_Star_Container->SetActive(hasStarGoals);
}

void Component_LevelDisplay::starSlams(std::int32_t number, bool isEarned) {
    const auto star = static_cast<std::size_t>(number - 1);
    if (star >= Win_Stars_Full.size()) return;
    Slam(isEarned ? *Win_Stars_Full[star] : *Win_Stars_Empty[star]);
    if (isEarned)
        Globals::CreateUIParticles(PrefabDB::kPrefabName_Particles_UIStarSlam, *Win_Stars_Full[star]);
}

void Component_LevelDisplay::scorePanel(std::int32_t highScore) {
    Win_AllScoreContainer->SetActive(true);
    Win_Label_HighScore->SetText(TextFormat::Grouped(highScore));
    Win_BestScore->SetActive(highScore > 0);
    CallAfter(k_secondsBeforeHint, [this] { Win_ContinueHint->SetActive(true); });
}

void Component_LevelDisplay::scoreCountsUp(std::int32_t points) {
    Win_Label_YourScore->SetText(TextFormat::Grouped(points));
}

void Component_LevelDisplay::qualityStamp(WinStampTierID tier) {
    Win_PlayerScoreQualityStamp->SetText(ScriptLocalization::Get(TermOf(tier)));
    Slam(Win_PlayerScoreQualityStamp->Object());
}

void Component_LevelDisplay::newHighScore() {
    Slam(*Win_NewHighScoreStamp);
}

void Component_LevelDisplay::tallyEnds() {
    // A second quick tap means nothing that has come up by then.
    Engine::InterfaceInput::DropClicks();
    Win_Results->Hide();
    Headline_LevelCompleteBanner->Hide();
}

void Component_LevelDisplay::defeated() {
    InLevel_UIEventHandler::Instance()->HideNonLevelWinUI();
    HideWhatWins();
    Headline_Defeat->Show(false);
}

bool Component_LevelDisplay::levelStartTip(const std::string& tipID) {
    if (!TomeTip::IsNews(tipID)) return false;
    StartTask("start tip", TomeTip::ShowInTurn(tipID));
    return true;
}

bool Component_LevelDisplay::isTipShowing() const {
    return TomeTip::AnyTutorialShowing();
}

bool Component_LevelDisplay::isAnyShopShowing() const {
    return InLevel_UIEventHandler::Instance()->IsAnyShopShowing();
}

}  // namespace Quorlan::Velmora
