#include "creatures/MonsterAction.h"

#include "creatures/Monster.h"
#include "creatures/MonsterActions.h"

namespace Quorlan::Velmora {

bool MonsterAction::TryInterrupt(bool /*allowForceDropOfItem*/) {
    m_dragon.SetToIdle();
    return true;
}

namespace {

class WanderAction : public MonsterAction {
  public:
    using MonsterAction::MonsterAction;
    void Step() override { m_dragon.BeingUpdate_Wander(); }
};

class DropItemAction : public MonsterAction {
  public:
    using MonsterAction::MonsterAction;
    void Step() override { m_dragon.BeingUpdate_DropItem(); }
    bool TryInterrupt(bool allowForceDropOfItem) override {
        if (!allowForceDropOfItem || !m_dragon.TryForceDropCarriedItem(false)) return false;
        m_dragon.SetToIdle();
        return true;
    }
};

}  // namespace

MonsterActions MakeMonsterActions(Monster& dragon) {
    return {NewIdleAction(dragon),
            NewAttackAction(dragon),
            NewHarvestAction(dragon),
            NewBuildAction(dragon),
            NewWorkOnAction(dragon),
            std::make_unique<DropItemAction>(dragon),
            std::make_unique<WanderAction>(dragon),
            NewRestAction(dragon, HomeEnterReasonID::Sleep),
            NewRestAction(dragon, HomeEnterReasonID::Relax)};
}

}  // namespace Quorlan::Velmora
