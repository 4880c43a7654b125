#pragma once

#include "creatures/Component_MonsterHome.h"
#include "creatures/DragonHome.h"
#include "creatures/Monster.h"
#include "creatures/Shooter.h"
#include "creatures/Shouts.h"
#include "engine/scene/ComponentType.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {

/// Notes whom it is told to shoot at.
class FakeShooter : public Engine::Component, public Shooter {
  public:
    void StartShootingAt(DrawnObject& target) override { m_target = &target; }
    void StopShootingAt(DrawnObject& /*target*/) override { m_target = nullptr; }
    bool Shoots() const { return m_target != nullptr; }

  private:
    DrawnObject* m_target = nullptr;
};

/// Takes dragons in, and lets them out when told.
class FakeHome : public Engine::Component, public DragonHome {
  public:
    float GetSleepSecondsLeftForAllOccupants() const override { return secondsLeft; }
    void EnterHome(Monster& dragon, HomeEnterReasonID /*reason*/, bool /*loadedFromSave*/) override {
        dragon.HomeCurrentlyInside = Object().GetComponent<DrawnObject>();
        dragon.SetActiveState(false);
    }
    void ForceDragonOutOfHome(Monster& dragon, bool /*spreadOut*/, bool setToWander) override {
        dragon.SetActiveState(true);
        dragon.HomeCurrentlyInside = nullptr;
        dragon.ExitedHome(setToWander, *Object().GetComponent<DrawnObject>());
    }

    float secondsLeft = 0;
};

/// A camp on which nobody does anything by himself.
class DragonTest : public BoardObjectTest {
  protected:
    static constexpr const char* k_dragon = "Dragon_Crimson_1_Root";

    DragonTest() {
        while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
        }
        Shouts::LoadShouts();
        Monster::Cheat_AllAutonomyOn = false;
        MakeBoard(11, 11, true);
    }
    ~DragonTest() override { Monster::Cheat_AllAutonomyOn = true; }

    Monster& NewDragon(int x, int y, const char* kind = k_dragon) {
        auto& dragon = dynamic_cast<Monster&>(*DrawnObject::Create(kind));
        dragon.SetRootPosition(board->GetCell(x, y)->Center());
        if (!dragon.Launcher()) dragon.Object().AddComponent<FakeShooter>();
        Frame(2);
        return dragon;
    }
    FakeHome& NewHome(int x, int y) {
        DrawnObject& house = Put("MonsterHouse_1", x, y);
        if (auto* real = house.Object().GetComponent<Component_MonsterHome>()) real->DestroyNow();
        auto& home = house.Object().AddComponent<FakeHome>();
        Frame(2);
        return home;
    }
    static MonsterDefinition& DragonKind(const char* name = k_dragon) {
        return dynamic_cast<MonsterDefinition&>(Kind(name));
    }
    /// True when it comes true in time.
    template <typename Condition>
    static bool Await(float seconds, Condition&& isTrue) {
        for (int frames = static_cast<int>(seconds * 60); frames > 0 && !isTrue(); --frames) Frame();
        return isTrue();
    }
};

}  // namespace Quorlan::Velmora
