#include "ui/toolkit/Component_NGUI_CloseWithExternalTap.h"

#include <algorithm>

#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/widgets/DropDown.h"
#include "engine/widgets/InterfaceInput.h"
#include "game/Game.h"
#include "ui/toolkit/Component_NGUI_IsModal.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"
#include "ui/toolkit/UIPanelManager.h"

namespace Quorlan::Velmora {

namespace {

/// One press closes one.
std::int64_t s_closedInFrame = -1;
const StaticState::Registration s_resetClosedInFrame(StaticState::Lifetime::Process, "closed in frame",
                                                     [] { s_closedInFrame = -1; });

/// What lies in front has more.
int Place(const Engine::SceneObject& dialog) {
    const auto* widget = dialog.GetComponent<Engine::Widget>();
    return widget ? widget->RenderQueue() : 0;
}

}  // namespace

void Component_NGUI_CloseWithExternalTap::Describe(
    Engine::TypeDescriber<Component_NGUI_CloseWithExternalTap>& type) {
    type.Field("Event_ToCallWhenHideIsActivated",
               &Component_NGUI_CloseWithExternalTap::Event_ToCallWhenHideIsActivated);
    type.Field("staysOnTaps", &Component_NGUI_CloseWithExternalTap::m_staysOnTaps);
    type.Field("staysOnInterface", &Component_NGUI_CloseWithExternalTap::m_staysOnInterface);
    type.Field("staysOn", &Component_NGUI_CloseWithExternalTap::m_staysOn);
    type.Field("asksFirst", &Component_NGUI_CloseWithExternalTap::m_asksFirst);
}

void Component_NGUI_CloseWithExternalTap::OnEnable() {
    ++Game::NumAndroidBackButtonHandlersShowing;
    m_delayTimer.Reset();
    m_uiTransition = Object().GetComponent<Component_NGUI_UITransition>();
}

void Component_NGUI_CloseWithExternalTap::OnDisable() {
    if (Game::NumAndroidBackButtonHandlersShowing > 0) --Game::NumAndroidBackButtonHandlersShowing;
}

void Component_NGUI_CloseWithExternalTap::OnUpdate() {
    if (m_delayTimer.Going()) {
        m_delayTimer.Update(Engine::Time::Delta());
        return;
    }
    if (IsBehindGemStore() || s_closedInFrame == Engine::Time::FrameCount()) return;
    const bool isTappedOutside = Engine::Input::WasPressed("MainAction") && WasTappedOutside();
    const bool goesBack = Game::AndroidBackButtonOrESCPressed();
    if ((!isTappedOutside && !goesBack) || !IsForemost(isTappedOutside)) return;
    // Beside a dialog nothing can be clicked.
    if (isTappedOutside && Object().GetComponent<Component_NGUI_IsModal>())
        Engine::InterfaceInput::DropClicks();
    // A double click on what opens it doesn't close it again.
    const bool staysOnTap = StaysOnThisTap() || Engine::InterfaceInput::IsSecondClick();
    // An open list closes before the dialog it belongs to.
    if ((staysOnTap && !goesBack) || Engine::DropDown::IsAnyOpen()) return;
    Game::TEST_SimulateAndroidBackButtonPress = false;
    Close();
}

bool Component_NGUI_CloseWithExternalTap::IsBehindGemStore() const {
    if (!UIPanelManager::Exists()) return false;
    const Engine::SceneObject& stores = UIPanelManager::Instance()->PremiumPanel->Object();
    return !Object().IsBelow(stores) &&
           std::ranges::any_of(stores.Children(), &Engine::SceneObject::IsActive);
}

bool Component_NGUI_CloseWithExternalTap::WasTappedOutside() const {
    const Engine::SceneObject* touched = Engine::InterfaceInput::TouchedObject();
    // What lies on a dialog belongs to it, however deep in its tree; a dialog behind this one is beside it.
    for (const Engine::SceneObject* object = touched; object; object = object->Parent()) {
        if (object == &Object()) return false;
        if (object->GetComponent<Component_NGUI_IsModal>()) return Place(*object) < Place(Object());
    }
    return true;
}

bool Component_NGUI_CloseWithExternalTap::StaysOnThisTap() const {
    const Engine::SceneObject* touched = Engine::InterfaceInput::TouchedObject();
    return m_staysOnTaps || (touched && (m_staysOnInterface || (m_staysOn && touched->IsBelow(*m_staysOn))));
}

bool Component_NGUI_CloseWithExternalTap::IsForemost(bool isTapped) const {
    const auto isClosing = [](const Component_NGUI_CloseWithExternalTap& closer) {
        return closer.m_uiTransition && closer.m_uiTransition->State() == UIStateTransitionID::TransitionOut;
    };
    // A tap means nothing to a panel beside which the player goes on playing.
    const auto isConcerned = [isTapped](const Component_NGUI_CloseWithExternalTap& closer) {
        return !isTapped || !closer.StaysOnThisTap() ||
               closer.Object().GetComponent<Component_NGUI_IsModal>();
    };
    for (const auto* other : Engine::World::FindAll<Component_NGUI_CloseWithExternalTap>()) {
        if (other->IsLive() && isConcerned(*other) && !isClosing(*other) &&
            Place(other->Object()) > Place(Object()))
            return false;
    }
    return true;
}

void Component_NGUI_CloseWithExternalTap::Close() {
    s_closedInFrame = Engine::Time::FrameCount();
    Event_ToCallWhenHideIsActivated.Fire();
    if (m_asksFirst) return;
    if (m_uiTransition) {
        m_uiTransition->Hide();
    } else {
        Object().SetActive(false);
    }
}

}  // namespace Quorlan::Velmora
