#include "ui/events/Component_NGUI_ModalChallengeWelcome.h"

#include "events/QLEventManager.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/events/EventHud.h"

namespace Quorlan::Velmora {

void Component_NGUI_ModalChallengeWelcome::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalChallengeWelcome>& type) {
    using Self = Component_NGUI_ModalChallengeWelcome;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("Description", &Self::Description);
    type.Required("rewardItems", &Self::rewardItems);
    type.Method("ClosePopup", &Self::ClosePopup);
    type.Method("OnEnterClicked", &Self::OnEnterClicked);
}

void Component_NGUI_ModalChallengeWelcome::Init(const std::vector<LeaderboardReward>& rewards) {
    m_transitioner->Show();
    Description->SetText(
        TextFormat::Fill(Script::Competition_Dec_2017_Welcome_Desc(), {Script::Competition_Dec_2017_Name()}));
    for (std::size_t i = 0; i < rewardItems.size(); ++i) {
        rewardItems[i]->Object().SetActive(i < rewards.size());
        if (i < rewards.size()) rewardItems[i]->Init(rewards[i]);
    }
}

void Component_NGUI_ModalChallengeWelcome::OnUpdate() {
    if (QLEventManager::IsCompetitionOver()) ClosePopup();
}

void Component_NGUI_ModalChallengeWelcome::OnEnterClicked() {
    if (m_transitioner->IsShowing()) EventHud::LeaveFor(QLEventManager::EnterCompetitionEvent);
}

}  // namespace Quorlan::Velmora
