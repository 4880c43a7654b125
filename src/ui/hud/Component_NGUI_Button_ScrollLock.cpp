#include "ui/hud/Component_NGUI_Button_ScrollLock.h"

#include "analytics/FireBaseManager.h"
#include "analytics/QLAnalyticsHelper.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/InterfaceInput.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "objects/motion/Tween.h"
#include "ui/settings/SettingSounds.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {

namespace {

constexpr float k_punchMagnitude = 0.65f;

void LockCamera(bool locked) {
    if (CameraManager* camera = CameraManager::Instance()) camera->isLocked = locked;
}

}  // namespace

void Component_NGUI_Button_ScrollLock::Describe(
    Engine::TypeDescriber<Component_NGUI_Button_ScrollLock>& type) {
    using Self = Component_NGUI_Button_ScrollLock;
    type.Required("Obj_LockBright", &Self::Obj_LockBright);
    type.Required("Obj_LockDark", &Self::Obj_LockDark);
    type.Required("Obj_ArrowsLight", &Self::Obj_ArrowsLight);
    type.Required("Obj_ArrowsDark", &Self::Obj_ArrowsDark);
    type.Required("Obj_BorderLocked", &Self::Obj_BorderLocked);
    type.Required("Obj_BorderUnlocked", &Self::Obj_BorderUnlocked);
    type.Required("Obj_LabelLocked", &Self::Obj_LabelLocked);
    type.Required("Obj_LabelUnlocked", &Self::Obj_LabelUnlocked);
    type.Method("Event_ButtonPressed", &Self::Event_ButtonPressed);
}

void Component_NGUI_Button_ScrollLock::Init_LevelLoaded() {
    Show(Game::ScrollLock_SavedState);
    LockCamera(Game::ScrollLockActive());
    if (Game::InAnEventArea_Type2_ScorePuzzle()) Object().SetActive(false);
}

void Component_NGUI_Button_ScrollLock::SetScrollLockState(bool active) {
    Game::ScrollLock_SavedState = active;
    LockCamera(active);
    Show(active);
    Tween::PunchScale(active ? *Obj_LabelLocked : *Obj_LabelUnlocked,
                      active ? "ScrollLock_Active" : "ScrollLock_DeActive", k_punchMagnitude);
}

void Component_NGUI_Button_ScrollLock::Show(bool locked) {
    for (const auto& part : {Obj_ArrowsDark, Obj_LockBright, Obj_BorderLocked, Obj_LabelLocked}) {
        if (part) part->SetActive(locked);
    }
    for (const auto& part : {Obj_ArrowsLight, Obj_LockDark, Obj_BorderUnlocked, Obj_LabelUnlocked}) {
        if (part) part->SetActive(!locked);
    }
}

void Component_NGUI_Button_ScrollLock::Event_ButtonPressed() {
    Engine::InterfaceInput::DropSecondClick();
    QLAnalyticsHelper::SendUIEvent("HUD", "ScrollLockButton");
    const bool locked = !Game::ScrollLock_SavedState;
    SetScrollLockState(locked);
    TomeTip::ShowGameTip(GameTipTypeID::Tip_ScreenDragLock);
    BouncingArrow::Disable(HelpArrowTypeID::ScrollLock);
    FireBaseManager::onEventByEventID(locked ? "First_HomeScene_ScreanOn" : "First_HomeScene_ScreanLocked");
    SettingSounds::PlayToggled(!locked);
}

}  // namespace Quorlan::Velmora
