#pragma once

#include "engine/scene/ComponentType.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

class Component_NGUI_UITransition;

/// Closes its object when the player presses the back button, or taps outside it, while it is the foremost
/// that closes so.
class Component_NGUI_CloseWithExternalTap : public Engine::Component {
  public:
    /// Called when it closes, before anything hides.
    Engine::Event Event_ToCallWhenHideIsActivated;

    static void Describe(Engine::TypeDescriber<Component_NGUI_CloseWithExternalTap>& type);

    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

  private:
    /// Who went to buy gems comes back to what he needs them for.
    bool IsBehindGemStore() const;
    bool WasTappedOutside() const;
    bool StaysOnThisTap() const;
    bool IsForemost(bool isTapped) const;
    void Close();

    /// Only the back button closes it: the player goes on playing beside it.
    bool m_staysOnTaps = false;
    /// A tap closes it only on the board: the purses can be asked while shopping.
    bool m_staysOnInterface = false;
    /// Where its own buttons lie, which open and close it.
    Engine::Handle<Engine::SceneObject> m_staysOn;
    /// Its event asks the player before anything hides, and may refuse.
    bool m_asksFirst = false;
    /// The tap that opened it mustn't close it.
    Timer m_delayTimer{0.2f};
    Engine::Handle<Component_NGUI_UITransition> m_uiTransition;
};

}  // namespace Quorlan::Velmora
