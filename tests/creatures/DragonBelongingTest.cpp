#include <algorithm>
#include <functional>

#include "board/Board.h"
#include "creatures/DragonMerging.h"
#include "creatures/Monster.h"
#include "creatures/OwnedMonsterManager.h"
#include "engine/core/Time.h"
#include "engine/scene/World.h"
#include "engine/text/TextMesh.h"
#include "foundation/PrefabDB.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "levels/LootOrb.h"
#include "save/QLSaveLoad.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "ui/map/WorldMapManager.h"
#include "ui/onboard/FloatingText.h"

namespace Quorlan::Velmora {
namespace {

/// Whose dragon is it, and where is it? Each step through a save and a new start of the game.
class DragonBelongingTest : public WholeGameTest {
  protected:
    static constexpr const char* k_campID = "Level_Home";
    static constexpr const char* k_dragon = "Dragon_Crimson_1_Root";

    DragonBelongingTest() { Monster::Cheat_AllAutonomyOn = false; }
    ~DragonBelongingTest() override { Monster::Cheat_AllAutonomyOn = true; }

    static Monster& Hatch() {
        Engine::Vec2 place = Board::Instance()->Bounds().center.XY();
        auto& dragon = dynamic_cast<Monster&>(*DrawnObject::CreateAtPointAndSwoopToFreeCell(k_dragon, place));
        Run(90);
        return dragon;
    }
    static Monster* Find(std::uint64_t id) {
        for (Monster* dragon : Monster::Monsters) {
            if (dragon->GUID() == id) return dragon;
        }
        return nullptr;
    }
    /// To the board that is played. As a portal that was merged does.
    static void CallADragon() {
        DrawnObject* portal = DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Dragon_Portal_Random"), {});
        portal->CreatedByMatch = true;
        Run(5);
    }
    static void WinALevel() { LevelDataManager::GetLevelData(k_levelID)->TimesWon = 1; }
};

TEST_F(DragonBelongingTest, BornInTheCampItIsTheCampsOwn) {
    Start(k_campID);
    WinALevel();
    for (Monster* dragon : Monster::List(Monster::Monsters)) dragon->DestroyDrawnObject();
    Hatch();
    dynamic_cast<MonsterDefinition&>(*MatchObjectDefinition::Find(k_dragon)).WorkCapacityLegacy = 10;
    const Monster& dragon = Hatch();
    const std::uint64_t id = dragon.GUID();
    const std::string name = dragon.FirstName;
    ASSERT_EQ(Monster::TotalDragonPower, 2);
    EXPECT_EQ(dragon.WorkCapacityLeft(), 17);
    EXPECT_FALSE(name.empty());
    EXPECT_TRUE(dragon.IsHome());
    EXPECT_FALSE(dragon.ShouldSaveToLevelFile());
    ASSERT_TRUE(SaveSet::SaveNow());

    Start(k_campID);
    EXPECT_EQ(Monster::NumMonsters(), 2);
    const Monster* after = Find(id);
    ASSERT_TRUE(after);
    EXPECT_EQ(after->FirstName, name);
    EXPECT_EQ(after->WorkCapacityLeft(), 17);
    EXPECT_EQ(after->WorkCapacityInitial(), 17);
}

TEST_F(DragonBelongingTest, AMergeTellsHowMuchStrongerItMadeTheCamp) {
    Start(k_campID);
    Game::TutorialOn = false;
    for (Monster* dragon : Monster::List(Monster::Monsters)) dragon->DestroyDrawnObject();
    Monster& leader = Hatch();
    Hatch();
    Hatch();
    const std::int32_t before = Monster::TotalDragonPower;
    ASSERT_TRUE(DragonMerging::Merge(DragonMerging::FindGroup(&leader)));
    const auto findText = [] {
        for (const FloatingText* text : Engine::World::FindAll<FloatingText>()) {
            if (text->Object().TemplateName() == "FloatingTextPro_DragonPower_Up") return text;
        }
        return static_cast<const FloatingText*>(nullptr);
    };
    for (int seconds = 0; seconds < 8 && !findText(); ++seconds) Run(60);
    ASSERT_TRUE(findText());
    const auto* gain = findText()->Object().GetComponentBelow<Engine::TextMesh>();
    EXPECT_NE(gain->Text().find(std::to_string(Monster::TotalDragonPower - before)), std::string::npos)
        << gain->Text();
}

TEST_F(DragonBelongingTest, NeitherWhoMergedNorWhoIsLeftOverLosesItsName) {
    // No level is won yet: only the player gives names, so none may come from the game.
    Start(k_campID);
    Game::TutorialOn = false;
    for (Monster* dragon : Monster::List(Monster::Monsters)) dragon->DestroyDrawnObject();
    const Engine::Vec2 place = Board::Instance()->Bounds().center.XY();
    const std::vector<std::string> names{"Ash", "Birch", "Cedar", "Dill"};
    for (const std::string& name : names) {
        Hatch().FirstName = name;
        Monster::Monsters.back()->SetRootPosition(place);
    }
    Monster& leader = *Monster::Monsters.front();
    leader.CheckForMatchPartners_OffGrid();
    ASSERT_EQ(leader.m_matchPartners.size(), 3u);
    ASSERT_TRUE(leader.TryActivateMatch());
    Play(3);
    ASSERT_EQ(Monster::NumMonsters(), 2);
    EXPECT_EQ(Monster::Monsters.front()->FirstName, names.front());
    EXPECT_TRUE(std::ranges::count(names, Monster::Monsters.back()->FirstName))
        << Monster::Monsters.back()->FirstName;
}

TEST_F(DragonBelongingTest, APortalCallsItAndItGoesHomeAgain) {
    Start(k_campID);
    WinALevel();
    for (Monster* dragon : Monster::List(Monster::Monsters)) dragon->DestroyDrawnObject();
    const std::uint64_t id = Hatch().GUID();
    const std::string name = Find(id)->FirstName;
    ASSERT_TRUE(SaveSet::SaveNow());

    CallADragon();
    EXPECT_EQ(Monster::NumMonsters(), 1) << "whoever is here already can't come";

    Start(k_levelID);
    CallADragon();
    Monster* visitor = Find(id);
    ASSERT_TRUE(visitor);
    EXPECT_TRUE(visitor->Summoned());
    EXPECT_EQ(visitor->FirstName, name);
    ASSERT_TRUE(SaveSet::SaveNow());

    Start(k_campID);
    EXPECT_FALSE(Find(id)) << "it is away";
    Start(k_levelID);
    visitor = Find(id);
    ASSERT_TRUE(visitor);
    // What it carries stays here.
    visitor->CarryAndDrop(*DrawnObject::Create("Fruit_Grapes"));
    Run(2);
    OwnedMonsterManager::UnSummon(*visitor);
    EXPECT_EQ(visitor->CarriedObject(), nullptr);
    Run(60);
    ASSERT_TRUE(SaveSet::SaveNow()) << "while it shrinks away";
    Play(8);
    EXPECT_FALSE(Find(id));

    Start(k_campID);
    ASSERT_TRUE(Find(id));
    EXPECT_TRUE(Find(id)->IsHome());
    ASSERT_TRUE(Find(id)->TrySetToSetToDying(DeathReasonID::Sold));
    ASSERT_TRUE(SaveSet::SaveNow()) << "while it shrinks away";
    Start(k_campID);
    EXPECT_EQ(Monster::NumMonsters(), 0);
    EXPECT_EQ(OwnedMonsterManager::OwnedMonsters.Count(), 0);
}

TEST_F(DragonBelongingTest, AMergedPortalThatWaitsForRoomCallsOneAndAGiftNobody) {
    Start(k_campID);
    WinALevel();
    for (Monster* dragon : Monster::List(Monster::Monsters)) dragon->DestroyDrawnObject();
    Hatch();
    Hatch();
    ASSERT_TRUE(SaveSet::SaveNow());
    Start(k_levelID);
    const std::int32_t residents = Monster::NumMonsters();
    for (const bool isMerged : {false, true}) {
        SCOPED_TRACE(isMerged);
        DrawnObject* made = LootOrb::Create(PrefabDB::GetPrefab("Dragon_Portal_Random"));
        made->SetRootPosition(Board::Instance()->Bounds().center.XY());
        made->CreatedByMatch = isMerged;
        ASSERT_TRUE(SaveSet::SaveNow());
        Start(k_levelID);
        const std::int32_t visitors = isMerged ? 1 : 0;
        EXPECT_EQ(Monster::NumMonsters(), residents + visitors);
        const DrawnObject::List& orbs = *DrawnObject::CategoryObjects.Find(CategoryID::LootOrbs);
        ASSERT_EQ(orbs.size(), 1u);
        orbs.front()->Tapped();
        Play(2);
        EXPECT_TRUE(orbs.empty()) << "it is open";
        EXPECT_EQ(Monster::NumMonsters(), residents + visitors);
    }
}

TEST_F(DragonBelongingTest, NobodyIsLeftWhereThePlayerCannotComeAnyMore) {
    struct {
        const char* what;
        const char* levelID;
        std::function<void()> end;
    } const cases[] = {
        {"the map has changed, which the start finds", k_levelID,
         [] {
             ++LevelDataManager::GetLevelData(k_levelID)->MapVersion;
             SaveSet::SaveNow();
             Start();
             ASSERT_TRUE(Game::InWorld());
         }},
        {"the map has changed, which the world map finds", k_levelID,
         [] {
             Game::Instance->Request_LoadWorldMap();
             Run(200);
             ++LevelDataManager::GetLevelData(k_levelID)->MapVersion;
             WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(k_levelID, false, nullptr, nullptr);
         }},
        {"the save could not be loaded", k_levelID,
         [] {
             Game::Instance->Request_LoadWorldMap();
             Run(200);
             QLSaveLoad::SetLevelDataAside(k_levelID);
         }},
        {"the event is over", "Level_Event_Lantern_1",
         [] {
             SaveSet::SaveNow();
             Engine::Time::SetWallClock(Engine::Time::Utc() + 8 * 24 * 3600);
         }},
    };
    season = "lantern_festival";
    Start(k_campID);
    WinALevel();
    for (Monster* dragon : Monster::List(Monster::Monsters)) dragon->DestroyDrawnObject();
    const std::uint64_t id = Hatch().GUID();
    ASSERT_TRUE(SaveSet::SaveNow());
    for (const auto& [what, levelID, end] : cases) {
        SCOPED_TRACE(what);
        Start(levelID);
        CallADragon();
        ASSERT_TRUE(Find(id));
        SaveSet::SaveNow();
        end();
        SaveSet::SaveNow();
        Start(k_campID);
        EXPECT_TRUE(Find(id));
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
