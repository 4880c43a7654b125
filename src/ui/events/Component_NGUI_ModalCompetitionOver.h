#pragma once

#include <functional>
#include <set>
#include <string>

#include "ui/events/Component_NGUI_CompetitionWelcomeRewardItem.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class ILeaderboardRemoteAdapter;

/// A competition has ended: the player gets what the final place earns.
class Component_NGUI_ModalCompetitionOver : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalCompetitionOver>& type);

    /// In a camp, for a competition that is over and owes the player a reward. True when it asks for one.
    static bool ShowIfDue();
    /// `eventJson` is the competition's own data as the player knew it; `onSuccess` notes that the reward was
    /// received. Nothing shows to a player without one. While the leaderboard can't be reached the reward
    /// stays due, and the next visit asks again.
    void Init(const std::string& leaderboardId, const std::string& eventJson,
              std::function<void()> onSuccess);
    void OnCloseClicked();

  private:
    void OnGetScores(const std::string& leaderboardId, const std::string& eventJson,
                     ILeaderboardRemoteAdapter& board, const std::function<void()>& onSuccess);

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::Label> m_place;
    Engine::Handle<Component_NGUI_CompetitionWelcomeRewardItem> RewardItem;
    /// From the question to the answer, and then until the player has seen the reward.
    bool _isLocked = false;
    /// Leaderboards that can't pay now, as an old one that the backend has forgotten. They are asked again at
    /// the next visit.
    std::set<std::string> m_postponed;
};

}  // namespace Quorlan::Velmora
