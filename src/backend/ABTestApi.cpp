#include "backend/ABTestApi.h"

#include <nlohmann/json.hpp>

#include "backend/ABTestConsts.h"
#include "engine/core/JsonText.h"
#include "framework/errors/QLException.h"
#include "framework/http/QLApiUtils.h"
#include "framework/logging/QLLogger.h"

namespace Quorlan::Velmora {

using Framework::HttpError;
using Json = nlohmann::ordered_json;

struct QuorlanABTestAPIAdapter::Call {
    const char* method;
    const char* name;
    std::string path;
    Json body;
};

namespace {

Json Write(const ABTestRequest& request) {
    return {{"appId", request.AppID},
            {"appVersion", request.AppVersion},
            {"platform", request.Platform},
            {"userId", request.UserID}};
}

/// The log must not tell who plays.
std::string ForLog(Json body) {
    body.erase("userId");
    return body.dump();
}

std::string TextOf(const Json& json, const char* name) {
    const auto found = json.find(name);
    return found != json.end() && found->is_string() ? found->get<std::string>() : "";
}

ABTestErrorResponse Generic(const std::string& message) {
    return {Framework::QLCoreErrors::GENERIC_EXCEPTION, message};
}

std::optional<ABTestErrorResponse> CheckForError(const std::string& text, HttpError error,
                                                 const std::string& payload) {
    if (error == HttpError::None) {
        if (Engine::TryReadJson<Json>(text).is_object()) return std::nullopt;
        return Generic("INVALID_JSON");
    }
    if (payload.empty()) return Generic("UNKNOWN");
    const Json described = Engine::TryReadJson<Json>(payload);
    if (!described.is_object()) return Generic(text);
    const auto code = described.find("errorCode");
    return ABTestErrorResponse{code != described.end() && code->is_number_integer() ? code->get<int>() : 0,
                               TextOf(described, "errorMessage")};
}

}  // namespace

QuorlanABTestAPIAdapter::QuorlanABTestAPIAdapter(std::unique_ptr<Framework::IHttpAdapter> http)
    : m_http(std::move(http)) {}

void QuorlanABTestAPIAdapter::Send(Call call, std::function<void(const std::string&)> onSuccess,
                                   ABTestErrorHandler onError) {
    const Framework::LogWriter logger = Framework::QLLogger::GetLogWriter(typeid(QuorlanABTestAPIAdapter));
    const std::string url = Framework::QLApiUtils::ServiceAddress("ABTestServiceAddress") + call.path;
    logger.Info(Framework::QLApiUtils::CreateCallLogString(
        "ABTest", call.method, call.name, url, ForLog(call.body), ABTestServiceConsts::SDK_VERSION));
    Framework::HttpResponseHandler onAnswer =
        [=, name = call.name](const std::string& text, HttpError error, const std::string&,
                              const std::string& payload, const Framework::HttpHeaders*) {
            logger.Info(
                Framework::QLApiUtils::CreateResponseLogString("ABTest", name, url, text, error, payload));
            if (const std::optional<ABTestErrorResponse> failure = CheckForError(text, error, payload)) {
                onError(*failure, payload);
                return;
            }
            onSuccess(text);
        };
    if (call.method == std::string("GET")) {
        m_http->Get(url, std::move(onAnswer), /* onlyBytes */ false, /* includeHTTPHeader */ false);
    } else {
        m_http->Post(url, call.body.dump(), std::move(onAnswer), false);
    }
}

void QuorlanABTestAPIAdapter::Register(const RegisterRequest& request,
                                       ABTestResponseHandler<RegisterResponse> onSuccess,
                                       ABTestErrorHandler onError) {
    Json body = Write(request);
    body["type"] = request.UserType;
    Send(
        {"POST", "register", "/v2/register", std::move(body)},
        [onSuccess](const std::string& text) {
            onSuccess({"ok", *ABTestRecords::ReadInstance(text)}, text);
        },
        std::move(onError));
}

void QuorlanABTestAPIAdapter::NotifyStatus(const NotifyStatusRequest& request,
                                           ABTestResponseHandler<NotifyStatusResponse> onSuccess,
                                           ABTestErrorHandler onError) {
    Json body = Write(request);
    body["testInstanceStatus"] = request.TestInstanceStatus;
    body["reason"] = request.Reason ? Json(*request.Reason) : Json(nullptr);
    Send(
        {"POST", "notify-status", "/v2/test/" + request.TestKey + "/notify-status", std::move(body)},
        [onSuccess](const std::string& text) {
            const Json json = Engine::ReadJson<Json>(text);
            onSuccess({TextOf(json, "status"), TextOf(json, "testKey"), TextOf(json, "testInstanceStatus")},
                      text);
        },
        std::move(onError));
}

void QuorlanABTestAPIAdapter::GetTestStatus(const GetTestStatusRequest& request,
                                            ABTestResponseHandler<GetTestStatusResponse> onSuccess,
                                            ABTestErrorHandler onError) {
    Send(
        {"GET", "get-test-status", "/v2/test/" + request.TestKey, Write(request)},
        [onSuccess](const std::string& text) {
            onSuccess({TextOf(Engine::ReadJson<Json>(text), "testStatus")}, text);
        },
        std::move(onError));
}

}  // namespace Quorlan::Velmora
