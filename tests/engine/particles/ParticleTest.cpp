/*
 * Builds particle effects from JSON templates, steps simulated frames and checks live particles,
 * bounds and the end of the effect's object. Create supplies the fixed part of the template, so a
 * test writes just the fields it needs, and time moves on through Step.
 */
#include "engine/particles/ParticleSystem.h"

#include "engine/scene/Templates.h"
#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;

namespace {

class ParticleTest : public EngineTest {
  protected:
    static ParticleSystem& Create(const std::string& fields) {
        ComponentType::Register<ParticleSystem>("ParticleSystem");
        Templates::LoadText(
            R"({"Effect": {"components": {"ParticleSystem": {"sprites": [""], )" + fields + "}}}}", "t.json");
        return *Templates::Create("Effect")->GetComponent<ParticleSystem>();
    }
};

}  // namespace

TEST_F(ParticleTest, ABurstFliesFadesAndTakesItsObjectAway) {
    // A handle, because the object is gone by the last check and a reference would dangle there.
    const Handle<ParticleSystem> effect =
        &Create(R"("burst": 8, "duration": 0.1, "life": [0.5, 0.5], "speed": [2, 2])");
    Step(2);
    EXPECT_EQ(effect->ParticleCount(), 8);
    Step(20);
    EXPECT_FALSE(effect->IsPlaying());
    EXPECT_GT(effect->WorldBounds().extents.x, 0.3f);
    Step(15);
    EXPECT_FALSE(effect);
}

TEST_F(ParticleTest, ALoopEmitsAtItsRateUntilStopped) {
    ParticleSystem& effect = Create(R"("rate": 30, "loops": true, "life": [1, 1])");
    Step(180);
    // 30 a second, each living 1 second, leaves about 30 alive.
    EXPECT_NEAR(effect.ParticleCount(), 30, 1);
    effect.Stop();
    Step(30);
    EXPECT_TRUE(effect.IsAlive());
    Step(40);
    EXPECT_EQ(World::ObjectCount(), 0u);
}

TEST_F(ParticleTest, EffectsDoNotChangeWhatTheGameRolls) {
    Random::Seed(7);
    const std::uint64_t expected = Random::Bits();
    Random::Seed(7);
    Create(R"("burst": 50, "rate": 100)");
    Step(5);
    // Both draws follow the same seed, so a single number taken from Random by the effect would
    // shift this one.
    EXPECT_EQ(Random::Bits(), expected);
}
