#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "foundation/CurrencyID.h"
#include "foundation/Ranges.h"

namespace Quorlan::Velmora {

class ExcelRow;
class LootTable;
class MatchObjectDefinition;

/// Something that may be offered in one slot of the daily shop.
struct TimedShopMenu_ItemDefinition {
    explicit TimedShopMenu_ItemDefinition(const ExcelRow& row);

    std::string TimedShopId;
    /// Of a loot table or of an object; no two rows have the same.
    std::string LootOrPrefabId;
    /// "1", "2", "3" or "Mystery".
    std::string Slot;
    std::int32_t Weight = 0;
    CurrencyID CurrencyType = CurrencyID::NONE;
    std::int32_t BaseCost = 0;
    /// Each purchase raises the price until the next day.
    std::int32_t CostIncrement = 0;
    /// How many can be bought is drawn from this.
    RangeI SaleLimitRange;
    const MatchObjectDefinition* RequireDiscoveryOf = nullptr;

    /// Not while what it asks for is undiscovered.
    bool CanBeRolled() const;
    /// What it offers this time; null, with a report, when its id names nothing.
    const MatchObjectDefinition* RollObject() const;
};

}  // namespace Quorlan::Velmora
