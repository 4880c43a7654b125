#include <algorithm>
#include <limits>

#include "creatures/Component_MonsterHome.h"
#include "creatures/Monster.h"
#include "creatures/QLDragonSleepingController.h"
#include "creatures/Shouts.h"
#include "creatures/SleepingTimeData.h"
#include "events/QLAlarmClockManager.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/context/Context.h"
#include "levels/LevelDataManager.h"
#include "save/SaveData_PlayerData.h"
#include "tests/objects/BoardObjectTest.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

using CampSleep = QLDragonSleepingController;
constexpr const char* k_dragon = "Dragon_Crimson_1_Root";
constexpr const char* k_home = "MonsterHouse_1";

/// A camp whose dragons do only what they are told.
class DragonHomeTest : public BoardObjectTest {
  protected:
    DragonHomeTest() {
        while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
        }
        Shouts::LoadShouts();
        Monster::Cheat_AllAutonomyOn = false;
        auto& dragon = static_cast<MonsterDefinition&>(Kind(k_dragon));
        dragon.DragonPower = 1;
        dragon.WorkCapacityLegacy = 10;
        Kind(k_home).FloatRegister2 = 10;
        MakeBoard(8, 8, true);
        house = &Put(k_home, 3, 3);
        Frame();
    }
    ~DragonHomeTest() override {
        Engine::World::Clear();
        Monster::Cheat_AllAutonomyOn = true;
    }

    Component_MonsterHome& Home() const { return *house->Object().GetComponent<Component_MonsterHome>(); }
    Monster& Hatch() const {
        auto& dragon = static_cast<Monster&>(*DrawnObject::CreateInFreeCell(
            PrefabDB::GetPrefab(k_dragon), {.searchCenter = board->Bounds().center.XY()}));
        Frame();
        return dragon;
    }
    void PutToBed(int count) {
        for (int i = 0; i < count; ++i) Hatch().ForceSleep();
        constexpr int k_longestWay = 600;
        for (int i = 0; i < k_longestWay && Home().NumSleepers() < count; ++i) Frame();
        ASSERT_EQ(Home().NumSleepers(), count);
        Frame();
    }

    /// Everything is gone but the records; homes come back before their dragons.
    void StartAnew() {
        std::vector<SaveData_DrawnObject> records{house->GetSaveDataObject()};
        for (const Monster* dragon : Monster::Monsters) records.push_back(dragon->GetSaveDataObject());
        for (Monster* dragon : Monster::List(Monster::Monsters)) dragon->DestroyDrawnObject();
        house->DestroyDrawnObject();
        Frame();
        level.LoadComplete = false;
        for (const SaveData_DrawnObject& record : records) {
            DrawnObject* thing = DrawnObject::LoadFromSave_Entity(record, true);
            if (record.m_monsterHomeComponent) house = thing;
        }
        level.LoadComplete = true;
    }

    Engine::Handle<DrawnObject> house;
};

TEST_F(DragonHomeTest, SleepGoesOnWhileTheGameIsClosed) {
    PutToBed(3);
    const double start = Engine::Time::Utc();
    const double toFirst = Home().GetSleepSecondsLeftForAllOccupants() - 2 * 600;
    // The first has slept while the others were on their way.
    ASSERT_NEAR(toFirst, 600, 10);

    StartAnew();
    Engine::Time::SetWallClock(start + 1500);
    Frame();
    EXPECT_EQ(Home().NumSleepers(), 1);
    EXPECT_NEAR(Home().GetSleepSecondsLeftForAllOccupants(), toFirst - 300, 1);

    for (const Monster* dragon : Monster::ActiveMonsters) EXPECT_EQ(dragon->WorkCapacityLeft(), 10);

    Engine::Time::SetWallClock(start + 1500 + Home().GetSleepSecondsLeftForAllOccupants());
    Frame();
    ASSERT_EQ(Monster::ActiveMonsters.size(), 3u);
    ASSERT_EQ(Monster::TotalDragonPower, 3);
    // Who wakes in a young camp while the player looks on gets more: 0.7 * 35 / 3 + 1.
    EXPECT_EQ(Monster::ActiveMonsters.back()->WorkCapacityLeft(), 10 + 9);
}

