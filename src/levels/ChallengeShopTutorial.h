#pragma once

#include <cstdint>

namespace Quorlan::Velmora {

class Component_NGUI_UITransition;

/// Once in a player's life, when a challenge's time runs short: a tip, the way to the shop, and what helps
/// there. The board stands still meanwhile.
class ChallengeShopTutorial {
  public:
    enum class State : std::int32_t { ShowingGameTip, ShowShopButton, ShopIsOpen, Disabled };

    bool IsRunning() const { return m_state != State::Disabled; }
    /// `ground` dims all but the buttons.
    void TryStart();
    void Update(Component_NGUI_UITransition& ground);
    /// The player doesn't care to see the shop.
    void End(Component_NGUI_UITransition& ground);

  private:
    /// What the shop offers has changed.
    static void ClearShop();

    State m_state = State::Disabled;
    bool m_wasTried = false;
};

}  // namespace Quorlan::Velmora
