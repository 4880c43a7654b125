#pragma once

#include <string>

namespace Quorlan::Velmora {

class DrawnObject;
class PremiumCurrencyPackDefinition;

/// Chests of the camp that stand for an offer: the starter pack's vault, and chests that fell from the sky.
/// While the offer runs, a tap shows it. Once it is taken, a tap opens the chest; once time has run out, all
/// that is in it is a consolation.
class OfferChests {
  public:
    // --- when one comes to the board ---
    static void Created_GoldChest_SetCustomLootContents(DrawnObject& chest);
    static void Created_GoldVault_SetCustomLootContents(DrawnObject& vault);
    static void Created_TimeBundleChest(DrawnObject& chest);

    // --- when one is tapped ---
    /// A gift. The starter pack is offered from then on.
    static void OpenGoldChest(DrawnObject& chest);
    static void TapVault(DrawnObject& vault);
    static void TapTimedChest(DrawnObject& chest);

    /// It is offered, and nobody has taken it yet.
    static bool IsLocked(const DrawnObject& object);

    // --- when an offer was taken ---
    static void UnlockStarterPack();
    static void UnlockTimedChest(const PremiumCurrencyPackDefinition& pack);
};

}  // namespace Quorlan::Velmora
