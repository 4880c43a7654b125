#include <deque>
#include <sstream>

#include "board/CloudDungeon.h"
#include "board/Component_FilledWithDeath.h"
#include "board/Component_FogArea.h"
#include "board/FogMap.h"
#include "engine/core/StaticState.h"
#include "engine/draw/Camera.h"
#include "engine/sound/AudioSource.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/Tuning.h"
#include "fx/AudioManager.h"
#include "fx/ParticleManager.h"
#include "levels/Goal.h"
#include "save/QLBinaryReader.h"
#include "save/QLBinaryWriter.h"
#include "save/SaveData_Level.h"
#include "tests/game/Finger.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class FogTest : public BoardObjectTest {
  protected:
    ~FogTest() override { SaveData_Level::DisposeLoadedData(); }

    TiledTile& Tile() { return m_tiles.emplace_back(); }
    void Fog(MapData& map, FogGroupID group, std::initializer_list<QLIndex> cells) {
        TiledTile& tile = Tile();
        tile.FogGroup = group;
        for (const QLIndex cell : cells) map.Fog.Set(cell, &tile);
    }
    void Thing(MapData& map, const std::string& kind, QLIndex cell) {
        TiledTile& tile = Tile();
        tile.Prefab = PrefabDB::GetPrefab(kind);
        map.Entities.Set(cell, &tile);
    }
    void Dead(MapData& map, int grade, QLIndex cell) {
        TiledTile& tile = Tile();
        tile.DeadLevelValue = grade;
        map.Death.Set(cell, &tile);
    }

    /// A goal that lifts the fog of that group; there is one for each group that is used.
    Goal& AddGoal(FogGroupID group, const char* type = "DragonPower") {
        if (Goal** known = data.FogGoals.Find(group)) return **known;
        UberDictionary<std::string, ExcelCell> cells("row", "test");
        for (const auto& [column, text] :
             std::initializer_list<std::pair<const char*, std::string>>{{"Level ID", "Test"},
                                                                        {"Goal ID", EnumText::Of(group)},
                                                                        {"Key - Text", "Goals/Power"},
                                                                        {"Key - Help", ""},
                                                                        {"Objective Type", type},
                                                                        {"Object Target Prefab Name", ""},
                                                                        {"Object Target Category", ""},
                                                                        {"Count", "5"},
                                                                        {"Icon Prefab", ""},
                                                                        {"Skip Cost", ""},
                                                                        {"Chain", ""},
                                                                        {"Fog Group", EnumText::Of(group)},
                                                                        {"Override Star Index", ""}}) {
            cells.Add(column, ExcelCell(text, column));
        }
        return m_goals.emplace_back(ExcelRow(std::move(cells), "test"), data);
    }
    Component_FogArea* Area(FogGroupID group) const { return board->m_fogMap->FindArea(group); }
    static bool IsShown(const Component_FogArea* area) { return area->Object().IsActive(); }
    bool HasCell(int x, int y) const { return board->GetCell(x, y) != nullptr; }

    /// As from a file that the level was left in.
    void Reload(int width, int height, const std::function<void(MapData&)>& paint) {
        std::stringstream file;
        QLBinaryWriter writer(file);
        SaveData_Level record;
        record.m_drawnObjectsData = DrawnObject::GetSaveDataForAllDrawnObjects();
        record.m_boardData = board->GetSaveDataObject();
        record.Write(writer);
        Engine::World::Clear();
        Engine::StaticState::Reset(Engine::StaticState::Lifetime::Scene);
        QLBinaryReader reader(file.str());
        SaveData_Level::CurrentLoadedData = std::make_unique<SaveData_Level>();
        SaveData_Level::CurrentLoadedData->Read(reader);
        level.LoadComplete = false;
        MakeBoard(width, height, false, paint);
        SaveData_Level::DisposeLoadedData();
    }

  private:
    std::deque<TiledTile> m_tiles;
    std::deque<Goal> m_goals;
};

