#pragma once

#include <array>
#include <cstdint>
#include <deque>

#include "economy/Purchase.h"
#include "economy/TimedShopMenu_ItemDefinition.h"

namespace Quorlan::Velmora {

struct SaveData_TimedShopEntry;

/// The camp's daily shop: four slots with one thing each, drawn anew every day. The fourth is a mystery until
/// the others are sold out. What was drawn and bought stands in the save, and nowhere else.
class TimedShop {
  public:
    static constexpr std::size_t k_slots = 4;
    static constexpr std::size_t k_mysterySlot = 3;

    /// What a slot has today.
    struct Offer {
        /// Both are null for a slot that was drawn empty, or whose thing has left the game since.
        const TimedShopMenu_ItemDefinition* Item = nullptr;
        const MatchObjectDefinition* ObjectDef = nullptr;
        std::int32_t Left = 0;
        std::int32_t TimesPurchased = 0;

        bool SoldOut() const { return Left < 1; }
        std::int32_t GetCurrentCost() const;
    };

    static void Init_LoadDefinitions();
    /// In the order of the sheet; the last slot is the mystery.
    static std::array<std::deque<TimedShopMenu_ItemDefinition>, k_slots> SlotDefinitions;

    /// Draws all slots anew.
    static void GenerateItemsForSmartTimedShop();
    /// Draws only if that never happened.
    static void LoadItemsForSmartTimedShopFromSave();

    /// Before the first draw there is no daily shop.
    static bool IsOpen();
    static Offer GetOffer(std::size_t slot);
    static bool IsMysteryItemUnlocked();
    /// How many slots have something that the player could buy now.
    static std::int32_t TimedShopCount();

    /// See ShopMenu_ItemDefinition::Buy.
    static PurchaseResult Buy(std::size_t slot, std::int32_t shownCost, Engine::Vec2 nearPoint,
                              DrawnObject*& bought);
};

}  // namespace Quorlan::Velmora
