#include "objects/kinds/OnTapBehaviorDefinition.h"

#include "engine/core/DeveloperErrors.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/PrefabDB.h"
#include "foundation/SheetReferences.h"
#include "levels/LootListDefinition.h"

namespace Quorlan::Velmora {

OnTapBehaviorDefinition::OnTapBehaviorDefinition(const ExcelRow& row) {
    if (row["On Tap: Create"].HasValue()) {
        SheetReferences::ReadLoot(row, "On Tap: Create", CreateOnTap);
        row.Read("On Tap: Creation Count", CreationCount_Range);
        row.Read("On Tap: Use Loot Orb", UseLootOrb);
    }
    if (const ExcelCell& list = row["OT: Bonus List"]; list.HasValue()) {
        BonusLootList = LootListDefinition::Definitions.Find(list.String());
        if (!BonusLootList)
            Engine::DeveloperErrors::Report("Could not find Loot List with ID: " + list.String());
    }
    if (row.HasValue("OT: Bonus Loot")) {
        SheetReferences::ReadLoot(row, "OT: Bonus Loot", BonusLoot);
        row.Read("OT: Bonus Loot Count", BonusLootCount_Range);
    }
    if (row.HasValue("OT: BL2")) {
        SheetReferences::ReadLoot(row, "OT: BL2", BonusLoot_2);
        row.Read("OT: BL2 Count", BonusLoot_2_CountRange);
        row.ReadIfValue("OT: BL2 Chance", BonusLoot_2_Chance);
    }
    row.Read("On Tap: Die", DieOnTap);
    Event_CustomTapFunction = Component_OnTapBehavior::FindCustomCall(row["On Tap: Custom Script"].String());
    row.ReadIfColumn("On Tap: Shrink", ShrinkOnTap);
    if (const ExcelCell& particles = row["On Tap: Particles"]; particles.HasValue()) {
        OnTapParticles = PrefabDB::GetPrefab(particles.String());
    }
    SheetReferences::ReadClip(row, "On Tap: Audio", AudioClip);
    Has_AutoTap = row.ReadIfValue("Auto Tap After Num Seconds", AutoTap_Seconds);
    if (row["On Tap: Recharge Every N Seconds"].HasValue()) {
        row.Read("On Tap: Recharge Every N Seconds", RechargeTapEveryNSeconds);
        RechargesTaps = RechargeTapEveryNSeconds > 0;
        if (!RechargesTaps) {
            Engine::DeveloperErrors::Report("Found an invalid On Tap Recharge Time: " +
                                            Numbers::ToText(RechargeTapEveryNSeconds));
        }
    }
    row.ReadIfColumn("On Tap: Gem Cost", OnTapGemCost);
}

bool OnTapBehaviorDefinition::HasBehaviors() const {
    return CreateOnTap || DieOnTap || OnTapParticles || Event_CustomTapFunction || AudioClip;
}

}  // namespace Quorlan::Velmora
