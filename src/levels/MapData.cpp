#include "levels/MapData.h"

#include <stdexcept>

#include "engine/core/DeveloperErrors.h"
#include "foundation/Globals.h"
#include "foundation/LoadedXmlData.h"
#include "levels/TilesetManager.h"

namespace Quorlan::Velmora {

namespace {

using Engine::DeveloperErrors::Report;

const std::list<XmlDataItem>& Children(const XmlDataItem& item, std::string_view name) {
    static const std::list<XmlDataItem> none;
    const std::list<XmlDataItem>* found = item.DataItems.Find(name);
    return found ? *found : none;
}

/// "../tiles/Land.tsx" is the tile set "Land".
std::string TilesetName(const std::string& source) {
    const std::string file = source.substr(source.rfind('/') + 1);
    return file.substr(0, file.rfind('.'));
}

}  // namespace

MapData::MapData(const LoadedXmlData& xmlData, const std::vector<std::string>& additiveMapResourceNames) {
    ParseXmlLevelData(xmlData.Data());
    TryMergeAdditiveMapData(additiveMapResourceNames);
}

MapData::Tiles& MapData::Layer(MapTileLayerID layer) {
    switch (layer) {
        case MapTileLayerID::Ground:
            return Ground;
        case MapTileLayerID::Death:
            return Death;
        case MapTileLayerID::Entities:
            return Entities;
        case MapTileLayerID::Fog:
            return Fog;
        case MapTileLayerID::Keys:
            break;
    }
    return Keyholes;
}

void MapData::ParseXmlLevelData(const XmlDataItem& file) {
    const XmlDataItem* map = file.GetFirstElementWithName("map");
    if (!map) throw std::runtime_error("This is no tile map.");
    TilesetManager::FirstGIDs firstGIDs("tilesetToFirstGIDMap", "ParseXmlLevelData");
    for (const XmlDataItem& element : Children(*map, "tileset")) {
        const std::string name = TilesetName(element.Attribute("source"));
        const TiledTileset* tileset = TilesetManager::Instance().GetTileset(name);
        if (!tileset) throw std::runtime_error("The map needs the tile set " + name + ".");
        firstGIDs.Add(tileset, element.AttributeInt32("firstgid"));
    }
    TilesetManager::Instance().CalibrateGIDsForCurrentLevel(std::move(firstGIDs));
    for (const XmlDataItem& element : Children(*map, "layer")) ParseXmlMapLayer(element);
}

void MapData::ParseXmlMapLayer(const XmlDataItem& element) {
    const auto layer = Globals::GetEnumValue<MapTileLayerID>(element.Attribute("name"));
    const QLIndex size{element.AttributeInt32("width"), element.AttributeInt32("height")};
    VerifyDimensionsAndArrays(size);
    const XmlDataItem* data = element.GetFirstElementWithName("data");
    if (!data) return;
    // The file starts with the top row.
    QLIndex cell{0, size.y - 1};
    for (const XmlDataItem& tile : Children(*data, "tile")) {
        Layer(layer).Set(cell, FindTile(tile.AttributeInt32("gid"), layer, cell));
        if (++cell.x >= size.x) cell = {0, cell.y - 1};
    }
}

void MapData::VerifyDimensionsAndArrays(QLIndex size) {
    if (!m_arraysInitialized) {
        m_arraysInitialized = true;
        m_widthInCells = size.x;
        m_heightInCells = size.y;
        for (const MapTileLayerID layer : k_layers) Layer(layer) = Tiles(size);
    } else if (size != Ground.Dimensions()) {
        Report(
            "Found a layer size mismatch. We expect that all layers cover the entire map. Mismatch sizes: " +
            size.ToString() + " != " + Ground.Dimensions().ToString());
    }
}

const TiledTile* MapData::FindTile(std::int32_t globalTileID, MapTileLayerID layer, QLIndex cell) const {
    if (globalTileID == k_NO_TILE) return nullptr;
    const TiledTile* tile = TilesetManager::Instance().GetTile(globalTileID);
    if (tile) return tile->IsFiller ? nullptr : tile;
    Report(
        "Trying to access tile ID [" + std::to_string(globalTileID) +
        "] that doesn't exist. For map layer: " + EnumText::Of(layer) + " at cell [" +
        std::to_string(cell.x) + ", " + std::to_string(cell.y) +
        "]\nIs there a multi-tile object that doesn't have its additional cells set to IsFiller? They need "
        "an IsFiller property (mark 'x' in value).\nOr maybe you deleted a tile from a tileset that this "
        "map is still trying to use.");
    return nullptr;
}

void MapData::TryMergeAdditiveMapData(const std::vector<std::string>& resourceNames) {
    for (const std::string& name : resourceNames) {
        if (name.empty()) continue;
        const LoadedXmlData file(name);
        if (!file.HadLoadError) AdditiveMergeFrom(MapData(file), name);
    }
}

void MapData::AdditiveMergeFrom(const MapData& additive, const std::string& name) {
    if (additive.Ground.Dimensions() != Ground.Dimensions()) {
        Report("Error loading additive map file " + name + ". Dimensions of + " +
               additive.Ground.Dimensions().ToString() + " do not match base map file dimensions of + " +
               Ground.Dimensions().ToString());
    }
    for (const MapTileLayerID layer : k_layers) {
        Tiles& tiles = Layer(layer);
        additive.Layer(layer).Enumerate([&](QLIndex cell, const TiledTile* tile) {
            if (!tile) return;
            if (tiles.Get(cell)) {
                Report("Additive map " + name +
                       " has a tile that conflicts with a tile in the destination on the " +
                       EnumText::Of(layer) + " layer at location " + cell.ToString());
            } else {
                tiles.Set(cell, tile);
            }
        });
    }
}

}  // namespace Quorlan::Velmora
