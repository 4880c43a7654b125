#pragma once

#include <cstdint>
#include <nlohmann/json_fwd.hpp>
#include <string>

namespace Quorlan::Velmora {

/// What a set of saves stands for, in a few figures: the player chooses between two sets by them.
struct QLSaveMetaData {
    /// Local time, "2026-12-18T14:05:09".
    std::string date;
    std::int32_t stars = 0;
    std::int32_t dragonPower = 0;
    std::string appVersion;

    std::string ToString() const;
};

void to_json(nlohmann::json& json, const QLSaveMetaData& data);
void from_json(const nlohmann::json& json, QLSaveMetaData& data);

}  // namespace Quorlan::Velmora
