#include "board/MatchRecipe.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/Debug.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "levels/LootTable.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, MatchRecipe> MatchRecipe::MatchRecipes("MatchRecipes", "MatchRecipe");

namespace {

constexpr int k_mostChanceItems = 4;

const StaticState::Registration s_resetMatchRecipe(StaticState::Lifetime::Process, "MatchRecipe",
                                                   &MatchRecipe::CleanUp);

void AddIfFound(std::vector<ObjectTemplate>& outputs, const MatchOutput& output) {
    if (const ObjectTemplate prefab = output.GetOutput()) outputs.push_back(prefab);
}

}  // namespace

ObjectTemplate MatchOutput::GetOutput() const {
    const ObjectTemplate output = m_lootTableOutput    ? m_lootTableOutput->DropPrefab()
                                  : outPutName.empty() ? nullptr
                                                       : PrefabDB::GetPrefab(outPutName);
    if (!output)
        Engine::DeveloperErrors::Report("Croikey! There's a MatchOutput with no actual output defined!");
    return output;
}

void MatchRecipe::LoadRecipes() {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Combos", "_Data_Combos - Event"}).Rows) {
        const std::string& input = row["Match Input Item"].String();
        if (!input.empty()) MatchRecipes.Add(input, MatchRecipe(row));
    }
}

void MatchRecipe::CleanUp() {
    MatchRecipes.Clear();
}

MatchRecipe::MatchRecipe(const ExcelRow& row)
    : m_input(row["Match Input Item"].String()), m_defaultOutput(row["Default Output"].String()) {
    row.Read("Also Drop Default Even if Chance Drops", m_defaultDropsEvenIfChanceDrops);
    row.Read("Chance of a Chance Drop", m_chanceOfAChanceDrop);
    row.ReadIfValue("Merge Category", m_inputCategory);
    int number = 1;
    while (number <= k_mostChanceItems && TryAddChanceItem(row, number)) ++number;
}

bool MatchRecipe::TryAddChanceItem(const ExcelRow& row, int number) {
    const std::string column = std::to_string(number);
    const std::string& name = row["Chance Item " + column].String();
    if (name.empty()) return false;

    float weight = 1;
    row.ReadIfValue("Weight " + column, weight);
    const RangeI dropAmount = row["Drop Count " + column].RangeI().value_or(RangeI(1, 1));
    const bool isPrefab = PrefabDB::PrefabExists(name);
    m_additionalChanceOutputs.Add(isPrefab
                                      ? MatchOutput(name, dropAmount)
                                      : MatchOutput(LootTable::GetLoot_CreateIfNecessary(name), dropAmount),
                                  weight);
    if (DEBUG::LogRecipes) {
        Globals::LogDebugMessage("-------Adding Recipe Output " +
                                 std::string(isPrefab ? "(Prefab)" : "(Loot Table)") + ": [" + m_input +
                                 "] -> " + std::to_string(static_cast<int>(weight * 100)) + "% chance of [" +
                                 name + "] x " + dropAmount.ToString());
    }
    return true;
}

std::vector<ObjectTemplate> MatchRecipe::GetPrefabsOfOutputs() const {
    std::vector<ObjectTemplate> outputs;
    const bool drawsChance =
        !m_additionalChanceOutputs.Elements.empty() && Globals::Chance(m_chanceOfAChanceDrop);
    if (!drawsChance || m_defaultDropsEvenIfChanceDrops) AddIfFound(outputs, m_defaultOutput);
    if (drawsChance) {
        const MatchOutput drawn = m_additionalChanceOutputs.GetRandomElementWeighted();
        for (std::int32_t left = drawn.RandomDropAmount(); left > 0; --left) AddIfFound(outputs, drawn);
    }
    if (outputs.empty()) {
        Engine::DeveloperErrors::Report("Outputs list for matching [" + m_input +
                                        "] is empty! Returning default item.");
        AddIfFound(outputs, m_defaultOutput);
    }
    return outputs;
}

}  // namespace Quorlan::Velmora
