#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "framework/http/ApiRecords.h"
#include "framework/http/HttpAdapter.h"

namespace Quorlan::Framework::QLApiUtils {

/// Where one of our services answers, as the build's settings name it. Empty unless the environment is a live
/// one.
std::string ServiceAddress(std::string_view setting);

/// Nothing when the call didn't fail. An error that the server describes is that error; any other becomes the
/// generic one.
std::optional<QLErrorAPIResponse> ParseErrorResponse(const std::string& responseText, HttpError httpError,
                                                     const std::string& errorPayload);
QLErrorAPIResponse CreateGenericResponseParseError(const std::string& responseText);

/// What the log tells of a call and of its answer.
std::string CreateCallLogString(const std::string& serviceName, const std::string& httpMethod,
                                const std::string& apiEndpoint, const std::string& endpointURL,
                                const std::string& requestData, const std::string& sdkVersion);
std::string CreateResponseLogString(const std::string& serviceName, const std::string& apiEndpoint,
                                    const std::string& endpointURL, const std::string& responseData,
                                    HttpError httpError, const std::string& errorPayload);

}  // namespace Quorlan::Framework::QLApiUtils