TEST_F(DragonHomeTest, WhoIsAskedToPayReadsWhomThatWakes) {
    PutToBed(2);
    for (Monster* dragon : Monster::Monsters)
        dragon->FirstName = dragon == Monster::Monsters[0] ? "Ember" : "Twig";
    Hatch().FirstName = "Soot";
    Home().Event_SpeedUpClicked();
    ASSERT_EQ(GuiManager::ModalDialogs.size(), 1u);
    EXPECT_THAT(GuiManager::ModalDialogs.front().m_body, testing::EndsWith("\nEmber · Twig"));
}

TEST_F(DragonHomeTest, WakingIsPaidOnceAndOnlyForSleepers) {
    PutToBed(3);
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 100, true);
    // 0.5 gems for each minute of the first that is left, and 10 for each who waits.
    const std::int32_t cost = Home().GetSpeedUpCost();
    EXPECT_EQ(cost, 24);
    Home().Event_SpeedUpConfirmed(cost);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), 100 - cost);
    ASSERT_EQ(Monster::ActiveMonsters.size(), 3u);
    EXPECT_EQ(Monster::ActiveMonsters.front()->WorkCapacityLeft(), 10 + 15);
    Home().Event_SpeedUpConfirmed(cost);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), 100 - cost);
}

TEST_F(DragonHomeTest, WhoComesTogetherIsSeenSideBySide) {
    const auto leastDistance = [](const Monster::List& dragons) {
        float least = std::numeric_limits<float>::max();
        for (const Monster* dragon : dragons) {
            for (const Monster* other : dragons) {
                if (other != dragon)
                    least = std::min(least, Engine::Distance(dragon->Position2D(), other->Position2D()));
            }
        }
        return least;
    };
    constexpr float k_halfACell = 0.65f;
    constexpr float k_halfADragon = 0.8f;
    for (int x = 0; x < 4; ++x) Put("Dragon_Crimson_0", x, 1);
    Drag(Put("Dragon_Crimson_0", 7, 7), 4, 1);
    Frame(240);
    const Monster::List hatched = Monster::ActiveMonsters;
    ASSERT_EQ(hatched.size(), 2u) << "five eggs";
    EXPECT_GT(leastDistance(hatched), k_halfACell);

    PutToBed(4);
    Home().SpedUp_WakeAllDragons();
    Frame(60);
    const Monster::List woken(Monster::ActiveMonsters.begin() + 2, Monster::ActiveMonsters.end());
    ASSERT_EQ(woken.size(), 4u);
    EXPECT_GT(leastDistance(woken), k_halfADragon);
}

TEST_F(DragonHomeTest, WhoHatchesMergesOnWithTwoBesideIt) {
    // The recipes of dragons are read before the dragons are.
    Kind(k_dragon).MatchRecipe = Kind("Dragon_Crimson_0").MatchRecipe;
    const auto hatchBeside = [this](int dragons, int eggs) {
        for (int x = 5; x < 5 + dragons; ++x) Hatch().SetRootPosition(board->GetCell(x, 1)->Center());
        for (int egg = 1; egg < eggs; ++egg) Put("Dragon_Crimson_0", 5 - egg, 0);
        Drag(Put("Dragon_Crimson_0", 0, 7), 5, 0);
        Frame(300);
        const std::size_t left = Monster::ActiveMonsters.size();
        for (Monster* dragon : Monster::List(Monster::Monsters)) dragon->DestroyDrawnObject();
        Frame();
        return left;
    };
    EXPECT_EQ(hatchBeside(2, 3), 1u);
    EXPECT_EQ(hatchBeside(1, 5), 3u) << "two that come together aren't used up at once";
}

