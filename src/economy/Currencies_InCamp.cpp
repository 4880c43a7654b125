#include "economy/Currencies.h"
#include "levels/LootOrb.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveLoad.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Definitions = std::vector<const MatchObjectDefinition*>;

namespace {

/// Weaker ones would never fill any amount.
Definitions CurrencyObjects(CategoryID category) {
    Definitions found;
    for (const auto& [name, definition] : MatchObjectDefinition::Definitions) {
        if (definition->HasCategory(category) && definition->Strength >= 1) found.push_back(definition);
    }
    return found;
}

/// As few as give the amount; a rest that none of them is small enough for is dropped.
Definitions Change(std::int32_t amount, const Definitions& objects) {
    Definitions picks;
    while (const auto* pick = Currencies::GetCurrencyObjectEqualToOrLessThan(objects, amount)) {
        picks.push_back(pick);
        amount -= static_cast<std::int32_t>(pick->Strength);
    }
    return picks;
}

void DropInOneOrb(const Definitions& things) {
    DrawnObject* orb = LootOrb::Create(things.front()->Prefab());
    if (!orb) return;
    auto* loot = orb->Object().GetComponent<LootOrb>();
    for (std::size_t i = 1; i < things.size(); ++i) loot->AddTreasure(things[i]->Prefab());
    orb->SetRootPosition(GuiManager::GetScreenCenterInWorldSpace().XY());
    orb->UpdateZ(true);
}

}  // namespace

const MatchObjectDefinition* Currencies::GetCurrencyObjectEqualToOrLessThan(const Definitions& definitions,
                                                                            std::int32_t amount) {
    const MatchObjectDefinition* strongest = nullptr;
    for (const MatchObjectDefinition* definition : definitions) {
        const bool fits = definition->Strength <= static_cast<float>(amount);
        if (fits && (!strongest || definition->Strength > strongest->Strength)) strongest = definition;
    }
    return strongest;
}

void Currencies::CreateCurrencyInCamp(CurrencyID currency, std::int32_t amount) {
    if (amount < 1) {
        GuiManager::ErrorMessage("CreateCurrencyInCamp() has requested value of " + std::to_string(amount));
        return;
    }
    if (currency != CurrencyID::Emblems && currency != CurrencyID::Stone) {
        GuiManager::ErrorMessage("Only Coins and Stone are supported by CreateCurrencyInCamp()");
        return;
    }
    const Definitions picks = Change(
        amount,
        CurrencyObjects(currency == CurrencyID::Emblems ? CategoryID::Coins : CategoryID::StoneBricks));
    if (picks.empty()) return;
    if (SaveLoad::IsInOpenCamp()) {
        DropInOneOrb(picks);
        return;
    }
    for (const MatchObjectDefinition* pick : picks)
        SaveLoad::AddItemToSavedBringHomeRewards(pick->PrefabName);
}

}  // namespace Quorlan::Velmora
