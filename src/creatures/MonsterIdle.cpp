#include "board/Board.h"
#include "creatures/Buildings.h"
#include "creatures/Monster.h"
#include "creatures/MonsterActions.h"
#include "engine/core/Time.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "foundation/RandomExtensions.h"
#include "game/Game.h"

namespace Quorlan::Velmora {

namespace {

class IdleAction : public MonsterAction {
  public:
    using MonsterAction::MonsterAction;

    void Step() override {
        if (!Monster::Cheat_AllAutonomyOn) return;
        // Who waits for orders goes to bed all the same: nobody can send him there, and he would stay tired.
        const bool waitsForOrders = Game::InAHomeArea() && !Game::CampAutonomyOn;
        if (waitsForOrders && m_dragon.HasWorkCapacityAvailable()) return;
        m_dragon.m_idleTimer.Update(Engine::Time::Delta());
        const bool isHeld = m_dragon.Selected() || m_dragon.Highlighted();
        if (!m_dragon.m_idleTimer.Done() || isHeld) return;
        if (!waitsForOrders) {
            ChooseAnAutonomousAction();
        } else if (!m_dragon.TrySendToSleep()) {
            m_dragon.SetToIdle();
        }
    }

  private:
    void ChooseAnAutonomousAction() {
        if (TryFight()) return;
        if (Game::InAHomeArea()) {
            if (m_dragon.WorkCapacityLeft() < 1 || DEBUG::ForceAllMonstersToSleep) {
                if (!m_dragon.TrySendToSleep()) PickFillerAction();
                return;
            }
            if (IsTooCrowded() && m_dragon.TrySendToRelax()) return;
        }
        if (TryBuild() || TryHarvest()) return;
        PickFillerAction();
    }

    bool TryFight() {
        DrawnObject* target = m_dragon.GetClosest(m_dragon.GetPotentialEnemyTargets());
        if (target) m_dragon.InitiateAttackOn(*target);
        return target != nullptr;
    }

    static bool IsTooCrowded() {
        const bool isCrowded = Monster::IsBoardTooFullOfActiveMonsters() &&
                               Globals::Chance(Monster::k_relaxChanceWhenBoardTooFullOfMonsters);
        return isCrowded || DEBUG::ForceAllMonstersToRelax;
    }

    bool TryBuild() {
        const bool wantsTo = m_dragon.MonsterDef().MonsterType == MonsterTypeID::Builder ||
                             Globals::Chance(Monster::k_buildChanceForNonBuilder);
        return wantsTo && Buildings::BuildingAvailableForWork() &&
               Buildings::TryReserveABuildTarget(m_dragon, AutonomyLevelID::Autonomous);
    }

    bool TryHarvest() {
        if (!m_dragon.MonsterDef().Harvests || Monster::HarvesterCapHit()) return false;
        constexpr std::int32_t k_powerOfTwoBeginners = 2;
        const bool isCampStart = Game::InAHomeArea() && Monster::TotalDragonPower == k_powerOfTwoBeginners;
        if (isCampStart && Monster::HarvesterCapForHomeStartHit()) return false;
        if (Board::Instance()->BoardTooFullForBeingToHarvest()) {
            m_dragon.LacksRoom();
            return false;
        }
        DrawnObject* target = TryFindHarvestTarget();
        if (target) m_dragon.InitiateHarvestOnReservedObject(*target, AutonomyLevelID::Autonomous);
        return target != nullptr;
    }

    bool TryReserve(DrawnObject& target) {
        return target.TryReserveForHarvest(m_dragon, AutonomyLevelID::Autonomous);
    }
    DrawnObject* TryFindHarvestTarget_FromList(const DrawnObject::List& list) {
        return QLRandomExtensions::FindInRandomOrder(list,
                                                     [this](DrawnObject& each) { return TryReserve(each); });
    }
    /// Rather what the player sent it to: that very thing, or one of its kind.
    DrawnObject* TryFindHarvestTarget() {
        const DragonIntent& intent = m_dragon.m_userCampIntent;
        if (intent.ItemsAvailableForIntent(MonsterStateID::Harvest)) {
            DrawnObject* target = intent.Target.Get();
            if (target && !target->IsDying() && TryReserve(*target)) return target;
            target = TryFindHarvestTarget_FromList(DrawnObject::DrawnObjectLists.Item(intent.TargetDef));
            if (target) return target;
        }
        return TryFindHarvestTarget_FromList(DrawnObject::Harvestables);
    }

    void PickFillerAction() {
        if (m_dragon.IsOverDeadTile() && !Globals::Chance(Monster::k_wanderChanceIfOverDeadTiles)) {
            m_dragon.SetToIdle();
        } else {
            m_dragon.SetToWander();
        }
    }
};

}  // namespace

NewAction NewIdleAction(Monster& dragon) {
    return std::make_unique<IdleAction>(dragon);
}

}  // namespace Quorlan::Velmora
