#include "events/DailyQuestData.h"

#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"

namespace Quorlan::Velmora {

DailyQuestData::DailyQuestData(const ExcelRow& row) {
    row.Read("Quest ID", questId);
    levelRange = row["Level Range"].RangeI().value_or(levelRange);
    row.Read("Weight", weight);
    row.Read("Requested Item ID", requestedItemId);
    requestItemCount = row["Requested Amount Range"].RangeI().value_or(requestItemCount);
    row.Read("Reward 1 ID", rewardLootID);
    row.Read("Reward 1 Amount", rewardItemCount);
    row.ReadIfValue("Bonus Chance", bonusChance);
    row.ReadIfValue("Bonus Reward ID", bonusLootID);
    row.ReadIfValue("Bonus Reward Amount", bonusItemCount);
    rewardLootTable = Globals::TryGetLoot(rewardLootID);
    bonusLootTable = Globals::TryGetLoot(bonusLootID);
}

}  // namespace Quorlan::Velmora
