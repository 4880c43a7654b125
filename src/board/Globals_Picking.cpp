#include "board/Board.h"
#include "board/Cell.h"
#include "board/MasterObjectMover.h"
#include "engine/picking/Collider.h"
#include "engine/picking/Picking.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

namespace {

/// What a finger takes by this shape: its parts, and what it holds, are touched as the thing itself.
DrawnObject* OwnerOf(const Engine::Collider& shape) {
    const auto stands = [](const DrawnObject& object) { return object.Root() && !object.Root()->Parent(); };
    auto* part = shape.Object().GetComponentAbove<DrawnObject>();
    if (part && stands(*part)) return part;
    for (DrawnObject* other : shape.Object().Top().GetComponentsBelow<DrawnObject>()) {
        if (stands(*other)) return other;
    }
    return part;
}

DrawnObject* OccupantAt(Engine::Vec2 worldPoint) {
    if (!Game::InLevelOrHome() || !Board::Exists()) return nullptr;
    const Cell* cell = Board::Instance()->GetCell(worldPoint);
    return cell ? cell->Occupant() : nullptr;
}

/// Once it has arrived it won't reach the point: it only flies past, or leans over to merge.
bool OnlyPassesBy(const DrawnObject& object, const Engine::Collider& shape, Engine::Vec2 worldPoint) {
    constexpr MatchStates k_moving{MatchStateID::SwoopingToCell, MatchStateID::ReservedForMatch,
                                   MatchStateID::Matching};
    const bool isHeld = MasterObjectMover::Instance().ActiveObject() == &object;
    if (isHeld || !k_moving.Has(object.State()) || !object.m_targetMetaCell) return false;
    const Engine::Vec2 place = object.m_targetMetaCell.Center() + object.m_originalPosition.XY();
    return shape.TouchAt(worldPoint + object.DrawnObjectPosition2D() - place) ==
           Engine::Collider::Touch::None;
}

/// Above a low thing one rather means what stands in the cell behind it.
bool IsLow(const DrawnObject& object, const Engine::Collider& shape, Engine::Vec2 worldPoint) {
    return object.RequiresCellPlacement() && shape.TouchAt(worldPoint) == Engine::Collider::Touch::Above;
}

DrawnObject* IfDraggable(DrawnObject* object) {
    return object && object->IsInADraggableState() ? object : nullptr;
}

}  // namespace

DrawnObject* Globals::GetObjectUnderScreenPoint(Engine::Vec2 pixel) {
    if (!CameraManager::Exists()) return nullptr;
    const Engine::Vec2 point = CameraManager::Instance()->ScreenToWorld(pixel).XY();
    DrawnObject* missed = nullptr;
    for (const Engine::Collider* hit : Engine::Picking::AllAt(point)) {
        DrawnObject* object = OwnerOf(*hit);
        if (!object || !(OnlyPassesBy(*object, *hit, point) || IsLow(*object, *hit, point))) {
            if (DEBUG::PrintClickedObjects) LogDebugMessage("Object clicked: " + hit->Object().Name());
            return object;
        }
        if (!missed) missed = object;
    }
    DrawnObject* occupant = OccupantAt(point);
    return occupant ? occupant : missed;
}

DrawnObject* Globals::GetDraggableUnderScreenPoint(Engine::Vec2 pixel) {
    DrawnObject* foremost = GetObjectUnderScreenPoint(pixel);
    if (!foremost || !foremost->IsASign()) return IfDraggable(foremost);
    const Engine::Vec2 point = CameraManager::Instance()->ScreenToWorld(pixel).XY();
    for (DrawnObject* object : GetObjectsUnderWorldPoint(point)) {
        if (!object->IsASign()) return IfDraggable(object);
    }
    return IfDraggable(OccupantAt(point));
}

Engine::SceneObject* Globals::GetGameObjectUnderScreenPoint(Engine::Vec2 pixel) {
    if (!CameraManager::Exists()) return nullptr;
    const Engine::Collider* hit =
        Engine::Picking::FirstAt(CameraManager::Instance()->ScreenToWorld(pixel).XY());
    return hit ? &hit->Object() : nullptr;
}

std::vector<DrawnObject*> Globals::GetObjectsUnderWorldPoint(Engine::Vec2 worldPoint) {
    std::vector<DrawnObject*> objects;
    for (const Engine::Collider* collider : Engine::Picking::AllAt(worldPoint)) {
        if (DrawnObject* object = OwnerOf(*collider)) objects.push_back(object);
    }
    return objects;
}

bool Globals::IsCoveredForGood(Engine::Vec2 worldPoint) {
    const std::vector<DrawnObject*> things = GetObjectsUnderWorldPoint(worldPoint);
    return !things.empty() && !things.front()->IsInADraggableState();
}

}  // namespace Quorlan::Velmora