TEST_F(FogTest, OnceItsGoalIsMetATapClearsItCellByCell) {
    Goal& goal = AddGoal(FogGroupID::A);
    MakeBoard(6, 8, false, [this](MapData& map) { Fog(map, FogGroupID::A, {{2, 5}, {2, 6}, {3, 5}}); });
    Component_FogArea* area = Area(FogGroupID::A);
    area->Tapped();
    Frame(30);
    EXPECT_FALSE(HasCell(2, 5)) << "the goal is open";
    goal.SetSatisfactionCount(5);
    area->Tapped();
    Frame(13);
    EXPECT_TRUE(HasCell(2, 5));
    EXPECT_FALSE(HasCell(2, 6));

    // A dialog holds it up.
    Engine::Component dialog;
    level.ActivePausers.emplace_back(&dialog);
    Frame(600);
    EXPECT_FALSE(HasCell(2, 6));
    level.ActivePausers.clear();
    area->Tapped();
    Frame(13);
    EXPECT_TRUE(HasCell(2, 6));
    EXPECT_FALSE(HasCell(3, 5));
    Frame(13);
    EXPECT_TRUE(HasCell(3, 5));
    EXPECT_EQ(Area(FogGroupID::A), nullptr);
    EXPECT_EQ(Count("Fog_Purple"), 0);
}

TEST_F(FogTest, LivingLandThatComesToLightThinsTheGloom) {
    AddGoal(FogGroupID::A);
    MakeBoard(4, 4, false, [this](MapData& map) {
        Fog(map, FogGroupID::A, {{2, 3}, {3, 3}});
        Dead(map, 1, {3, 3});
    });
    BoardTuning::k_tilesLeftAtWhichToAddLevelDyingVFX = 2;
    while (!board->LivingCells.empty()) board->LivingCells.back()->MakeDead(1);
    const auto gloom = [] { return ParticleManager::AttachedParticles.Count(); };
    EXPECT_EQ(gloom(), 3);
    Area(FogGroupID::A)->Unfog();
    Frame(60);
    EXPECT_EQ(gloom(), 2) << "one of the two cells lives";
    while (!board->DeadCells.empty()) {
        board->DeadCells.back()->TryInstantHeal();
        Frame(60);
    }
    EXPECT_EQ(gloom(), 0);
    BoardTuning::k_tilesLeftAtWhichToAddLevelDyingVFX = -1;
}

TEST_F(FogTest, OnceItsGoalIsMetItIsHeardOnAllItsClouds) {
    for (const FogGroupID group : {FogGroupID::A, FogGroupID::B}) AddGoal(group).SetSatisfactionCount(5);
    MakeBoard(8, 7, false, [this](MapData& map) {
        for (int x = 0; x < 8; ++x) {
            Fog(map, FogGroupID::A, {{x, 5}});
            Fog(map, FogGroupID::B, {{x, 6}});
        }
    });
    Game::GameState = GameStateID::InLevel;
    Finger finger(&InputManager::LateUpdate_PlayingState);
    finger.camera->Object().SetPosition(Engine::Vec3(board->Bounds().center.XY(), -10));
    DrawnObject& fruit = Put(A, 1, 1);
    Frame(2);
    finger.Tap(finger.PixelOf(Board::MapGridToWorld(7.5f, 5.5f)));
    Frame(120);
    EXPECT_TRUE(HasCell(7, 5));

    finger.Tap(finger.PixelOf(fruit.Position2D()));
    const Engine::Vec2 place = Board::MapGridToWorld(7.5f, 6.5f);
    const Engine::Vec2 cloud = finger.PixelOf(place);
    finger.Press(cloud);
    finger.Move(cloud - Engine::Vec2{60, 0});
    finger.Release(cloud - Engine::Vec2{60, 0});
    Frame(60);
    EXPECT_TRUE(fruit.Selected()) << "that was a look around";
    constexpr float k_tooLongForATap = 1;
    finger.Tap(finger.PixelOf(place), k_tooLongForATap);
    EXPECT_TRUE(fruit.Selected());
    Game::ScrollLock_SavedState = false;
    const Engine::Vec2 toTheScreensEdge{9.8f, 0};
    finger.camera->Object().SetPosition(Engine::Vec3(place - toTheScreensEdge, -10));
    finger.Tap(finger.PixelOf(place));
    EXPECT_TRUE(fruit.Selected()) << "there a hand holds the device";
    Game::ScrollLock_SavedState = true;
    finger.Tap(finger.PixelOf(place));
    Frame(20);
    EXPECT_TRUE(HasCell(0, 6));
}

