#include "levels/TilesetManager.h"

#include <stdexcept>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/LoadedXmlData.h"

namespace Quorlan::Velmora {

namespace {

std::unique_ptr<TilesetManager> s_instance;

const StaticState::Registration s_resetTilesetManager(StaticState::Lifetime::Process, "TilesetManager",
                                                      [] { s_instance.reset(); });

const XmlDataItem& FirstChild(const XmlDataItem& item, std::string_view name) {
    const XmlDataItem* child = item.GetFirstElementWithName(name);
    if (!child) throw std::runtime_error("There is no element \"" + std::string(name) + "\".");
    return *child;
}

}  // namespace

// --- one tile set ---

std::unique_ptr<TiledTileset> TiledTileset::Load(const std::string& tilesetResourceName) {
    const std::string path = "Levels/" + tilesetResourceName;
    try {
        std::unique_ptr<TiledTileset> tileset(new TiledTileset(tilesetResourceName));
        tileset->ParseXmlTilesetData(path);
        tileset->CheckForAdditionalDataInSpreadsheets();
        tileset->ReportTilesOutsideThePicture();
        return tileset;
    } catch (const std::exception& error) {
        Engine::DeveloperErrors::Report("Error trying to load TiledTileset file: \n" + path + "\n" +
                                        error.what());
        return nullptr;
    }
}

TiledTileset::TiledTileset(const std::string& name) : ID(name) {}

void TiledTileset::ParseXmlTilesetData(const std::string& path) {
    const LoadedXmlData file(path);
    const XmlDataItem& tileset = FirstChild(file.Data(), "tileset");
    const XmlDataItem& image = FirstChild(tileset, "image");
    const std::int32_t tileWidth = tileset.AttributeInt32("tilewidth");
    const std::int32_t tileHeight = tileset.AttributeInt32("tileheight");
    if (tileWidth < 1 || tileHeight < 1) throw std::runtime_error("Its tiles have no size.");
    NumTileSlots =
        (image.AttributeInt32("height") / tileHeight) * (image.AttributeInt32("width") / tileWidth);
    const std::list<XmlDataItem>* tiles = tileset.DataItems.Find("tile");
    if (!tiles) return;
    for (const XmlDataItem& element : *tiles) {
        const TiledTile tile(element);
        Tiles.Add(tile.ID, tile);
    }
}

void TiledTileset::CheckForAdditionalDataInSpreadsheets() {
    for (const ExcelRow& row : ExcelTextDatabase({k_DataResourceFileName + ID}).Rows) {
        if (!row.HasValue("Tile ID")) continue;
        if (TiledTile* tile = Tiles.Find(row["Tile ID"].Int32())) {
            tile->StorePropertiesFromSpreadsheetData(row);
        } else {
            const TiledTile added(row);
            Tiles.Add(added.ID, added);
        }
    }
}

void TiledTileset::ReportTilesOutsideThePicture() const {
    for (const auto& [id, tile] : Tiles) {
        if (id < NumTileSlots) continue;
        Engine::DeveloperErrors::Report(
            "Tile " + std::to_string(id) + " of the tile set " + ID +
            " lies outside its picture, which has " + std::to_string(NumTileSlots) +
            " fields, so no map can use it. Make the picture higher, and the \"height\" of <image> in " + ID +
            ".tsx.");
    }
}

const TiledTile* TiledTileset::Tile(std::int32_t localID) const {
    if (const TiledTile* tile = Tiles.Find(localID)) return tile;
    Engine::DeveloperErrors::Report(
        "Trying to access tile ID [" + std::to_string(localID) +
        "] that doesn't exist in the tileset: " + ID +
        "\nIs there a multi-tile object that doesn't have its additional cells set to IsFiller? They need an "
        "IsFiller property (mark 'x' in value).\nOr maybe you deleted a tile from a tileset that this map is "
        "still trying to use.");
    return nullptr;
}

// --- all of them ---

TilesetManager& TilesetManager::Instance() {
    if (!s_instance) s_instance.reset(new TilesetManager);
    return *s_instance;
}

const TiledTileset* TilesetManager::GetTileset(std::string_view resourceName) {
    if (const auto* known = Tilesets.Find(resourceName)) return known->get();
    std::unique_ptr<TiledTileset> tileset = TiledTileset::Load(std::string(resourceName));
    if (!tileset) return nullptr;
    const TiledTileset* loaded = tileset.get();
    Tilesets.Add(resourceName, std::move(tileset));
    return loaded;
}

void TilesetManager::CalibrateGIDsForCurrentLevel(FirstGIDs tilesetToFirstGID) {
    m_tilesetToFirstGIDMap = std::move(tilesetToFirstGID);
}

const TiledTile* TilesetManager::GetTile(std::int32_t globalTileID) const {
    for (const auto& [name, tileset] : Tilesets) {
        const std::int32_t* first = m_tilesetToFirstGIDMap.Find(tileset.get());
        if (!first || globalTileID < *first) continue;
        const std::int32_t localID = globalTileID - *first;
        if (localID < tileset->NumTileSlots && tileset->HasTile(localID)) return tileset->Tile(localID);
    }
    Engine::DeveloperErrors::Report("TilesetManager.GetTile() could not find a tile with the global ID: " +
                                    std::to_string(globalTileID) + " for the requested level.");
    return nullptr;
}

}  // namespace Quorlan::Velmora
