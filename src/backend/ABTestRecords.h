#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

/// What the A/B-test service stores, sends and gets. Time stamps are texts with seconds since 1970, or
/// whatever the server makes of them.
namespace Quorlan::Velmora {

/// One test that the player takes part in.
struct ABTestInstanceData {
    /// The variant's variables by name; a variable without a value has none.
    std::map<std::string, std::optional<std::string>> VariandDataAsDict() const;

    std::string TestKey;
    std::string VariantKey;
    /// A JSON object as text; empty without one.
    std::string VariantData;
    std::string TestStatus;
    std::string RegisterTimestamp;
    std::string LeaveTimestamp;
    std::string TestStartTimestamp;
    std::string TestEndTimestamp;
    std::string TestInstanceStatus;
    std::string RegisterAppVersion;
    std::string RegisterBuildNumber;
    std::string TestSlug;
};

/// One test that the player has left.
struct ABTestInstanceHistoryData {
    ABTestInstanceHistoryData() = default;
    ABTestInstanceHistoryData(const ABTestInstanceData& instance, std::string leaveTimestamp,
                              std::string leaveAppVersion, std::string leaveBuildNumber);

    std::string TestKey;
    std::string VariantKey;
    std::string RegisterTimestamp;
    std::string RegisterAppVersion;
    std::string RegisterBuildNumber;
    std::string LeaveTimestamp;
    std::string LeaveAppVersion;
    std::string LeaveBuildNumber;
    std::string TestSlug;
};

namespace ABTestRecords {

/// "null" for none.
std::string WriteInstance(const std::optional<ABTestInstanceData>& instance);
/// Nothing for a text that is no JSON object.
std::optional<ABTestInstanceData> ReadInstance(const std::string& text);

std::string WriteHistory(const std::vector<ABTestInstanceHistoryData>& history);
std::vector<ABTestInstanceHistoryData> ReadHistory(const std::string& text);

std::string WriteLastRegisterCall(std::int64_t timestamp);
/// -1 when there was none.
std::int64_t ReadLastRegisterCall(const std::string& text);

}  // namespace ABTestRecords

}  // namespace Quorlan::Velmora
