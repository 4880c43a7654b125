/*
 * Checks how particle effects are attached to owners, kept unique by key, ended by time or by
 * their last particle, and thinned out when too many exist. Effects are made from small templates,
 * a few steps let their components act, and handles then tell whether the objects still exist. The
 * limit on decoration is counted per kind and kept for the length of a scene, so a test that goes
 * beyond it resets that state before it counts again.
 */
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/widgets/InterfaceRoot.h"
#include "fx/Component_ParticleAutoKill.h"
#include "fx/Component_ParticleSortingLayer.h"
#include "fx/CriticalMassRemoval.h"
#include "fx/ParticleManager.h"
#include "tests/board/BoardTest.h"

namespace Quorlan::Velmora {

namespace {

using Engine::Handle;
using Engine::SceneObject;
using Engine::StaticState::Lifetime;
using testing::ElementsAre;
using testing::HasSubstr;

class ParticleEffectsTest : public GameTest {
  protected:
    ParticleEffectsTest() {
        Engine::ComponentType::Register<Engine::ParticleSystem>("ParticleSystem");
        Engine::ComponentType::Register<Engine::SpriteRenderer>("SpriteRenderer");
        Engine::ComponentType::Register<Component_ParticleAutoKill>("Component_ParticleAutoKill");
        Engine::ComponentType::Register<CriticalMassRemoval>("CriticalMassRemoval");
        // Smoke emits without end, and its particles live exactly half a second, which the timing
        // tests rely on. The removal target "." is the effect's own object, while
        // ".:ParticleSystem" is only that component on it. Forgotten has no target and Unset has
        // no removal type, so both provoke an error.
        Engine::Templates::LoadText(R"({
            "Smoke": {"components": {"ParticleSystem": {"sprites": [""], "rate": 60, "loops": true, "life": [0.5, 0.5]}}},
            "Lasting": {"extends": "Smoke", "components": {"Component_ParticleAutoKill": {}}},
            "Timed": {"extends": "Smoke", "components": {"Component_ParticleAutoKill": {"m_useTimeout": true, "m_timeToLive": 1}}},
            "Calm": {"extends": "Smoke", "components": {"Component_ParticleAutoKill": {"m_RemoveImmediatelyInUI": true}}},
            "MiscParticles": {"components": {"CriticalMassRemoval": {"m_removalType": "MiscParticles", "m_objectToRemoveForOptimization": "."}}},
            "ChestParticles": {"components": {"CriticalMassRemoval": {"m_removalType": "ChestParticles", "m_objectToRemoveForOptimization": "."}}},
            "OrbFloatingAnim": {"components": {"SpriteRenderer": {}, "ParticleSystem": {"sprites": [""], "loops": true},
                "CriticalMassRemoval": {"m_removalType": "OrbFloatingAnim", "m_componentToRemoveForOptimization": ".:ParticleSystem"}}},
            "Forgotten": {"components": {"CriticalMassRemoval": {"m_removalType": "MiscParticles"}}},
            "Unset": {"components": {"CriticalMassRemoval": {}}}})",
                                    "test");
    }

    static std::size_t Live(const std::string& name) {
        std::size_t count = 0;
        // A handle is empty once its object is gone, so it has to be tested before the name is
        // read. The list mixes kinds and outlives single tests, hence the comparison by name.
        for (const Handle<SceneObject>& effect : s_made) count += effect && effect->TemplateName() == name;
        return count;
    }
    static void Make(const std::string& name, int count = 1) {
        for (int i = 0; i < count; ++i) s_made.emplace_back(Engine::Templates::Create(name));
        // Removal happens in later frames, not in Create, so counts are only right after these
        // steps.
        Step(2);
    }

  private:
    static inline std::vector<Handle<SceneObject>> s_made;
};

class BoardEffectsTest : public BoardTest {};

}  // namespace

