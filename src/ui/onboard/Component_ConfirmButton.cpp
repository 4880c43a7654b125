#include "ui/onboard/Component_ConfirmButton.h"

#include "engine/scene/SceneObject.h"
#include "objects/DrawnObject.h"
#include "ui/toolkit/Component_NGUI_CloseWithExternalTap.h"

namespace Quorlan::Velmora {

// A tap beside it dismisses it without an answer.
void Component_ConfirmButton::OnCreate() {
    auto* closer = Object().GetComponent<Component_NGUI_CloseWithExternalTap>();
    if (!closer) return;
    closer->Event_ToCallWhenHideIsActivated.Clear();
    closer->Event_ToCallWhenHideIsActivated.Add([this] { Object().Destroy(); });
}

void Component_ConfirmButton::OnDestroy() {
    if (auto* closer = Object().GetComponent<Component_NGUI_CloseWithExternalTap>()) {
        closer->Event_ToCallWhenHideIsActivated.Clear();
    }
}

void Component_ConfirmButton::Clicked() {
    Object().Destroy();
    if (forObject) forObject->ConfirmedTap();
}

}  // namespace Quorlan::Velmora
