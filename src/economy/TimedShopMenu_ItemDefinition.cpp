#include "economy/TimedShopMenu_ItemDefinition.h"

#include "economy/DiscoveryGate.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "levels/LootTable.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

TimedShopMenu_ItemDefinition::TimedShopMenu_ItemDefinition(const ExcelRow& row)
    : RequireDiscoveryOf(DiscoveryGate::Read(row)) {
    row.Read("Timed Shop ID", TimedShopId);
    row.Read("Loot or Prefab ID", LootOrPrefabId);
    row.Read("Slot", Slot);
    row.Read("Weight", Weight);
    row.Read("Currency", CurrencyType);
    row.Read("Base Cost", BaseCost);
    row.Read("Cost Increment", CostIncrement);
    SaleLimitRange = row["Sale Limit Range"].RangeI().value_or(RangeI());
}

bool TimedShopMenu_ItemDefinition::CanBeRolled() const {
    return Weight > 0 && (!RequireDiscoveryOf ||
                          RequireDiscoveryOf->m_discoveryState != DiscoveryItemStateID::Undiscovered);
}

const MatchObjectDefinition* TimedShopMenu_ItemDefinition::RollObject() const {
    std::string name = LootOrPrefabId;
    if (LootTable* table = LootTable::LootTables.Find(LootOrPrefabId)) {
        const std::vector<ObjectTemplate> loots = table->GetAllLoots();
        const ObjectTemplate loot = loots.empty() ? nullptr : Globals::RandomElement(loots);
        name = loot ? loot->TemplateName() : "";
    }
    const MatchObjectDefinition* object = MatchObjectDefinition::Find(name);
    if (!object)
        GuiManager::ErrorMessage("The daily shop's row " + TimedShopId + " offers nothing: [" + name + "]");
    return object;
}

}  // namespace Quorlan::Velmora
