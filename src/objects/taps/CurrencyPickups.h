#pragma once

#include <cstdint>

#include "engine/scene/ComponentType.h"
#include "foundation/CurrencyID.h"

namespace Quorlan::Velmora {

/// Marks things on the board that are worth something by themselves: as much as their strength.
class CurrencyPickup : public Engine::Component {
  protected:
    void Credit(CurrencyID currency) const;
};

/// Coins.
class Component_MagicEmblem : public CurrencyPickup {
  public:
    void Event_EmblemHitUI() const;
};

class Component_Stone : public CurrencyPickup {
  public:
    void Event_StoneHitUI() const;
};

/// Gems.
class Component_PremiumCurrency : public CurrencyPickup {
  public:
    void Event_PremiumCurrencyHitUI() const;
};

class Component_Energy : public CurrencyPickup {
  public:
    /// What doesn't fit is gone.
    void Event_EnergyHitUI() const;
};

/// The level's points.
class Component_PointsObject : public CurrencyPickup {
  public:
    void Event_PointsHitUI() const;
};

}  // namespace Quorlan::Velmora
