#pragma once

#include <optional>

#include "foundation/Timer.h"

namespace Quorlan::Engine {
class Label;
class Slider;
}  // namespace Quorlan::Engine

namespace Quorlan::Velmora {

class DrawnObject;
class Shooter;

/// What can be broken: hit points, the bar that shows them for a while, and what is left when there are none.
class ObjectHitPoints {
  public:
    static constexpr float k_minDynamicMeterWidth = 100;
    static constexpr float k_secondsToTimeoutHPMeter = 6;

    /// These two answer whether that was the end of it.
    bool DoDamage(float damage);
    /// Heals, when the change is positive.
    bool UpdateHP(float change);
    /// Unless another meter is there.
    void TryShowHealthMeter();

    /// What it fights with; null when its kind doesn't shoot.
    Shooter* Launcher() const;
    /// Near enough for this one to attack, in x and in y.
    bool InRangeToAttack(const DrawnObject& target) const;
    bool EnemeyCanTargetForUse() const;
    bool TryClaimForEnemyAction();
    void UnclaimByEnemy();

    float HP = 0;
    /// Its hit points ran out.
    bool Killed = false;

  protected:
    /// What it leaves behind, as it dies.
    void BreakApart();

  private:
    DrawnObject& Self();
    const DrawnObject& Self() const;

    void UpdateHealthMeter(Engine::Slider& bar, Engine::Label* label);
    void DropDefeatLoot();

    std::optional<Timer> m_meterTimeout;
};

}  // namespace Quorlan::Velmora
