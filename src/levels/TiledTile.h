#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "foundation/FogGroupID.h"
#include "foundation/ObjectTemplate.h"

namespace Quorlan::Velmora {

class ExcelRow;
class XmlDataItem;

/// One kind of tile, shared by all maps that are painted with it.
struct TiledTile {
    static constexpr std::int32_t k_TILE_ID_NOT_SET = -1;

    /// Covered by a large object that stands in a cell beside it; never enters a map.
    bool IsFiller = false;
    std::int32_t ID = k_TILE_ID_NOT_SET;
    ObjectTemplate Prefab = nullptr;
    /// 0 is living land.
    std::int32_t DeadLevelValue = 0;
    /// What hides the cell or, on the keys layer, what the key opens.
    FogGroupID FogGroup = FogGroupID::NONE;
    bool IsStartingCameraLocation = false;

    TiledTile() = default;
    explicit TiledTile(const XmlDataItem& tileElement);
    explicit TiledTile(const ExcelRow& row);

    void StorePropertyFromXML(std::string_view name, const std::string& value);
    /// Also makes the tile's dead level known to the game.
    void StorePropertiesFromSpreadsheetData(const ExcelRow& row);
};

}  // namespace Quorlan::Velmora
