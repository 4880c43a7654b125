#include "board/Board.h"
#include "board/FogMap.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/MatchObjectDefinition.h"
#include "fx/ObjectAnim.h"
#include "levels/Level.h"
#include "save/SaveData_Level.h"

namespace Quorlan::Velmora {

void Board::CreateFog() {
    const SaveData_Level* saved = SaveData_Level::CurrentLoadedData.get();
    m_fogMap = std::make_unique<FogMap>(Map(), m_ownerLevel->Data(), CellsThatHadSaveDataWithLastLoad,
                                        saved ? &saved->m_boardData.m_fogMapData : nullptr);
    m_fogMap->FinishInitialization();
}

void Board::LoadCellDuringGameplay_Unfogged(int x, int y) {
    for (const MapTileLayerID layer :
         {MapTileLayerID::Ground, MapTileLayerID::Death, MapTileLayerID::Entities}) {
        LoadCellFromMapData(Map().Layer(layer).Get({x, y}), x, y, layer);
    }
    SetCellDirectionalLinks_PlusNeighbors(x, y);
    ObjectAnim::PlayCellAppears(x, y);
}

std::vector<IntCoordinate2D> Board::Fog_PreLoadCellEntity_GetDependentCellCoords(int x, int y) const {
    const TiledTile* tile = Map().Entities.Get({x, y});
    const auto* thing =
        tile && tile->Prefab ? MatchObjectDefinition::Find(tile->Prefab->TemplateName()) : nullptr;
    if (!thing || !thing->RequiresCellPlacement) return {};
    std::vector<IntCoordinate2D> others;
    for (int right = 0; right < thing->WidthInTiles; ++right) {
        for (int up = 0; up < thing->HeightInTiles; ++up) {
            if (!InBounds(x + right, y + up)) {
                Engine::DeveloperErrors::Report(
                    "It appears that a multitile object is extending beyond the board. Obj: " +
                    thing->PrefabName + ", at (" + std::to_string(x) + ", " + std::to_string(y) + ")");
                return {};
            }
            if (right > 0 || up > 0) others.push_back({x + right, y + up});
        }
    }
    return others;
}

}  // namespace Quorlan::Velmora
