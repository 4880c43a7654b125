#pragma once

#include <memory>
#include <string>
#include <vector>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "engine/EngineTypes.h"
#include "foundation/LoadedXmlData.h"
#include "foundation/MatchObjectDefinition.h"
#include "game/GameTypes.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/MapData.h"
#include "objects/DrawnObject.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {

/// Boards drawn as text, the top row first: "." is land, "1" to "9" dead land, "_" sticky land, a space a
/// hole.
class BoardTest : public GameTest {
  protected:
    static constexpr int k_deadHP = 10;
    static constexpr int k_revivalScore = 20;

    BoardTest() {
        Engine::RegisterEngineTypes();
        RegisterGameTypes();
        Engine::Templates::LoadText(R"({
            "Board": {"components": {"Board": {}}, "children": {"Interface": {"components": {"Panel": {}}}}},
            "Ground": {"components": {"SpriteRenderer": {}, "Cell": {}}},
            "Sticky": {"extends": "Ground", "components": {"Cell": {"IsSticky": true}}},
            "Thing": {"components": {"SpriteRenderer": {}, "DrawnObject": {}}}})",
                                    "test");
        ProvidePrefabs({"ParticleRoot_TileDeadened", "ParticleRoot_TileRestored", "ParticleRoot_LevelIsDying",
                        "ParticleRoot_LifeParticleHit", "NGUI_InWorld_ProgressMeter_HealLand",
                        "ParticleRoot_TileDeadeningInProgress"});
        ProvideFile("maps/Levels", "Land.tsx", R"(<tileset tilewidth="8" tileheight="8">
            <image width="96" height="8"/>
            <tile id="0"><properties><property name="prefab" value="Ground"/></properties></tile>
            <tile id="1"><properties><property name="prefab" value="Sticky"/></properties></tile></tileset>)");
        std::string grades =
            "Num Columns: 6\nTile ID\nDead Level\nDead Saturation\nDead Brightness\nDead HP\nRevival Score\n";
        for (int grade = 1; grade <= 3; ++grade) {
            grades += "ROW:1\nd:" + std::to_string(grade + 1) + "\nd:" + std::to_string(grade) +
                      "\nd:0.5\nd:0.5\nd:" + std::to_string(grade * k_deadHP) +
                      "\nd:" + std::to_string(k_revivalScore) + "\n";
        }
        ProvideSheet("_Data_Tiles_Land", grades);
    }

    Board& MakeBoard(const std::vector<std::string>& rows) {
        std::string ground, death;
        for (const std::string& row : rows) {
            for (const char letter : row) {
                const bool isDead = letter >= '1' && letter <= '9';
                ground += Tile(letter == ' ' ? 0 : letter == '_' ? 2 : 1);
                death += Tile(isDead ? letter - '0' + 2 : 0);
            }
        }
        const std::string size = "\" width=\"" + std::to_string(rows[0].size()) + "\" height=\"" +
                                 std::to_string(rows.size()) + "\"><data>";
        ProvideFile("maps/Levels", "Test.tmx",
                    R"(<map><tileset firstgid="1" source="Land.tsx"/><layer name="Ground)" + size + ground +
                        R"(</data></layer><layer name="Death)" + size + death + "</data></layer></map>");
        Board& board = *Engine::Templates::Create("Board")->GetComponent<Board>();
        board.LoadNewBoard(m_level, MapData(LoadedXmlData("Levels/Test")));
        return board;
    }

    /// A kind of thing; the same name gives the same kind.
    static MatchObjectDefinition& Kind(const std::string& name, int width = 1, int height = 1) {
        if (MatchObjectDefinition* known = MatchObjectDefinition::Find(name)) return *known;
        Engine::Templates::LoadText("{\"" + name + R"(": {"extends": "Thing"}})", "test");
        auto kind = std::make_unique<MatchObjectDefinition>();
        kind->PrefabName = kind->EnglishName = name;
        kind->WidthInTiles = width;
        kind->HeightInTiles = height;
        kind->Draggable = true;
        MatchObjectDefinition::AddDefinitionToDictionary(std::move(kind));
        return *MatchObjectDefinition::Find(name);
    }
    static DrawnObject& Put(const MatchObjectDefinition& kind, int x, int y) {
        MetaCell place(x, y, kind.WidthInTiles, kind.HeightInTiles);
        return *kind.CreateInMetaCell(place);
    }
    static DrawnObject& Put(const std::string& kind, int x, int y) { return Put(Kind(kind), x, y); }

    LevelData m_levelData;
    Level m_level{"Level_Test", m_levelData};

  private:
    static std::string Tile(int gid) { return "<tile gid=\"" + std::to_string(gid) + "\"/>"; }
};

}  // namespace Quorlan::Velmora
