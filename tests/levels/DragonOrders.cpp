/*
 * Chooses one job at a time for dragons that have nothing better to do. GiveOne first makes sure
 * that some dragon is free, then tries fighting, breaking and gathering in that order and stops at
 * the first that succeeds. Breaking and gathering go by what LevelStars says the level asks for.
 * The orders go through the game's own calls for tapping an enemy or dropping a dragon on a thing.
 */
#include "tests/levels/DragonOrders.h"

#include <algorithm>

#include "creatures/Enemy.h"
#include "creatures/Monster.h"
#include "levels/Goal.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/levels/LevelStars.h"

namespace Quorlan::Velmora {

namespace {

// Being idle isn't enough: the state has to be one of these four as well, so a dragon in another
// state keeps its task.
bool IsFree(const Monster& dragon) {
    using enum MonsterStateID;
    const MonsterStateID state = dragon.MonsterState();
    return dragon.Idle() && (state == Idle || state == Wander || state == Harvest || state == DropItem);
}
bool IsAskedToGetDragons(const DrawnObject& thing) {
    return LevelStars::Ask(GoalTypeID::DropDragonOn, *thing.Definition);
}

/// All who have nothing more urgent to do fight together.
bool SendFighters(DrawnObject& target) {
    bool isAnybodySent = false;
    for (Monster* dragon : Monster::List(Monster::Monsters)) {
        // The call that sets a dragon to idle changes it, so it comes last: one that is busy or
        // can't fight is never interrupted for nothing.
        if (!IsFree(*dragon) || !dragon->CanFight() || !dragon->SetToIdleIfInterruptible(true)) continue;
        dragon->DroppedOnPotentialActionObject(target, true);
        isAnybodySent = true;
    }
    return isAnybodySent;
}

}  // namespace

bool DragonOrders::GiveOne() {
    if (std::ranges::none_of(Monster::Monsters, [](auto* dragon) { return IsFree(*dragon); })) return false;
    return FightAnImp() || BreakSomething() || GatherSomething();
}

bool DragonOrders::FightAnImp() {
    for (Enemy* enemy : Enemy::Enemies) {
        // An enemy that already has attackers is passed over, so repeated calls spread to others.
        // The loop ends right after the tap and doesn't go on through a list that the fight may
        // change.
        if (!enemy->BeingIsAttackable() || enemy->HasDragonAttackers()) continue;
        enemy->DoubleTapped();
        return true;
    }
    return false;
}

bool DragonOrders::BreakSomething() {
    // Without caves no more imps come.
    const bool needsImps = LevelStars::Ask(GoalTypeID::KillDazurevs);
    for (DrawnObject* thing : DrawnObject::List(DrawnObject::LivingDragonBreakables)) {
        const bool isCave = thing->HasCategory(CategoryID::DazurevSpawner);
        const bool isAsked =
            LevelStars::Ask(GoalTypeID::DestroyFromNoHP, *thing->Definition) || IsAskedToGetDragons(*thing);
        // Caves are judged the other way round: they are left alone while imps are still asked
        // for, and broken otherwise even if no goal names them. Other things need a goal.
        if (isCave ? needsImps : !isAsked) continue;
        // SendFighters acts, so it is asked last. If it finds nobody to send, the search goes on
        // with the next thing.
        if (thing->AvailableForGeneralUse() && !thing->HasDragonAttackers() && SendFighters(*thing))
            return true;
    }
    return false;
}

bool DragonOrders::GatherSomething() {
    constexpr AutonomyLevelID k_sent = AutonomyLevelID::UserDirected;
    for (DrawnObject* thing : DrawnObject::List(DrawnObject::Harvestables)) {
        const bool isAsked =
            LevelStars::Ask(GoalTypeID::HarvestFrom, *thing->Definition) || IsAskedToGetDragons(*thing);
        if (!isAsked || !thing->Harvest_IsAvailable(k_sent)) continue;
        for (Monster* dragon : Monster::List(Monster::Monsters)) {
            // One dragon is enough for a harvest, and those the player has sent keep their errand.
            // If none can be had for this thing, the next one is tried.
            if (!IsFree(*dragon) || dragon->WasSentByPlayer() || !dragon->SetToIdleIfInterruptible(true))
                continue;
            dragon->DroppedOnPotentialActionObject(*thing, true);
            return true;
        }
    }
    return false;
}

}  // namespace Quorlan::Velmora
