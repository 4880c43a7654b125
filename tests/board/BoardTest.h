#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "engine/EngineTypes.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/MapData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "start/GameTypes.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {

/// Boards drawn as text, the top row first: "." is land, "1" to "3" dead land, "_" sticky land, a space a
/// hole, and a letter land with a thing of that kind.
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
                        "ParticleRoot_LifeParticleHit", "NGUI_InWorld_ProgressMeter_HealLand"});
        for (int grade = 1; grade <= 3; ++grade) {
            Component_FilledWithDeath::AddDeadLevel(grade, grade * k_deadHP, 0.5f, 0.5f, k_revivalScore);
        }
        m_ground.Prefab = Engine::Templates::Look("Ground");
        m_sticky.Prefab = Engine::Templates::Look("Sticky");
    }

    Board& MakeBoard(const std::vector<std::string>& rows) {
        const int height = static_cast<int>(rows.size());
        MapData map(static_cast<int>(rows[0].size()), height);
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < map.m_widthInCells; ++x) SetCell(map, {x, y}, rows[height - 1 - y][x]);
        }
        Board& board = *Engine::Templates::Create("Board")->GetComponent<Board>();
        board.LoadNewBoard(m_level, std::move(map));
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
    void SetCell(MapData& map, QLIndex cell, char letter) {
        if (letter == ' ') return;
        map.Ground.Set(cell, letter == '_' ? &m_sticky : &m_ground);
        if (letter >= '1' && letter <= '3') {
            TiledTile& dead = m_otherTiles.emplace_back();
            dead.DeadLevelValue = letter - '0';
            map.Death.Set(cell, &dead);
        } else if (letter >= 'A' && letter <= 'Z') {
            TiledTile& thing = m_otherTiles.emplace_back();
            thing.Prefab = Engine::Templates::Look(Kind(std::string(1, letter)).PrefabName);
            map.Entities.Set(cell, &thing);
        }
    }

    TiledTile m_ground;
    TiledTile m_sticky;
    std::deque<TiledTile> m_otherTiles;
};

}  // namespace Quorlan::Velmora