TEST_F(DragonHomeTest, NobodyIsLostWithTheHouse) {
    PutToBed(2);
    Home().EnterHome(Hatch(), HomeEnterReasonID::Relax, false);
    ASSERT_TRUE(Monster::ActiveMonsters.empty());
    house->DestroyDrawnObject(DeathReasonID::Sold);
    Frame();
    ASSERT_EQ(Monster::ActiveMonsters.size(), 3u);
    for (const Monster* dragon : Monster::ActiveMonsters) {
        EXPECT_TRUE(dragon->Object().IsActive());
        EXPECT_FALSE(dragon->HomeCurrentlyInside);
    }
    EXPECT_EQ(Monster::ActiveMonsters.front()->WorkCapacityLeft(), 0);
}

TEST_F(DragonHomeTest, NobodyEntersAHouseThatGoes) {
    PutToBed(1);
    Hatch().ForceSleep();
    constexpr float k_seconds = 10;
    ASSERT_TRUE(house->TrySetToSetToDying(DeathReasonID::Sold, false, k_seconds));
    Frame(static_cast<int>(k_seconds) * 60 + 30);
    ASSERT_FALSE(house);
    EXPECT_EQ(Monster::ActiveMonsters.size(), 2u);
    TakeErrors();
}

TEST_F(DragonHomeTest, AClockThatWasAheadLetsNobodySleepLongerThanOnce) {
    PutToBed(1);
    Engine::Time::SetWallClock(Engine::Time::Utc() - 365.0 * 24 * 3600);
    Component_MonsterHome::Application_UnSuspended();
    EXPECT_NEAR(Home().GetSleepSecondsLeftForAllOccupants(), 600, 1);
    EXPECT_EQ(Home().NumSleepers(), 1);
}

TEST_F(DragonHomeTest, ADragonThatGoesForGoodLeavesItsBed) {
    PutToBed(2);
    Monster::Monsters.front()->DestroyDrawnObject();
    EXPECT_EQ(Home().NumSleepers(), 1);
    Frame(2);
    ASSERT_EQ(Monster::Monsters.size(), 1u);
    EXPECT_TRUE(house->HasProgressMeter());
    Monster::Monsters.front()->DestroyDrawnObject();
    Frame(2);
    EXPECT_FALSE(house->HasProgressMeter()) << "the last one's clock goes on";
}

/// All dragons share three actions; then they sleep an hour, less 20 % for the home and 10 % for alarm
/// clocks.
class CampSleepTest : public DragonHomeTest {
  protected:
    CampSleepTest() {
        SetVersion(5);
        std::string sheet =
            "Num Columns: 12\nSTAR AMOUNT\nVERY LOW ACTION COUNT\nLOW ACTION COUNT\nMID ACTION COUNT\n"
            "HIGH ACTION COUNT\nLOW SLEEP TIME\nMID SLEEP TIME\nHIGH SLEEP TIME\nVERY LOW COST\nLOW COST\n"
            "MID COST\nHIGH COST\n";
        int row = 0;
        for (const char* stars : {"10", "30", "60"}) {
            sheet += "ROW:" + std::to_string(++row) + "\nd:" + stars;
            for (const char* cell : {"2", "3", "4", "5", "60", "3600", "7200", "40", "50", "60", "70"}) {
                sheet += std::string("\nd:") + cell;
            }
            sheet += "\n";
        }
        ProvideSheet(SleepingTimeData::k_DataResourceFileName, sheet);
        SleepingTimeData::LoadData();
        Engine::Resources::SetRoot(TestPaths::Build() + "/content");
        Kind(k_home).FloatRegister3 = 20;
        QLAlarmClockManager::totalSleepReduction = 10;
        Currencies::SetNewGameData();
        Engine::SceneObject::Create("Managers").AddComponent<GuiManager>();
        Engine::Templates::Create("InLevelInterface");
        CampSleep::CampEntered();
    }
    ~CampSleepTest() override { SetVersion(0); }

    static void SetVersion(int version) {
        Framework::ContextBuilder::Create()
            .BeginContext(VelmoraAppConfig::k_settingsContext)
            .PutData("sttg/dragonsleepingversion", version, true);
    }
    static void UntilRefreshed() { Frame(13); }
};

