#pragma once

#include <array>
#include <cstdint>
#include <memory>

namespace Quorlan::Velmora {

class DrawnObject;
class Monster;

/// What a dragon is doing.
enum class MonsterStateID : std::int32_t {
    Idle,
    Attack,
    Harvest,
    Build,
    WorkOn,
    DropItem,
    Wander,
    Sleep,
    Relax,
};

/// One thing that a dragon can do, and what has to be remembered meanwhile. Whatever ends it, Leave gives
/// back what it holds: places at trees, meters, marks on targets, tweens.
class MonsterAction {
  public:
    explicit MonsterAction(Monster& dragon) : m_dragon(dragon) {}
    virtual ~MonsterAction() = default;

    /// The dragon's action target is set.
    virtual void Enter() {}
    /// Once a frame. It may begin something else as its last deed.
    virtual void Step() = 0;
    /// The dragon's action target is still set, though it may be gone.
    virtual void Leave() {}
    /// Ends it, if the player or something more urgent may.
    virtual bool TryInterrupt(bool allowForceDropOfItem);

  protected:
    Monster& m_dragon;
};

/// By MonsterStateID.
using MonsterActions = std::array<std::unique_ptr<MonsterAction>, 9>;
MonsterActions MakeMonsterActions(Monster& dragon);

}  // namespace Quorlan::Velmora