TEST_F(FogTest, GoalsCountTheLandThatIsAwakeHoweverThatChanges) {
    Goal& awakeLand = AddGoal(FogGroupID::NONE, "HaveHealedLand");
    AddGoal(FogGroupID::A);
    MakeBoard(3, 1, false, [this](MapData& map) { Fog(map, FogGroupID::A, {{0, 0}, {1, 0}}); });
    Area(FogGroupID::A)->DEBUG_UnfogInstantly();
    Frame(30);
    EXPECT_EQ(awakeLand.TimesDoneSoFar, 3);
    board->GetCell(0, 0)->MakeDead(1);
    EXPECT_EQ(awakeLand.TimesDoneSoFar, 2);
}

TEST_F(FogTest, AGoalIsHeardWhenItIsMetAndNotAgainAtEachVisit) {
    const auto isHeard = [] {
        return std::ranges::any_of(Engine::World::FindAll<Engine::AudioSource>(), [](const auto* source) {
            return source->IsPlaying() && source->Clip() == AudioManager::Instance()->SFX_FogAreaCompleted;
        });
    };
    Engine::SceneObject::Create("Ears").AddComponent<Engine::Camera>();
    for (const FogGroupID group : {FogGroupID::A, FogGroupID::B}) AddGoal(group);
    MakeBoard(3, 1, false, [this](MapData& map) {
        Fog(map, FogGroupID::A, {{0, 0}});
        Fog(map, FogGroupID::B, {{2, 0}});
    });
    AddGoal(FogGroupID::A).SetSatisfactionCount(5);
    Frame(2);
    EXPECT_FALSE(isHeard());
    AddGoal(FogGroupID::B).SetSatisfactionCount(5);
    EXPECT_TRUE(isHeard());
}

TEST_F(FogTest, ALargeThingComesToLightWhole) {
    AddGoal(FogGroupID::A).ForceComplete();
    AddGoal(FogGroupID::B);
    MakeBoard(8, 4, false, [this](MapData& map) {
        Fog(map, FogGroupID::A, {{1, 1}, {1, 2}, {2, 1}});
        Fog(map, FogGroupID::B, {{2, 2}});
        Thing(map, "Monument_1", {1, 1});
    });
    Area(FogGroupID::A)->Tapped();
    Frame(13);
    ASSERT_TRUE(At(1, 1));
    EXPECT_EQ(At(1, 1), At(2, 2));
    EXPECT_EQ(board->m_fogMap->FogAreas.Count(), 0) << "both were empty then";
}

TEST_F(FogTest, ItsSignShowsWhereOpenLandIsNear) {
    AddGoal(FogGroupID::A).ForceComplete();
    AddGoal(FogGroupID::B);
    AddGoal(FogGroupID::C, "PremiumLand");
    MakeBoard(4, 1, false, [this](MapData& map) {
        Fog(map, FogGroupID::A, {{1, 0}});
        Fog(map, FogGroupID::B, {{2, 0}});
        Fog(map, FogGroupID::C, {{3, 0}});
    });
    EXPECT_TRUE(IsShown(Area(FogGroupID::A)));
    EXPECT_FALSE(IsShown(Area(FogGroupID::B)));
    EXPECT_TRUE(IsShown(Area(FogGroupID::C))) << "what is for sale always is";
    Area(FogGroupID::A)->Tapped();
    Frame(15);
    EXPECT_TRUE(IsShown(Area(FogGroupID::B)));
}

TEST_F(FogTest, ItsSignStaysWithItAfterATouch) {
    AddGoal(FogGroupID::A);
    MakeBoard(6, 8, false, [this](MapData& map) { Fog(map, FogGroupID::A, {{2, 5}, {2, 6}, {2, 7}}); });
    auto& sign = *Area(FogGroupID::A)->Object().GetComponent<DrawnObject>();
    const Engine::Vec2 place = sign.Position2D();
    // At the screen's edge it steps aside, and only its cloud is left there.
    sign.Object().FindByPath("Sign")->SetLocalPosition({3, 0, 0});
    sign.Select();
    sign.Deselect();
    Frame(60);
    EXPECT_EQ(sign.Position2D(), place);
}

