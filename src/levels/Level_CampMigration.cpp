#include "board/Board.h"
#include "engine/core/Log.h"
#include "levels/Level.h"
#include "levels/MapData.h"
#include "levels/TiledTile.h"
#include "save/SaveData_Level.h"

namespace Quorlan::Velmora {

void Level::MigrateCampForPremiumLand(SaveData_Level& record, const MapData& map) {
    constexpr std::int32_t k_heightBeforePremiumLand = 25;
    auto& fog = record.m_boardData.m_fogMapData.m_fogGroupIDMap;
    const std::int32_t newRows = map.m_heightInCells - k_heightBeforePremiumLand;
    if (fog.empty() || fog[0].size() != k_heightBeforePremiumLand || newRows <= 0) return;

    for (std::int32_t x = 0; x < std::ssize(fog); ++x) {
        std::vector<FogGroupID> column(static_cast<std::size_t>(newRows), FogGroupID::NONE);
        for (std::int32_t y = 0; y < newRows && x < map.m_widthInCells; ++y) {
            const TiledTile* tile = map.Fog.Get({x, y});
            if (tile) column[static_cast<std::size_t>(y)] = tile->FogGroup;
        }
        auto& saved = fog[static_cast<std::size_t>(x)];
        saved.insert(saved.begin(), column.begin(), column.end());
    }
    for (SaveData_Cell& cell : record.m_boardData.m_cellsData) cell.m_yIndex += newRows;
    const Engine::Vec2 offset =
        Board::MapGridToWorld(0, static_cast<float>(newRows)) - Board::MapGridToWorld(0, 0);
    for (SaveData_DrawnObject& object : record.m_drawnObjectsData) {
        if (object.m_position) *object.m_position += Engine::Vec3(offset);
    }
    Engine::Log::Info("Migrated old camp data for premium land");
}

}  // namespace Quorlan::Velmora
