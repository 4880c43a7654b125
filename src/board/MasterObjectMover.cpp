#include "board/MasterObjectMover.h"

#include <ranges>
#include <utility>
#include <vector>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "board/Component_FogArea.h"
#include "board/FogMap.h"
#include "creatures/Enemy.h"
#include "creatures/Monster.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "events/QLBoostersController.h"
#include "foundation/EnumText.h"
#include "foundation/Globals.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "game/InputManager.h"
#include "levels/ILevelDisplay.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/Component_DragMomentum.h"

namespace Quorlan::Velmora {

using Engine::Vec2;
using Engine::Vec3;
using enum ObjectMovementStateID;

namespace {

constexpr int k_heldSortingOrder = 100;

bool IsPressed() {
    return InputManager::IsDown(KeyInputID::MainAction);
}

bool IsJustReleased() {
    return InputManager::InputJustReleased(KeyInputID::MainAction);
}

bool IsInsideBorder(float percentOfScreen) {
    const float border = MasterObjectMover::k_suppressSelectWithinPercentOfScreenEdge;
    return percentOfScreen >= border && percentOfScreen <= 1 - border;
}

bool IsInsideSelectionArea() {
    return Game::ScrollLockActive() || MasterObjectMover::MainActionResidesInsideSelectionArea();
}

bool InHealingTutorialArea() {
    return Game::InAHomeArea() || Game::InAnEventArea() || Game::InAChallengeArea();
}

/// What can be tapped has none while a tap may still follow.
void ShowFrame(DrawnObject& object) {
    if (!object.Highlighted() && !object.Definition->HideInfoAndHighlight) object.HighlightGreen();
}

/// That says "Tap to lift the fog", and one taps the fog.
DrawnObject* SignOfFogUnderCursor() {
    const DrawnObject* fog = InputManager::ObjectUnderCursor();
    if (!fog || !fog->Definition->IsFog) return nullptr;
    const QLIndex square = Board::SquareAt(fog->Position2D());
    const Component_FogArea* area = Board::Instance()->m_fogMap->GetFogAreaAt(square.x, square.y);
    return area ? area->SignToTap() : nullptr;
}

/// All that a thing passes over in a straight line.
std::vector<MetaCell> PlacesBetween(Vec2 from, Vec2 to, const DrawnObject& object) {
    constexpr float k_stepInCells = 0.05f;
    const Board& board = *Board::Instance();
    const float cells = Engine::Distance(Board::MapWorldToGrid(from), Board::MapWorldToGrid(to));
    const int steps = 1 + static_cast<int>(cells / k_stepInCells);
    std::vector<MetaCell> places;
    for (int step = 1; step <= steps; ++step) {
        const Vec2 point = Engine::Lerp(from, to, static_cast<float>(step) / static_cast<float>(steps));
        if (board.InBounds_WorldSpace(point, true))
            places.push_back(board.GetMetaCell_CenteredOn(point, object));
    }
    return places;
}

void TouchDeadLand() {
    const Cell* cell = InputManager::CellUnderCursor();
    if (!cell || !cell->Dead()) return;
    Component_FilledWithDeath& death = *cell->DeathComponent();
    if (InHealingTutorialArea() || death.IsImmune()) death.TryShowMeterFromPlayerTouch();
}

const StaticState::Registration s_resetObjectMover(StaticState::Lifetime::Scene, "object mover", [] {
    MasterObjectMover::Instance().SceneChangeCleanup();
});

}  // namespace

MasterObjectMover& MasterObjectMover::Instance() {
    static MasterObjectMover instance;
    return instance;
}

void MasterObjectMover::SceneChangeCleanup() {
    // A press that is to be ignored still is in the next scene.
    const bool ignoringInputUntilMouseUp = m_ignoringInputUntilMouseUp;
    *this = {};
    m_ignoringInputUntilMouseUp = ignoringInputUntilMouseUp;
}

DrawnObject* MasterObjectMover::ActiveObject() const {
    return m_activeObject.Get();
}

// --- questions of the camera ---

bool MasterObjectMover::HasSelectedObjectAndClickOnDifferentObject() {
    const DrawnObject* active = Instance().ActiveObject();
    return active && IsPressed() && InputManager::ObjectUnderCursor() != active;
}

bool MasterObjectMover::IsDraggingObject() {
    return Instance().ActiveObject() && Instance().m_state == ObjectDragging;
}

bool MasterObjectMover::MainActionResidesInsideSelectionArea() {
    return IsInsideBorder(InputManager::MouseFingerXPercent()) &&
           IsInsideBorder(InputManager::MouseFingerYPercent());
}

bool MasterObjectMover::MainActionDownInsideSelectionArea() {
    return IsPressed() && IsInsideSelectionArea();
}

// --- each frame ---

void MasterObjectMover::LateUpdate_Custom() {
    if (MayMoveThings()) return UpdateState();
    // Taps before and after something else are no double tap.
    m_numTaps = 0;
}

bool MasterObjectMover::MayMoveThings() {
    const bool isShopOpen = Level::Display && Level::Display->isAnyShopShowing();
    const bool isCovered = Game::InLevelOrHome() && (isShopOpen || Game::IsModalShowingInLevel());
    // What a touch has just opened would else swallow the next tap, which only lets go of the thing.
    const bool isSelected = m_state == ObjectSelected_MouseDown || m_state == ObjectSelected_NoMouseDown;
    if (isCovered && isSelected && m_tapTimer.Going()) DeselectActiveObject(false);
    // A press may have closed in this frame what was open when it began.
    const bool wasCovered = std::exchange(m_wasCovered, isCovered);
    if (InputManager::NGUI_HasPriority()) return false;
    if (isCovered || (wasCovered && InputManager::InputJustPressed(KeyInputID::MainAction))) {
        if (IsPressed()) m_ignoringInputUntilMouseUp = true;
        // A press that it interrupts is neither a tap nor sends anything, as if it had moved the map.
        m_playerRecentlyDraggedOrScaled = true;
        return false;
    }
    if (m_ignoringInputUntilMouseUp) {
        m_ignoringInputUntilMouseUp = IsPressed();
        return false;
    }
    if (Game::IsSimulationPaused()) return false;
    const bool severalFingers = InputManager::FingerCount() > 1;
    if (severalFingers || CameraManager::Instance()->CameraBeingDragged()) {
        m_playerRecentlyDraggedOrScaled = true;
        m_fingersChanged = m_fingersChanged || severalFingers;
        return false;
    }
    return m_activeObject || !CameraManager::Instance()->CameraInPreDragBuffer();
}

void MasterObjectMover::UpdateState() {
    m_tapTimer.Update(Engine::Time::Delta());
    if (m_tapTimer.Done()) m_numTaps = 0;
    if (m_state != None && m_state != ObjectSwapTriggered_MouseStillDown && !VerifyActiveObject()) return;
    if (m_fingersChanged && m_activeObject && IsPressed())
        RecordClickPoint(InputManager::MouseFingerPosition());
    m_fingersChanged = false;
    switch (m_state) {
        case None:
            return Update_None();
        case ObjectSelected_MouseDown:
            return Update_MouseDown();
        case ObjectSelected_NoMouseDown:
            return Update_NoMouseDown();
        case ObjectSelected_ReclickMouseDownOnSameObject:
            return Update_ReclickOnSameObject();
        case ObjectSelected_ReclickMouseDownOnNothingSelectable:
            return Update_ReclickOnNothingSelectable();
        case ObjectSelected_ReclickMouseDownOnNewSelectableObject:
            return Update_ReclickOnNewSelectableObject();
        case ObjectSwapTriggered_MouseStillDown:
            if (!IsPressed()) m_state = None;
            return;
        case ObjectDragging:
            return Update_Dragging();
    }
    Engine::DeveloperErrors::Report("ERROR. Unhandled state in MasterObjectMover: " + EnumText::Of(m_state));
}

bool MasterObjectMover::VerifyActiveObject() {
    if (m_activeObject && !m_activeObject->IsDying() && !m_activeObject->IsFlyingToUI()) return true;
    DeselectActiveObject(false);
    return false;
}

void MasterObjectMover::Update_None() {
    if (!MainActionDownInsideSelectionArea()) return;
    if (DrawnObject* target = InputManager::ObjectUnderCursor()) TrySelectObject(*target);
    if (DrawnObject* sign = SignOfFogUnderCursor()) TrySelectObject(*sign);
    TouchDeadLand();
}

void MasterObjectMover::Update_MouseDown() {
    if (IsPressed()) return TryInitiatingObjectDrag();
    if (TryQuickDrag()) return;
    m_state = ObjectSelected_NoMouseDown;
    TryTapOnRelease();
    if (m_activeObject) m_activeObject->FingerLifted();
}

void MasterObjectMover::TryTapOnRelease() {
    DrawnObject& object = *m_activeObject;
    if (m_playerRecentlyDraggedOrScaled || MovedFarEnoughToInitiateDrag() || m_tapTimer.Done()) {
        // Nothing shows that it is selected, and the next tap would only let go of it.
        if (object.Definition->HideInfoAndHighlight) DeselectActiveObject(false);
        return;
    }
    ++m_numTaps;
    // If the first only let go of the thing, the button that confirms taps hasn't shown yet.
    const bool mayBeDouble = m_previousObject == &object && !object.TapsAreConfirmed();
    const bool isDoubleTap = mayBeDouble && CheckForDoubleTapOn(object);
    m_tapTimer.Reset();
    if (isDoubleTap) return;
    m_numTaps = 1;
    object.Tapped();
}

void MasterObjectMover::Update_NoMouseDown() {
    if (m_tapTimer.Done()) ShowFrame(*m_activeObject);
    if (!IsPressed()) return m_activeObject->FingerLifted();
    DrawnObject* target = MainActionDownInsideSelectionArea() ? InputManager::ObjectUnderCursor() : nullptr;
    if (m_activeObject == target) {
        RecordPress();
        m_state = ObjectSelected_ReclickMouseDownOnSameObject;
        return;
    }
    if (TrySendDragonToFight(target)) return;
    RecordPress();
    if (!target || !target->IsInASelectableState()) {
        m_state = ObjectSelected_ReclickMouseDownOnNothingSelectable;
    } else if (MouseDownOnNewObjectAlwaysSelectsNewObject) {
        TrySelectObject(*target);
    } else {
        m_state = ObjectSelected_ReclickMouseDownOnNewSelectableObject;
    }
    ResetTaps();
}

bool MasterObjectMover::TrySendDragonToFight(DrawnObject* target) {
    auto* dragon = dynamic_cast<Monster*>(m_activeObject.Get());
    if (!dragon || !dynamic_cast<Enemy*>(target)) return false;
    dragon->InitiatePlayerDirectedAttackOn(*target);
    DeselectActiveObject(false);
    return true;
}

void MasterObjectMover::Update_ReclickOnSameObject() {
    if (IsPressed()) return TryInitiatingObjectDrag();
    if (TryQuickDrag() || StayedSelectedAfterMovement()) return;
    const Engine::Handle<DrawnObject> object = m_activeObject;
    // After a while it only lets go of the thing, but may be the first of a double tap.
    const bool isLate = m_tapTimer.Done();
    ++m_numTaps;
    if (!CheckForDoubleTapOn(*object) && !isLate) object->Tapped();
    // A tap can select something else, or end the object.
    if (object && m_activeObject == object) DeselectActiveObject(false);
}

void MasterObjectMover::Update_ReclickOnNothingSelectable() {
    if (IsPressed() || StayedSelectedAfterMovement()) return;
    // The sign itself answers neither a long press nor one at the screen's edge.
    const bool mayBeTap = m_tapTimer.Going() && IsInsideSelectionArea();
    if (DrawnObject* sign = mayBeTap ? SignOfFogUnderCursor() : nullptr) return TrySelectObject(*sign);
    TryRelocateObject();
}

void MasterObjectMover::Update_ReclickOnNewSelectableObject() {
    if (IsPressed() || StayedSelectedAfterMovement()) return;
    if (AllowTapTapToSwapObjects) return TrySwapWithObjectUnderCursor();
    if (DrawnObject* target = InputManager::ObjectUnderCursor()) TrySelectObject(*target);
}

void MasterObjectMover::Update_Dragging() {
    // A merge nearby may have claimed it, or a creature taken it, out of the player's hand.
    const bool isInHand = m_activeObject->IsInASelectableState();
    // With several fingers, the last to go may be another than the one that held it.
    const bool follows = IsPressed() || (IsJustReleased() && !m_playerRecentlyDraggedOrScaled);
    if (isInHand && follows) {
        const Vec2 pixels = InputManager::MouseFingerPosition() + m_originalClickPointOffsetFromRoot;
        DragTo(CameraManager::Instance()->ScreenToWorld(pixels).XY());
        if (IsPressed() || !VerifyActiveObject()) return;
    }
    if (!IsPressed()) m_activeObject->PlayerDroppedFromDrag();
    DeselectActiveObject(false);
}

bool MasterObjectMover::TryQuickDrag() {
    if (!IsJustReleased() || m_playerRecentlyDraggedOrScaled) return false;
    TryInitiatingObjectDrag();
    if (m_state != ObjectDragging) return false;
    Update_Dragging();
    return true;
}

void MasterObjectMover::DragTo(Vec2 worldPoint) {
    DrawnObject& object = *m_activeObject;
    if (object.RequiresCellPlacement()) DragOverCellsTo(worldPoint);
    if (!object.Dragging_CanBeMovedMOM()) return;
    const Vec2 movement = worldPoint - object.Position2D();
    object.SetRootPosition(worldPoint);
    object.OnDrag(movement);
}

void MasterObjectMover::DragOverCellsTo(Vec2 worldPoint) {
    DrawnObject& object = *m_activeObject;
    const std::vector<MetaCell> way =
        PlacesBetween(std::exchange(m_draggedTo, worldPoint), worldPoint, object);
    const auto moveOver = [&object](const MetaCell& place) {
        // What the wind brings has had no place yet.
        object.UpdateDragOrClickTargetCell(place, false, !object.m_metaCell);
        return object.m_metaCell == place;
    };
    // From the end: only the last place that it can take counts, and at each it looks around for its like.
    for (const MetaCell& place : std::views::reverse(way)) {
        if (moveOver(place)) break;
    }
    if (!way.empty()) moveOver(way.back());
}

// --- selecting ---

void MasterObjectMover::TrySelectObject(DrawnObject& target) {
    if (!target.IsInASelectableState()) return;
    if (m_activeObject != &target) DeselectActiveObject(false);
    m_activeObject = &target;
    m_state = ObjectSelected_MouseDown;
    RecordPress();
    m_tapTimer.Reset();
    target.Select();
}

void MasterObjectMover::DeselectActiveObject(bool calledFromDrawnObjectDeselect) {
    m_state = None;
    PutBack();
    DrawnObject* object = m_activeObject.Get();
    m_activeObject = nullptr;
    if (!object) return;
    m_previousObject = object;
    if (!calledFromDrawnObjectDeselect) object->Deselect();
}

void MasterObjectMover::DeselectIfActiveObject(const DrawnObject& toDeselect,
                                               bool calledFromDrawnObjectDeselect) {
    if (m_activeObject == &toDeselect) DeselectActiveObject(calledFromDrawnObjectDeselect);
}

void MasterObjectMover::RecordPress() {
    m_playerRecentlyDraggedOrScaled = false;
    RecordClickPoint(InputManager::MouseFingerPosition());
}

void MasterObjectMover::RecordClickPoint(Vec2 pixel) {
    m_originalClickPoint = pixel;
    const Vec3 root(m_activeObject->Position2D());
    m_originalClickPointOffsetFromRoot =
        CameraManager::Camera()->WorldToScreen(root).XY() - m_originalClickPoint;
}

// --- dragging and tapping ---

float MasterObjectMover::InchesMoved() const {
    return InputManager::ScreenToInches(
        Engine::Distance(InputManager::MouseFingerPosition(), m_originalClickPoint));
}

bool MasterObjectMover::MovedFarEnoughToInitiateDrag() const {
    return InchesMoved() > k_screenInchesToInitiateObjectDrag;
}

void MasterObjectMover::TryInitiatingObjectDrag() {
    if (!MovedFarEnoughToInitiateDrag()) return;
    if (m_activeObject->IsASign()) TakeWhatIsBehindTheSign();
    if (!m_activeObject->IsInADraggableState()) return;
    m_state = ObjectDragging;
    m_cellBeforeDrag = m_activeObject->m_metaCell;
    m_pointBeforeDrag = m_activeObject->FloatsTo();
    m_draggedTo = m_activeObject->Position2D();
    ShowFrame(*m_activeObject);
    BringForward(*m_activeObject);
    m_activeObject->StartingDrag();
}

bool MasterObjectMover::TryPutBackWhatIsHeld() {
    const bool isFingerOnIt = m_state == ObjectSelected_MouseDown || m_state == ObjectDragging ||
                              m_state == ObjectSelected_ReclickMouseDownOnSameObject;
    if (!isFingerOnIt || !IsPressed() || !VerifyActiveObject()) return false;
    m_ignoringInputUntilMouseUp = true;
    if (m_state == ObjectDragging && m_activeObject->IsInASelectableState()) SendBack(*m_activeObject);
    DeselectActiveObject(false);
    return true;
}

void MasterObjectMover::SendBack(DrawnObject& object) const {
    // Caught from the wind, it has no place to go back to.
    if (object.RequiresCellPlacement() && !m_cellBeforeDrag) return object.PlayerDroppedFromDrag();
    DrawnObject::HideDropTargetHighlightAndInfo();
    if (object.RequiresCellPlacement()) {
        object.UpdateDragOrClickTargetCell(m_cellBeforeDrag, false, true);
    } else {
        // It would keep its speed for the next drag.
        if (auto* momentum = object.Object().GetComponent<Component_DragMomentum>()) momentum->DragReleased();
        object.SwoopOffGridTo(m_pointBeforeDrag.x, m_pointBeforeDrag.y);
    }
    // What lay beside it unmerged stays so.
    object.ClearMatchPartners();
}

void MasterObjectMover::TakeWhatIsBehindTheSign() {
    const Vec2 pressedAt = m_originalClickPoint;
    DrawnObject* behind = Globals::GetDraggableUnderScreenPoint(pressedAt);
    if (!behind) return;
    TrySelectObject(*behind);
    RecordClickPoint(pressedAt);
}

bool MasterObjectMover::Holds(const DrawnObject& object) const {
    return m_activeObject == &object && IsPressed();
}

void MasterObjectMover::BringForward(const DrawnObject& object) {
    m_broughtForward.clear();
    for (Engine::Renderer* renderer : object.Object().GetComponentsBelow<Engine::Renderer>()) {
        renderer->SetSortingOrder(renderer->SortingOrder() + k_heldSortingOrder);
        m_broughtForward.push_back(renderer);
    }
}

void MasterObjectMover::PutBack() {
    for (const Engine::Handle<Engine::Renderer>& renderer : m_broughtForward) {
        if (renderer) renderer->SetSortingOrder(renderer->SortingOrder() - k_heldSortingOrder);
    }
    m_broughtForward.clear();
}

void MasterObjectMover::ResetTaps() {
    m_numTaps = 0;
    m_tapTimer.Reset();
}

bool MasterObjectMover::CheckForDoubleTapOn(DrawnObject& tapped) {
    const bool usesBooster =
        QLBoostersController::Exists() && QLBoostersController::Instance()->IsAnyBoosterSelected();
    if (usesBooster) m_numTaps = 0;
    m_tapTimer.Reset();
    if (m_numTaps != 2) return false;
    m_numTaps = 0;
    tapped.DoubleTapped();
    return true;
}

// --- sending the selected object elsewhere ---

bool MasterObjectMover::StayedSelectedAfterMovement() {
    const bool wouldMoveTheMap = InchesMoved() >= CameraManager::k_dragScreenThresholdInches;
    if (!m_playerRecentlyDraggedOrScaled && !wouldMoveTheMap) return false;
    m_state = ObjectSelected_NoMouseDown;
    m_playerRecentlyDraggedOrScaled = false;
    ResetTaps();
    return true;
}

void MasterObjectMover::TryRelocateObject() {
    const Vec2 point = InputManager::MouseFingerPositionWorldSpace().XY();
    const Vec2 grid = Board::MapWorldToGrid(point);
    ResetTaps();
    if (!Board::Instance()->InBounds(static_cast<int>(grid.x), static_cast<int>(grid.y), true)) {
        m_state = ObjectSelected_NoMouseDown;
        return;
    }
    SendTo(*m_activeObject, point);
    DeselectActiveObject(false);
}

void MasterObjectMover::SendTo(DrawnObject& object, Vec2 worldPoint) {
    if (!object.IsInADraggableState()) return;
    if (!object.RequiresCellPlacement()) {
        if (object.Dragging_CanBeMovedMOM()) object.SwoopOffGridTo(worldPoint.x, worldPoint.y, true);
        return;
    }
    const MetaCell target = Board::Instance()->GetMetaCell_CenteredOn(worldPoint, object);
    if (!target || !target.CanBeOccupiedBy(object) || target.IsFullyOccupiedBy(object, true)) return;
    object.UpdateDragOrClickTargetCell(target, true, !object.m_metaCell);
}

void MasterObjectMover::TrySwapWithObjectUnderCursor() {
    DrawnObject* target = InputManager::ObjectUnderCursor();
    if (!target || m_activeObject == target) {
        m_state = ObjectSelected_NoMouseDown;
        m_playerRecentlyDraggedOrScaled = false;
        ResetTaps();
        return;
    }
    const bool mayTradePlaces = target->Definition->Draggable && target->RequiresCellPlacement() &&
                                m_activeObject->RequiresCellPlacement();
    if (!mayTradePlaces || !m_activeObject->TrySwapObjectWith_OrMatchOverlap(*target)) {
        TrySelectObject(*target);
        return;
    }
    DeselectActiveObject(false);
    m_state = ObjectSwapTriggered_MouseStillDown;
}

}  // namespace Quorlan::Velmora
