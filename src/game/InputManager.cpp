#include "game/InputManager.h"

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "board/Board.h"
#include "board/MasterObjectMover.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/widgets/InterfaceInput.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "foundation/Timer.h"
#include "game/CameraManager.h"
#include "game/IGameObjectInputListener.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

using Engine::Touch;
using Engine::TouchPhase;
using Engine::Vec2;
using Engine::Vec3;
namespace Input = Engine::Input;
namespace InterfaceInput = Engine::InterfaceInput;

namespace {

struct State {
    // This frame's answers, looked up when somebody asks first.
    std::optional<Engine::Handle<DrawnObject>> objectUnderCursor;
    std::optional<Engine::Handle<Engine::SceneObject>> gameObjectUnderCursor;

    std::vector<Touch> touches;
    std::optional<std::int64_t> fingerLastFrame;
    Vec3 fingerWorldLastFrame;

    // Two fingers.
    bool zoomTouchLastFrame = false;
    bool zoomTouchThisFrame = false;
    float fingerSeparation = 0;
    float fingerSeparationLastFrame = 0;
    Vec2 zoomTouchCenter;
    Vec3 zoomCenterWorldLastFrame;
    Vec3 zoomCenterWorldPreZoom;
    Vec3 panDisplacementFromZooming;

    // Presses on things that listen.
    Engine::Handle<Engine::SceneObject> activeObject;
    Engine::Handle<Engine::SceneObject> previouslyTappedObject;
    Timer tapTimer{InputManager::k_tapSeconds};
    Vec2 originalClickPoint;
    bool mainActionDownLastFrame = false;
};

State s_state;

const StaticState::Registration s_resetZoomLock(StaticState::Lifetime::Scene, "zoom lock",
                                                [] { InputManager::IsZoomDisabled = false; });
const StaticState::Registration s_resetInputManager(StaticState::Lifetime::Process, "input manager", [] {
    s_state = State{};
    InputManager::allowDrag = true;
});

bool IsOver(const Touch& touch) {
    return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
}

/// The first that is still down, or else the first that ends in this frame.
const Touch* Finger() {
    const std::vector<Touch>& touches = s_state.touches;
    const auto live = std::find_if_not(touches.begin(), touches.end(), IsOver);
    if (live != touches.end()) return &*live;
    return touches.empty() ? nullptr : &touches.front();
}

const char* NameOf(KeyInputID key) {
    return key == KeyInputID::MainAction ? "MainAction" : "Spacebar";
}

const Touch* FingerFor(KeyInputID key) {
    return key == KeyInputID::MainAction ? Finger() : nullptr;
}

Vec3 ToWorld(Vec2 pixels) {
    const Engine::Camera* camera = CameraManager::Camera();
    return camera ? camera->ScreenToWorld(Vec3(pixels, -camera->Object().Position().z)) : Vec3();
}

/// Tells the object's listener; objects without one don't care.
void Notify(const Engine::SceneObject* object, void (IGameObjectInputListener::*what)()) {
    auto* listener = object ? object->GetComponent<IGameObjectInputListener>() : nullptr;
    if (listener) (listener->*what)();
}

void ForgetPress() {
    s_state.activeObject = nullptr;
    if (s_state.tapTimer.Done()) s_state.previouslyTappedObject = nullptr;
}

void LogAxis(const char* axis) {
    const float value = Input::Axis(axis);
    if (value != 0) {
        Globals::LogDebugMessage("Input: [" + std::string(axis) + " - " + std::to_string(value) + "]");
    }
}

}  // namespace

// --- where the finger is ---

Vec2 InputManager::FingerPixel() {
    const Touch* finger = Finger();
    return finger ? finger->position : Input::PointerPosition();
}

Vec2 InputManager::MouseFingerPosition() {
    return {static_cast<float>(MouseFingerX()), static_cast<float>(MouseFingerY())};
}

float InputManager::MouseFingerXPercent() {
    return MouseFingerPosition().x / Input::ScreenSize().x;
}

float InputManager::MouseFingerYPercent() {
    return MouseFingerPosition().y / Input::ScreenSize().y;
}

Vec3 InputManager::MouseFingerPositionWorldSpace() {
    return ToWorld(MouseFingerPosition());
}

