#pragma once

#include <functional>
#include <string>

#include "analytics/LevelUtils.h"
#include "board/Board.h"
#include "board/Cell.h"
#include "board/MatchRecipe.h"
#include "creatures/ProjectileDefinition.h"
#include "economy/Currencies.h"
#include "engine/EngineTypes.h"
#include "engine/drive/Frame.h"
#include "engine/input/Input.h"
#include "engine/widgets/Panel.h"
#include "foundation/Globals.h"
#include "foundation/LoadedXmlData.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LootListDefinition.h"
#include "levels/LootTable.h"
#include "levels/TilesetManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "start/GameTypes.h"
#include "tests/TestPaths.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {

/// The game's own things on a board of any size, at 60 frames a second and without a window.
class BoardObjectTest : public GameTest {
  protected:
    // A chain without chance in it, and its end, which doesn't merge.
    static constexpr const char* A = "Fruit_Raspberry";
    static constexpr const char* B = "Fruit_Grapes";
    static constexpr const char* C = "Fruit_Pear";
    static constexpr const char* D = "Fruit_Banana";
    static constexpr const char* Last = "Fruit_DragonFruit";

    BoardObjectTest() {
        Engine::RegisterEngineTypes();
        RegisterGameTypes();
        Engine::Resources::SetRoot(TestPaths::Build() + "/content");
        Engine::Templates::Load();
        LanguageManager::Initialize();
        Engine::Input::SetScreen({1280, 720}, 160);
        Engine::Templates::Create("AudioManagerP");
        Globals::Init();
        Currencies::Init();
        TilesetManager::Instance().GetTileset("Land");
        LootTable::LoadLootTables();
        LootListDefinition::LoadPredefinedBundles();
        MatchRecipe::LoadRecipes();
        ProjectileDefinition::LoadProjectileDefinitions();
        while (MatchObjectDefinition::LoadMatchObjectDefs().loadState == 0) {
        }
        MatchRecipe::CleanUp();
        LevelUtils::levelStats.Reset();
    }
    ~BoardObjectTest() override {
        Game::CurrentLevel = nullptr;
        Game::GameState = GameStateID::GameLoad;
    }

    /// Living land without holes, and what `paint` adds to the map.
    void MakeBoard(int width, int height, bool isCamp = false,
                   const std::function<void(MapData&)>& paint = nullptr) {
        data.IsAHomeArea = isCamp;
        Game::CurrentLevel = &level;
        Game::GameState = GameStateID::InLevel;
        MapData map(LoadedXmlData("Levels/Level_Start_1"));
        const TiledTile* land = nullptr;
        map.Ground.Enumerate([&](QLIndex, const TiledTile* tile) { land = land ? land : tile; });
        map.m_widthInCells = width;
        map.m_heightInCells = height;
        for (const MapTileLayerID layer : MapData::k_layers) map.Layer(layer) = MapData::Tiles(width, height);
        map.Ground.Init([&](QLIndex) { return land; });
        if (paint) paint(map);
        board = &Engine::SceneObject::Create("Board").AddComponent<Board>();
        Engine::SceneObject::Create("Interface", &board->Object()).AddComponent<Engine::Panel>();
        board->LoadNewBoard(level, std::move(map));
        level.LoadComplete = true;
        // Whatever is wrong with other things is for the content's own tests.
        TakeErrors();
    }

    static void Frame(int frames = 1) {
        for (int i = 0; i < frames; ++i) Engine::RunFrame(1 / 60.0f);
    }
    DrawnObject& Put(const char* kind, int x, int y) {
        const MatchObjectDefinition& definition = Kind(kind);
        return *definition.CreateInMetaCell(
            board->GetMetaCell(x, y, definition.WidthInTiles, definition.HeightInTiles));
    }
    /// In the nearest free cells to the middle.
    void PutAnywhere(const char* kind, int count) {
        for (int i = 0; i < count; ++i) {
            DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(kind),
                                          {.searchCenter = board->Bounds().center.XY()});
        }
    }
    /// As the player does it: taken up, moved from cell to cell, let go.
    void Drag(DrawnObject& object, int x, int y) {
        object.Select();
        object.UpdateDragOrClickTargetCell(
            board->GetMetaCell(x, y, object.Definition->WidthInTiles, object.Definition->HeightInTiles));
        object.PlayerDroppedFromDrag();
        object.Deselect();
    }

    /// As after a new start of the game: taken away and given back by its record.
    DrawnObject* Reload(DrawnObject& object) {
        const SaveData_DrawnObject record = object.GetSaveDataObject();
        object.DestroyDrawnObject();
        Frame();
        level.LoadComplete = false;
        DrawnObject* reloaded = DrawnObject::LoadFromSave_Entity(record, true);
        level.LoadComplete = true;
        return reloaded;
    }
    /// Everything that has come to rest is where it belongs.
    void ExpectSoundBoard() {
        for (Cell* cell : board->AllCells) {
            const DrawnObject* occupant = cell->Occupant();
            ASSERT_TRUE(!occupant || !occupant->IsDying()) << cell->ToString();
            ASSERT_EQ(cell->OverlapOccupant(), nullptr) << cell->ToString();
        }
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (!object->RequiresCellPlacement()) continue;
            ASSERT_TRUE(object->Idle()) << object->ToString();
            ASSERT_TRUE(object->m_metaCell.IsFullyOccupiedBy(*object, true)) << object->ToString();
            ASSERT_LT(Engine::Distance(object->Position2D(), object->m_metaCell.Center()), 0.02f);
        }
    }

    static MatchObjectDefinition& Kind(const std::string& name) {
        return *MatchObjectDefinition::Definitions.Item(name);
    }
    static DrawnObject::List All(const std::string& kind) {
        const DrawnObject::List* objects = DrawnObject::DrawnObjectLists.Find(&Kind(kind));
        return objects ? *objects : DrawnObject::List();
    }
    static int Count(const std::string& kind) { return DrawnObject::GetObjectCountOfType(Kind(kind)); }
    DrawnObject* At(int x, int y) const { return board->GetCell(x, y)->Occupant(); }

    LevelData data;
    Level level{"Test", data};
    Board* board = nullptr;
};

}  // namespace Quorlan::Velmora
