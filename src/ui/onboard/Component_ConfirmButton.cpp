#include "ui/onboard/Component_ConfirmButton.h"

#include "board/Board.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"
#include "objects/motion/Tween.h"
#include "ui/toolkit/Component_NGUI_CloseWithExternalTap.h"

namespace Quorlan::Velmora {

void Component_ConfirmButton::ShowAbove(DrawnObject& object) {
    Engine::SceneObject* popup = Board::CreateInWorldUI(PrefabDB::kPrefabName_InWorld_Confirmation,
                                                        {object.X(), object.TopAtRest(), 0});
    if (!popup) return;
    popup->GetComponentBelow<Component_ConfirmButton>()->forObject = &object;
    Tween::PunchScale(*popup, "PunchConfirmPopup", 1, 0.00025f);
}

// A tap beside it dismisses it without an answer.
void Component_ConfirmButton::OnCreate() {
    auto* closer = Object().GetComponent<Component_NGUI_CloseWithExternalTap>();
    if (!closer) return;
    closer->Event_ToCallWhenHideIsActivated.Clear();
    closer->Event_ToCallWhenHideIsActivated.Add([this] { Object().Destroy(); });
}

// It stays on the screen when the view moves on, and would seem to ask about what is seen by then.
void Component_ConfirmButton::OnUpdate() {
    const Engine::Camera* camera = Engine::Camera::Main();
    if (!camera || !forObject) return;
    const Engine::Rect thing = Globals::GetTotalBounds(*forObject->Root()).Front();
    if (!thing.Overlaps(camera->WorldRect())) Object().Destroy();
}

void Component_ConfirmButton::OnDestroy() {
    if (auto* closer = Object().GetComponent<Component_NGUI_CloseWithExternalTap>()) {
        closer->Event_ToCallWhenHideIsActivated.Clear();
    }
}

void Component_ConfirmButton::Clicked() {
    Object().Destroy();
    // A merge may have taken it meanwhile: it can't be opened, too.
    if (forObject && forObject->IsInASelectableState()) forObject->ConfirmedTap();
}

}  // namespace Quorlan::Velmora
