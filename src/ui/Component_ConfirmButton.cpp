/*
 * Destroys its object on a tap, beside it or on it; a tap on the button also calls ConfirmedTap on
 * the first ITapConfirmable component of forObject.
 */
#include "ui/Component_ConfirmButton.h"

#include "engine/scene/SceneObject.h"
#include "ui/Component_NGUI_CloseWithExternalTap.h"
#include "ui/ITapConfirmable.h"

namespace Quorlan::Velmora {

// A tap beside it dismisses it without an answer.
void Component_ConfirmButton::OnCreate() {
    auto* closer = Object().GetComponent<Component_NGUI_CloseWithExternalTap>();
    if (!closer) return;
    // Whatever was set to happen on a tap outside is replaced, not added to.
    closer->Event_ToCallWhenHideIsActivated.Clear();
    closer->Event_ToCallWhenHideIsActivated.Add([this] { Object().Destroy(); });
}

void Component_ConfirmButton::OnDestroy() {
    if (auto* closer = Object().GetComponent<Component_NGUI_CloseWithExternalTap>()) {
        // The stored function holds `this`, so it must not outlive the component.
        closer->Event_ToCallWhenHideIsActivated.Clear();
    }
}

void Component_ConfirmButton::Clicked() {
    Object().Destroy();
    if (!forObject) return;
    for (Engine::Component* component : forObject->Components()) {
        if (auto* tapped = dynamic_cast<ITapConfirmable*>(component)) return tapped->ConfirmedTap();
    }
}

}  // namespace Quorlan::Velmora