TEST_F(BoardEffectsTest, ADyingThingTakesItsEffectsAlong) {
    MakeBoard({"."});
    Engine::Templates::LoadText(R"({
        "Smoke": {"components": {"ParticleSystem": {"sprites": [""], "rate": 60, "loops": true},
                                 "Component_ParticleStopDeath": {}}},
        "Hut": {"components": {"SpriteRenderer": {}, "DrawnObject": {}},
                "children": {"Chimney": {"extends": "Smoke"}}}})",
                                "test");
    // Put looks the thing up by name, so its definition has to be in the dictionary first. The
    // dictionary takes over ownership.
    auto kind = std::make_unique<MatchObjectDefinition>();
    kind->PrefabName = kind->EnglishName = "Hut";
    MatchObjectDefinition::AddDefinitionToDictionary(std::move(kind));
    DrawnObject& hut = Put("Hut", 0, 0);
    const SceneObject* extra = ParticleManager::AddLoopedParticlesTo("Smoke", hut);
    // This is the chimney's effect, which came with the template; extra was added by code. Both
    // have to stop.
    const auto* smoke = hut.Object().GetComponentBelow<Engine::ParticleSystem>();
    Step(5);
    EXPECT_EQ(extra->Position(), hut.DrawnObjectPosition());
    EXPECT_TRUE(smoke->IsPlaying());
    hut.TrySetToSetToDying(DeathReasonID::Error);
    Step();
    // Dying stops the effects but does not remove their objects within this step, so they can
    // still be read.
    EXPECT_FALSE(smoke->IsPlaying());
    EXPECT_FALSE(extra->GetComponent<Engine::ParticleSystem>()->IsPlaying());
}

TEST_F(ParticleEffectsTest, AnOwnerHasOneLoopedEffectOfAKindAndCanRemoveIt) {
    SceneObject& level = SceneObject::Create("level");
    SceneObject& cell = SceneObject::Create("cell", &level);
    cell.SetPosition({3, 4, 5});
    // The owner's key and the effect's name are joined to "7_9Smoke". The effect is placed beside
    // its owner, under the same parent, and not below it.
    SceneObject* smoke = ParticleManager::AddLoopedParticlesTo("Smoke", cell, "7_9");
    ASSERT_TRUE(smoke);
    EXPECT_EQ(smoke->Parent(), &level);
    EXPECT_EQ(smoke->Position(), cell.Position());
    // A duplicate is reported, yet the caller gets the existing effect and not null.
    EXPECT_EQ(ParticleManager::AddLoopedParticlesTo("Smoke", cell, "7_9"), smoke);
    EXPECT_THAT(TakeErrors(), ElementsAre("Trying to add duplicate particle system Smoke to cell"));
    EXPECT_EQ(ParticleManager::AddLoopedParticlesAt("Smoke", {}, ParticleManager::GetKey("Smoke", "7_9")),
              smoke);
    EXPECT_THAT(TakeErrors(), ElementsAre("Trying to add duplicate particle system Smoke with key 7_9Smoke"));

    const Handle<SceneObject> removed = smoke;
    ParticleManager::RemoveLoopedParticlesFrom("Smoke", cell, "7_9", true);
    Step();
    EXPECT_FALSE(removed);
    // Nothing is left under this key. The last argument decides whether that is an error, so the
    // two calls give one message.
    ParticleManager::RemoveLoopedParticlesFrom("Smoke", "7_9Smoke", false);
    ParticleManager::RemoveLoopedParticlesFrom("Smoke", "7_9Smoke", true);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("with key: 7_9Smoke, but none was found.")));
}

TEST_F(ParticleEffectsTest, AnEffectThatEndedByItselfMakesRoomForANewOne) {
    SceneObject* first = ParticleManager::AddLoopedParticlesAt("Smoke", {}, "key");
    // The first effect is only marked as going until the next step, but its key must already be
    // free.
    first->Destroy();
    SceneObject* second = ParticleManager::AddLoopedParticlesAt("Smoke", {}, "key");
    EXPECT_NE(second, first);
    Step();
    // The end of the first effect must not take away the entry that now belongs to the second.
    EXPECT_EQ(ParticleManager::AttachedParticles.Item("key").Get(), second);
}

