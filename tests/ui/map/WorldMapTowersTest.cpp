#include "engine/scene/Templates.h"
#include "engine/widgets/Label.h"
#include "levels/LevelDataManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "tests/start/WholeGameTest.h"
#include "ui/map/WorldMapManager.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

/// A tower for each of these levels, beside the map that the game has.
class Towers : public WorldMapTowers {
  public:
    explicit Towers(const std::vector<std::string>& levelIDs, const std::string& type = "camp") {
        for (const std::string& id : levelIDs) {
            LevelData& level = *LevelDataManager::GetLevelData(id);
            level.DazurevTowerID = type;
            LevelDataManager::LevelsThatDestroyDazurevTowers.push_back(&level);
            m_towers.emplace_back(
                Engine::Templates::Create("MapTower")->GetComponent<Component_DazurevTower>());
            m_towers.back()->type = type;
        }
        Init();
        InitDazurevTowers();
    }
    virtual ~Towers() = default;

    Component_DazurevTower& Tower(std::size_t index) { return *m_towers[index]; }
    bool Stands(std::size_t index) { return Tower(index).Object().IsActive(); }
    void JumpToHighestUnlockedLevel() override { ++jumps; }
    void MoveCameraTo(const std::string& /*levelID*/) override {}
    WorldMapLocation* GetLocationForLevelID(const std::string& levelID) const override {
        return WorldMapManager::Instance()->GetLocationForLevelID(levelID);
    }

    int jumps = 0;

  private:
    void StartSequence(const std::string& name, Engine::Task sequence) override {
        WorldMapManager::Instance()->StartTask(name, std::move(sequence));
    }
};

using WorldMapTowersTest = WholeGameTest;

TEST_F(WorldMapTowersTest, EachWinLetsTheNextOneBeTappedDown) {
    Start();
    LevelDataManager::GetLevelData("Level_Start_1")->TimesWon = 1;
    LevelDataManager::GetLevelData("Level_Start_2")->TimesWon = 1;
    Towers towers({"Level_Start_1", "Level_Start_2", "Level_Start_3"});
    EXPECT_FALSE(towers.Stands(1));
    EXPECT_TRUE(towers.Stands(2));
    EXPECT_EQ(towers.GetTowersDestroyedProgress("camp"), "2/3");
    Engine::SceneObject& guide = *Engine::Templates::CreateChild("UI_Guide", *GuiManager::UIRoot());
    guide.SetActive(true);
    towers.OnRiruHudTap();
    EXPECT_EQ(guide.FindByPath("Speech/Info")->GetComponent<Engine::Label>()->Text(), "2/3");
    towers.OnRiruHudTap();
    EXPECT_FALSE(guide.FindByPath("Speech")->IsActive());

    towers.ShootDazurevTowerPulse("camp");
    Run(200);
    ASSERT_TRUE(towers.Tower(2).isActive);
    ASSERT_TRUE(towers.Tower(2).arrow);
    for (int tap = 0; tap < 2; ++tap) towers.OnDazurevTowerTap(towers.Tower(2));
    EXPECT_FALSE(towers.isWorldMapV2CampUnlocked());
    for (int tap = 0; tap < 2; ++tap) towers.OnDazurevTowerTap(towers.Tower(2));
    EXPECT_TRUE(towers.isWorldMapV2CampUnlocked());
    Run(200);
    EXPECT_FALSE(towers.Stands(2));
    EXPECT_TRUE(towers.IsCampHealing);
    Run(230);
    EXPECT_FALSE(towers.IsCampHealing);
    EXPECT_TRUE(WorldMapManager::Instance()->GetLocationForLevelID("Level_Home")->Object().IsActive());
}

TEST_F(WorldMapTowersTest, TowersThatFallTogetherOpenWhatTheyGuardOnce) {
    Start();
    Towers towers({"Level_Start_1", "Level_Start_2"}, "levelrewards");
    for (std::size_t tower = 0; tower < 2; ++tower) {
        towers.ShootDazurevTowerPulse("levelrewards");
        for (int tap = 0; tap < 3; ++tap) towers.OnDazurevTowerTap(towers.Tower(tower));
    }
    const auto prizes = [] {
        return QLSaveLoad::LoadBringHomeData().value_or(SaveData_BringHome()).m_drawnObjectsData.size();
    };
    EXPECT_EQ(prizes(), 1u) << "also for who leaves the map now";
    Run(240);
    EXPECT_EQ(towers.jumps, 0) << "the player sees the chest fly";
    Run(360);
    EXPECT_EQ(prizes(), 1u);
    EXPECT_FALSE(towers.Tower(0).arrow) << "it points at a tower that is gone";
}

TEST_F(WorldMapTowersTest, ALargerMapTellsClosedNextAndWonPlacesApart) {
    Start();
    Engine::SceneObject& object = *Engine::Templates::Create("MapPlace_Large");
    auto& place = *object.GetComponent<WorldMapLocation>();
    place.m_levelID = "Level_Start_2";
    ASSERT_TRUE(place.Init());
    // The game's own map hides what is closed.
    object.SetActive(true);
    const auto shows = [&object](const char* part) { return object.FindByPath(part)->IsActive(); };

    place.InitForWorldMapV2();
    EXPECT_NEAR(object.LocalScale().x, 0.66f, 0.001f);
    EXPECT_FALSE(shows("Name"));
    EXPECT_FALSE(object.FindByPath("NextLevel_Normal_Indicator"));

    LevelDataManager::GetLevelData("Level_Start_1")->TimesWon = 1;
    place.InitForWorldMapV2();
    EXPECT_EQ(object.LocalScale().x, 1);
    EXPECT_TRUE(shows("Name"));
    EXPECT_TRUE(shows("Not Complete"));
    EXPECT_TRUE(object.FindByPath("NextLevel_Normal_Indicator"));

    LevelDataManager::GetLevelData("Level_Start_2")->TimesWon = 1;
    place.InitForWorldMapV2();
    EXPECT_TRUE(shows("Complete"));
    EXPECT_FALSE(shows("Not Complete"));
}

}  // namespace
}  // namespace Quorlan::Velmora
