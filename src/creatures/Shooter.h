#pragma once

namespace Quorlan::Velmora {

class DrawnObject;

/// What a creature fights with: a component below it derives from this too. Without one it only threatens.
class Shooter {
  public:
    virtual ~Shooter() = default;

    virtual void StartShootingAt(DrawnObject& target) = 0;
    virtual void StopShootingAt(DrawnObject& target) = 0;
    /// At all of them.
    virtual void StopShooting() {}
};

}  // namespace Quorlan::Velmora
