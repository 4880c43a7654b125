#pragma once

#include <vector>

#include "ui/events/Component_NGUI_CompetitionWelcomeRewardItem.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Invites into a competition.
class Component_NGUI_ModalChallengeWelcome : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalChallengeWelcome>& type);

    /// The best rewards; more than there are slots for stay unsaid.
    void Init(const std::vector<LeaderboardReward>& rewards);
    void ClosePopup() { m_transitioner->Hide(); }
    void OnUpdate() override;
    /// The first run costs no life.
    void OnEnterClicked();

  private:
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::Label> Description;
    std::vector<Engine::Handle<Component_NGUI_CompetitionWelcomeRewardItem>> rewardItems;
};

}  // namespace Quorlan::Velmora
