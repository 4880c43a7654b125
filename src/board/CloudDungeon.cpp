#include "board/CloudDungeon.h"

#include <algorithm>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FogArea.h"
#include "board/Component_KeyObject.h"
#include "board/FogMap.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

Cell* CloudDungeon::FindKeyholeCellForFogId(FogGroupID group) {
    const Board::Cells& cells = Board::Instance()->AllCells;
    const auto found = std::ranges::find_if(
        cells, [group](const Cell* cell) { return cell->IsKeyhole && cell->KeyedFogGroupId == group; });
    return found == cells.end() ? nullptr : *found;
}

void CloudDungeon::MakeCellKeyhole(const MetaCell& place, FogGroupID group,
                                   const MatchObjectDefinition& keyDefinition) {
    Cell& cell = place.Anchor();
    cell.KeyedFogGroupId = group;
    cell.IsKeyhole = true;
    cell.KeyObjectDefinition = &keyDefinition;
    CreateSilhoutte(place);
}

void CloudDungeon::CreateSilhoutte(const MetaCell& place) {
    Cell& cell = place.Anchor();
    DrawnObject* silhouette = DrawnObject::Create(cell.KeyObjectDefinition->Prefab());
    if (!silhouette) return;
    silhouette->SetRootPosition(place.Center());
    silhouette->InitAsKeyhole();
    cell.KeyObjectSilhoutte = &silhouette->Object().AddComponent<Component_KeyObject>();
    if (cell.Dead()) cell.KeyObjectSilhoutte->MakeDead();
}

bool CloudDungeon::FitsKeyhole(const DrawnObject& possibleKey, const Cell& keyholeCell) {
    return possibleKey.Definition == keyholeCell.KeyObjectDefinition;
}

void CloudDungeon::UnlockCloudDungeon(FogGroupID group) {
    Component_FogArea* area = Board::Instance()->m_fogMap->FindArea(group);
    if (!area || !IsCloudDungeonFogId(group)) return;
    area->Unfog();
    Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_ChestUnlock, area->Object().Position());
    Cell* keyhole = FindKeyholeCellForFogId(group);
    if (!keyhole) return;
    if (const DrawnObject* key = keyhole->Occupant()) {
        Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_KeyholeUnlock,
                                    key->DrawnObjectPosition());
    }
    keyhole->Unlock();
}

bool CloudDungeon::IsThereAnyCellWithFogAndDead() {
    const Board& board = *Board::Instance();
    bool found = false;
    board.Map().Death.Enumerate([&](QLIndex cell, const TiledTile* tile) {
        found = found || (tile && tile->DeadLevelValue != 0 && board.m_fogMap->FoggedAt(cell.x, cell.y));
    });
    return found;
}

}  // namespace Quorlan::Velmora
