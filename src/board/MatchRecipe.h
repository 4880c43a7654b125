#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/CategoryID.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/Ranges.h"
#include "foundation/UberDictionary.h"
#include "foundation/WeightedList.h"

namespace Quorlan::Velmora {

class ExcelRow;
class LootTable;

/// One thing that a merge may give: an object template, or a roll of a loot table.
class MatchOutput {
  public:
    MatchOutput() = default;
    explicit MatchOutput(std::string prefabName) : outPutName(std::move(prefabName)) {}
    MatchOutput(LootTable* lootTable, RangeI dropAmountRange)
        : m_lootTableOutput(lootTable), m_dropAmountRange(dropAmountRange) {}
    MatchOutput(std::string prefabName, RangeI dropAmountRange)
        : outPutName(std::move(prefabName)), m_dropAmountRange(dropAmountRange) {}

    /// Null, with a report, when the sheet's name was wrong.
    ObjectTemplate GetOutput() const;
    bool IsObject(const std::string& prefabName) const { return outPutName == prefabName; }
    std::int32_t RandomDropAmount() const { return m_dropAmountRange.Random(); }

  private:
    std::string outPutName;
    LootTable* m_lootTableOutput = nullptr;
    RangeI m_dropAmountRange{1, 1};
};

/// What merging one kind of object gives.
class MatchRecipe {
  public:
    /// By the template name of what is merged. Empty once all definitions have taken theirs.
    static UberDictionary<std::string, MatchRecipe> MatchRecipes;

    static void LoadRecipes();
    static void CleanUp();

    explicit MatchRecipe(const ExcelRow& row);

    /// Drawn anew at each call: first the main output, then what else drops.
    std::vector<ObjectTemplate> GetPrefabsOfOutputs() const;
    /// Unless chance has something else.
    bool Gives(const std::string& prefabName) const { return m_defaultOutput.IsObject(prefabName); }
    /// Objects of this category merge with the input too.
    CategoryID InputCategory() const { return m_inputCategory; }
    bool HasInputCategory() const { return m_inputCategory != CategoryID::NONE; }

  private:
    bool TryAddChanceItem(const ExcelRow& row, int number);

    std::string m_input;
    MatchOutput m_defaultOutput;
    bool m_defaultDropsEvenIfChanceDrops = false;
    float m_chanceOfAChanceDrop = 0;
    WeightedList<MatchOutput> m_additionalChanceOutputs;
    CategoryID m_inputCategory = CategoryID::NONE;
};

}  // namespace Quorlan::Velmora