TEST_F(FogTest, ASaveKeepsWhatIsClearedAndOnlyThat) {
    const QLIndex left{5, 5};
    const auto paint = [&](MapData& map) {
        Fog(map, FogGroupID::A, {{0, 0}, {0, 1}, {0, 2}, {1, 0}, {1, 1}, {1, 2}});
        Fog(map, FogGroupID::B, {{7, 0}, {7, 1}, {7, 2}, {8, 0}, {8, 1}, {8, 2}});
        Dead(map, 1, {7, 0});
        Dead(map, 1, left);
        Thing(map, A, {8, 0});
        Thing(map, B, {3, 3});
        Thing(map, C, {4, 3});
    };
    for (const FogGroupID group : {FogGroupID::A, FogGroupID::B}) AddGoal(group).ForceComplete();
    MakeBoard(10, 8, false, paint);
    Frame(60);
    Component_FilledWithDeath& dead = *board->GetCell(left.x, left.y)->DeathComponent();
    dead.HitByLifeParticle(dead.HP() - 7.6f, 1);
    At(3, 3)->DestroyDrawnObject(DeathReasonID::Sold);
    Drag(*At(4, 3), 4, 6);
    Frame(60);

    const SaveData_Board record = board->GetSaveDataObject();
    EXPECT_EQ(record.m_cellsData.size(), 68u);
    const std::vector<std::string> names = record.m_fogMapData.GetStringListOfFogMapIDs();
    EXPECT_EQ(names.size(), 80u);
    EXPECT_EQ(names[2], "A");
    EXPECT_EQ(names[7 * 8], "B");
    EXPECT_EQ(names[9 * 8], "NONE");

    Reload(10, 8, paint);
    Frame(2);
    EXPECT_EQ(board->GetCell(left.x, left.y)->DeathComponent()->HP(), 7);
    EXPECT_EQ(Count(B), 0);
    EXPECT_EQ(At(4, 6)->Definition->PrefabName, C);
    EXPECT_FALSE(HasCell(7, 0));
    Area(FogGroupID::B)->Tapped();
    Frame(90);
    EXPECT_TRUE(board->GetCell(7, 0)->Dead());
    EXPECT_EQ(At(8, 0)->Definition->PrefabName, A);

    Reload(10, 8, paint);
    EXPECT_EQ(Area(FogGroupID::B), nullptr);
    EXPECT_TRUE(HasCell(7, 1));
    ASSERT_TRUE(Area(FogGroupID::A));
}

TEST_F(FogTest, AMapMayGainAndLoseFogAfterItWasSaved) {
    for (const FogGroupID group : {FogGroupID::A, FogGroupID::B}) AddGoal(group);
    MakeBoard(4, 4, false, [this](MapData& map) { Fog(map, FogGroupID::A, {{0, 0}, {0, 1}}); });
    Reload(6, 4, [this](MapData& map) {
        Fog(map, FogGroupID::A, {{0, 0}});
        Fog(map, FogGroupID::B, {{2, 2}, {5, 2}});
    });
    const FogMap& fog = *board->m_fogMap;
    EXPECT_TRUE(fog.FoggedAt(0, 0));
    EXPECT_TRUE(fog.IsClearAt(0, 1));
    EXPECT_TRUE(fog.IsClearAt(2, 2)) << "the player has been there";
    EXPECT_TRUE(fog.FoggedAt(5, 2));
}

TEST_F(FogTest, FogThatNothingClearsIsReportedAndLeftOut) {
    level.LoadComplete = false;
    const std::vector<std::string> errors = [this] {
        std::vector<std::string> found;
        MapData map(3, 1);
        Fog(map, FogGroupID::Z, {{1, 0}, {2, 0}});
        const FogMap fog(map, data, QLGrid<bool>(3, 1), nullptr);
        EXPECT_TRUE(fog.IsClearAt(1, 0));
        return TakeErrors();
    }();
    EXPECT_THAT(errors, ElementsAre(HasSubstr("has the fog Z, but no goal that would clear it")));
}

class KeyholeTest : public FogTest {
  protected:
    static constexpr const char* k_key = "Sun_Key_1";

