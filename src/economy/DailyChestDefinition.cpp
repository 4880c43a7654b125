#include "economy/DailyChestDefinition.h"

#include <algorithm>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"

namespace Quorlan::Velmora {

std::vector<DailyChestDefinition> DailyChestDefinition::Definitions;

namespace {

const StaticState::Registration s_resetDailyChests(StaticState::Lifetime::Process, "DailyChestDefinition",
                                                   [] { DailyChestDefinition::Definitions.clear(); });

}  // namespace

void DailyChestDefinition::LoadDailyChestDefinitions() {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_DailyChests"}).Rows) {
        if (row["Step"].HasValue()) Definitions.push_back({row["Step"].Int32(), row["Chest ID"].String()});
    }
}

const DailyChestDefinition* DailyChestDefinition::GetChestDefinitionAfterDays(std::int32_t days) {
    if (Definitions.empty()) {
        Engine::DeveloperErrors::Report("There are no daily chests in _Data_DailyChests.");
        return nullptr;
    }
    return &Definitions[static_cast<std::size_t>(std::max(days, 0)) % Definitions.size()];
}

}  // namespace Quorlan::Velmora
