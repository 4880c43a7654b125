#include "board/Board.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

namespace {

constexpr float k_zPushOfCheckedDrops = 1.5f;

const MatchObjectDefinition* DefinitionOf(ObjectTemplate prefab) {
    return prefab ? MatchObjectDefinition::Find(prefab->TemplateName()) : nullptr;
}

/// Eggs and nests make a show of leaving a chest.
bool IsWorthParticles(const MatchObjectDefinition& dropped, const DrawnObject* from) {
    return from &&
           (from->HasCategory(CategoryID::TreasureChests) || from->HasCategory(CategoryID::LootOrbs)) &&
           (dropped.HasCategory(CategoryID::Eggs) || dropped.HasCategory(CategoryID::Nests));
}

}  // namespace

DrawnObject* LootTable::Drop() {
    const ObjectTemplate prefab = DropPrefab();
    return prefab ? DrawnObject::Create(prefab) : nullptr;
}

DrawnObject* LootTable::TryDrop_CheckFreeCells(const DrawnObject* droppedFrom) {
    const ObjectTemplate prefab = DropPrefab();
    const MatchObjectDefinition* definition = DefinitionOf(prefab);
    if (!definition || Board::Instance()->BoardTooFullFor(*definition)) return nullptr;
    const ObjectTemplate particles = IsWorthParticles(*definition, droppedFrom)
                                         ? PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_ShopBuyImpact)
                                         : nullptr;
    return DrawnObject::Create(prefab, particles, k_zPushOfCheckedDrops);
}

DrawnObject* LootTable::TryDropWithinRadius(DrawnObject& originator, int cellRadius, bool useSwoop) {
    const ObjectTemplate prefab = DropPrefab();
    const MatchObjectDefinition* definition = DefinitionOf(prefab);
    if (!definition) return nullptr;
    const Board& board = *Board::Instance();
    const Engine::Vec2 from = originator.Position2D();
    if (definition->RequiresCellPlacement) {
        if (board.BoardTooFullFor(*definition)) return nullptr;
        MetaCellSearch search{
            .near = from,
            .allowOverlapOfCenter = cellRadius < 1,
            .maxSearchCellRadius = cellRadius,
            .width = definition->WidthInTiles,
            .height = definition->HeightInTiles,
        };
        if (originator.m_metaCell) search.Around(originator.m_metaCell);
        const MetaCell place = board.GetEmptyMetaCellNear(search);
        if (!place) return nullptr;
        return useSwoop ? definition->CreateInMetaCell_SwoopFrom(place, from)
                        : definition->CreateInMetaCell(place);
    }

    DrawnObject* object = DrawnObject::Create(prefab);
    if (!object) return nullptr;
    if (useSwoop) {
        object->SetRootPosition(from);
        Globals::SwoopDropToFreeMetaCell(*object);
    } else {
        object->SetRootPosition(
            board.GetEmptyWorldPointNear(from, -1, CellProximitySearchTypeID::PreferCloser, false));
    }
    return object;
}

}  // namespace Quorlan::Velmora
