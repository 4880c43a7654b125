/*
 * Turns the current test, the tests left and the time of the last register call into JSON text and
 * back. Two tables pair JSON names with string members, and the Write and Read templates walk
 * whichever table they are given, so both directions agree on the names. Variant data stays
 * outside the tables because it is a nested object, not a plain text. Text of the wrong shape
 * gives an empty result or -1.
 */
#include "backend/ABTestRecords.h"

#include <nlohmann/json.hpp>

#include "engine/core/JsonText.h"

namespace Quorlan::Velmora {

namespace {

using Json = nlohmann::ordered_json;

// The pointer to member lets one Write and one Read serve both record types; a further string
// field needs just a row in its table.
template <class Record>
struct TextField {
    const char* name;
    std::string Record::*member;
};

using Instance = ABTestInstanceData;
using History = ABTestInstanceHistoryData;

// These names are the stored format: after a renaming, values already stored under the old name
// would no longer be found. Note that "startDate" and "endDate" fill members with other names.
constexpr TextField<Instance> k_instanceFields[] = {{"testKey", &Instance::TestKey},
                                                    {"variantKey", &Instance::VariantKey},
                                                    {"testStatus", &Instance::TestStatus},
                                                    {"registerTimestamp", &Instance::RegisterTimestamp},
                                                    {"leaveTimestamp", &Instance::LeaveTimestamp},
                                                    {"startDate", &Instance::TestStartTimestamp},
                                                    {"endDate", &Instance::TestEndTimestamp},
                                                    {"testInstanceStatus", &Instance::TestInstanceStatus},
                                                    {"registerAppVersion", &Instance::RegisterAppVersion},
                                                    {"registerBuildNumber", &Instance::RegisterBuildNumber},
                                                    {"testSlug", &Instance::TestSlug}};

// Capitalised, unlike the instance names. JSON lookups are case-sensitive, so neither table can
// read the other's records.
constexpr TextField<History> k_historyFields[] = {{"TestKey", &History::TestKey},
                                                  {"VariantKey", &History::VariantKey},
                                                  {"RegisterTimestamp", &History::RegisterTimestamp},
                                                  {"RegisterAppVersion", &History::RegisterAppVersion},
                                                  {"RegisterBuildNumber", &History::RegisterBuildNumber},
                                                  {"LeaveTimestamp", &History::LeaveTimestamp},
                                                  {"LeaveAppVersion", &History::LeaveAppVersion},
                                                  {"LeaveBuildNumber", &History::LeaveBuildNumber},
                                                  {"TestSlug", &History::TestSlug}};

Json Parse(const std::string& text) {
    return Engine::TryReadJson<Json>(text);
}

/// Texts as they are, everything else as JSON.
std::string AsText(const Json& value) {
    // dump() would put quotes around a string, so strings are taken out directly. The number 17
    // and the string "17" both become the text 17.
    return value.is_string() ? value.get<std::string>() : value.dump();
}

template <class Record, std::size_t Count>
Json Write(const Record& record, const TextField<Record> (&fields)[Count]) {
    // Starts as an object, not as null, so the result is an object whatever the table holds.
    Json json = Json::object();
    for (const TextField<Record>& field : fields) json[field.name] = record.*field.member;
    return json;
}

template <class Record, std::size_t Count>
Record Read(const Json& json, const TextField<Record> (&fields)[Count]) {
    // Members whose name is absent or null keep their empty string. If json is no object, find
    // yields end() for each name and the whole record stays empty.
    Record record;
    for (const TextField<Record>& field : fields) {
        const auto found = json.find(field.name);
        if (found != json.end() && !found->is_null()) record.*field.member = AsText(*found);
    }
    return record;
}

}  // namespace

// For example, {"color":"red","size":3,"extra":null} gives color "red", size "3" and extra without
// a value. Nested objects and arrays come out as JSON text. Anything but an object gives an empty
// map.
std::map<std::string, std::optional<std::string>> ABTestInstanceData::VariandDataAsDict() const {
    std::map<std::string, std::optional<std::string>> variables;
    const Json data = Parse(VariantData);
    if (!data.is_object()) return variables;
    for (const auto& [name, value] : data.items()) {
        variables[name] = value.is_null() ? std::nullopt : std::optional(AsText(value));
    }
    return variables;
}

// The register data comes from the instance, but the leave data comes from the arguments; the
// instance's own LeaveTimestamp is not used.
ABTestInstanceHistoryData::ABTestInstanceHistoryData(const ABTestInstanceData& instance,
                                                     std::string leaveTimestamp, std::string leaveAppVersion,
                                                     std::string leaveBuildNumber)
    : TestKey(instance.TestKey),
      VariantKey(instance.VariantKey),
      RegisterTimestamp(instance.RegisterTimestamp),
      RegisterAppVersion(instance.RegisterAppVersion),
      RegisterBuildNumber(instance.RegisterBuildNumber),
      LeaveTimestamp(std::move(leaveTimestamp)),
      LeaveAppVersion(std::move(leaveAppVersion)),
      LeaveBuildNumber(std::move(leaveBuildNumber)),
      TestSlug(instance.TestSlug) {}

std::string ABTestRecords::WriteInstance(const std::optional<ABTestInstanceData>& instance) {
    // Storing this text overwrites an earlier test, and ReadInstance turns it back into none
    // because null is no object.
    if (!instance) return "null";
    Json json = Write(*instance, k_instanceFields);
    // Parsed first so that it is embedded as a nested object. Assigned as a string it would be
    // escaped, and ReadInstance, which accepts only an object here, would drop it.
    if (!instance->VariantData.empty()) json["variantData"] = Parse(instance->VariantData);
    return json.dump();
}

std::optional<ABTestInstanceData> ABTestRecords::ReadInstance(const std::string& text) {
    const Json json = Parse(text);
    if (!json.is_object()) return std::nullopt;
    ABTestInstanceData instance = Read(json, k_instanceFields);
    const auto variant = json.find("variantData");
    // The text is rebuilt by dump(), so spacing may differ from the input while the order of the
    // names is kept.
    if (variant != json.end() && variant->is_object()) instance.VariantData = variant->dump();
    return instance;
}

std::string ABTestRecords::WriteHistory(const std::vector<ABTestInstanceHistoryData>& history) {
    Json json = Json::array();
    for (const ABTestInstanceHistoryData& entry : history) json.push_back(Write(entry, k_historyFields));
    return json.dump();
}

std::vector<ABTestInstanceHistoryData> ABTestRecords::ReadHistory(const std::string& text) {
    std::vector<ABTestInstanceHistoryData> history;
    const Json json = Parse(text);
    if (!json.is_array()) return history;
    // An entry that is no object still adds a record, with all its members empty.
    for (const Json& entry : json) history.push_back(Read(entry, k_historyFields));
    return history;
}

std::string ABTestRecords::WriteLastRegisterCall(std::int64_t timestamp) {
    // The inner braces form a name and value pair, so this yields an object with one member, not
    // an array.
    return Json{{"lastRegisterCalledTimestamp", timestamp}}.dump();
}

std::int64_t ABTestRecords::ReadLastRegisterCall(const std::string& text) {
    const Json json = Parse(text);
    const auto found = json.find("lastRegisterCalledTimestamp");
    // The checks run from left to right, so found is dereferenced only when it points at a member.
    // A time stored as a string or a fraction also counts as none.
    return json.is_object() && found != json.end() && found->is_number_integer() ? found->get<std::int64_t>()
                                                                                 : -1;
}

}  // namespace Quorlan::Velmora
