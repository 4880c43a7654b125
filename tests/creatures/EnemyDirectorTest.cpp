#include <cmath>

#include "creatures/EnemyDirector.h"
#include "creatures/EnemyScenarioDefinition.h"
#include "creatures/EnemySpawnNexus.h"
#include "tests/creatures/EnemyTest.h"

namespace Quorlan::Velmora {
namespace {

class EnemyDirectorTest : public EnemyTest {
  protected:
    static constexpr const char* k_nexus = "Nexus_Dazurev1_Root";

    EnemyDirectorTest() {
        EnemyScenarioDefinition::LoadEnemyScenarioDefs();
        scenario = EnemyScenarioDefinition::Scenarios.Find("Dazurevs_Few");
        // 600 × 0.7 seconds hold ten groups of two.
        scenario->TotalEnemiesAllowed = 20;
        scenario->MaxConcurrentEnemies = 100;
        scenario->SpawnTimerRange = {0.1f, 0.8f};
        scenario->SpawnAtOnceRange = {2, 2};
        data.EnemyScenario = scenario;
        data.TimeTarget_Good = 600;
        // Who comes only stands there.
        EnemyKind().IdleTimeRange = {10000, 10000};
        EnemyKind().Chance_EvilAction = 0;
    }

    EnemyDirector& Start() { return Engine::SceneObject::Create("Director").AddComponent<EnemyDirector>(); }
    /// Of enemies that came or are about to, in so many seconds.
    int CountSpawns(float seconds) {
        int count = 0;
        int there = Count(k_nexus);
        for (int frame = 0; frame < static_cast<int>(seconds * 60); ++frame) {
            Frame();
            const int now = Count(k_nexus);
            count += std::max(now - there, 0);
            there = now;
        }
        return count;
    }

    EnemyScenarioDefinition* scenario = nullptr;
};

TEST_F(EnemyDirectorTest, GroupsComeAtTheirTimesUntilAllHaveCome) {
    Put(k_cave, 4, 4);
    Frame(2);
    Start();
    EXPECT_EQ(CountSpawns(2 * 42 + 0.2f), 0);
    EXPECT_EQ(CountSpawns(2), 2);
    EXPECT_EQ(CountSpawns(38), 0);
    EXPECT_EQ(CountSpawns(6), 2);
    scenario->TotalEnemiesAllowed = 5;
    EXPECT_EQ(CountSpawns(200), 1) << "no more than there are";
}

TEST_F(EnemyDirectorTest, FewerComeWithFewerCaves) {
    scenario->SpawnAtOnceRange = {1000, 1000};
    scenario->TotalEnemiesAllowed = 100000;
    DrawnObject& cave = Put(k_cave, 4, 4);
    DrawnObject& other = Put(k_cave, 1, 1);
    Frame(2);
    EnemyDirector& director = Start();
    Frame(10);
    const auto countSuccesses = [&] {
        int count = 0;
        for (int i = 0; i < 200; ++i) count += director.TrySpawnAnEnemy() ? 1 : 0;
        return count;
    };
    EXPECT_EQ(countSuccesses(), 200);
    cave.DestroyDrawnObject();
    EXPECT_NEAR(countSuccesses(), 100, 35);
    other.DestroyDrawnObject();
    EXPECT_EQ(countSuccesses(), 0);
    Frame();
    const int before = Count(k_nexus);
    director.ForceAnEnemy();
    Frame();
    EXPECT_EQ(Count(k_nexus), before + 1) << "a lost level sends them all the same";
}

TEST_F(EnemyDirectorTest, WavesGrow) {
    scenario->SpawnTimerRange = {0, 1000};
    scenario->HasOnslaughts = true;
    scenario->Onslaught_BetweenWaveTimeRange = {0.1f, 0.1f};
    scenario->Onslaught_NumEnemiesRange = {4, 4};
    scenario->Onslaught_WaveDurationTimeRange = {1, 1};
    scenario->Onslaught_WaveEnemyAdditiveMutliplier = 0.5f;
    Put(k_cave, 4, 4);
    Frame(2);
    EnemyDirector& director = Start();
    Frame(10);
    for (const int size : {4, 6, 8}) {
        EXPECT_EQ(director.GetSaveDataObject().m_numToSpawnThisOnslaught, size);
        const auto isWave = [&] {
            return director.GetSaveDataObject().m_onslaughtState == OnslaughtStateID::Wave;
        };
        EXPECT_FALSE(isWave());
        director.ForceNextOnslaught();
        EXPECT_TRUE(ComesTrue(0.1f, isWave));
        EXPECT_TRUE(ComesTrue(30, [&] { return !isWave(); }));
    }
}

TEST_F(EnemyDirectorTest, GoesOnWhereItWasSaved) {
    Put(k_cave, 4, 4);
    Frame(2);
    EnemyDirector& director = Start();
    Frame(60 * 80);
    const SaveData_EnemyDirector record = director.GetSaveDataObject();
    director.Object().DestroyNow();

    Put(k_cave, 1, 1);
    Frame(2);
    Start().InitFromSaveData(record);
    Frame(6);
    EXPECT_EQ(EnemyDirector::Instance()->GetSaveDataObject(), record);
    EXPECT_EQ(CountSpawns(8), 2);
}

TEST_F(EnemyDirectorTest, ALevelThatWasLeftAtOnceStillGetsItsEnemies) {
    Put(k_cave, 4, 4);
    Frame(2);
    EnemyDirector& director = Start();
    Frame(2);
    const SaveData_EnemyDirector record = director.GetSaveDataObject();
    director.Object().DestroyNow();
    Start().InitFromSaveData(record);
    EXPECT_EQ(CountSpawns(90), 2);
}

TEST_F(EnemyDirectorTest, OneEnemyComesOutOfANexusAndARestartBringsNoSecond) {
    for (const int framesUntilRestart : {30, 300}) {
        SCOPED_TRACE(framesUntilRestart);
        DrawnObject* nexus = DrawnObject::Create(k_nexus);
        nexus->SetRootPosition(board->GetCell(4, 4)->Center());
        Frame(framesUntilRestart);
        nexus = Reload(*nexus);
        ASSERT_NE(nexus, nullptr);
        Frame(60 * 12);
        ASSERT_EQ(Enemy::GetNumLivingEnemies(), 1);
        EXPECT_EQ(Enemy::Enemies.front()->Definition->PrefabName, k_imp);
        EXPECT_EQ(Count(k_nexus), 0) << "it fades";
        Enemy::Enemies.front()->DestroyDrawnObject();
        Frame();
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
