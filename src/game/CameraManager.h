#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <optional>

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"
#include "foundation/Singleton.h"
#include "foundation/Timer.h"
#include "save/SaveData_Camera.h"

namespace Quorlan::Engine {
class Camera;
}

namespace Quorlan::Velmora {

class Component_ShakeWatcher;
class DrawnObject;

enum class CameraStateID : std::int32_t {
    Idle,
    PreDragBuffer,  // pressed, but the finger hasn't moved far enough to drag
    Drag,
    DragResidual,  // coasting after the player let go
    GlideToFollowTarget,
    Follow,
    JumpToObject,
    JumpToPosition,
    GlideToPosition,
};

/// Moves the one camera of a level, a camp or the world map: with the player's finger, after an object, or to
/// a place that the game wants to show.
class CameraManager : public Singleton<CameraManager> {
  public:
    static constexpr float k_zoomMultiplier = 0.12f;
    static constexpr float k_zoomNarrowest_InLevel = 1;
    static constexpr float k_zoomWidest_InLevel = 12;
    static constexpr float k_zoomWidest_InPuzzleEvent = 4.72f;
    static constexpr float k_zoomNarrowest_WorldMap = 3;
    static constexpr float k_zoomWidest_WorldMap = 3;
    static constexpr float k_outOfBoundsSpringFactor = 0.33f;
    static constexpr float k_SwoopDistanceRatioToCoverPer60thSecond = 0.075f;
    static constexpr float k_SwoopDistanceTolerance = 0.01f;
    static constexpr std::size_t k_dragDisplacementHistorySize = 4;
    /// Fingers jerk as they leave the screen.
    static constexpr std::size_t k_dragDisplacement_numRecentFramesToDropForResidualVelocity = 1;
    static constexpr float k_residualVelocityMagnitudeTolerance = 0.0025f;
    /// Parts of the screen's size, and screen widths per second.
    static constexpr float k_edgeScrollZone = 0.075f;
    static constexpr float k_edgeScrollMaxSpeed = 0.55f;
    static constexpr float k_dragScreenThresholdInches = 0.15f;
    /// Seconds that a released drag coasts.
    static constexpr float k_residualDragTime_Level = 0.5f;
    static constexpr float k_residualDragTime_WorldMap = 1.5f;

    static void Describe(Engine::TypeDescriber<CameraManager>& type);

    /// Null while there is no camera.
    static Engine::Camera* Camera();
    static Component_ShakeWatcher* ShakeHandler();

    Engine::Vec3 Position() const { return Object().Position(); }
    Engine::Vec2 Position2D() const { return Position().XY(); }
    float X() const { return Position().x; }
    float Y() const { return Position().y; }
    float Z() const { return Position().z; }
    /// The size of its camera.
    float Zoom() const;
    void SetZoom(float size);
    /// By this factor a thing must grow to keep its size on the screen.
    float ZoomCounteractionScale() const;

    // --- the screen in the world ---
    Engine::Vec3 ScreenToWorld(Engine::Vec2 pixels) const;
    Engine::Vec3 ScreenSizeInWorldCoords() const;
    Engine::Vec3 ScreenCenterWorldCoords() const;
    bool Shows(Engine::Vec2 worldPoint) const;
    float ScreenWidthHeightFactorInWorldCoords() const;
    float ScreenLengthToWorldLength(float pixels) const;

    // --- showing a place ---
    /// Both jump in the next frame.
    void CenterAt(float worldX, float worldY);
    void CenterOn(DrawnObject* target);
    void SwoopTo(float worldX, float worldY) { SwoopTo(worldX, worldY, 0, 0, 0, 0); }
    void SwoopTo(float worldX, float worldY, int screenLeftXDeltaPx, int screenRightXDeltaPx,
                 int screenBottomYDeltaPx, int screenTopYDeltaPx);
    /// The action is called once, when the camera arrives or is stopped on its way.
    void SwoopTo(float worldX, float worldY, std::function<void()> onTransitionComplete, float swoopSpeed);
    /// What is centred shows in the middle of the part of the screen that these leave free: left and bottom
    /// shrink the screen, right and top grow it.
    void SetCameraCenterOffset(int screenLeftXDeltaPx, int screenRightXDeltaPx, int screenBottomYDeltaPx,
                               int screenTopYDeltaPx);
    void SetFollowTarget(DrawnObject* target, bool useGlide);
    /// What it follows comes to the middle of the screen, if another part of that was free before.
    void FollowInTheMiddle();
    void ClearFollowTarget();

