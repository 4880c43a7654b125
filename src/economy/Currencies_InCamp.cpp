#include <algorithm>
#include <bit>
#include <utility>

#include "economy/Currencies.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "levels/LootOrb.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveLoad.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Definitions = std::vector<const MatchObjectDefinition*>;
using Things = std::vector<SaveData_DrawnObject>;

namespace {

/// Weaker ones would never fill any amount.
Definitions CurrencyObjects(CurrencyID currency) {
    const CategoryID category = currency == CurrencyID::Emblems ? CategoryID::Coins : CategoryID::StoneBricks;
    Definitions found;
    for (const auto& [name, definition] : MatchObjectDefinition::Definitions) {
        if (definition->HasCategory(category) && definition->Strength >= 1) found.push_back(definition);
    }
    return found;
}

/// One thing of these can be worth anything.
const char* OverflowPrefab(CurrencyID currency) {
    return currency == CurrencyID::Emblems ? PrefabDB::kPrefabName_Currency_CoinsOverflow
                                           : PrefabDB::kPrefabName_Currency_StoneOverflow;
}

/// Takes from the amount what one thing of any worth can hold. That is a float, and keeps 24 binary digits:
/// the small change of billions needs another thing.
float TakeOverflow(std::int32_t& amount) {
    constexpr int k_digits = 24;
    const int tooMany =
        std::max(static_cast<int>(std::bit_width(static_cast<std::uint32_t>(amount))) - k_digits, 0);
    const std::int32_t change = amount & ((1 << tooMany) - 1);
    return static_cast<float>(std::exchange(amount, change) - change);
}

/// As few coins or stones as give the amount; a rest that none of them is small enough for is dropped.
Things Change(std::int32_t amount, const Definitions& objects) {
    Things picks;
    while (const auto* pick = Currencies::GetCurrencyObjectEqualToOrLessThan(objects, amount)) {
        picks.push_back(DrawnObject::Create_SaveData(*pick));
        amount -= static_cast<std::int32_t>(pick->Strength);
    }
    return picks;
}

Things OfAnyWorth(std::int32_t amount, const MatchObjectDefinition& kind) {
    Things things;
    while (amount > 0) {
        SaveData_DrawnObject& thing = things.emplace_back(DrawnObject::Create_SaveData(kind));
        const float worth = TakeOverflow(amount);
        thing.m_dynamicStrength = worth;
        thing.m_objectLabelComponent =
            SaveData_ObjectLabelComponent{"x" + std::to_string(static_cast<std::int32_t>(worth))};
    }
    return things;
}

/// Usual coins or stones, unless nobody could collect so many.
Things ThingsWorth(CurrencyID currency, std::int32_t amount) {
    constexpr std::int32_t k_most = 20;
    const Definitions usual = CurrencyObjects(currency);
    const auto* strongest = Currencies::GetCurrencyObjectEqualToOrLessThan(usual, amount);
    const bool isHandful = !strongest || amount / static_cast<std::int32_t>(strongest->Strength) <= k_most;
    const auto* overflow = MatchObjectDefinition::Find(OverflowPrefab(currency));
    return isHandful || !overflow ? Change(amount, usual) : OfAnyWorth(amount, *overflow);
}

bool DropInOneOrb(const Things& things) {
    DrawnObject* orb = LootOrb::Create(things);
    if (!orb) return false;
    orb->SetRootPosition(GuiManager::GetScreenCenterInWorldSpace().XY());
    orb->UpdateZ(true);
    return true;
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
    const Things things = ThingsWorth(currency, amount);
    if (things.empty() || (SaveLoad::IsInOpenCamp() && DropInOneOrb(things))) return;
    for (const SaveData_DrawnObject& thing : things) SaveLoad::AddItemToSavedBringHomeRewards(thing);
}

void Currencies::ReturnToBoard(CurrencyID currency, std::int32_t amount, const DrawnObject& source) {
    const Engine::SceneObject* counter =
        source.IsDying() ? nullptr : InLevel_UIEventHandler::CounterOf(currency);
    const Engine::Vec3 place = counter ? GuiManager::GetWorldPositionOfGUI(*counter) : source.Position();
    const ObjectTemplate overflow = PrefabDB::GetPrefab(OverflowPrefab(currency));
    while (amount > 0) Globals::HandleCurrencyRemainderCreation(place.XY(), overflow, TakeOverflow(amount));
}

}  // namespace Quorlan::Velmora
