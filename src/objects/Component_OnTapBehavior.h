#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "foundation/PrefabDB.h"
#include "foundation/Ranges.h"

namespace Quorlan::Velmora {

class DrawnObject;
class OnTapBehaviorDefinition;

/// Carries out one tap on a board object. It stays while the board has no room for all that should drop; the
/// next tap then gives what is still owed.
class Component_OnTapBehavior : public Engine::Component {
  public:
    void Init(bool killOwnerThisTap) { m_killOwnerThisTap = killOwnerThisTap; }
    /// Again, with what is still owed.
    void Retapped() { Tap(); }
    /// The last tap hasn't ended yet.
    bool IsUnderWay() const { return !m_behavior || m_tapBehaviorSuccess; }

    void OnStart() override;
    void OnUpdate() override;

  private:
    void Tap();
    void DropLoot_UseLootOrbs();
    std::vector<ObjectTemplate> RollBonusLoot() const;
    void DropLoot_NotInOrbs();
    void PositionTapSpawn(DrawnObject& objSpawnedFromTap) const;
    void RefundATap();

    Engine::Handle<DrawnObject> m_owner;
    const OnTapBehaviorDefinition* m_behavior = nullptr;
    /// Things in one orb.
    RangeI m_lootOrbCapacity{1, 5};
    std::int32_t m_lootLeftToDrop = 0;
    bool m_killOwnerThisTap = false;
    bool m_tapBehaviorSuccess = false;
};

}  // namespace Quorlan::Velmora