    /// For a finger that the interface holds, in each frame in which it moves.
    void DragBy(Engine::Vec2 step);
    bool CameraBeingDragged() const { return State == CameraStateID::Drag; }
    bool CameraInPreDragBuffer() const { return State == CameraStateID::PreDragBuffer; }

    /// What a cinematic will return to, while it leads the camera; saves keep that.
    std::optional<SaveData_Camera> ViewAfterCinematic;
    SaveData_Camera GetSaveDataObject() const;
    void InitFromSaveData(const SaveData_Camera& data);

    /// Once a frame, between the input pass and InputManager::FinalUpdate.
    void LateUpdate_Custom();
    void OnCreate() override;

    CameraStateID State = CameraStateID::Idle;
    float StartingZoom = 1;

    // What the scene allows; the game sets it whenever one has loaded.
    /// The camera's position stays in here.
    Engine::Bounds bounds;
    /// On the world map the camera only goes left and right.
    bool LockedToHorizontal = false;
    /// The player can't move the camera, and it follows nothing.
    bool isLocked = false;
    float zoomMin = k_zoomNarrowest_InLevel;
    float zoomMax = k_zoomWidest_InLevel;
    float residualDragTime = 2;

  private:
    void UpdateState();
    void Update_Idle();
    void Update_PreDragBuffer();
    void Update_Drag();
    void Update_DragResidual();
    void Update_GlideToFollowTarget();
    void Update_Follow();
    void Update_GlideToPosition();
    void UpdateZoom();
    void StayInBounds();
    void AddShake();

    void BeginDrag(CameraStateID state);
    /// True when the press that just began may become a drag of the camera.
    bool CheckForDrag();
    static bool PressBelongsToObjectMover();
    void ScrollAtScreenEdge();
    void DisplaceCamera(Engine::Vec3 moveBy);
    void StartCoasting();
    /// Leaves the glide, whether it has arrived or not.
    void EndGlide();
    void SetPosition(Engine::Vec2 position);
    void SetFocus(CameraStateID state, float worldX, float worldY);
    /// Until the end of the frame in which it was asked for.
    std::optional<Engine::Vec2> PlaceToJumpTo() const;
    /// Where the camera is on its way to the aim, one frame later.
    Engine::Vec2 GlideStep(Engine::Vec2 aim, float speed) const;
    float HorizontalLockYPos() const;

    Engine::Handle<Component_ShakeWatcher> m_shakeHandler;
    Engine::Handle<Engine::Camera> m_camera;
    float m_swoopSpeed = k_SwoopDistanceRatioToCoverPer60thSecond;
    std::function<void()> m_onCameraTransitionComplete;
    Engine::Handle<DrawnObject> m_target;
    /// The press that closes a panel may ask for the glide, and must not end it.
    std::int64_t m_glideAskedInFrame = -1;
    Engine::Vec2 m_focusPoint;
    /// Keeps what is shown away from the screen's middle.
    Engine::Vec2 m_centerOffset;

    Engine::Vec2 m_initialDragTapLocation_Screen;
    /// By which the interface moves the view in this frame; none while the player drags the land itself.
    std::optional<Engine::Vec2> m_stepOfInterface;
    /// The last steps, oldest first.
    std::deque<Engine::Vec3> m_dragDisplacementHistory;
    Timer m_residualDragTimer;
    Engine::Vec3 m_residualVelocityAtMouseUp;
};

}  // namespace Quorlan::Velmora
