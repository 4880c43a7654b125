/*
 * Supplies what surrounds a call to a service: the address to call, the error record for a failed
 * answer, and the texts for the log. ParseErrorResponse takes the same text, error kind and
 * payload that an HttpResponseHandler receives; it tries the server's own JSON description first
 * and falls back to a generic record. Nothing here keeps state between calls.
 */
#include "framework/http/QLApiUtils.h"

#include <nlohmann/json.hpp>

#include "engine/core/JsonText.h"
#include "framework/BuildSettings.h"
#include "framework/app/QLApp.h"
#include "framework/errors/QLException.h"

namespace Quorlan::Framework {

namespace {

// The try spans the whole body, so a nlohmann exception from FromJson gives nothing just as one
// from reading the text does. Exceptions of other types pass through to the caller.
std::optional<QLErrorAPIResponse> ReadError(const std::string& payload) try {
    const nlohmann::json json = Engine::ReadJson<nlohmann::json>(payload);
    // Valid JSON such as a list or a bare number describes no error.
    if (!json.is_object()) return std::nullopt;
    QLErrorAPIResponse response;
    response.FromJson(json);
    return response;
} catch (const nlohmann::json::exception&) {
    return std::nullopt;
}

// Whatever is neither None nor Client reads as "Timeout", so a new HttpError value needs its own
// case here.
const char* NameOf(HttpError error) {
    if (error == HttpError::None) return "None";
    return error == HttpError::Client ? "Client" : "Timeout";
}

}  // namespace

std::string QLApiUtils::ServiceAddress(std::string_view setting) {
    const QLEnvironment environment = QLApp::Environment();
    // In any other environment the setting isn't looked up at all.
    const bool isLive = environment == QLEnvironment::STAGING || environment == QLEnvironment::PRODUCTION;
    return isLive ? BuildSettings::Get(setting) : "";
}

std::optional<QLErrorAPIResponse> QLApiUtils::ParseErrorResponse(const std::string& responseText,
                                                                 HttpError httpError,
                                                                 const std::string& errorPayload) {
    if (httpError == HttpError::None) return std::nullopt;
    // If a 404 comes with the body [], there is no object to read, and the generic error carries
    // the response text instead, for instance "404 Not Found".
    if (const std::optional<QLErrorAPIResponse> described = ReadError(errorPayload)) return described;
    return CreateGenericResponseParseError(responseText);
}

QLErrorAPIResponse QLApiUtils::CreateGenericResponseParseError(const std::string& responseText) {
    const std::string message = responseText.empty() ? "Cannot parse error response" : responseText;
    // The values are matched by position, so they depend on the order that QLErrorAPIResponse
    // expects.
    return {"", "error", QLCoreErrors::GENERIC_EXCEPTION, message, ""};
}

std::string QLApiUtils::CreateCallLogString(const std::string& serviceName, const std::string& httpMethod,
                                            const std::string& apiEndpoint, const std::string& endpointURL,
                                            const std::string& requestData, const std::string& sdkVersion) {
    return "Calling " + serviceName + " service <" + httpMethod + "> \"" + apiEndpoint +
           "\" \n\t--EndpointURL: " + endpointURL + "\n\t--RequestData: " + requestData +
           "\n\tSDKVersion: " + sdkVersion;
}

std::string QLApiUtils::CreateResponseLogString(const std::string& serviceName,
                                                const std::string& apiEndpoint,
                                                const std::string& endpointURL,
                                                const std::string& responseData, HttpError httpError,
                                                const std::string& errorPayload) {
    // The first line names the call, as in: Response to Auth service "login". Each detail follows
    // on a line of its own, indented by a tab.
    return "Response to " + serviceName + " service \"" + apiEndpoint +
           "\" \n\t--EndpointURL: " + endpointURL + "\n\t--ResponseData: " + responseData +
           "\n\t--HTTPError: " + NameOf(httpError) + "\n\t--ErrorPayload: " + errorPayload;
}

}  // namespace Quorlan::Framework
