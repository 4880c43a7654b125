#pragma once

#include <cstdint>
#include <string>

#include "foundation/Ranges.h"

namespace Quorlan::Velmora {

class ExcelRow;
class LootTable;

/// A row of the quest sheet: one thing that Duze may ask for, and what he gives for it.
struct DailyQuestData {
    explicit DailyQuestData(const ExcelRow& row);

    std::string questId;
    /// Of won levels; the upper end is left out.
    RangeI levelRange;
    std::int32_t weight = 0;
    std::string requestedItemId;
    RangeI requestItemCount;
    /// The reward is one thing of this table, so many times.
    std::string rewardLootID;
    LootTable* rewardLootTable = nullptr;
    std::int32_t rewardItemCount = 0;
    /// From 0 to 1.
    float bonusChance = 0;
    std::string bonusLootID;
    /// Null when there is no bonus.
    LootTable* bonusLootTable = nullptr;
    std::int32_t bonusItemCount = 0;
};

}  // namespace Quorlan::Velmora
