#include "board/Board.h"
#include "board/FogMap.h"
#include "economy/ShopSaveManager.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/Globals.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/ObjectAnim.h"
#include "save/SaveData_Level.h"

namespace Quorlan::Velmora {

void Board::CreateFog() {
    const SaveData_Level* saved = SaveData_Level::CurrentLoadedData.get();
    m_fogMap = std::make_unique<FogMap>(Map(), m_ownerLevel->Data(), CellsThatHadSaveDataWithLastLoad,
                                        saved ? &saved->m_boardData.m_fogMapData : nullptr);
    m_fogMap->FinishInitialization();
    if (saved) RestoreBoughtLand(saved->m_boardData.m_fogMapData);
}

void Board::RestoreBoughtLand(const SaveData_FogMap& savedFog) const {
    // Only what is bought can clear this fog, so a camp that had some and has none left owns the land.
    const auto hasFog = [](const TiledTile* tile) { return tile && tile->FogGroup == FogGroupID::N3; };
    bool isOnMap = false;
    Map().Fog.Enumerate([&](QLIndex, const TiledTile* tile) { isOnMap = isOnMap || hasFog(tile); });
    if (!m_ownerLevel->Data().IsAHomeArea || savedFog.m_fogGroupIDMap.empty() || !isOnMap) return;
    if (m_fogMap->FindArea(FogGroupID::N3) || ShopSaveManager::HasPremiumLand("premium_land_2")) return;
    Globals::LogDebugMessage("[PLAND2] Premium land 2 is unlocked but purchase not persisted. Fixing..");
    ShopSaveManager::PremiumLandPurchased("premium_land_2");
}

void Board::LoadCellDuringGameplay_Unfogged(int x, int y) {
    const bool isAlive = Map().Ground.Get({x, y}) && !Map().Death.Get({x, y});
    if (isAlive) TryRemoveLevelDyingVFX();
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
