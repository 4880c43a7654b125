#include <algorithm>
#include <cmath>

#include "backend/MadeUpPlayers.h"
#include "backend/QLServices.h"
#include "board/Cell.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/scene/Templates.h"
#include "framework/Cryptography.h"
#include "fx/MusicManager.h"
#include "game/CameraManager.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveLoad.h"
#include "social/ISocialModuleFriendService.h"
#include "social/camp/QLCamp.h"
#include "social/camp/QLIsometric.h"
#include "tests/start/WholeGameTest.h"

using testing::FloatNear;

namespace Quorlan::Velmora {
namespace {

class FriendCampTest : public WholeGameTest {
  protected:
    static constexpr const char* k_home = "Level_Home";

    static void PutAside() {
        Engine::World::Pause(true);
        Engine::World::Pause(false);
    }
    /// A save file, as a backend would send it.
    static std::string File(const std::string& name) {
        for (const auto& file : QLSaveLoad::Local().LoadAll()) {
            if (file.name == name) return Framework::Base64::Encode(*file.bytes);
        }
        return "";
    }
    static std::string Encode(const IBinarySerialization& record) {
        return Framework::Base64::Encode(*QLSaveLoad::Serialize(record));
    }
    static void WaitFor(GameStateID state) {
        for (int frame = 0; frame < 200 && Game::GameState != state; ++frame) Run(1);
    }
    static QLCamp* Visit(std::shared_ptr<const QLFriendCamp> camp) {
        QLUserModel user;
        user.PlayerID = "friend-test";
        user.CampName = "[b]Testing[/b]";
        user.Score = 1234;
        Game::Instance->LoadFriendCamp(user, std::move(camp));
        WaitFor(GameStateID::InFriendCamp);
        return Engine::World::Find<QLCamp>();
    }
    static void GoHome() {
        Game::TEST_SimulateAndroidBackButtonPress = true;
        WaitFor(GameStateID::InLevel);
    }
    static SaveData_DrawnObject Dragon(std::uint64_t id, const std::string& level) {
        SaveData_DrawnObject dragon;
        dragon.m_guid = id;
        dragon.m_prefabName = "Dragon_Crimson_1_Root";
        dragon.m_position = QLIsometric::GetPosition3D(10, 10);
        dragon.m_monsterData.emplace();
        dragon.m_monsterData->m_homeLevelID = k_home;
        dragon.m_monsterData->m_currentLevelID = level;
        return dragon;
    }
    /// As it would be saved now; its fog is made anew each time, and a guest may come meanwhile.
    static std::vector<std::string> ThingsInCamp() {
        std::vector<std::string> things;
        for (const SaveData_DrawnObject& thing : DrawnObject::GetSaveDataForAllDrawnObjects()) {
            if (thing.m_prefabName == "Duze_Ship") continue;
            things.push_back(std::to_string(thing.m_guid) + " " + thing.m_prefabName + " at " +
                             std::to_string(thing.m_position->x) + ", " +
                             std::to_string(thing.m_position->y));
        }
        std::ranges::sort(things);
        return things;
    }
};

TEST_F(FriendCampTest, ItLooksLikeTheSaveAndLeavesTheOwnCampAsItWas) {
    Start(k_home);
    PutAside();
    const auto things = ThingsInCamp();
    auto camp = std::make_shared<QLFriendCamp>(File(k_home), File(QLSaveLoad::MONSTERS));
    EXPECT_EQ(camp->level, *QLSaveLoad::LoadLevelData(k_home));
    EXPECT_EQ(camp->monsters, *QLSaveLoad::LoadMonsters());

    camp->monsters.OwnedMonsters.Clear();
    for (std::uint64_t id = 1; id <= 12; ++id) {
        camp->monsters.OwnedMonsters.Add(id, Dragon(id, id == 2 ? "Level_Start_1" : k_home));
    }
    const std::uint64_t nextId = DrawnObject::s_guidCounter;
    const QLCamp* view = Visit(camp);
    ASSERT_TRUE(view);
    EXPECT_THAT(CameraManager::Instance()->X(), FloatNear(7.10374f, 1e-4f));
    EXPECT_THAT(CameraManager::Instance()->Y(), FloatNear(12.29979f, 1e-4f));
    EXPECT_THAT(CameraManager::Instance()->Zoom(), FloatNear(8.104266f, 1e-4f));
    const auto cells = view->Object().GetComponentsBelow<Cell>();
    EXPECT_EQ(cells.size(), view->VisibleCells().size());
    EXPECT_TRUE(DrawnObject::GetAllDrawnObjects().empty()) << "they are pictures";
    EXPECT_EQ(DrawnObject::s_guidCounter, nextId);

    EXPECT_FALSE(MusicManager::Instance()->CurrentMusicTrack());
    Run(115);
    EXPECT_FALSE(MusicManager::Instance()->CurrentMusicTrack()) << "two seconds of silence";
    Run(10);
    EXPECT_TRUE(MusicManager::Instance()->CurrentMusicTrack());

    const auto walkers = view->Object().GetComponentsBelow<QLWanderer>();
    ASSERT_EQ(walkers.size(), 9u);
    Run(6 * 60);
    std::vector<Engine::Vec3> before;
    for (const QLWanderer* walker : walkers) before.push_back(walker->Object().Position());
    Run(6);
    int walking = 0;
    for (std::size_t i = 0; i < walkers.size(); ++i) {
        const float speed = (walkers[i]->Object().Position() - before[i]).Length() / 0.1f;
        walking += std::abs(speed - 1.3f) < 0.02f;
        EXPECT_LT(speed, 1.32f);
    }
    EXPECT_GT(walking, 0);

    PutAside();
    GoHome();
    ASSERT_TRUE(Game::CurrentLevel);
    EXPECT_EQ(Game::CurrentLevel->ID(), k_home);
    EXPECT_EQ(ThingsInCamp(), things);

    // The music would begin on the way out.
    Visit(camp);
    Run(119);
    GoHome();
}

TEST_F(FriendCampTest, CellsStandWhereTheBoardHasThem) {
    const Engine::Vec3 place = QLIsometric::GetPosition3D(3.5f, 2.5f);
    EXPECT_THAT(place.x, FloatNear(2.9580f, 1e-4f));
    EXPECT_THAT(place.y, FloatNear(2.4325f, 1e-4f));
    EXPECT_EQ(place.z, place.y);
}

class MadeUpCampTest : public FriendCampTest {
  protected:
    MadeUpCampTest() { season = "lantern_festival"; }
};

TEST_F(MadeUpCampTest, EveryMadeUpPlayerHasOneToWalkThrough) {
    Start(k_home);
    for (const MadeUpPlayer& player : MadeUpPlayer::LoadAll()) {
        const std::string& id = player.profile.QLClientID;
        EXPECT_LE(player.profile.PlayerTag.size(), 8u);
        EXPECT_TRUE(LevelDataManager::GetLevelData(player.profile.MetaProfile->BestLevelId)) << id;
        int arrivals = 0;
        QLServices::GetFriendService().VisitCamp(
            {id}, [&] { ++arrivals; }, [&] { FAIL() << id; });
        EXPECT_EQ(arrivals, 1);
        WaitFor(GameStateID::InFriendCamp);
        const auto* view = Engine::World::Find<QLCamp>();
        ASSERT_TRUE(view);
        EXPECT_FALSE(view->Object().GetComponentsBelow<QLWanderer>().empty()) << id << " has no dragons";

        // Once the clouds are thin, the camp follows the finger, and comes nearer once a notch.
        Run(18);
        const CameraManager& camera = *CameraManager::Instance();
        const float x = camera.X();
        Engine::Input::Press(1, {700, 400});
        Run(2);
        for (const float to : {600.0f, 500.0f, 400.0f}) {
            Engine::Input::Move(1, {to, 400});
            Run(2);
        }
        Engine::Input::Release(1, {400, 400});
        Run(2);
        EXPECT_GT(camera.X(), x + 1);
        const float size = camera.Zoom();
        Engine::Input::Scroll(1);
        Run(2);
        EXPECT_THAT(camera.Zoom(), FloatNear(size * (1 - CameraManager::k_zoomMultiplier), 1e-3f));
        GoHome();
    }
}

TEST_F(MadeUpCampTest, AVisitLeadsOverTheLand) {
    Start(k_home);
    QLServices::GetFriendService().VisitCamp({"friend-tamsel"}, nullptr, nullptr);
    WaitFor(GameStateID::InFriendCamp);
    const auto landInView = [] {
        const auto& cells = Engine::World::Find<QLCamp>()->VisibleCells();
        return std::ranges::count_if(cells, [](QLIndex cell) {
            return CameraManager::Instance()->Shows(
                QLIsometric::GetPosition2D(static_cast<float>(cell.x), static_cast<float>(cell.y)));
        });
    };
    const auto before = landInView();
    Run(3);
    // The clouds still take this tap.
    Engine::Input::Press(1, {640, 360});
    Run(3);
    Engine::Input::Release(1, {640, 360});
    Run(120);
    EXPECT_GT(landInView(), before * 11 / 10);
}

TEST_F(MadeUpCampTest, AFingerLeadsTheViewOfAVisitAtOnce) {
    Start(k_home);
    QLServices::GetFriendService().VisitCamp({"friend-tamsel"}, nullptr, nullptr);
    WaitFor(GameStateID::InFriendCamp);
    Run(50);
    Engine::Input::Press(1, {640, 360});
    Run(5);
    const Engine::Vec2 before = CameraManager::Instance()->Position2D();
    for (int step = 1; step <= 60; ++step) {
        Engine::Input::Move(1, {640 + 5.0f * static_cast<float>(step), 360});
        Run(1);
    }
    Run(60);
    const Engine::Vec2 after = CameraManager::Instance()->Position2D();
    const float way = CameraManager::Instance()->ScreenLengthToWorldLength(300);
    EXPECT_NEAR(before.x - after.x, way, way / 3) << before.x << " " << after.x;
    Engine::Input::Release(1, {940, 360});
}

/// What another player sends is whatever he likes.
class AnyCampTest : public FriendCampTest {
  protected:
    static std::int32_t Number(std::int64_t low, std::int64_t high) {
        return static_cast<std::int32_t>(Engine::Random::Int(low, high));
    }
    static bool OneIn(int n) { return Number(1, n) == 1; }
    static float AnyFloat() {
        constexpr float k_odd[] = {0, -1, 5, 12, 1e30f, INFINITY, NAN};
        return OneIn(3) ? k_odd[Number(0, 6)] : static_cast<float>(Engine::Random::Unit() * 20);
    }
    /// Any template there is, of the board or not, or one that never was.
    static std::string AnyName() {
        static const std::vector<std::string> s_names = Engine::Templates::Names();
        if (OneIn(20)) return "../../etc/passwd";
        if (OneIn(8)) return "Loot_Orb_" + std::to_string(Number(1, 6)) + "_Root";
        return s_names[static_cast<std::size_t>(Number(0, std::ssize(s_names) - 1))];
    }
    static SaveData_DrawnObject AnyThing() {
        SaveData_DrawnObject thing;
        thing.m_guid = static_cast<std::uint64_t>(Number(0, 50));
        thing.m_prefabName = AnyName();
        if (!OneIn(10)) thing.m_position = Engine::Vec3(AnyFloat(), AnyFloat(), AnyFloat());
        thing.m_wasDeadWhenSaved = OneIn(4);
        if (OneIn(2)) thing.m_customLootData.emplace().m_lootPrefabNames = {AnyName()};
        return thing;
    }
    static SaveData_Level AnyLevel() {
        SaveData_Level level;
        for (int i = Number(1, 300); i > 0; --i) {
            SaveData_Cell& cell = level.m_boardData.m_cellsData.emplace_back();
            cell.m_xIndex = OneIn(5) ? Number(INT32_MIN, INT32_MAX) : Number(-2, 60);
            cell.m_yIndex = OneIn(5) ? Number(INT32_MIN, INT32_MAX) : Number(-2, 60);
            if (OneIn(2)) cell.m_deathSaveData = SaveData_DeathComponent{Number(-3, 20), Number(-9, 9), 0};
        }
        auto& fog = level.m_boardData.m_fogMapData.m_fogGroupIDMap;
        fog.assign(static_cast<std::size_t>(Number(0, 80)), {});
        const std::int32_t height = Number(1, 80);
        for (auto& column : fog) {
            for (int y = 0; y < height; ++y) {
                column.push_back(OneIn(3) ? static_cast<FogGroupID>(Number(0, 92)) : FogGroupID::NONE);
            }
        }
        for (int i = Number(0, 120); i > 0; --i) level.m_drawnObjectsData.push_back(AnyThing());
        return level;
    }
    static SaveData_OwnedMonsters AnyDragons() {
        SaveData_OwnedMonsters dragons;
        for (std::uint64_t id = 1; id < 9; ++id) {
            SaveData_DrawnObject dragon = Dragon(id, k_home);
            if (OneIn(3)) dragon.m_prefabName = AnyName();
            if (OneIn(3)) dragon.m_position = Engine::Vec3(AnyFloat(), AnyFloat(), AnyFloat());
            dragons.OwnedMonsters.Add(id, dragon);
        }
        return dragons;
    }
    /// Some letters of it are others.
    static std::string Damaged(std::string text) {
        for (int i = Number(0, 3); i > 0; --i) {
            text[static_cast<std::size_t>(Number(0, std::ssize(text) - 1))] = "AZaz09+/= \n"[Number(0, 10)];
        }
        if (OneIn(5)) text.resize(static_cast<std::size_t>(Number(0, std::ssize(text))));
        return text;
    }
};

TEST_F(AnyCampTest, SpoilsNothingButTheVisit) {
    Start(k_home);
    PutAside();
    const auto things = ThingsInCamp();
    int visits = 0;
    for (int round = 0; round < 60; ++round) {
        const std::string camp = Encode(AnyLevel());
        const std::string dragons = Encode(AnyDragons());
        std::shared_ptr<const QLFriendCamp> data;
        try {
            const bool isDamaged = OneIn(3);
            data = std::make_shared<QLFriendCamp>(isDamaged ? Damaged(camp) : camp,
                                                  isDamaged ? Damaged(dragons) : dragons);
        } catch (const std::exception&) {
            continue;
        }
        // What the records themselves complain about is no fault of the visit.
        Engine::DeveloperErrors::Take();
        ++visits;
        ASSERT_TRUE(Visit(data)) << "round " << round;
        Run(20);
        ASSERT_THAT(Engine::DeveloperErrors::Take(), testing::IsEmpty()) << "round " << round;
    }
    EXPECT_GT(visits, 30);
    Engine::DeveloperErrors::Take();
    GoHome();
    ASSERT_TRUE(Game::CurrentLevel);
    EXPECT_EQ(ThingsInCamp(), things);
}

}  // namespace
}  // namespace Quorlan::Velmora
