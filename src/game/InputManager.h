#pragma once

#include <cstdint>

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

class Cell;
class DrawnObject;

/// The engine's inputs, by the same names.
enum class KeyInputID : std::int32_t { MainAction, Spacebar };
enum class InputID : std::int32_t { MainAction, Spacebar, MouseX, MouseY, MouseScrollWheel };

/// Where the player's finger is in this frame, what lies under it, and what it does. Everything in the world
/// asks here; the interface reads its touches by itself, and what it takes is none of the world's business.
///
/// The finger is the first touch, or the mouse while nothing is pressed. In the scene, the component only
/// logs input for developers.
class InputManager : public Engine::Component {
  public:
    static constexpr float k_screenInchesToInitiateObjectDrag = 0.1f;
    static constexpr float kFingerZoomConversionFactor = 2.5f;
    static constexpr float k_tapSeconds = 0.6f;

    /// Objects of the board can be touched.
    static inline bool allowDrag = true;
    static inline bool IsZoomDisabled = false;

    // --- where the finger is ---
    static int MouseFingerX() { return static_cast<int>(FingerPixel().x); }
    static int MouseFingerY() { return static_cast<int>(FingerPixel().y); }
    static Engine::Vec2 MouseFingerPosition();
    static float MouseFingerXPercent();
    static float MouseFingerYPercent();
    static Engine::Vec3 MouseFingerPositionWorldSpace();
    static float MouseFingerX_WorldSpace() { return MouseFingerPositionWorldSpace().x; }
    static float MouseFingerY_WorldSpace() { return MouseFingerPositionWorldSpace().y; }
    /// Since the last frame. While two fingers zoom, it is what keeps the land between them in its place.
    static Engine::Vec3 MouseFingerFrameDisplacementWorldSpace();
    static float ScreenToInches(float pixels);

    // --- what it does ---
    static int FingerCount();
    static bool IsDown(KeyInputID key);
    static bool InputJustPressed(KeyInputID key);
    static bool InputJustReleased(KeyInputID key);
    static bool MainActionDown() { return IsDown(KeyInputID::MainAction); }
    /// The finger that led has left, and another one leads now, from where it happens to be.
    static bool AnotherFingerTookOver();

    // --- the interface comes first ---
    static Engine::SceneObject* NGUI_MouseHoveredObject();
    static Engine::SceneObject* NGUI_TouchedObject();
    /// The touch is the interface's.
    static bool NGUI_HasPriority();

    // --- what lies under it; null if nothing does ---
    static DrawnObject* ObjectUnderCursor();
    static Engine::SceneObject* GameObjectUnderCursor();
    static Cell* CellUnderCursor();

    // --- zoom; the camera calls the last three around its own step ---
    static bool ZoomTouch_IsZooming();
    /// Positive to come nearer.
    static float ZoomUnits();
    static void PreZoom();
    static void PostZoom();
    static void ZoomSkipped();

    // --- the frame's passes, called by the game ---
    static void LateUpdate_PlayingState();
    static void LateUpdate_WorldMap();
    /// After the camera has moved.
    static void FinalUpdate();

    void OnUpdate() override;

  private:
    static Engine::Vec2 FingerPixel();
    static void UpdateTouches();
    static void UpdateGameObjectTaps();
    static void UpdateGameObjectTaps_Main();
    static void ReleaseActiveObject();
    static bool MouseFingerMovementIsDrag();
};

}  // namespace Quorlan::Velmora
