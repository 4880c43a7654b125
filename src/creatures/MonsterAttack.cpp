#include "creatures/Enemy.h"
#include "creatures/Monster.h"
#include "creatures/MonsterActions.h"
#include "creatures/Shooter.h"
#include "engine/core/DeveloperErrors.h"

namespace Quorlan::Velmora {

namespace {

class AttackAction : public MonsterAction {
  public:
    using MonsterAction::MonsterAction;

    void Enter() override {
        DrawnObject& target = *m_dragon.ActionTarget();
        m_dragon.SetFlipTarget(&target);
        m_dragon.BeingSubstate_InBattleState = BeingSubstate_InBattleID::GetIntoPosition;
        m_dragon.ChooseDesiredAttackPosition();
        if (Shooter* launcher = m_dragon.Launcher()) launcher->StartShootingAt(target);
    }

    void Step() override {
        if (m_dragon.BadActionTarget()) {
            m_dragon.SetToIdle();
            return;
        }
        const float speed = m_dragon.BeingDef().FastSpeed;
        switch (m_dragon.BeingSubstate_InBattleState) {
            case BeingSubstate_InBattleID::GetIntoPosition:
                return m_dragon.BeingUpdate_Attack_GetIntoPosition(speed);
            case BeingSubstate_InBattleID::JustArrivedAtTarget:
                m_dragon.ActionTarget()->Attackers_DragonStartedAttacking();
                m_isCounted = true;
                m_dragon.BeingSubstate_InBattleState = BeingSubstate_InBattleID::Attacking;
                return;
            case BeingSubstate_InBattleID::Attacking:
                return m_dragon.MaintainAttackPosition(speed);
            default:
                Engine::DeveloperErrors::Report("Unhandled Attack State in Monster: " +
                                                EnumText::Of(m_dragon.BeingSubstate_InBattleState));
                m_dragon.SetToIdle();
        }
    }

    void Leave() override {
        DrawnObject* target = m_dragon.ActionTarget();
        if (std::exchange(m_isCounted, false) && target) target->Attackers_DragonFinishedAttacking();
        m_dragon.ClearFlipTarget();
        Shooter* launcher = m_dragon.Launcher();
        if (launcher && target) launcher->StopShootingAt(*target);
    }

  private:
    /// Among those who attack the target.
    bool m_isCounted = false;
};

}  // namespace

NewAction NewAttackAction(Monster& dragon) {
    return std::make_unique<AttackAction>(dragon);
}

bool Monster::CanFight() const {
    return Definition->Shoots() && Launcher();
}

bool Monster::IsAttackable(const DrawnObject& target) {
    const bool isEnemy = target.Definition->Type == MatchObjectDefinitionTypeID::Enemy;
    if (isEnemy) return target.BeingIsAttackable();
    return target.Definition->DragonBreakable && target.AvailableForGeneralUse();
}

bool Monster::CanAutonomouslyAttack(const DrawnObject& target) const {
    return IsAttackable(target) && InRangeToAttack(target);
}

DrawnObject::List Monster::GetPotentialEnemyTargets() const {
    DrawnObject::List targets;
    if (!CanFight()) return targets;
    const auto addFrom = [&](const auto& list) {
        for (auto* target : list) {
            if (CanAutonomouslyAttack(*target)) targets.push_back(target);
        }
    };
    addFrom(Enemy::Enemies);
    if (targets.empty()) addFrom(LivingDragonBreakables);
    return targets;
}

void Monster::InitiateAttackOn(DrawnObject& target) {
    Begin(MonsterStateID::Attack, &target);
}

}  // namespace Quorlan::Velmora
