#include "framework/http/ApiRecords.h"

#include <nlohmann/json.hpp>

#include "framework/TimeUtils.h"

namespace Quorlan::Framework {

namespace {

template <class T>
void Read(const nlohmann::json& json, const char* name, T& member) {
    const auto found = json.find(name);
    if (found != json.end() && !found->is_null()) found->get_to(member);
}

}  // namespace

void ReadMember(const nlohmann::json& json, const char* name, std::string& text) {
    Read(json, name, text);
}

QLBaseRequest::QLBaseRequest() : RequestTimestamp(TimeUtils::GetEpochTimestamp()) {}

nlohmann::ordered_json QLBaseRequest::ToJson() const {
    return {{"requestTimestamp", RequestTimestamp}};
}

bool QLBaseAPIRequest::Validate() const {
    return !AppID.empty() && !AppVersion.empty() && !UserID.empty() && !Platform.empty() &&
           !SDKVersion.empty();
}

nlohmann::ordered_json QLBaseAPIRequest::ToJson() const {
    nlohmann::ordered_json json = QLBaseRequest::ToJson();
    json.update({{"header", Header},
                 {"appId", AppID},
                 {"appVersion", AppVersion},
                 {"userId", UserID},
                 {"platform", Platform},
                 {"segments", Segments},
                 {"sdkVersion", SDKVersion}});
    return json;
}

void QLBaseResponse::FromJson(const nlohmann::json& json) {
    Read(json, "responseTimestamp", ResponseTimestamp);
}

void QLBaseAPIResponse::FromJson(const nlohmann::json& json) {
    QLBaseResponse::FromJson(json);
    Read(json, "header", Header);
    Read(json, "status", Status);
}

void QLErrorAPIResponse::FromJson(const nlohmann::json& json) {
    QLBaseAPIResponse::FromJson(json);
    Read(json, "errorCode", ErrorCode);
    Read(json, "errorMessage", ErrorMessage);
    Read(json, "additionalPayload", AdditionalPayload);
}

}  // namespace Quorlan::Framework
