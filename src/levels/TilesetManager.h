#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "foundation/UberDictionary.h"
#include "levels/TiledTile.h"

namespace Quorlan::Velmora {

/// The tiles of one tile-set file and of the data sheet that belongs to it.
class TiledTileset {
  public:
    static constexpr const char* k_DataResourceFileName = "_Data_Tiles_";

    /// The file's name: "Land".
    std::string ID;
    /// By local id. Positions of the picture without properties and without a row have no tile.
    UberDictionary<std::int32_t, TiledTile> Tiles{"Tiles", "TiledTileset"};
    /// How many tiles the picture has room for.
    std::int32_t NumTileSlots = 0;

    /// None, with a report, when the file is missing or wrong.
    static std::unique_ptr<TiledTileset> Load(const std::string& tilesetResourceName);

    bool HasTile(std::int32_t localID) const { return Tiles.ContainsKey(localID); }
    /// A missing tile is reported and gives none.
    const TiledTile* Tile(std::int32_t localID) const;

  private:
    explicit TiledTileset(const std::string& name);
    void ParseXmlTilesetData(const std::string& path);
    void CheckForAdditionalDataInSpreadsheets();
    /// Numbers past the picture's last field would pass for the next tile set's.
    void ReportTilesOutsideThePicture() const;
};

/// Keeps every tile set that was ever used, and knows how the map that was read last numbers their tiles.
class TilesetManager {
  public:
    using FirstGIDs = UberDictionary<const TiledTileset*, std::int32_t>;

    static TilesetManager& Instance();

    /// Loads it on first use; none, with a report, when that fails.
    const TiledTileset* GetTileset(std::string_view resourceName);
    void CalibrateGIDsForCurrentLevel(FirstGIDs tilesetToFirstGID);
    /// The tile of a number in the current map; a missing one is reported and gives none.
    const TiledTile* GetTile(std::int32_t globalTileID) const;

  private:
    TilesetManager() = default;

    UberDictionary<std::string, std::unique_ptr<TiledTileset>> Tilesets{"Tilesets", "TilesetManager"};
    FirstGIDs m_tilesetToFirstGIDMap{"tilesetToFirstGIDMap", "TilesetManager"};
};

}  // namespace Quorlan::Velmora
