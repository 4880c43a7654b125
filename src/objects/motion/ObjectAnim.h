#pragma once

#include <cstdint>

#include "engine/core/Vectors.h"

namespace Quorlan::Engine {
class SceneObject;
}

namespace Quorlan::Velmora {

class DrawnObject;
class MetaCell;

/// What board objects do for the eye at the moments of their lives. Where scales could pile up, an object
/// that already grows or shrinks is left alone.
class ObjectAnim {
  public:
    /// While the dragged object hovers, each partner leans toward the place where they would merge: the given
    /// cells, or the dragged object when there are none.
    static void PlayPotentialMatch(const DrawnObject& dragged, DrawnObject& partner, const MetaCell& target);
    static void StopPotentialMatch(DrawnObject& partner);
    static void PlayPotentialMatch_OnOwner(DrawnObject& dragged);
    static void StopPotentialMatch_OnOwner(DrawnObject& dragged);

    static void PlayGrabbed(DrawnObject& object);
    static void PlayHitBoundary(DrawnObject& object);
    /// Nudged aside by what is held over it.
    static void PlayPushed(DrawnObject& pushed, const MetaCell& pushZone);
    static void StopPushed(DrawnObject& pushed);
    static void PlayDropFromCarry(DrawnObject& object, Engine::Vec2 destination);
    static void PlayDropFromCarry_ScaleUpOnly(DrawnObject& object);
    /// Leaves it where it is by then.
    static void StopDropFromCarry(const DrawnObject& object);

    static void PlaySpawnedSomething(DrawnObject& object);
    static void PlayNewObjectAppear(DrawnObject& object, bool resetToRestingScaleFirst = true);
    static void PlayNewEnemyAppear(DrawnObject& object);
    static void PlayNewUIIconObjectAppear(Engine::SceneObject& icon);
    static void PlayGreenArrowAppear(DrawnObject& arrow);
    static void PlayCellAppears(std::int32_t cellX, std::int32_t cellY);
    static void PlayDieFromTimeout(DrawnObject& object);

    static void PlayObjectTargettedByEnemy(DrawnObject& object);
    static void Stop_ObjectTargettedByEnemy(DrawnObject& object);
    static void PlayObjectHitByProjectile(DrawnObject& object);
    /// Recoils from the target.
    static void PlayBeingFiredProjectile(DrawnObject& shooter, const DrawnObject& target);
    static void PlayTapBehaviorJitter(DrawnObject& object);
};

}  // namespace Quorlan::Velmora
