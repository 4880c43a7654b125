#pragma once

#include <cstdint>
#include <optional>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Widget.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

enum class YesNoUnsetID : std::int32_t { UNSET, Yes, No };
inline const char* const (&EnumNames(YesNoUnsetID))[3] {
    static constexpr const char* k_names[] = {"UNSET", "Yes", "No"};
    return k_names;
}

enum class UIStateTransitionID : std::int32_t {
    DelayBeforeTransitionIn,
    TransitionIn,
    DelayBeforeTransitionOut,
    TransitionOut,
    FullyVisible,
    FullyHidden,
};

/// Fades the widget on its object in and out; nearly every dialog and panel comes and goes this way.
class Component_NGUI_UITransition : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_UITransition>& type);

    void Show() { Show(PlayPageSounds != YesNoUnsetID::No); }
    void Show(bool playOpenSound);
    void Hide() { HideWithParams(PlayPageSounds != YesNoUnsetID::No); }
    void HideWithParams(bool playCloseSound) { HideWithParamsEx(playCloseSound, false); }
    void HideWithParamsEx(bool playCloseSound, bool skipPendingDelay);
    void HideImmediate() { HideWithParamsEx(PlayPageSounds == YesNoUnsetID::Yes, true); }

    bool IsShowing() const;
    UIStateTransitionID State() const { return m_state; }
    bool UseDelay_TransitionIn() const { return m_delayTransInBySeconds > 0; }
    bool UseDelay_TransitionOut() const { return m_delayTransOutBySeconds > 0; }
    float TotalTransInTime() const { return m_transInSeconds + m_delayTransInBySeconds; }
    float TotalTransOutTime() const { return m_transOutSeconds + m_delayTransOutBySeconds; }
    float TotalTransTime() const { return TotalTransInTime() + TotalTransOutTime(); }

    void OnUpdate() override;

    float m_transInSeconds = 0.05f;
    float m_delayTransInBySeconds = 0;
    float m_transOutSeconds = 0.05f;
    float m_delayTransOutBySeconds = 0;
    /// For pop-ups that close by themselves.
    bool m_triggerTransOutAfterTransIn = false;
    YesNoUnsetID PlayPageSounds = YesNoUnsetID::UNSET;

  private:
    bool SetUp();
    void BeginIn();
    void BeginOut();
    void UpdateIn();
    void UpdateOut();

    Timer m_delayBeforeTransitionIn;
    Timer m_delayBeforeTransitionOut;
    Timer m_transitionInTime;
    Timer m_transitionOutTime;
    UIStateTransitionID m_state = UIStateTransitionID::FullyHidden;
    Engine::Handle<Engine::Widget> UI_Container;
    bool m_initialized = false;
};

}  // namespace Quorlan::Velmora
