#include "levels/MapData.h"

#include "board/DeadLevel.h"
#include "engine/scene/SceneObject.h"
#include "foundation/LoadedXmlData.h"
#include "levels/TilesetManager.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

/// Land has room for four tiles and one without meaning; Things adds a sheet row to a tile of the file.
class MapDataTest : public GameTest {
  protected:
    MapDataTest() {
        ProvidePrefabs({"Grass", "Flower", "Rose"});
        ProvideTileset("Land", R"(<tile id="0"><properties><property name="prefab" value="Grass"/>
            </properties></tile><tile id="1"><properties><property name="IsFiller" value="x"/></properties></tile>
            <tile id="3"><properties><property name="Fog" value="Key_B"/></properties></tile>)");
        ProvideSheet("_Data_Tiles_Land",
                     "Num Columns: 6\nTile ID\nDead Level\nDead Saturation\nDead Brightness\nDead HP\n"
                     "Revival Score\nROW:1\nd:2\nd:4\nd:0.5\nd:0.7\nd:30\nd:80\n");
        ProvideTileset("Things", R"(<tile id="0"><properties><property name="prefab" value="Flower"/>
            </properties></tile>)");
        ProvideSheet("_Data_Tiles_Things", "Num Columns: 2\nTile ID\nPrefab\n");
    }

    void ProvideTileset(const std::string& name, const std::string& tiles) {
        ProvideFile("maps/Levels", name + ".tsx",
                    R"(<tileset tilewidth="8" tileheight="8"><image width="17" height="16"/>)" + tiles +
                        "</tileset>");
    }

    static std::string Layer(const std::string& name, int width, int height, const std::vector<int>& gids) {
        std::string text = "<layer name=\"" + name + "\" width=\"" + std::to_string(width) + "\" height=\"" +
                           std::to_string(height) + "\"><data>";
        for (const int gid : gids) text += "<tile gid=\"" + std::to_string(gid) + "\"/>";
        return text + "</data></layer>";
    }

    MapData Load(const std::string& layers, const std::vector<std::string>& additive = {},
                 const std::string& name = "Map", int firstThing = 5) {
        ProvideFile("maps/Levels", name + ".tmx",
                    R"(<map><tileset firstgid="1" source="x/Land.tsx"/><tileset firstgid=")" +
                        std::to_string(firstThing) + R"(" source="Things.tsx"/>)" + layers + "</map>");
        return MapData(LoadedXmlData("Levels/" + name), additive);
    }

    static std::string PrefabAt(const MapData::Tiles& tiles, int x, int y) {
        const TiledTile* tile = tiles.Get({x, y});
        return tile && tile->Prefab ? tile->Prefab->TemplateName() : "";
    }
};

TEST_F(MapDataTest, LayersStartWithTheirTopRow) {
    const MapData map =
        Load(Layer("Ground", 2, 3, {1, 0, 0, 2, 1, 1}) + Layer("Entities", 2, 3, {0, 0, 0, 0, 0, 5}) +
             Layer("Death", 2, 3, {3, 0, 0, 0, 0, 0}) + Layer("Keys", 2, 3, {0, 4, 0, 0, 0, 0}) +
             R"(<layer name="Fog" width="2" height="3"><data>encoded</data></layer>)");
    EXPECT_EQ(map.m_widthInCells, 2);
    EXPECT_EQ(map.m_heightInCells, 3);
    EXPECT_EQ(PrefabAt(map.Ground, 0, 2), "Grass");
    EXPECT_EQ(map.Ground.Get({1, 2}), nullptr);
    EXPECT_EQ(map.Ground.Get({1, 1}), nullptr) << "a filler";
    EXPECT_EQ(PrefabAt(map.Entities, 1, 0), "Flower");
    EXPECT_EQ(map.Death.Get({0, 2})->DeadLevelValue, 4);
    EXPECT_EQ(map.Keyholes.Get({1, 2})->FogGroup, FogGroupID::Key_B);
}

TEST_F(MapDataTest, TheTileSheetDefinesDeadLand) {
    Load(Layer("Ground", 1, 1, {1}));
    ASSERT_EQ(DeadLevelTable::LowToHighDeadLevels.size(), 1u);
    const DeadLevel& level = *DeadLevelTable::LowToHighDeadLevels[0];
    EXPECT_EQ(level.Level, 4);
    EXPECT_EQ(level.HP, 30);
    EXPECT_EQ(level.RevivalScore, 80);
    EXPECT_EQ(DeadLevel::s_MaxDeadLevel, 4);
}

TEST_F(MapDataTest, EachMapNumbersTheTilesItsOwnWay) {
    const MapData first = Load(Layer("Entities", 1, 1, {5}));
    const MapData second = Load(Layer("Entities", 1, 1, {40}), {}, "Second", 40);
    EXPECT_EQ(first.Entities.Get({0, 0}), second.Entities.Get({0, 0}));
}

TEST_F(MapDataTest, AdditiveMapsFillWhatIsEmpty) {
    Load(Layer("Ground", 2, 1, {1, 1}) + Layer("Entities", 2, 1, {0, 5}), {}, "More");
    const MapData map = Load(Layer("Ground", 2, 1, {1, 0}), {"", "Levels/More", "Levels/None"});
    EXPECT_EQ(PrefabAt(map.Ground, 1, 0), "Grass");
    EXPECT_EQ(PrefabAt(map.Entities, 1, 0), "Flower");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("on the Ground layer at location (0, 0)"),
                                          "Could not find resource with name: Levels/None"));
}

TEST_F(MapDataTest, WhatIsWrongIsReportedAndLeftOut) {
    const MapData map = Load(Layer("Ground", 2, 1, {9, 1}) + Layer("Death", 1, 2, {3, 3}));
    EXPECT_EQ(map.Ground.Get({0, 0}), nullptr);
    EXPECT_EQ(PrefabAt(map.Ground, 1, 0), "Grass");
    EXPECT_EQ(map.Death.Get({0, 0})->DeadLevelValue, 4);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("could not find a tile with the global ID: 9"),
                                          HasSubstr("For map layer: Ground at cell [0, 0]"),
                                          HasSubstr("Mismatch sizes: (1, 2) != (2, 1)")));
}

TEST_F(MapDataTest, AMapWithoutOneOfItsTileSetsIsNone) {
    ProvideTileset("Things", R"(<tile id="0"/>)");
    EXPECT_THROW(Load(Layer("Ground", 1, 1, {1})), std::runtime_error);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Levels/Things\nTile 0 has no properties.")));
}

TEST_F(MapDataTest, ATileOutsideThePictureIsToldWithTheWayOut) {
    ProvideTileset("Things", R"(<tile id="4"><properties><property name="prefab" value="Flower"/>
        </properties></tile>)");
    Load(Layer("Ground", 1, 1, {1}));
    EXPECT_THAT(TakeErrors(),
                ElementsAre(AllOf(HasSubstr("Tile 4 of the tile set Things"), HasSubstr("has 4 fields"),
                                  HasSubstr("\"height\" of <image> in Things.tsx"))));
}

TEST_F(MapDataTest, TheSheetsTemplateWinsAfterAReport) {
    ProvideSheet("_Data_Tiles_Things", "Num Columns: 2\nTile ID\nPrefab\nROW:1\nd:0\nd:Rose\n");
    EXPECT_EQ(PrefabAt(Load(Layer("Entities", 1, 1, {5})).Entities, 0, 0), "Rose");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("should only be set in one. Prefab: Flower")));
}

}  // namespace
}  // namespace Quorlan::Velmora
