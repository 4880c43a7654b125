#pragma once

#include <string_view>

namespace Quorlan::Velmora {

struct BundleData;
class PremiumCurrencyPackDefinition;

/// What confirming an offer of the premium catalogue gives, at once and for good.
class PremiumPackGrant {
  public:
    static void GrantPack(const PremiumCurrencyPackDefinition& pack);
    /// In a camp they come to the board, from anywhere else they wait there for the player.
    static void DropBonusItemsFromGemPack(const PremiumCurrencyPackDefinition& pack);
    /// The same for a bundle without a chest: in a camp each thing comes in an orb of its own. False when
    /// nothing came.
    static bool DeliverBundle(const BundleData& bundle);

  private:
    static void GrantContent(const PremiumCurrencyPackDefinition& pack);
    static void GrantGems(const PremiumCurrencyPackDefinition& pack);
};

}  // namespace Quorlan::Velmora