Vec3 InputManager::MouseFingerFrameDisplacementWorldSpace() {
    if (ZoomTouch_IsZooming()) {
        // The middle between the fingers leads: one finger alone also moves when both only spread.
        return s_state.panDisplacementFromZooming + ToWorld(s_state.zoomTouchCenter) -
               s_state.zoomCenterWorldLastFrame;
    }
    if (AnotherFingerTookOver()) return {};
    return MouseFingerPositionWorldSpace() - s_state.fingerWorldLastFrame;
}

float InputManager::ScreenToInches(float pixels) {
    return pixels / Input::DotsPerInch();
}

// --- what it does ---

int InputManager::FingerCount() {
    return static_cast<int>(s_state.touches.size());
}

bool InputManager::IsDown(KeyInputID key) {
    if (const Touch* finger = FingerFor(key)) return !IsOver(*finger);
    return Input::IsHeld(NameOf(key));
}

bool InputManager::InputJustPressed(KeyInputID key) {
    if (const Touch* finger = FingerFor(key)) return finger->phase == TouchPhase::Began;
    return Input::WasPressed(NameOf(key));
}

bool InputManager::InputJustReleased(KeyInputID key) {
    if (const Touch* finger = FingerFor(key)) return IsOver(*finger);
    return Input::WasReleased(NameOf(key));
}

bool InputManager::AnotherFingerTookOver() {
    const Touch* finger = Finger();
    return finger && s_state.fingerLastFrame != finger->id;
}

// --- the interface comes first ---

Engine::SceneObject* InputManager::NGUI_MouseHoveredObject() {
    return InterfaceInput::HoveredObject();
}

Engine::SceneObject* InputManager::NGUI_TouchedObject() {
    return InterfaceInput::TouchedObject();
}

bool InputManager::NGUI_HasPriority() {
    const Engine::SceneObject* object = NGUI_TouchedObject();
    // What was touched may have gone with its scene. The touch isn't meant for what lies there now.
    if (!object && InterfaceInput::ActiveTouchCount() > 0) return true;
    if (!object && InterfaceInput::IsMouseScheme()) object = NGUI_MouseHoveredObject();
    return object && (InterfaceInput::EventLayerMask() >> object->Layer() & 1u) != 0;
}

// --- what lies under it ---

DrawnObject* InputManager::ObjectUnderCursor() {
    if (!s_state.objectUnderCursor) {
        s_state.objectUnderCursor = Globals::GetObjectUnderScreenPoint(MouseFingerPosition());
    }
    return s_state.objectUnderCursor->Get();
}

Engine::SceneObject* InputManager::GameObjectUnderCursor() {
    if (!s_state.gameObjectUnderCursor) {
        s_state.gameObjectUnderCursor = Globals::GetGameObjectUnderScreenPoint(MouseFingerPosition());
    }
    return s_state.gameObjectUnderCursor->Get();
}

Cell* InputManager::CellUnderCursor() {
    return Board::Exists() ? Board::Instance()->GetCell(MouseFingerPositionWorldSpace().XY()) : nullptr;
}

// --- zoom ---

bool InputManager::ZoomTouch_IsZooming() {
    return s_state.zoomTouchLastFrame && s_state.zoomTouchThisFrame;
}

float InputManager::ZoomUnits() {
    if (IsZoomDisabled) return 0;
    if (ZoomTouch_IsZooming()) {
        const Vec2 screen = Input::ScreenSize();
        const float change = s_state.fingerSeparation - s_state.fingerSeparationLastFrame;
        return change / ((screen.x + screen.y) * 0.5f) * kFingerZoomConversionFactor;
    }
    // Over a list, the wheel scrolls the list.
    return NGUI_HasPriority() ? 0 : Input::Axis("MouseScrollWheel");
}

void InputManager::PreZoom() {
    if (s_state.zoomTouchThisFrame) s_state.zoomCenterWorldPreZoom = ToWorld(s_state.zoomTouchCenter);
}

void InputManager::PostZoom() {
    if (!s_state.zoomTouchThisFrame) return;
    s_state.panDisplacementFromZooming = ToWorld(s_state.zoomTouchCenter) - s_state.zoomCenterWorldPreZoom;
}

void InputManager::ZoomSkipped() {
    s_state.panDisplacementFromZooming = {};
}

// --- the frame's passes ---

void InputManager::LateUpdate_PlayingState() {
    UpdateTouches();
    if (allowDrag) MasterObjectMover::Instance().LateUpdate_Custom();
    UpdateGameObjectTaps();
}

