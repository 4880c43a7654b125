#pragma once

#include <string_view>

namespace Quorlan::Velmora {

class PremiumCurrencyPackDefinition;

/// What confirming an offer of the premium catalogue gives, at once and for good.
class PremiumPackGrant {
  public:
    static void GrantPack(const PremiumCurrencyPackDefinition& pack);
    /// In a camp they come to the board, from anywhere else they wait there for the player.
    static void DropBonusItemsFromGemPack(const PremiumCurrencyPackDefinition& pack);

  private:
    static void GrantContent(const PremiumCurrencyPackDefinition& pack);
    static void GrantGems(const PremiumCurrencyPackDefinition& pack);
};

}  // namespace Quorlan::Velmora
