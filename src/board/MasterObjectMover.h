#pragma once

#include <cstdint>
#include <vector>

#include "board/MetaCell.h"
#include "engine/core/Vectors.h"
#include "engine/scene/Handle.h"
#include "foundation/Timer.h"

namespace Quorlan::Engine {
class Renderer;
}

namespace Quorlan::Velmora {

class DrawnObject;

enum class ObjectMovementStateID : std::int32_t {
    None,
    ObjectSelected_MouseDown,    // the press that selected it is still down
    ObjectSelected_NoMouseDown,  // selected, and the finger is up
    ObjectSelected_ReclickMouseDownOnSameObject,
    ObjectSelected_ReclickMouseDownOnNothingSelectable,
    ObjectSelected_ReclickMouseDownOnNewSelectableObject,
    ObjectSwapTriggered_MouseStillDown = 7,
    ObjectDragging,
};

/// Turns the player's finger on a board into orders for board objects: select, tap, double tap, drag, drop,
/// and go to where the player taps next. Presses on empty land are the camera's.
class MasterObjectMover {
  public:
    static constexpr float k_tapSeconds = 0.6f;
    static constexpr float k_screenInchesToInitiateObjectDrag = 0.1f;
    /// Near the screen's sides fingers hold the device.
    static constexpr float k_suppressSelectWithinPercentOfScreenEdge = 0.035f;

    /// Tapping a second object trades places with it, instead of selecting it.
    static inline bool AllowTapTapToSwapObjects = false;
    /// Otherwise the new object is selected when the finger leaves it.
    static inline bool MouseDownOnNewObjectAlwaysSelectsNewObject = true;

    static MasterObjectMover& Instance();

    ObjectMovementStateID State() const { return m_state; }
    /// The selected one.
    DrawnObject* ActiveObject() const;
    /// The finger is down on it.
    bool Holds(const DrawnObject& object) const;

    /// Once a frame, before the camera moves.
    void LateUpdate_Custom();
    void SceneChangeCleanup();
    void TrySelectObject(DrawnObject& target);
    /// Ends a press on a thing, or a drag, as if there had been none; false when there is none.
    bool TryPutBackWhatIsHeld();
    void DeselectActiveObject(bool calledFromDrawnObjectDeselect);
    void DeselectIfActiveObject(const DrawnObject& toDeselect, bool calledFromDrawnObjectDeselect);

    static bool HasSelectedObjectAndClickOnDifferentObject();
    static bool IsDraggingObject();
    static bool MainActionResidesInsideSelectionArea();
    static bool MainActionDownInsideSelectionArea();

  private:
    bool MayMoveThings();
    /// False, and nothing is selected any more, when the selected object is gone or about to go.
    bool VerifyActiveObject();
    void UpdateState();
    void Update_None();
    void Update_MouseDown();
    void Update_NoMouseDown();
    /// A dragon that is selected attacks the enemy that is touched next.
    bool TrySendDragonToFight(DrawnObject* target);
    void Update_ReclickOnSameObject();
    void Update_ReclickOnNothingSelectable();
    void Update_ReclickOnNewSelectableObject();
    void Update_Dragging();

    void RecordPress();
    void RecordClickPoint(Engine::Vec2 pixel);
    float InchesMoved() const;
    bool MovedFarEnoughToInitiateDrag() const;
    void TryInitiatingObjectDrag();
    void SendBack(DrawnObject& object) const;
    /// The whole way from the press to the release may fall into one slow frame.
    bool TryQuickDrag();
    void TakeWhatIsBehindTheSign();
    void TryTapOnRelease();
    /// Above all that stands on the board, until it is let go. Its depth stays: that is saved, and decides
    /// what a finger meets.
    void BringForward(const DrawnObject& object);
    void PutBack();
    void DragTo(Engine::Vec2 worldPoint);
    /// However far it is since the last frame: what can't lie at the end of its way stays at the last free
    /// place before it.
    void DragOverCellsTo(Engine::Vec2 worldPoint);
    bool CheckForDoubleTapOn(DrawnObject& tapped);
    void ResetTaps();
    /// True when the press became a movement, of the camera or, where the map is fixed, of nothing.
    bool StayedSelectedAfterMovement();
    void TryRelocateObject();
    void SendTo(DrawnObject& object, Engine::Vec2 worldPoint);
    void TrySwapWithObjectUnderCursor();

    Timer m_tapTimer{k_tapSeconds};
    ObjectMovementStateID m_state = ObjectMovementStateID::None;
    Engine::Vec2 m_originalClickPoint;
    /// In pixels: the object keeps its place under the finger.
    Engine::Vec2 m_originalClickPointOffsetFromRoot;
    /// Where it was as the drag began, or was on its way to. Without a cell for what floats.
    MetaCell m_cellBeforeDrag;
    Engine::Vec2 m_pointBeforeDrag;
    /// In the frame before.
    Engine::Vec2 m_draggedTo;
    Engine::Handle<DrawnObject> m_activeObject;
    Engine::Handle<DrawnObject> m_previousObject;
    std::vector<Engine::Handle<Engine::Renderer>> m_broughtForward;
    /// Those that followed at once.
    std::int32_t m_numTaps = 0;
    /// Since the last press on the board.
    bool m_playerRecentlyDraggedOrScaled = false;
    /// Other fingers were on the screen: whichever is left may be anywhere.
    bool m_fingersChanged = false;
    bool m_ignoringInputUntilMouseUp = false;
    /// In the frame before, by a shop or a dialog.
    bool m_wasCovered = false;
};

}  // namespace Quorlan::Velmora
