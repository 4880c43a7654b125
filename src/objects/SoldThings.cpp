/*
 * Answers whether a thing may be sold, whether to ask first, and whether the player would lose the
 * last of a needed kind. The constructor gathers the kinds of all it holds into m_held, and each
 * question then looks at the thing and at that list.
 */
#include "objects/SoldThings.h"

#include <algorithm>

#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

namespace {

/// Coins can't be sold, but an orb that holds some is worth as much more.
bool MayGoInAnOrb(const MatchObjectDefinition* kind) {
    return kind->Sellable() || kind->HasCategory(CategoryID::Coins);
}

bool IsAnotherLeft(const DrawnObject& sold, const DrawnObject::List& all) {
    return std::ranges::any_of(
        all, [&sold](const DrawnObject* other) { return other != &sold && !other->IsDying(); });
}

}  // namespace

// The contents are read once, here. The thing itself is kept by reference and has to outlive this
// object.
SoldThings::SoldThings(const DrawnObject& sold) : m_sold(sold) {
    if (!sold.HasCustomLoot()) return;
    if (const auto loot = sold.GetSaveDataObject().m_customLootData) Add(*loot);
}

void SoldThings::Add(const SaveData_LootBundle& loot) {
    const auto add = [this](const std::string& name) {
        // A name without a known kind is left out and so has no say in any answer.
        if (const auto* kind = MatchObjectDefinition::Find(name)) m_held.push_back(kind);
    };
    for (const std::string& name : loot.m_lootPrefabNames) add(name);
    for (const SaveData_DrawnObject& record : loot.m_instanceLoot) {
        add(record.m_prefabName);
        // A held thing may hold loot of its own, so this goes down to the innermost.
        if (record.m_customLootData) Add(*record.m_customLootData);
    }
}

bool SoldThings::MayGo() const {
    return m_sold.Definition->Sellable() && std::ranges::all_of(m_held, MayGoInAnOrb);
}

bool SoldThings::AskFirst() const {
    return m_sold.Definition->ConfirmSell || std::ranges::any_of(m_held, &MatchObjectDefinition::ConfirmSell);
}

const MatchObjectDefinition* SoldThings::LastOfItsKind() const {
    const auto isLast = [this](const MatchObjectDefinition* kind) {
        const CategoryID needed = kind->PreventSellIfLastInThisCategory;
        if (needed == CategoryID::NONE) return false;
        const DrawnObject::List* all = DrawnObject::CategoryObjects.Find(needed);
        // If the only other object of the category is dying, the sold one counts as the last. So
        // it does when the category has no list.
        return !all || !IsAnotherLeft(m_sold, *all);
    };
    if (isLast(m_sold.Definition)) return m_sold.Definition;
    const auto last = std::ranges::find_if(m_held, isLast);
    return last == m_held.end() ? nullptr : *last;
}

}  // namespace Quorlan::Velmora
