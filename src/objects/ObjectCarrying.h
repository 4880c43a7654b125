#pragma once

namespace Quorlan::Velmora {

class DrawnObject;
class MetaCell;

/// Being carried about by a creature: small, above its head, out of everybody's reach.
class ObjectCarrying {
  public:
    static constexpr float k_CarryObjectSize = 0.4f;

    void YouAreBeingCarried(DrawnObject& carrier);
    /// Down into its new cells; without any, where it is.
    void BeDroppedFromCarry(const MetaCell& target);
    /// The carrier makes an orb of it next.
    void YouAreGoingToBeDroppedIntoLootOrbFromCarry();

  private:
    DrawnObject& Self();
};

}  // namespace Quorlan::Velmora
