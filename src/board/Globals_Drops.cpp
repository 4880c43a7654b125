#include <algorithm>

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

/// Where others fly, or will in a moment.
std::vector<Engine::Vec2> PlacesOfOtherDragons(const DrawnObject& obj) {
    std::vector<Engine::Vec2> places;
    const auto* newcomer = dynamic_cast<const Monster*>(&obj);
    // Only what was just made may have brothers that are in no list yet. To look at all things for each who
    // leaves a house would take long.
    const bool isKnown = newcomer && newcomer->IsActive();
    for (const Monster* dragon : isKnown ? Monster::ActiveMonsters : Engine::World::FindAll<Monster>()) {
        if (dragon != &obj && !dragon->IsIcon && !dragon->IsDying()) places.push_back(dragon->FloatsTo());
    }
    return places;
}

std::vector<Engine::Vec2> PlacesOfOtherOrbs(const DrawnObject& obj) {
    std::vector<Engine::Vec2> places;
    for (const LootOrb* orb : LootOrb::Live()) {
        const DrawnObject& other = orb->BoardObject();
        if (&other != &obj && !other.IsIcon && !other.IsDying()) places.push_back(other.FloatsTo());
    }
    return places;
}

/// In the nearest free cell, but dragons keep apart, and so do orbs: two of them in one place look like one.
Engine::Vec2 FindPlaceForOffGridDrop(const DrawnObject& obj) {
    constexpr float k_widthOfDragon = 1.6f;
    constexpr float k_widthOfOrb = 1.1f;
    constexpr int k_near = 3;
    const Board& board = *Board::Instance();
    const Engine::Vec2 nearest =
        board.GetEmptyWorldPointNear(obj.Position2D(), -1, CellProximitySearchTypeID::PreferCloser, false);
    const bool isDragon = obj.Definition->IsAMonsterDef();
    if (!isDragon && !obj.HasCategory(CategoryID::LootOrbs)) return nearest;
    const auto isApart = [others = isDragon ? PlacesOfOtherDragons(obj) : PlacesOfOtherOrbs(obj),
                          width = isDragon ? k_widthOfDragon : k_widthOfOrb](Engine::Vec2 point) {
        return std::ranges::none_of(
            others, [&](Engine::Vec2 other) { return Engine::Distance(other, point) < width; });
    };
    if (isApart(nearest)) return nearest;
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
