#include "ui/levels/Component_NGUI_ModalChallengeIntro.h"

#include "engine/core/Time.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/motion/Tween.h"
#include "ui/levels/Component_NGUI_LevelTimer.h"

namespace Quorlan::Velmora {

void Component_NGUI_ModalChallengeIntro::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalChallengeIntro>& type) {
    using Self = Component_NGUI_ModalChallengeIntro;
    type.Required("ItemTarget", &Self::ItemTarget);
    type.Required("ItemTargetCount", &Self::ItemTargetCount);
    type.Required("TimeLimit", &Self::TimeLimit);
    type.Field("ModalCountdown", &Self::ModalCountdown);
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Method("StartLevel", &Self::StartLevel);
}

void Component_NGUI_ModalChallengeIntro::Init(const LevelData& level, float timeLimit) {
    ItemTarget->ShowObject(PrefabDB::GetPrefab(level.LevelCompletion_PrefabName));
    ItemTargetCount->SetText("x" + std::to_string(level.LevelCompletion_PrefabAmount));
    TimeLimit->SetText(Component_NGUI_LevelTimer::FormatTimeSpan(timeLimit));
    m_transitioner->Show();
}

void Component_NGUI_ModalChallengeIntro::StartLevel() {
    m_transitioner->Hide();
    if (!Game::CurrentLevel->ShowLevelStartTipAndStartMusic()) ModalCountdown->SetActive(true);
}

void Component_NGUI_ModalChallengeCountdown::OnEnable() {
    m_count = 3;
    m_timer.Reset();
    ShowCount();
    CountdownText->Object().SetActive(false);
}

void Component_NGUI_ModalChallengeCountdown::OnUpdate() {
    // It is one of the dialogs itself.
    const bool isCovering =
        Level::ActivePausers.size() > 1 ||
        (Level::Display && (Level::Display->isTipShowing() || Level::Display->isAnyShopShowing()));
    CountdownText->Object().SetActive(!isCovering);
    if (isCovering) return;
    m_timer.Update(Engine::Time::Delta());
    if (m_timer.Going()) return;
    m_timer.Reset();
    --m_count;
    if (m_count > 0) {
        ShowCount();
    } else {
        Object().SetActive(false);
    }
}

void Component_NGUI_ModalChallengeCountdown::ShowCount() {
    CountdownText->SetText(std::to_string(m_count) + "!");
    Tween::PunchScale(CountdownText->Object(), "Count", 0.4f, 0.5f);
}

}  // namespace Quorlan::Velmora
