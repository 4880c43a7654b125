#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Quorlan::Velmora {

/// One step of the daily chests, which start over when all were given.
struct DailyChestDefinition {
    static std::vector<DailyChestDefinition> Definitions;

    std::int32_t Step = 0;
    std::string ChestId;

    static void LoadDailyChestDefinitions();
    /// Null, with a report, when there are no chests.
    static const DailyChestDefinition* GetChestDefinitionAfterDays(std::int32_t days);
};

}  // namespace Quorlan::Velmora