void InputManager::LateUpdate_WorldMap() {
    UpdateTouches();
    UpdateGameObjectTaps();
}

void InputManager::UpdateTouches() {
    s_state.touches = Input::Touches();
    s_state.zoomTouchThisFrame = FingerCount() == 2;
    for (const Touch& touch : s_state.touches) {
        if (touch.phase != TouchPhase::Began) continue;
        // It was nowhere before, neither alone nor as one of two.
        s_state.zoomTouchLastFrame = false;
        if (s_state.fingerLastFrame == touch.id) s_state.fingerLastFrame.reset();
    }
    if (FingerCount() < 2) return;
    const Vec2 first = s_state.touches[0].position;
    const Vec2 second = s_state.touches[1].position;
    s_state.fingerSeparation = Engine::Distance(first, second);
    s_state.zoomTouchCenter = (first + second) * 0.5f;
}

void InputManager::FinalUpdate() {
    // What was under the finger may be gone in the next frame.
    s_state.objectUnderCursor.reset();
    s_state.gameObjectUnderCursor.reset();
    if (NGUI_HasPriority()) return;
    const Touch* finger = Finger();
    s_state.fingerLastFrame = finger && !IsOver(*finger) ? std::optional(finger->id) : std::nullopt;
    s_state.fingerWorldLastFrame = MouseFingerPositionWorldSpace();
    s_state.zoomTouchLastFrame = s_state.zoomTouchThisFrame;
    if (FingerCount() < 2) return;
    s_state.fingerSeparationLastFrame = s_state.fingerSeparation;
    s_state.zoomCenterWorldLastFrame = ToWorld(s_state.zoomTouchCenter);
}

// --- presses on things that listen ---

void InputManager::UpdateGameObjectTaps() {
    s_state.tapTimer.Update(Engine::Time::Delta());
    if (MainActionDown() && !s_state.mainActionDownLastFrame) {
        s_state.originalClickPoint = MouseFingerPosition();
    }
    UpdateGameObjectTaps_Main();
    s_state.mainActionDownLastFrame = MainActionDown();
}

void InputManager::UpdateGameObjectTaps_Main() {
    if (NGUI_HasPriority()) return ForgetPress();
    Engine::SceneObject* under = GameObjectUnderCursor();
    if (MainActionDown() && under) {
        if (InputJustPressed(KeyInputID::MainAction)) {
            s_state.tapTimer.Reset();
            s_state.activeObject = under;
        } else if (s_state.activeObject == under) {
            Notify(under, &IGameObjectInputListener::On_GameObject_Held);
        } else {
            ForgetPress();
        }
        return;
    }
    if (InputJustReleased(KeyInputID::MainAction) && s_state.activeObject) return ReleaseActiveObject();
    Notify(under, &IGameObjectInputListener::On_GameObject_Hovered);
    ForgetPress();
}

void InputManager::ReleaseActiveObject() {
    const Engine::Handle<Engine::SceneObject> object = s_state.activeObject;
    Notify(object.Get(), &IGameObjectInputListener::On_GameObject_Released);
    if (s_state.tapTimer.Done() || MouseFingerMovementIsDrag()) return;
    const bool isDoubleTap = s_state.previouslyTappedObject == object;
    s_state.previouslyTappedObject = object;
    s_state.tapTimer.Reset();
    if (isDoubleTap) s_state.activeObject = nullptr;
    Notify(object.Get(), isDoubleTap ? &IGameObjectInputListener::On_GameObject_DoubleTapped
                                     : &IGameObjectInputListener::On_GameObject_Tapped);
}

bool InputManager::MouseFingerMovementIsDrag() {
    if (!MainActionDown() && !s_state.mainActionDownLastFrame) return false;
    const float moved = Engine::Distance(MouseFingerPosition(), s_state.originalClickPoint);
    return ScreenToInches(moved) > k_screenInchesToInitiateObjectDrag;
}

// --- for developers ---

void InputManager::OnUpdate() {
    if (DEBUG::PrintInput) {
        for (const char* axis : {"Spacebar", "MouseScrollWheel", "MainAction"}) LogAxis(axis);
    }
    if (DEBUG::PrintMouseCoords) {
        for (const char* axis : {"MouseX", "MouseY"}) LogAxis(axis);
    }
}

}  // namespace Quorlan::Velmora
