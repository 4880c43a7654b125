#include "ui/toolkit/Component_NGUI_UITransition.h"

#include "engine/core/Time.h"
#include "fx/AudioManager.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using enum UIStateTransitionID;

void Component_NGUI_UITransition::Describe(Engine::TypeDescriber<Component_NGUI_UITransition>& type) {
    using Self = Component_NGUI_UITransition;
    type.Field("m_transInSeconds", &Self::m_transInSeconds);
    type.Field("m_delayTransInBySeconds", &Self::m_delayTransInBySeconds);
    type.Field("m_transOutSeconds", &Self::m_transOutSeconds);
    type.Field("m_delayTransOutBySeconds", &Self::m_delayTransOutBySeconds);
    type.Field("m_triggerTransOutAfterTransIn", &Self::m_triggerTransOutAfterTransIn);
    type.Field("PlayPageSounds", &Self::PlayPageSounds);
    type.Method("Show", static_cast<void (Self::*)()>(&Self::Show));
    type.Method("Hide", &Self::Hide);
    type.Method("HideImmediate", &Self::HideImmediate);
}

// Not at creation: a widget that is visible in its template stays so until it is first shown or hidden.
bool Component_NGUI_UITransition::SetUp() {
    if (m_initialized) return true;
    Engine::Widget* widget = Object().GetComponent<Engine::Widget>();
    if (!widget) {
        GuiManager::ErrorMessage(
            "Component_NGUI_Transition could not find a UI Widget on the object that it's attached to: " +
            Object().Name());
        Destroy();
        return false;
    }
    UI_Container = widget;
    widget->SetAlpha(0);
    m_transitionInTime = Timer(m_transInSeconds);
    m_transitionOutTime = Timer(m_transOutSeconds);
    m_delayBeforeTransitionIn = Timer(m_delayTransInBySeconds);
    m_delayBeforeTransitionOut = Timer(m_delayTransOutBySeconds);
    m_initialized = true;
    return true;
}

bool Component_NGUI_UITransition::IsShowing() const {
    return m_state == TransitionIn || m_state == FullyVisible;
}

void Component_NGUI_UITransition::BeginIn() {
    m_transitionInTime.Reset();
    m_state = TransitionIn;
}

void Component_NGUI_UITransition::BeginOut() {
    m_transitionOutTime.Reset();
    m_state = TransitionOut;
}

void Component_NGUI_UITransition::Show(bool playOpenSound) {
    if (!SetUp()) return;
    Object().SetActive(true);
    if (m_state == FullyHidden) {
        if (UseDelay_TransitionIn()) {
            m_delayBeforeTransitionIn.Reset();
            m_state = DelayBeforeTransitionIn;
        } else {
            BeginIn();
        }
        if (playOpenSound) GuiManager::PlayPageFlipSound();
    } else if (m_state == TransitionOut) {
        // The opacity goes on from where it is.
        m_transitionInTime.ResetToPercent(m_transitionOutTime.PercentElapsed());
        m_state = TransitionIn;
    } else if (m_state == DelayBeforeTransitionOut) {
        m_state = FullyVisible;
    }
}

void Component_NGUI_UITransition::HideWithParamsEx(bool playCloseSound, bool skipPendingDelay) {
    if (!SetUp()) return;
    if (m_state == FullyVisible) {
        if (UseDelay_TransitionOut()) {
            m_delayBeforeTransitionOut.Reset();
            m_state = DelayBeforeTransitionOut;
        } else {
            BeginOut();
        }
        if (playCloseSound && !m_triggerTransOutAfterTransIn && AudioManager::Exists()) {
            AudioManager::PlayDialogClosedSound();
        }
    } else if (m_state == TransitionIn) {
        m_transitionOutTime.ResetToPercent(m_transitionInTime.PercentElapsed());
        m_state = TransitionOut;
    } else if (m_state == DelayBeforeTransitionIn) {
        m_state = FullyHidden;
    } else if (m_state == DelayBeforeTransitionOut && skipPendingDelay) {
        BeginOut();
    }
}

void Component_NGUI_UITransition::UpdateIn() {
    m_transitionInTime.Update(Engine::Time::Delta());
    if (m_transitionInTime.Done()) m_state = FullyVisible;
    UI_Container->SetAlpha(m_transitionInTime.Done() ? 1 : m_transitionInTime.PercentElapsed());
}

void Component_NGUI_UITransition::UpdateOut() {
    m_transitionOutTime.Update(Engine::Time::Delta());
    if (!m_transitionOutTime.Done()) {
        UI_Container->SetAlpha(m_transitionOutTime.PercentLeft());
        return;
    }
    m_state = FullyHidden;
    UI_Container->SetAlpha(0);
    Object().SetActive(false);
}

void Component_NGUI_UITransition::OnUpdate() {
    if (!UI_Container) return;
    switch (m_state) {
        case DelayBeforeTransitionIn:
            m_delayBeforeTransitionIn.Update(Engine::Time::Delta());
            if (m_delayBeforeTransitionIn.Done()) BeginIn();
            return;
        case TransitionIn:
            return UpdateIn();
        case DelayBeforeTransitionOut:
            m_delayBeforeTransitionOut.Update(Engine::Time::Delta());
            if (m_delayBeforeTransitionOut.Done()) BeginOut();
            return;
        case TransitionOut:
            return UpdateOut();
        case FullyVisible:
            if (m_triggerTransOutAfterTransIn) Hide();
            return;
        case FullyHidden:
            return;
    }
}

}  // namespace Quorlan::Velmora
