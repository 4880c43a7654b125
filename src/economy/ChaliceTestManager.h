#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>

namespace Quorlan::Velmora {

/// An A/B test's own energy economy. What it leaves out stays as the sheets say.
struct ChaliceTestData {
    std::optional<std::int32_t> chaliceCap;
    std::optional<std::int32_t> startingChaliceCount;
    std::optional<std::int32_t> chaliceRefreshDurationSeconds;
    std::map<std::string, std::int32_t> chaliceCostByLevelId;
};

/// Remembers the running test's energy economy for the next starts: all of it is read while the game loads.
class ChaliceTestManager {
  public:
    /// `abDatumValue` is a JSON object; anything else changes nothing.
    static void SetChaliceData(const std::string& abDatumValue);
    /// Null without a test.
    static std::shared_ptr<const ChaliceTestData> GetChaliceData();
    static bool HasChaliceData() { return GetChaliceData() != nullptr; }

    static std::int32_t GetChaliceCap();
    /// Of a new player; more than fits later, unless the test says otherwise.
    static std::int32_t GetChaliceStartingCount();
    static std::int32_t GetChaliceRefreshDurationInSeconds(std::int32_t defaultDuration);
    static std::int32_t GetChaliceCostForLevel(const std::string& levelId, std::int32_t defaultCost);
};

}  // namespace Quorlan::Velmora
