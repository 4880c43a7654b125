/*
 * Turns the figures of a save set into a readable line, and into JSON and back under the same four
 * keys.
 */
#include "save/QLSaveMetaData.h"

#include <nlohmann/json.hpp>

namespace Quorlan::Velmora {

std::string QLSaveMetaData::ToString() const {
    return "[QLSaveMetaData: date=" + date + ", stars=" + std::to_string(stars) +
           ", dragonPower=" + std::to_string(dragonPower) + ", appVersion=" + appVersion + "]";
}

void to_json(nlohmann::json& json, const QLSaveMetaData& data) {
    json = {{"date", data.date},
            {"stars", data.stars},
            {"dragonPower", data.dragonPower},
            {"appVersion", data.appVersion}};
}

// A missing key or a value of the wrong type throws before the assignment, so data then stays
// unchanged.
void from_json(const nlohmann::json& json, QLSaveMetaData& data) {
    data = {json.at("date"), json.at("stars"), json.at("dragonPower"), json.at("appVersion")};
}

}  // namespace Quorlan::Velmora
