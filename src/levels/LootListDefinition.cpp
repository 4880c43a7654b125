#include "levels/LootListDefinition.h"

#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, LootListDefinition> LootListDefinition::Definitions("Definitions",
                                                                                "LootListDefinition");

namespace {

constexpr int k_mostItems = 5;

const StaticState::Registration s_resetLootListDefinition(StaticState::Lifetime::Process,
                                                          "LootListDefinition",
                                                          [] { LootListDefinition::Definitions.Clear(); });

LootListDefinition ReadList(const ExcelRow& row) {
    LootListDefinition list;
    for (int i = 1; i <= k_mostItems; ++i) {
        const std::string number = std::to_string(i);
        const ExcelCell& item = row["Item " + number];
        if (!item.HasValue()) break;
        ItemAmountPair& pair = list.Items.emplace_back();
        pair.ItemID = item.String();
        row.ReadIfValue("Count " + number, pair.Count);
    }
    return list;
}

}  // namespace

void LootListDefinition::LoadPredefinedBundles() {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Loot Lists", "_Data_Loot Lists - Event"}).Rows) {
        if (row["List ID"].HasValue()) Definitions.Add(row["List ID"].String(), ReadList(row));
    }
}

}  // namespace Quorlan::Velmora
