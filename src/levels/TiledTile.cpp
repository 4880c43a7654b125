#include "levels/TiledTile.h"

#include <stdexcept>

#include "board/DeadLevel.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/XmlDataItem.h"

namespace Quorlan::Velmora {

TiledTile::TiledTile(const XmlDataItem& tileElement) : ID(tileElement.AttributeInt32("id")) {
    const XmlDataItem* properties = tileElement.GetFirstElementWithName("properties");
    if (!properties) throw std::runtime_error("Tile " + std::to_string(ID) + " has no properties.");
    const std::list<XmlDataItem>* list = properties->DataItems.Find("property");
    if (!list) return;
    for (const XmlDataItem& property : *list) {
        StorePropertyFromXML(property.Attribute("name"), property.Attribute("value"));
    }
}

TiledTile::TiledTile(const ExcelRow& row) {
    StorePropertiesFromSpreadsheetData(row);
}

void TiledTile::StorePropertyFromXML(std::string_view name, const std::string& value) {
    if (name == "prefab") {
        Prefab = PrefabDB::GetPrefab(value);
    } else if (name == "IsFiller") {
        IsFiller = true;
    } else if (name == "cameraStart") {
        IsStartingCameraLocation = true;
    } else if (name == "Fog" || name == "KeyObject") {
        FogGroup = Globals::GetEnumValue<FogGroupID>(value);
    } else {
        Engine::DeveloperErrors::Report("Unhandled property in TMX tile: " + std::string(name));
    }
}

void TiledTile::StorePropertiesFromSpreadsheetData(const ExcelRow& row) {
    if (ID == k_TILE_ID_NOT_SET) ID = row["Tile ID"].Int32();
    if (row.HasColumn("Prefab")) {
        if (Prefab) {
            Engine::DeveloperErrors::Report(
                "Prefab data set in both tileset XML and Spreadsheet data. It should only be set in one. "
                "Prefab: " +
                Prefab->TemplateName());
        }
        if (row.HasValue("Prefab")) Prefab = PrefabDB::GetPrefab(row["Prefab"].String());
    }
    if (!row.ReadIfColumn("Dead Level", DeadLevelValue) || DeadLevelValue < 1) return;
    DeadLevelTable::AddDeadLevel(DeadLevelValue, row["Dead HP"].Int32(), row["Dead Saturation"].Float(),
                                 row["Dead Brightness"].Float(), row["Revival Score"].Int32());
}

}  // namespace Quorlan::Velmora
