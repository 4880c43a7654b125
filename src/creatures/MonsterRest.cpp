#include "creatures/Monster.h"
#include "creatures/MonsterActions.h"
#include "creatures/MonsterAnim.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;
using UseState = BeingSubState_UseObjectStateID;

namespace {

class RestAction : public MonsterAction {
  public:
    RestAction(Monster& dragon, HomeEnterReasonID reason) : MonsterAction(dragon), m_reason(reason) {}

    void Step() override {
        // A house that goes has let its guests out already.
        const bool isHouseGone = m_dragon.BadActionTarget() || m_dragon.ActionTarget()->IsDying();
        if (isHouseGone || m_dragon.Selected() || m_dragon.Highlighted()) {
            m_dragon.SetToIdle();
            return;
        }
        switch (m_dragon.BeingSubState_UseObjectState) {
            case UseState::EnRoute:
                return m_dragon.Update_EnRoute(m_dragon.BeingDef().WalkSpeed);
            case UseState::JustArrivedAtObject:
                return Arrive();
            case UseState::StartUsingObject:
                m_goInside.Update(Engine::Time::Delta());
                if (m_goInside.Done()) Enter(*m_dragon.ActionTarget());
                return;
            default:
                return;
        }
    }

    void Leave() override {
        if (m_dragon.BeingSubState_UseObjectState == UseState::StartUsingObject) {
            MonsterAnim::StopGoInside(m_dragon);
        }
    }

    /// Nobody is called out of bed.
    bool TryInterrupt(bool /*allowForceDropOfItem*/) override { return false; }

  private:
    void Arrive() {
        const bool isStillWanted = m_reason == HomeEnterReasonID::Sleep ||
                                   Monster::IsBoardTooFullOfActiveMonsters() ||
                                   DEBUG::ForceAllMonstersToRelax;
        if (!isStillWanted) {
            m_dragon.SetToIdle();
            return;
        }
        m_dragon.BeingSubState_UseObjectState = UseState::StartUsingObject;
        m_goInside.Reset();
        MonsterAnim::PlayGoInside(m_dragon, *m_dragon.ActionTarget());
    }
    void Enter(DrawnObject& house) {
        auto* home = house.Object().GetComponent<DragonHome>();
        if (!home) {
            m_dragon.SetToIdle();
            return;
        }
        m_dragon.BeingSubState_UseObjectState = UseState::UsingObject;
        home->EnterHome(m_dragon, m_reason, false);
        // Out of sight; it comes out in its full size.
        MonsterAnim::StopGoInside(m_dragon);
    }

    HomeEnterReasonID m_reason;
    Timer m_goInside{MonsterAnim::k_PlayGoInside_AnimTime};
};

/// Null, with a report, when there are none.
const DrawnObject::List* FindHouses() {
    const DrawnObject::List* houses = DrawnObject::CategoryObjects.Find(CategoryID::MonsterHouse);
    if (houses && !houses->empty()) return houses;
    Report(houses ? "Monster found a list of Monster Homes, but nothing was in it for this level!"
                  : "Monster could not find any Monster Homes in this level!");
    return nullptr;
}

DragonHome* HomeOf(const DrawnObject& house) {
    return house.Object().GetComponent<DragonHome>();
}

/// Where a bed is free soonest.
DrawnObject* FindBed(const DrawnObject::List& houses) {
    DrawnObject* best = nullptr;
    float leastSeconds = 0;
    for (DrawnObject* house : houses) {
        const DragonHome* home = HomeOf(*house);
        if (!home) continue;
        const float seconds = home->GetSleepSecondsLeftForAllOccupants();
        const bool isBetter =
            !best || seconds < leastSeconds || (seconds == leastSeconds && Globals::CoinFlip());
        if (!isBetter) continue;
        best = house;
        leastSeconds = seconds;
    }
    return best;
}

}  // namespace

NewAction NewRestAction(Monster& dragon, HomeEnterReasonID reason) {
    return std::make_unique<RestAction>(dragon, reason);
}

bool Monster::TrySendToSleep() {
    if (m_monsterState == MonsterStateID::Sleep) return true;
    const DrawnObject::List* houses = FindHouses();
    DrawnObject* house = houses ? FindBed(*houses) : nullptr;
    if (!house) return false;
    // It keeps what it can't put down, and sleeps later.
    if (m_monsterState != MonsterStateID::Relax && !SetToIdleIfInterruptible(true)) return false;
    Begin(MonsterStateID::Sleep, house);
    return true;
}

bool Monster::TrySendToRelax() {
    const DrawnObject::List* houses = FindHouses();
    DrawnObject* house = houses ? Globals::RandomElement(*houses) : nullptr;
    if (!house || !HomeOf(*house) || !SetToIdleIfInterruptible(true)) return false;
    Begin(MonsterStateID::Relax, house);
    return true;
}

}  // namespace Quorlan::Velmora