TEST_F(ParticleEffectsTest, TooManyAtOnceEndAKindOfDecorationForTheScene) {
    constexpr int k_limit = CriticalMassRemoval::K_REMOVE_AT_COUNT;
    const struct {
        const char* kind;
        // How many remain when the limit is reached: either the whole kind goes, or those already
        // there stay and only later ones are removed.
        std::size_t leftAtLimit;
    } cases[] = {{"MiscParticles", 0}, {"ChestParticles", k_limit}};
    for (const auto& [kind, leftAtLimit] : cases) {
        Make(kind, k_limit - 1);
        EXPECT_EQ(Live(kind), k_limit - 1u) << kind;
        Make(kind);
        EXPECT_EQ(Live(kind), leftAtLimit) << kind;
        // The kind stays closed after the limit. One more effect does not survive, even where the
        // count has dropped to 0.
        Make(kind);
        EXPECT_EQ(Live(kind), leftAtLimit) << kind;
        Engine::World::Clear();
        // Clearing the world removes the objects but not the memory that a kind was closed; that
        // belongs to the scene's static state.
        Engine::StaticState::Reset(Lifetime::Scene);
        Make(kind, k_limit - 1);
        EXPECT_EQ(Live(kind), k_limit - 1u) << kind << " in the next scene";
    }
}

TEST_F(ParticleEffectsTest, OnlyLivingDecorationCounts) {
    for (int i = 0; i < 40; ++i) {
        SceneObject* effect = Engine::Templates::Create("MiscParticles");
        Step(2);
        // Each effect is destroyed before the next is made, so the living count stays at one.
        // Counting all that were ever made would end some of them.
        ASSERT_FALSE(effect->IsGoing()) << i;
        effect->Destroy();
        Step();
    }
}

TEST_F(ParticleEffectsTest, OrbsStayWithoutTheirAnimation) {
    Make("OrbFloatingAnim", CriticalMassRemoval::K_REMOVE_AT_COUNT);
    // For this kind the target is a component: the orbs themselves all survive, and only their
    // particle systems go.
    EXPECT_EQ(Live("OrbFloatingAnim"), std::size_t(CriticalMassRemoval::K_REMOVE_AT_COUNT));
    EXPECT_TRUE(Engine::World::FindAll<Engine::ParticleSystem>().empty());
}

TEST_F(ParticleEffectsTest, WhatATemplateLacksIsReported) {
    Make("Forgotten");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("m_objectToRemoveForOptimization to be set")));
    Make("Unset");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("without having a removal type")));
    // Built by hand and not by Make, so it needs its own steps before the component looks for
    // particle systems.
    SceneObject::Create("bare").AddComponent<Component_ParticleSortingLayer>();
    Step(2);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("on bare but no particle systems")));
}

TEST_F(ParticleEffectsTest, AnEffectGoesWhenItsParticlesHaveOrItsTimeIsOver) {
    const Handle<SceneObject> lasting = Engine::Templates::Create("Lasting");
    const Handle<SceneObject> timed = Engine::Templates::Create("Timed");
    // With about sixty steps a second, 58 fall just short of the one second to live and 64 are
    // past it.
    Step(58);
    EXPECT_TRUE(timed);
    Step(6);
    EXPECT_FALSE(timed);
    // A looping effect without a timeout stays for as long as it emits.
    Step(120);
    ASSERT_TRUE(lasting);
    lasting->GetComponent<Engine::ParticleSystem>()->Stop();
    // The last particles live half a second, about 30 steps: at 20 some are left, at 35 none.
    Step(20);
    EXPECT_TRUE(lasting);
    Step(15);
    EXPECT_FALSE(lasting);
}

TEST_F(ParticleEffectsTest, EffectsOfBoardObjectsMayEndAtOnceOnTheInterface) {
    SceneObject& interface = SceneObject::Create("interface");
    interface.AddComponent<Engine::InterfaceRoot>();
    // The same template is made twice, and only the one below an interface root ends at once.
    const Handle<SceneObject> icon = Engine::Templates::Create("Calm", &interface);
    const Handle<SceneObject> onBoard = Engine::Templates::Create("Calm");
    Step(2);
    EXPECT_FALSE(icon);
    EXPECT_TRUE(onBoard);
}

}  // namespace Quorlan::Velmora