TEST_F(CampSleepTest, FallsAsleepTogetherAndWakesTogether) {
    Monster& worker = Hatch();
    Hatch();
    UntilRefreshed();
    EXPECT_FALSE(CampSleep::AreDragonsSleeping());
    for (const bool withRestart : {false, true}) {
        SCOPED_TRACE(withRestart);
        ASSERT_EQ(CampSleep::GetActionsLeft(), 3);
        for (int i = 0; i < 3; ++i) worker.TryUseAWorkCapacity();
        UntilRefreshed();
        ASSERT_TRUE(CampSleep::AreDragonsSleeping());
        EXPECT_EQ(Monster::CountNumInState(MonsterStateID::Sleep), 2);
        EXPECT_NEAR(CampSleep::GetTimeUntilDragonWakening(), 2520, 1);

        const double waking = std::floor(Engine::Time::Utc()) + CampSleep::GetTimeUntilDragonWakening();
        Engine::Time::SetWallClock(waking - 1800);
        EXPECT_EQ(CampSleep::GetAwakeNowCost(), 25);
        if (withRestart) {
            SaveData_PlayerData record;
            CampSleep::OnSave(record);
            CampSleep::Reset();
            CampSleep::OnLoad(record);
        }
        Engine::Time::SetWallClock(waking);
        UntilRefreshed();
        EXPECT_TRUE(CampSleep::AreDragonsSleeping());
        Engine::Time::SetWallClock(waking + 1);
        UntilRefreshed();
        EXPECT_FALSE(CampSleep::AreDragonsSleeping());
        EXPECT_EQ(Monster::CountNumInState(MonsterStateID::Sleep), 0);
        EXPECT_EQ(worker.WorkCapacityLeft(), 10);
        EXPECT_EQ(CampSleep::GetAwakeNowCost(), 1);
    }
}

TEST_F(CampSleepTest, WhoWasWokenEarlyStaysAwakeAfterARestart) {
    Hatch();
    UntilRefreshed();
    while (CampSleep::TryUseAction()) {
    }
    UntilRefreshed();
    ASSERT_TRUE(CampSleep::AreDragonsSleeping());
    CampSleep::AwakeAllDragons();
    SaveData_PlayerData record;
    CampSleep::OnSave(record);
    CampSleep::OnLoad(record);
    EXPECT_FALSE(CampSleep::AreDragonsSleeping());
    EXPECT_EQ(CampSleep::GetActionsLeft(), 3);
}

TEST_F(CampSleepTest, StarsRaiseTheMastery) {
    struct Case {
        int stars, level, progress, points;
    };
    for (const auto& [stars, level, progress, points] :
         {Case{0, 0, 0, 10}, Case{10, 1, 0, 20}, Case{45, 2, 15, 30}, Case{75, 3, 15, 0}}) {
        const Mastery mastery = SleepingTimeData::GetMasteryLevelDataFromStarCount(stars);
        EXPECT_EQ(mastery.level, level) << stars;
        EXPECT_EQ(mastery.progressInTier, progress) << stars;
        EXPECT_EQ(mastery.pointsInTier, points) << stars;
    }
    EXPECT_EQ(SleepingTimeData::GetDataAtLevel(45).StarThreshold, 60);
    EXPECT_EQ(SleepingTimeData::GetDataAtLevel(75).StarThreshold, 60);
}

TEST_F(CampSleepTest, TheFirstOfTheBestHomesCounts) {
    EXPECT_EQ(CampSleep::CalculateIdOfBestHome(), k_home);
    Kind("MonsterHouse_3").FloatRegister3 = 25.9f;
    Kind("MonsterHouse_4").FloatRegister3 = 25;
    Put("MonsterHouse_3", 5, 5);
    Put("MonsterHouse_4", 6, 6);
    Frame();
    EXPECT_EQ(CampSleep::CalculateIdOfBestHome(), "MonsterHouse_3");
    EXPECT_EQ(LevelDataManager::GetBestHomeDiscount(), 25);
}

}  // namespace
}  // namespace Quorlan::Velmora
