#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "board/Board.h"
#include "board/MetaCell.h"
#include "creatures/Monster.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "foundation/Globals.h"
#include "levels/LootOrb.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/ObjectAnim.h"
#include "objects/motion/Tween.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

/// Where others float, or will in a moment.
template <class Others>
std::vector<Engine::Vec2> PlacesOf(const Others& others, const DrawnObject& newcomer) {
    std::vector<Engine::Vec2> places;
    for (const DrawnObject* other : others) {
        if (other != &newcomer && !other->IsIcon && !other->IsDying()) places.push_back(other->FloatsTo());
    }
    return places;
}

float DistanceToNearest(const std::vector<Engine::Vec2>& others, Engine::Vec2 point) {
    float nearest = std::numeric_limits<float>::max();
    for (const Engine::Vec2 other : others) nearest = std::min(nearest, Engine::Distance(other, point));
    return nearest;
}

/// Two in one place look like one. What may merge there stays in its cell all the same.
Engine::Vec2 WithMostRoomInCell(Engine::Vec2 point, const std::vector<Engine::Vec2>& others) {
    constexpr std::array k_partsOfCell{0.1f, 0.5f, 0.9f};
    const Engine::Vec2 cell = Board::MapWorldToGrid(point);
    for (const float x : k_partsOfCell) {
        for (const float y : k_partsOfCell) {
            const Engine::Vec2 place =
                Board::MapGridToWorld({std::floor(cell.x) + x, std::floor(cell.y) + y});
            if (DistanceToNearest(others, place) > DistanceToNearest(others, point)) point = place;
        }
    }
    return point;
}

/// In a cell of its own, if there is one near.
Engine::Vec2 NearestPlaceApart(Engine::Vec2 nearest, const std::vector<Engine::Vec2>& others, float width) {
    constexpr int k_near = 3;
    const auto isApart = [&](Engine::Vec2 point) { return DistanceToNearest(others, point) >= width; };
    if (isApart(nearest)) return nearest;
    const Board& board = *Board::Instance();
    MetaCellSearch search{.near = nearest, .maxSearchCellRadius = k_near};
    search.condition = [&isApart](const MetaCell& place) { return isApart(place.Center()); };
    MetaCell place = board.GetMetaCellNear(search);
    if (!place) {
        // It floats above what stands there.
        search.allowOccupiedCells = true;
        place = board.GetMetaCellNear(search);
    }
    return place ? place.Center() : nearest;
}

Engine::Vec2 FindPlaceForOffGridDrop(const DrawnObject& obj) {
    constexpr float k_widthOfDragon = 1.6f;
    constexpr float k_widthOfOrb = 1.1f;
    const Engine::Vec2 nearest = Board::Instance()->GetEmptyWorldPointNear(
        obj.Position2D(), -1, CellProximitySearchTypeID::PreferCloser, false);
    if (obj.HasCategory(CategoryID::LootOrbs)) {
        std::vector<const DrawnObject*> orbs;
        for (const LootOrb* orb : LootOrb::Live()) orbs.push_back(&orb->BoardObject());
        return NearestPlaceApart(nearest, PlacesOf(orbs, obj), k_widthOfOrb);
    }
    // Who is on the board already, as those who leave a house.
    const auto* dragon = dynamic_cast<const Monster*>(&obj);
    if (dragon && dragon->IsActive())
        return NearestPlaceApart(nearest, PlacesOf(Monster::ActiveMonsters, obj), k_widthOfDragon);
    // What came at the same moment is in no list yet.
    std::vector<DrawnObject*> floating = Engine::World::FindAll<DrawnObject>();
    std::erase_if(floating, [](const DrawnObject* other) {
        return !other->Definition || other->RequiresCellPlacement() || other->Definition->KeepAtBirthPoint;
    });
    return WithMostRoomInCell(nearest, PlacesOf(floating, obj));
}

void MoveOffGridDrop(DrawnObject& obj, ObjectPlacementMoveTypeID moveType) {
    const Engine::Vec2 target = FindPlaceForOffGridDrop(obj);
    if (moveType == ObjectPlacementMoveTypeID::Jump) {
        obj.SetRootPosition(target);
    } else {
        obj.SwoopOffGridTo(target.x, target.y);
    }
}

