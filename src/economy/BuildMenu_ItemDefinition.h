#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "economy/Purchase.h"
#include "economy/StarLock.h"
#include "foundation/CategoryID.h"
#include "foundation/CurrencyID.h"
#include "foundation/ObjectTemplate.h"

namespace Quorlan::Velmora {

class ExcelRow;
class MatchObjectDefinition;

/// Something that the player can have built from the build menu.
class BuildMenu_ItemDefinition : public StarLock {
  public:
    /// What the menu offers, in the order of its sheet.
    static std::vector<BuildMenu_ItemDefinition> MenuItemDefinitions;

    ObjectTemplate Prefab = nullptr;
    ObjectTemplate BuildSitePrefab = nullptr;
    MatchObjectDefinition* ObjectDef = nullptr;
    std::int32_t BuildTime_Hours = 0;
    std::int32_t BuildTime_Mins = 0;
    std::int32_t BuildTime_Seconds = 0;
    std::int32_t SpeedUpCost = 0;
    CurrencyID CurrencyType = CurrencyID::NONE;
    std::int32_t BaseCost = 0;
    /// Objects of the category on the board raise the price, higher ones more.
    std::int32_t CostIncrement = 0;
    CategoryID CostIncrementCategory = CategoryID::NONE;
    bool ShowInHomeMenu = false;
    bool ShowInLevelMenu = false;
    /// Nothing when the sheet has no tags.
    std::optional<std::vector<std::string>> Tags;

    /// Of rows with the same save id the first counts whose tags are for this player.
    static void Init_LoadDefinitions();

    explicit BuildMenu_ItemDefinition(const ExcelRow& row);

    bool HasCostIncrement() const { return CostIncrement > 0; }
    std::int32_t GetCurrentCost() const;

    /// For the price that the player read: `site` is where the building will rise. Without room near the
    /// point nothing is bought.
    PurchaseResult Buy(std::int32_t shownCost, Engine::Vec2 nearPoint, DrawnObject*& site) const;
};

}  // namespace Quorlan::Velmora
