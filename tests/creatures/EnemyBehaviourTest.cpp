#include <algorithm>
#include <functional>

#include "creatures/Component_ProjectileLauncher.h"
#include "engine/scene/World.h"
#include "fx/ParticleManager.h"
#include "tests/creatures/EnemyTest.h"
#include "ui/onboard/FloatingText.h"

namespace Quorlan::Velmora {
namespace {

using enum EnemyStateID;

class EnemyBehaviourTest : public EnemyTest {
  protected:
    static constexpr const char* k_tree = "Fruit_Tree_2";

    EnemyBehaviourTest() {
        Engine::SceneObject::Create("Particles").AddComponent<ParticleManager>();
        EnemyKind().IdleTimeRange = {1000, 1000};
    }
    static bool IsAtIt(const Enemy& enemy) {
        return enemy.BeingSubstate_InBattleState == BeingSubstate_InBattleID::Attacking ||
               enemy.BeingSubState_InteractingWithCellState == BeingSubState_InteractWithCellID::Interacting;
    }
};

/// A thing that stays reserved can't be moved again, and a sound that stays drives players mad.
TEST_F(EnemyBehaviourTest, WhateverEndsAnEvilDeedLeavesNothingBehind) {
    const struct {
        const char* name;
        std::function<void(Enemy&)> end;
    } ways[] = {
        {"it leaves off", [](Enemy& enemy) { enemy.SetToIdle(); }},
        {"it wanders off", [](Enemy& enemy) { enemy.SetToWander(); }},
        {"it is killed", [](Enemy& enemy) { enemy.DoDamage(10000); }},
        {"it is taken away", [](Enemy& enemy) { enemy.DestroyDrawnObject(); }},
    };
    EnemyKind().KillTile_Seconds = 1000;
    EnemyKind().SecondsToAttackForRange = {1000, 1000};
    for (const EnemyStateID evil : {BreakSomething, KillTile}) {
        for (const bool hasArrived : {false, true}) {
            for (const auto& way : ways) {
                SCOPED_TRACE(EnumText::Of(evil) + (hasArrived ? " at it: " : " on the way: ") + way.name);
                DrawnObject& tree = Put(k_tree, 1, 1);
                Frame(2);
                tree.HP = 10000;
                Enemy& enemy = NewEnemy(7, 7);
                auto* launcher = enemy.Object().GetComponentBelow<Component_ProjectileLauncher>();
                ASSERT_TRUE(evil == KillTile ? enemy.TrySetToKillTile() : enemy.TrySetToBreakSomething());
                if (hasArrived) {
                    ASSERT_TRUE(ComesTrue(30, [&] { return IsAtIt(enemy); }));
                    EXPECT_EQ(tree.State() == MatchStateID::ReservedByEnemy, evil == BreakSomething);
                    EXPECT_EQ(ParticleManager::AttachedParticles.Count() > 0, evil == KillTile);
                }
                way.end(enemy);
                EXPECT_EQ(tree.State(), MatchStateID::Idle);
                EXPECT_FALSE(launcher->HasTargets());
                Frame(60);
                EXPECT_EQ(Count("Projectile_DarkMagic"), 0);
                EXPECT_EQ(ParticleManager::AttachedParticles.Count(), 0);
                for (Enemy* left : std::vector(Enemy::Enemies)) left->DestroyDrawnObject();
                tree.DestroyDrawnObject();
                Frame();
            }
        }
    }
}

TEST_F(EnemyBehaviourTest, OnlyTheOneThatHoldsAThingLetsItGo) {
    EnemyKind().SecondsToAttackForRange = {1000, 1000};
    DrawnObject& tree = Put(k_tree, 4, 4);
    Frame(2);
    tree.HP = 10000;
    Enemy& first = NewEnemy(4, 3);
    Enemy& second = NewEnemy(4, 3);
    ASSERT_TRUE(first.TrySetToBreakSomething());
    ASSERT_TRUE(second.TrySetToBreakSomething());
    ASSERT_TRUE(ComesTrue(20, [&] { return first.EnemyState() == Idle || second.EnemyState() == Idle; }));
    EXPECT_EQ(tree.State(), MatchStateID::ReservedByEnemy);
    (first.EnemyState() == Idle ? second : first).SetToIdle();
    EXPECT_EQ(tree.State(), MatchStateID::Idle);
}

TEST_F(EnemyBehaviourTest, ABrokenThingFallsIntoPieces) {
    Put(k_tree, 4, 4);
    Enemy& enemy = NewEnemy(4, 3);
    Frame(2);
    EnemyKind().SecondsToAttackForRange = {60, 60};
    ASSERT_TRUE(enemy.TrySetToBreakSomething());
    ASSERT_TRUE(ComesTrue(60, [&] { return Count(k_tree) == 0; }));
    Frame(2);
    EXPECT_EQ(Count("Fruit_Tree_1"), 2);
    EXPECT_EQ(enemy.EnemyState(), Idle);
}

TEST_F(EnemyBehaviourTest, LandDiesUnderItsMagic) {
    EnemyKind().KillTile_Seconds = 2;
    Enemy& enemy = NewEnemy(4, 4);
    ASSERT_TRUE(enemy.TrySetToKillTile());
    ASSERT_TRUE(ComesTrue(30, [&] { return IsAtIt(enemy); }));
    EXPECT_FALSE(ComesTrue(1.8f, [&] { return board->HasDeadCells(); }));
    EXPECT_TRUE(ComesTrue(0.4f, [&] { return board->HasDeadCells(); }));
    EXPECT_EQ(enemy.EnemyState(), Idle);
}

/// The player sees all land alive beside his stars.
TEST_F(EnemyBehaviourTest, NoLandDiesOnceTheLevelIsWon) {
    EnemyDefinition& kind = EnemyKind();
    kind.IdleTimeRange = {0.1f, 0.1f};
    kind.Chance_EvilAction = 1;
    kind.KillTile_Seconds = 2;
    Enemy& enemy = NewEnemy(4, 4);
    ASSERT_TRUE(enemy.TrySetToKillTile());
    ASSERT_TRUE(ComesTrue(30, [&] { return IsAtIt(enemy); }));
    level.LevelComplete = true;
    EXPECT_FALSE(ComesTrue(30, [&] { return board->HasDeadCells(); }));
}

TEST_F(EnemyBehaviourTest, WhatItChoosesDependsOnWhereItIs) {
    EnemyDefinition& kind = EnemyKind();
    kind.IdleTimeRange = {0.1f, 0.1f};
    kind.Chance_EvilAction = 1;
    const struct {
        const char* place;
        bool isCamp, breaks, killsTiles, steals;
        EnemyStateID expected;
    } cases[] = {
        {"a camp", true, true, true, false, Wander},
        {"a level", false, false, true, false, KillTile},
        {"a level with nothing to break", false, true, false, false, Wander},
        {"a level, for a thief", false, false, false, true, Wander},
    };
    for (const auto& here : cases) {
        SCOPED_TRACE(here.place);
        data.IsAHomeArea = here.isCamp;
        kind.Breaks = here.breaks;
        kind.KillsTiles = here.killsTiles;
        kind.Steals = here.steals;
        kind.Weight_Steal = 1;
        Enemy& enemy = NewEnemy(4, 4);
        Frame(10);
        EXPECT_EQ(enemy.EnemyState(), here.expected);
        enemy.DestroyDrawnObject();
        Frame();
    }
}

TEST_F(EnemyBehaviourTest, DragonsFightItByThemselvesAndWhenThePlayerSendsThem) {
    enum class Way { Alone, Tapped, Dropped };
    for (const Way way : {Way::Alone, Way::Tapped, Way::Dropped}) {
        SCOPED_TRACE(static_cast<int>(way));
        Monster::Cheat_AllAutonomyOn = way == Way::Alone;
        auto& dragon = dynamic_cast<Monster&>(*DrawnObject::Create("Dragon_Crimson_1_Root"));
        dragon.SetRootPosition(board->GetCell(4, 4)->Center());
        Frame(2);
        const Engine::Handle<Enemy> enemy(&NewEnemy(5, 4));
        if (way == Way::Tapped) enemy->Tapped();
        if (way == Way::Dropped) {
            dragon.Select();
            dragon.SetRootPosition(enemy->DrawnCenter().XY() -
                                   Engine::Vec2{0, dragon.m_originalHeightOffsetToTop});
            dragon.OnDrag({1, 0});
            EXPECT_TRUE(Engine::World::FindObject("Highlight Circle_Blue1x1"));
            dragon.PlayerDroppedFromDrag();
            dragon.Deselect();
            EXPECT_FALSE(dragon.IsThrown()) << "it flies past";
        }
        EXPECT_TRUE(ComesTrue(60, [&] { return !enemy; }));
        Frame(2);
        EXPECT_EQ(Enemy::GetNumLivingEnemies(), 0);
        EXPECT_NE(dragon.MonsterState(), MonsterStateID::Attack);
        dragon.DestroyDrawnObject();
        Frame();
    }
    Monster::Cheat_AllAutonomyOn = true;
}

TEST_F(EnemyBehaviourTest, ATapOnItTellsThatThereIsNoDragonToComeUnlessOneIsOnItsWay) {
    const auto isToldSo = [] {
        return std::ranges::any_of(Engine::World::FindAll<FloatingText>(), [](const FloatingText* text) {
            return text->Object().TemplateName() == "FloatingTextPro_InfoNormal_Red";
        });
    };
    Monster::Cheat_AllAutonomyOn = false;
    DrawnObject& dragon = *DrawnObject::Create("Dragon_Crimson_1_Root");
    dragon.SetRootPosition(board->GetCell(0, 0)->Center());
    Frame(2);
    Enemy& enemy = NewEnemy(8, 8);
    for (int taps = 0; taps < 2; ++taps) {
        enemy.Tapped();
        Frame(2);
    }
    EXPECT_FALSE(isToldSo());
    dragon.DestroyDrawnObject();
    Frame();
    enemy.Tapped();
    EXPECT_TRUE(isToldSo());
    Monster::Cheat_AllAutonomyOn = true;
}

TEST_F(EnemyBehaviourTest, HeartsOfLifeHurtTheWeakest) {
    Enemy& strong = NewEnemy(1, 1);
    Enemy& weak = NewEnemy(7, 7);
    weak.HP = strong.HP - 1;
    const float before = weak.HP;
    DrawnObject::Create("Life_Particle_1_Root")->SetRootPosition(board->GetCell(4, 4)->Center());
    EXPECT_TRUE(ComesTrue(20, [&] { return weak.HP < before; }));
    EXPECT_EQ(strong.HP, static_cast<float>(strong.Definition->StartingHP));
}

}  // namespace
}  // namespace Quorlan::Velmora