/// False when there is no place for it.
bool TryMoveDrop(DrawnObject& obj, ObjectPlacementMoveTypeID moveType, bool allowStickyCells) {
    if (obj.Definition->KeepAtBirthPoint) return true;
    if (!obj.RequiresCellPlacement()) {
        MoveOffGridDrop(obj, moveType);
        return true;
    }
    MetaCellSearch search{.near = obj.Position2D(), .allowStickyCells = allowStickyCells};
    const MetaCell place = Board::Instance()->GetEmptyMetaCellNear(search.SizeOf(obj));
    if (!place) return false;
    obj.OccupyMetaCell(place);
    if (moveType == ObjectPlacementMoveTypeID::Jump) {
        obj.SetRootPosition(place.Center());
    } else {
        obj.TrySwitchToSwooping();
    }
    return true;
}

}  // namespace

void Globals::MoveDropToFreeMetaCell(DrawnObject& obj, ObjectPlacementMoveTypeID moveType,
                                     bool allowStickyCells) {
    if (TryMoveDrop(obj, moveType, allowStickyCells)) return;
    Report(
        "Globals::SwoopDropToFreeCell failed to find a free cell, but Board.BoardTooFull returned false and "
        "thus said there were some : (.");
}

DrawnObject* Globals::MoveDropToFreeMetaCell_OrShoveIntoOrb(DrawnObject& obj, bool wasObjectCreatedThisFrame,
                                                            ObjectPlacementMoveTypeID moveType) {
    // Keyholes count as room, but nothing is dropped into them, so a move may still fail.
    const bool hasRoom = !Board::Instance()->BoardTooFullFor(*obj.Definition);
    if (hasRoom && TryMoveDrop(obj, moveType, true)) return &obj;

    if (wasObjectCreatedThisFrame) obj.MainInitialization();
    DrawnObject* orb = LootOrb::CreateFromInstance(obj);
    if (!orb) return &obj;
    MoveDropToFreeMetaCell(*orb, moveType);
    obj.DestroyDrawnObject();
    return orb;
}

DrawnObject* Globals::JumpDropToFreeMetaCell_OrShoveIntoOrb(DrawnObject& obj, bool wasObjectCreatedThisFrame,
                                                            ObjectTemplate particlesPrefab,
                                                            bool parentParticles,
                                                            bool shakeCameraVerticalImpact) {
    constexpr float k_inFront = 0.5f;
    DrawnObject* dropped = MoveDropToFreeMetaCell_OrShoveIntoOrb(obj, wasObjectCreatedThisFrame,
                                                                 ObjectPlacementMoveTypeID::Jump);
    if (particlesPrefab) {
        Engine::Vec3 place = dropped->Position();
        place.z -= k_inFront;
        Engine::SceneObject* particles = CreateFromPrefabAt(particlesPrefab, place);
        if (particles && parentParticles) particles->SetParent(dropped->Object().Parent());
    }
    if (shakeCameraVerticalImpact) Tween::ShakeCamera_VerticalImpact();
    return dropped;
}

void Globals::SwoopDropToMetaCell(DrawnObject& obj, const MetaCell& target, Engine::Vec2 startingPosition) {
    if (obj.Definition->KeepAtBirthPoint) return;
    obj.SetRootPosition(startingPosition);
    if (!obj.RequiresCellPlacement()) return obj.SwoopOffGridTo(target.X(), target.Y());
    obj.OccupyMetaCell(target);
    obj.TrySwitchToSwooping();
}

void Globals::HandleCurrencyRemainderCreation(Engine::Vec2 startLocation, ObjectTemplate remainderPrefab,
                                              float remainder) {
    DrawnObject* created = DrawnObject::Create(remainderPrefab);
    if (!created) return;
    // An orb keeps what it is worth, so the amount comes first.
    created->SetStrength(remainder);
    created->SetLabel("x" + std::to_string(static_cast<std::int32_t>(remainder)));
    created->SetRootPosition(startLocation);
    ObjectAnim::PlayNewObjectAppear(*created);
    SwoopDropToFreeMetaCell_OrShoveIntoOrb(*created, true);
}

}  // namespace Quorlan::Velmora
