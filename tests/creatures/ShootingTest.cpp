#include <functional>
#include <vector>

#include "creatures/Component_Projectile.h"
#include "creatures/Component_ProjectileLauncher.h"
#include "engine/scene/World.h"
#include "tests/creatures/EnemyTest.h"

namespace Quorlan::Velmora {
namespace {

class ShootingTest : public EnemyTest {
  protected:
    static constexpr const char* k_shot = "Projectile_DarkMagic";

    ShootingTest() {
        ProjectileDefinition& bolt = *ProjectileDefinition::Definitions.Find("Dazurev_Dark_Magic");
        bolt.SecondsToFireRange = {1, 1};
        bolt.BulletsPerShot = 3;
        bolt.MultishotDelay = 0.2f;
        bolt.SecondsToReload = 2;
        bolt.DamagePerHit = 4;
        bolt.MoveSpeed = 8;
        EnemyKind().IdleTimeRange = {1000, 1000};
        shooter = &NewEnemy(2, 4);
        launcher = shooter->Object().GetComponentBelow<Component_ProjectileLauncher>();
        target = &Put("Boulder_1", 4, 4);
        Frame(2);
        target->HP = 20;
    }
    static int CountInFlight() {
        int count = 0;
        for (const DrawnObject* shot : All(k_shot)) count += shot->Root()->Parent() ? 0 : 1;
        return count;
    }
    /// Whether one left the launcher since the last call.
    bool HasFired() {
        const int inFlight = CountInFlight();
        const bool isMore = inFlight > m_inFlight;
        m_inFlight = inFlight;
        return isMore;
    }

    Enemy* shooter = nullptr;
    Component_ProjectileLauncher* launcher = nullptr;
    Engine::Handle<DrawnObject> target;

  private:
    int m_inFlight = 0;
};

TEST_F(ShootingTest, ABurstLeavesOnTimeAndTheTargetDiesOfIt) {
    const float expected[] = {1, 1.2f, 1.4f, 4.4f, 4.6f};
    std::vector<float> shots;
    float died = 0;
    launcher->StartShootingAt(*target);
    for (int frame = 1; frame < 10 * 60; ++frame) {
        Frame();
        const float seconds = static_cast<float>(frame) / 60;
        if (HasFired()) shots.push_back(seconds);
        if (died == 0 && (!target || target->Killed)) died = seconds;
        if (died > 0 && seconds > died + 2) {
            ASSERT_EQ(Count(k_shot), 0) << "after " << seconds;
        }
    }
    ASSERT_GE(shots.size(), std::size(expected));
    for (std::size_t i = 0; i < std::size(expected); ++i) EXPECT_NEAR(shots[i], expected[i], 0.15f);
    EXPECT_GT(died, 4.6f) << "it takes five hits";
    EXPECT_LT(died, 5.2f);
    EXPECT_FALSE(launcher->HasTargets());
    EXPECT_EQ(launcher->State(), ProjectileLauncherStateID::Off);
}

TEST_F(ShootingTest, APauseHoldsShotsInFlight) {
    launcher->StartShootingAt(*target);
    ASSERT_TRUE(ComesTrue(2, [] { return CountInFlight() > 0; }));
    DrawnObject* shot = All(k_shot).front();
    const Engine::Vec2 place = shot->Position2D();
    level.ActivePausers.emplace_back(shooter);
    Frame(600);
    EXPECT_EQ(shot->Position2D(), place);
    EXPECT_EQ(target->HP, 20);
    level.ActivePausers.clear();
    EXPECT_TRUE(ComesTrue(1, [&] { return target->HP < 20; }));
}

/// Whatever ends a fight, no shot stays behind, loaded or in flight.
TEST_F(ShootingTest, NoShotOutlivesItsFight) {
    const struct {
        const char* name;
        std::function<void()> end;
    } ways[] = {
        {"the target is gone", [&] { target->DestroyDrawnObject(); }},
        {"the shooter stops", [&] { launcher->StopShootingAt(*target); }},
        {"the shooter dies", [&] { shooter->DestroyDrawnObject(); }},
    };
    for (const auto& way : ways) {
        for (const int frames : {10, 63, 80}) {
            SCOPED_TRACE(std::string(way.name) + " after " + std::to_string(frames) + " frames");
            if (!target) target = &Put("Boulder_1", 4, 4);
            shooter = &NewEnemy(2, 4);
            launcher = shooter->Object().GetComponentBelow<Component_ProjectileLauncher>();
            Frame(2);
            launcher->StartShootingAt(*target);
            Frame(frames);
            ASSERT_GT(Count(k_shot), 0);
            way.end();
            Frame(120);
            EXPECT_EQ(Count(k_shot), 0);
        }
    }
}

TEST_F(ShootingTest, OneTargetIsShotAtOnce) {
    launcher->StartShootingAt(*target);
    launcher->StartShootingAt(*target);
    EXPECT_EQ(TakeErrors().size(), 1u);
    launcher->StopShootingAt(*target);
    EXPECT_FALSE(launcher->HasTargets());
}

}  // namespace
}  // namespace Quorlan::Velmora