    /// The keyhole at (1, 1), its fog in the far corner behind a hole.
    void MakeKeyLevel() { MakeBoard(6, 6, false, KeyLevel()); }
    std::function<void(MapData&)> KeyLevel() {
        return [this](MapData& map) {
            Fog(map, FogGroupID::Key_A, {{5, 4}, {5, 5}});
            for (const QLIndex hole : {QLIndex{4, 4}, {4, 5}, {5, 3}}) map.Ground.Set(hole, nullptr);
            Thing(map, k_key, {1, 1});
            TiledTile& keyhole = Tile();
            keyhole.FogGroup = FogGroupID::Key_A;
            map.Keyholes.Set({1, 1}, &keyhole);
        };
    }
};

TEST_F(KeyholeTest, OnlyItsKeyOpensItHoweverFarTheFogIs) {
    MakeKeyLevel();
    DrawnObject& wrong = Put(Last, 3, 1);
    Frame();
    EXPECT_FALSE(IsShown(Area(FogGroupID::Key_A)));
    Drag(wrong, 1, 1);
    Frame(90);
    EXPECT_EQ(At(3, 1), &wrong);
    EXPECT_EQ(Count("Key_Cloud_Dungeon"), 1);

    DrawnObject& key = Put(k_key, 2, 2);
    Frame();
    Drag(key, 1, 1);
    Frame(90);
    EXPECT_EQ(At(1, 1), &key);
    EXPECT_EQ(Count(k_key), 1) << "the shadow is gone";
    EXPECT_EQ(Count("Key_Cloud_Dungeon"), 0);
    EXPECT_TRUE(HasCell(5, 4) && HasCell(5, 5));
}

TEST_F(KeyholeTest, ItsSignPointsAtTheShadowNotAtWhatStandsBehindIt) {
    MakeKeyLevel();
    for (const char* const fits : {k_key, "Fruit_Tree_4"}) {
        CloudDungeon::MakeCellKeyhole(board->GetMetaCell(3, 3, 1, 1), FogGroupID::NONE, Kind(fits));
        Frame();
        const auto area = [](const std::string& kind) {
            return Globals::GetTotalBounds(*All(kind).back()->Root());
        };
        const float gap = area("Key_Cloud_Dungeon").Min().y - area(fits).Max().y;
        EXPECT_GT(gap, 0) << fits;
        EXPECT_LT(gap, 0.2f) << fits;
    }
}

TEST_F(KeyholeTest, WhatTheKeyHasOpenedGoesOnClearingInTheNextGame) {
    MakeKeyLevel();
    DrawnObject& key = Put(k_key, 2, 2);
    Frame();
    Drag(key, 1, 1);
    while (!HasCell(5, 4)) Frame();
    ASSERT_FALSE(HasCell(5, 5));
    Reload(6, 6, KeyLevel());
    EXPECT_EQ(Count("Key_Cloud_Dungeon"), 0);
    Frame(20);
    EXPECT_TRUE(HasCell(5, 5));
    EXPECT_EQ(Count(k_key), 1);
}

TEST_F(KeyholeTest, AKeyThatWasHeldOverItIsNotLost) {
    MakeKeyLevel();
    DrawnObject& key = Put(k_key, 2, 2);
    Frame();
    key.Select();
    key.UpdateDragOrClickTargetCell(board->GetMetaCell(1, 1, 1, 1));
    Frame(2);
    EXPECT_TRUE(board->GetCell(1, 1)->IsLockedKeyhole());
    Reload(6, 6, KeyLevel());
    Frame(90);
    EXPECT_EQ(Count(k_key), 1);
    EXPECT_TRUE(HasCell(5, 4));
}

TEST_F(KeyholeTest, WithoutItsKeyItAsksForItAgain) {
    MakeKeyLevel();
    Frame();
    Reload(6, 6, KeyLevel());
    Frame();
    EXPECT_EQ(Count("Key_Cloud_Dungeon"), 1);
    EXPECT_EQ(At(1, 1), nullptr);
    Drag(Put(k_key, 2, 2), 1, 1);
    Frame(90);
    EXPECT_TRUE(HasCell(5, 4));
}

}  // namespace
}  // namespace Quorlan::Velmora
