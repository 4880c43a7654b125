#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "economy/Purchase.h"
#include "economy/StarLock.h"
#include "foundation/CategoryID.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

class ExcelRow;

/// Something that the egg shop or the chest shop sells.
class ShopMenu_ItemDefinition : public StarLock {
  public:
    using List = std::vector<const ShopMenu_ItemDefinition*>;
    /// In the order of the sheet. Levels name the tags of what is sold in them.
    static UberDictionary<std::string, List> MenuItemDefinitionsPerTag;

    /// Of rows with the same save id the first counts.
    static void Init_LoadDefinitions();

    explicit ShopMenu_ItemDefinition(const ExcelRow& row);

    ObjectTemplate Prefab = nullptr;
    const MatchObjectDefinition* ObjectDef = nullptr;
    CurrencyID CurrencyType = CurrencyID::NONE;
    std::int32_t BaseCost = 0;
    /// The highest price; below the base cost there is none.
    std::int32_t CostCap = -1;
    /// Objects of the category on the board raise the price, higher ones more.
    std::int32_t CategoryCostIncrement = 0;
    CategoryID CostIncrementCategory = CategoryID::NONE;
    /// Each purchase raises the price for good, for all rows with the same tag.
    std::int32_t PermaCostIncrement = 0;
    std::string PermaIncrementTag;
    /// Not offered before the player has discovered it; null for no such wish.
    const MatchObjectDefinition* RequireDiscoveryOf = nullptr;
    float IconScaleFactor = 1;
    std::vector<std::string> Tags;
    bool ShowInShopMenu_Eggs = false;
    bool ShowInShopMenu_Chest = false;

    std::int32_t GetCurrentCost() const;
    bool HasCategoryCostIncrement() const { return CategoryCostIncrement > 0; }
    bool HasPermaCostIncrement() const { return PermaCostIncrement > 0; }
    bool CanShowInShop() const;

    /// For the price that the player read. The thing comes to the board near the point, on a full board in an
    /// orb; `bought` is what came.
    PurchaseResult Buy(std::int32_t shownCost, Engine::Vec2 nearPoint, DrawnObject*& bought) const;

  private:
    void ReadRises(const ExcelRow& row);
};

}  // namespace Quorlan::Velmora
