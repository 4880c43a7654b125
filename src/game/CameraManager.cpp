#include "game/CameraManager.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <string>
#include <utility>

#include "board/MasterObjectMover.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "foundation/Debug.h"
#include "foundation/EnumText.h"
#include "foundation/Globals.h"
#include "fx/Component_ShakeWatcher.h"
#include "game/InputManager.h"
#include "objects/DrawnObject.h"
#include "save/SaveData_Camera.h"

namespace Quorlan::Velmora {

using Engine::Vec2;
using Engine::Vec3;
using Engine::DeveloperErrors::Report;

namespace {

/// How far a position lies inside the zone along a screen's side: from -1 at the low edge to 1 at the high.
float EdgeScrollStrength(float percentOfScreen) {
    const float zone = CameraManager::k_edgeScrollZone;
    if (percentOfScreen < zone) return (percentOfScreen - zone) / zone;
    if (percentOfScreen > 1 - zone) return (percentOfScreen - (1 - zone)) / zone;
    return 0;
}

/// What must be added to come back between the two.
float WayInside(float value, float min, float max) {
    return std::clamp(value, min, max) - value;
}

}  // namespace

void CameraManager::Describe(Engine::TypeDescriber<CameraManager>& type) {
    type.Field("m_shakeHandler", &CameraManager::m_shakeHandler);
}

void CameraManager::OnCreate() {
    m_camera = Object().GetComponent<Engine::Camera>();
    if (!m_camera) {
        Report("Camera Manager needs a Camera component set on it.");
        return;
    }
    StartingZoom = m_camera->Size();
}

Engine::Camera* CameraManager::Camera() {
    return Exists() ? Instance()->m_camera.Get() : nullptr;
}

Component_ShakeWatcher* CameraManager::ShakeHandler() {
    return Exists() ? Instance()->m_shakeHandler.Get() : nullptr;
}

float CameraManager::Zoom() const {
    return m_camera ? m_camera->Size() : StartingZoom;
}

float CameraManager::ZoomCounteractionScale() const {
    return m_camera ? m_camera->HalfHeight() / StartingZoom : 1;
}

void CameraManager::SetZoom(float size) {
    if (m_camera) m_camera->SetSize(size);
}

// --- the screen in the world ---

Vec3 CameraManager::ScreenToWorld(Vec2 pixels) const {
    return m_camera ? m_camera->ScreenToWorld(Vec3(pixels)) : Vec3();
}

Vec3 CameraManager::ScreenSizeInWorldCoords() const {
    return ScreenToWorld(Engine::Input::ScreenSize()) - ScreenToWorld({});
}

Vec3 CameraManager::ScreenCenterWorldCoords() const {
    return (ScreenToWorld(Engine::Input::ScreenSize()) + ScreenToWorld({})) * 0.5f;
}

bool CameraManager::Shows(Engine::Vec2 worldPoint) const {
    const Vec2 fromCenter = worldPoint - ScreenCenterWorldCoords().XY();
    const Vec3 size = ScreenSizeInWorldCoords();
    return std::abs(fromCenter.x) <= std::abs(size.x) / 2 && std::abs(fromCenter.y) <= std::abs(size.y) / 2;
}

float CameraManager::ScreenWidthHeightFactorInWorldCoords() const {
    const Vec3 size = ScreenSizeInWorldCoords();
    return (size.x + size.y) * 0.5f;
}

float CameraManager::ScreenLengthToWorldLength(float pixels) const {
    return ScreenToWorld({pixels, 0}).x - ScreenToWorld({}).x;
}

// --- showing a place ---

float CameraManager::HorizontalLockYPos() const {
    if (LockedToHorizontal) return bounds.center.y;
    Report(
        "Trying to get a Horizontal Lock Position for the camera when it's not supposed to be locked to the "
        "Horizontal.");
    return Y();
}

void CameraManager::SetFocus(CameraStateID state, float worldX, float worldY) {
    State = state;
    m_focusPoint = {worldX, LockedToHorizontal ? HorizontalLockYPos() : worldY};
    m_centerOffset = {};
}

void CameraManager::CenterAt(float worldX, float worldY) {
    EndGlide();
    SetFocus(CameraStateID::JumpToPosition, worldX, worldY);
}

void CameraManager::CenterOn(DrawnObject* target) {
    if (!target) {
        Report("Requesting the camera to center on a null object in CameraManager.CenterOn().");
        return;
    }
    EndGlide();
    State = CameraStateID::JumpToObject;
    m_target = target;
    m_centerOffset = {};
}

void CameraManager::SwoopTo(float worldX, float worldY, int screenLeftXDeltaPx, int screenRightXDeltaPx,
                            int screenBottomYDeltaPx, int screenTopYDeltaPx) {
    SetFocus(CameraStateID::GlideToPosition, worldX, worldY);
    SetCameraCenterOffset(screenLeftXDeltaPx, screenRightXDeltaPx, screenBottomYDeltaPx, screenTopYDeltaPx);
}

void CameraManager::SwoopTo(float worldX, float worldY, std::function<void()> onTransitionComplete,
                            float swoopSpeed) {
    m_onCameraTransitionComplete = std::move(onTransitionComplete);
    SwoopTo(worldX, worldY);
    m_swoopSpeed = swoopSpeed;
}

void CameraManager::SetCameraCenterOffset(int screenLeftXDeltaPx, int screenRightXDeltaPx,
                                          int screenBottomYDeltaPx, int screenTopYDeltaPx) {
    const Vec2 screen = Engine::Input::ScreenSize();
    const int width = static_cast<int>(screen.x);
    const int height = static_cast<int>(screen.y);
    const int x = screenLeftXDeltaPx + (screenRightXDeltaPx + width - screenLeftXDeltaPx) / 2;
    const int y = screenBottomYDeltaPx + (screenTopYDeltaPx + height - screenBottomYDeltaPx) / 2;
    const Vec2 middleOfFreePart{static_cast<float>(x), static_cast<float>(y)};
    m_centerOffset = (ScreenToWorld(screen * 0.5f) - ScreenToWorld(middleOfFreePart)).XY();
    if (LockedToHorizontal) m_centerOffset.y = 0;
}

void CameraManager::SetFollowTarget(DrawnObject* target, bool useGlide) {
    if (isLocked) return;
    if (!target) {
        Report("Requesting the camera to follow a null object in CameraManager.SetFollowTarget().");
        return;
    }
    EndGlide();
    m_target = target;
    m_centerOffset = {};
    m_glideAskedInFrame = Engine::Time::FrameCount();
    State = useGlide ? CameraStateID::GlideToFollowTarget : CameraStateID::Follow;
}

void CameraManager::FollowInTheMiddle() {
    if (State != CameraStateID::Follow && State != CameraStateID::GlideToFollowTarget) return;
    State = CameraStateID::GlideToFollowTarget;
    m_glideAskedInFrame = Engine::Time::FrameCount();
    SetCameraCenterOffset(0, 0, 0, 0);
}

void CameraManager::ClearFollowTarget() {
    m_target = nullptr;
    if (State == CameraStateID::GlideToFollowTarget || State == CameraStateID::Follow) {
        State = CameraStateID::Idle;
    }
    m_centerOffset = {};
}

// --- its record ---

SaveData_Camera CameraManager::GetSaveDataObject() const {
    if (ViewAfterCinematic) return *ViewAfterCinematic;
    SaveData_Camera data;
    // A scene that has just opened is saved before the camera gets to its place.
    data.m_position = Vec3(PlaceToJumpTo().value_or(Position2D()), Z());
    data.m_orthographicSize = Zoom();
    return data;
}

void CameraManager::InitFromSaveData(const SaveData_Camera& data) {
    // One that looks at nothing would blind the player for good.
    const Vec3 place = data.m_position;
    const bool isSane = std::isfinite(place.x + place.y + place.z) && std::isfinite(data.m_orthographicSize);
    if (!isSane || data.m_orthographicSize <= 0) return;
    Object().SetPosition(place);
    SetZoom(data.m_orthographicSize);
}

// --- each frame ---

void CameraManager::LateUpdate_Custom() {
    if (!m_camera) return;
    UpdateState();
    UpdateZoom();
    StayInBounds();
    AddShake();
}

void CameraManager::UpdateState() {
    switch (State) {
        case CameraStateID::Idle:
            return Update_Idle();
        case CameraStateID::PreDragBuffer:
            return Update_PreDragBuffer();
        case CameraStateID::Drag:
            return Update_Drag();
        case CameraStateID::DragResidual:
            return Update_DragResidual();
        case CameraStateID::GlideToFollowTarget:
            return Update_GlideToFollowTarget();
        case CameraStateID::Follow:
            return Update_Follow();
        case CameraStateID::JumpToObject:
        case CameraStateID::JumpToPosition:
            SetPosition(PlaceToJumpTo().value_or(Position2D()));
            State = CameraStateID::Idle;
            return;
        case CameraStateID::GlideToPosition:
            return Update_GlideToPosition();
    }
    Report("Unhandled State in CameraManager LateUpdate_Custom(): " + EnumText::Of(State));
}

void CameraManager::Update_Idle() {
    if (!CheckForDrag()) ScrollAtScreenEdge();
}

void CameraManager::Update_PreDragBuffer() {
    if (!InputManager::IsDown(KeyInputID::MainAction)) {
        State = CameraStateID::Idle;
        return;
    }
    const float moved =
        Engine::Distance(m_initialDragTapLocation_Screen, InputManager::MouseFingerPosition());
    if (!isLocked && InputManager::ScreenToInches(moved) >= k_dragScreenThresholdInches) {
        State = CameraStateID::Drag;
    }
}

void CameraManager::Update_Drag() {
    if (!m_stepOfInterface) {
        DisplaceCamera(-InputManager::MouseFingerFrameDisplacementWorldSpace());
    } else if (InputManager::NGUI_HasPriority()) {
        DisplaceCamera(Vec3(std::exchange(*m_stepOfInterface, {})));
    } else {
        // Another finger is still on the land, and leads from here.
        m_stepOfInterface.reset();
    }
    if (!InputManager::IsDown(KeyInputID::MainAction)) StartCoasting();
}

void CameraManager::Update_DragResidual() {
    if (CheckForDrag()) return;
    if (m_residualDragTimer.Done()) {
        State = CameraStateID::Idle;
        return;
    }
    const Vec3 velocity =
        m_residualVelocityAtMouseUp * static_cast<float>(std::pow(m_residualDragTimer.PercentLeft(), 3));
    DisplaceCamera(velocity);
    m_residualDragTimer.Update(Engine::Time::Delta());
    if (velocity.Length() <= k_residualVelocityMagnitudeTolerance) State = CameraStateID::Idle;
}

void CameraManager::Update_GlideToFollowTarget() {
    if (!m_target) return ClearFollowTarget();
    if (m_glideAskedInFrame != Engine::Time::FrameCount() && CheckForDrag()) return;
    const Vec2 aim = m_target->Position2D() + m_centerOffset;
    Vec2 next = GlideStep(aim, k_SwoopDistanceRatioToCoverPer60thSecond);
    if (Engine::Distance(next, aim) <= k_SwoopDistanceTolerance) {
        next = aim;
        State = CameraStateID::Follow;
    }
    SetPosition(next);
}

void CameraManager::Update_Follow() {
    if (!m_target) return ClearFollowTarget();
    SetPosition(m_target->Position2D() + m_centerOffset);
    CheckForDrag();
}

std::optional<Vec2> CameraManager::PlaceToJumpTo() const {
    if (State == CameraStateID::JumpToPosition) return m_focusPoint + m_centerOffset;
    if (State == CameraStateID::JumpToObject && m_target) return m_target->Position2D() + m_centerOffset;
    return std::nullopt;
}

void CameraManager::Update_GlideToPosition() {
    const Vec2 aim = m_focusPoint + m_centerOffset;
    const Vec2 next = GlideStep(aim, m_swoopSpeed);
    if (Engine::Distance(next, aim) > k_SwoopDistanceTolerance) return SetPosition(next);
    EndGlide();
    // The action may have asked for another place: the camera is there at once, and that glide is over too.
    SetPosition(m_focusPoint + m_centerOffset);
    m_onCameraTransitionComplete = nullptr;
    m_swoopSpeed = k_SwoopDistanceRatioToCoverPer60thSecond;
    State = CameraStateID::Idle;
    m_centerOffset = {};
}

Vec2 CameraManager::GlideStep(Vec2 aim, float speed) const {
    // In a long frame a whole step would carry it past its aim.
    const float share = std::min(speed * Engine::Time::Delta() * 60, 1.0f);
    return Position2D() + (aim - Position2D()) * share;
}

void CameraManager::EndGlide() {
    m_swoopSpeed = k_SwoopDistanceRatioToCoverPer60thSecond;
    if (const auto action = std::exchange(m_onCameraTransitionComplete, nullptr)) action();
}

// --- the player's finger ---

void CameraManager::DragBy(Vec2 step) {
    if (isLocked || State == CameraStateID::GlideToPosition) return;
    const bool isTakenOver = !m_stepOfInterface && InputManager::AnotherFingerTookOver();
    if (State != CameraStateID::Drag || isTakenOver) {
        BeginDrag(CameraStateID::Drag);
        m_stepOfInterface = Vec2();
    }
    // Else a finger leads that drags the land itself.
    if (m_stepOfInterface) m_stepOfInterface = *m_stepOfInterface + step;
}

void CameraManager::BeginDrag(CameraStateID state) {
    State = state;
    m_target = nullptr;
    m_centerOffset = {};
    m_stepOfInterface.reset();
    m_dragDisplacementHistory.clear();
}

bool CameraManager::CheckForDrag() {
    if (InputManager::NGUI_HasPriority() || !InputManager::InputJustPressed(KeyInputID::MainAction)) {
        return false;
    }
    if (PressBelongsToObjectMover()) return false;
    BeginDrag(CameraStateID::PreDragBuffer);
    m_initialDragTapLocation_Screen = InputManager::MouseFingerPosition();
    return true;
}

bool CameraManager::PressBelongsToObjectMover() {
    if (!InputManager::allowDrag) return false;
    return Globals::GetDraggableUnderScreenPoint(InputManager::MouseFingerPosition()) &&
           !MasterObjectMover::HasSelectedObjectAndClickOnDifferentObject() &&
           MasterObjectMover::MainActionResidesInsideSelectionArea();
}

void CameraManager::ScrollAtScreenEdge() {
    if (isLocked || !MasterObjectMover::IsDraggingObject()) return;
    const Vec2 strength{EdgeScrollStrength(InputManager::MouseFingerXPercent()),
                        EdgeScrollStrength(InputManager::MouseFingerYPercent())};
    if (strength == Vec2()) return;
    // The width counts for both: up and down are as quick as left and right.
    const float pixels = Engine::Time::Delta() * k_edgeScrollMaxSpeed * Engine::Input::ScreenSize().x;
    DisplaceCamera(Vec3(strength * ScreenLengthToWorldLength(pixels)));
}

void CameraManager::DisplaceCamera(Vec3 moveBy) {
    const Vec3 position = Position() + moveBy;
    Object().SetPosition({position.x, LockedToHorizontal ? HorizontalLockYPos() : position.y, position.z});
    if (State != CameraStateID::Drag) return;
    if (LockedToHorizontal) moveBy.y = 0;
    m_dragDisplacementHistory.push_back(moveBy);
    if (m_dragDisplacementHistory.size() > k_dragDisplacementHistorySize) {
        m_dragDisplacementHistory.pop_front();
    }
}

void CameraManager::StartCoasting() {
    State = CameraStateID::DragResidual;
    m_residualDragTimer.Set(residualDragTime);
    m_residualVelocityAtMouseUp = {};
    const auto& history = m_dragDisplacementHistory;
    if (history.size() <= k_dragDisplacement_numRecentFramesToDropForResidualVelocity) return;
    const std::size_t count = history.size() - k_dragDisplacement_numRecentFramesToDropForResidualVelocity;
    const Vec3 sum = std::accumulate(history.begin(), history.begin() + std::ptrdiff_t(count), Vec3());
    m_residualVelocityAtMouseUp = sum / static_cast<float>(count);
}

// --- zoom, bounds and shakes ---

void CameraManager::UpdateZoom() {
    const float units = InputManager::ZoomUnits();
    if (units == 0) return InputManager::ZoomSkipped();
    if (DEBUG::PrintInput) Globals::LogDebugMessage("Zoom detected: " + std::to_string(units));
    InputManager::PreZoom();
    const float size = Zoom() - units * 10 * Zoom() * k_zoomMultiplier;
    SetZoom(std::clamp(size, zoomMin, zoomMax));
    InputManager::PostZoom();
}

void CameraManager::StayInBounds() {
    if (DEBUG::CameraBoundsUnlocked || bounds.Contains({X(), Y(), 0})) return;
    const Vec3 min = bounds.Min();
    const Vec3 max = bounds.Max();
    const Vec2 wayBack{WayInside(X(), min.x, max.x), WayInside(Y(), min.y, max.y)};
    const Vec2 next = Position2D() + wayBack * k_outOfBoundsSpringFactor;
    SetPosition({next.x, LockedToHorizontal ? HorizontalLockYPos() : next.y});
    if (State < CameraStateID::GlideToFollowTarget) return;
    State = CameraStateID::Idle;
    m_centerOffset = {};
    EndGlide();
}

void CameraManager::AddShake() {
    if (m_shakeHandler) SetPosition(Position2D() + m_shakeHandler->ShakeAmountThisFrame);
}

void CameraManager::SetPosition(Vec2 position) {
    Object().SetPosition(Vec3(position, Z()));
}

}  // namespace Quorlan::Velmora
