#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "foundation/QLGrid.h"
#include "levels/TiledTile.h"

namespace Quorlan::Velmora {

class LoadedXmlData;
class XmlDataItem;

enum class MapTileLayerID { Ground, Death, Entities, Fog, Keys };

/// A tile map: for every cell the tile that each layer has there, or none.
class MapData {
  public:
    using Tiles = QLGrid<const TiledTile*>;

    static constexpr std::int32_t k_NO_TILE = 0;
    static constexpr std::array k_layers{MapTileLayerID::Fog, MapTileLayerID::Entities, MapTileLayerID::Death,
                                         MapTileLayerID::Ground, MapTileLayerID::Keys};

    std::int32_t m_widthInCells = 0;
    std::int32_t m_heightInCells = 0;
    Tiles Ground;
    Tiles Death;
    Tiles Entities;
    Tiles Fog;
    Tiles Keyholes;

    /// An empty map.
    MapData(int width, int height) { VerifyDimensionsAndArrays({width, height}); }
    /// Additive maps fill what this one leaves empty. Throws when a tile set can't be loaded or the file is
    /// no map.
    explicit MapData(const LoadedXmlData& xmlData,
                     const std::vector<std::string>& additiveMapResourceNames = {});

    Tiles& Layer(MapTileLayerID layer);
    const Tiles& Layer(MapTileLayerID layer) const { return const_cast<MapData*>(this)->Layer(layer); }

  private:
    void ParseXmlLevelData(const XmlDataItem& file);
    void ParseXmlMapLayer(const XmlDataItem& element);
    void VerifyDimensionsAndArrays(QLIndex size);
    const TiledTile* FindTile(std::int32_t globalTileID, MapTileLayerID layer, QLIndex cell) const;
    void TryMergeAdditiveMapData(const std::vector<std::string>& resourceNames);
    void AdditiveMergeFrom(const MapData& additive, const std::string& name);

    bool m_arraysInitialized = false;
};

}  // namespace Quorlan::Velmora
