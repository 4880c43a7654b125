/*
 * Carries the three questions that ABTestService puts to the A/B-test server: register, notify a
 * status and get a test's status. Each request adds its own fields to the same four that identify
 * the asker, and each answer comes back through a handler together with its raw text, which the
 * service logs. The service sees only the interface, so another adapter can be passed to its
 * constructor.
 */
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "backend/ABTestRecords.h"
#include "framework/http/HttpAdapter.h"

namespace Quorlan::Velmora {

/// Who asks.
struct ABTestRequest {
    // ABTestService::MakeRequest fills these four by position. All are strings, so a changed order
    // would still compile and send values under the wrong names.
    std::string AppID;
    std::string AppVersion;
    std::string Platform;
    std::string UserID;
};

struct RegisterRequest : ABTestRequest {
    /// "NEW_USER" or "EXISTING_USER".
    std::string UserType;
};

struct GetTestStatusRequest : ABTestRequest {
    std::string TestKey;
};

struct NotifyStatusRequest : ABTestRequest {
    std::string TestKey;
    // ABTestService sends "ACCEPTED" or "REJECTED" here.
    std::string TestInstanceStatus;
    /// Only with a rejection.
    std::optional<std::string> Reason;
};

// The service takes TestData as a test only when ResponseStatus is "ok"; with other values it uses
// just the TestKey, to send a rejection.
struct RegisterResponse {
    std::string ResponseStatus;
    ABTestInstanceData TestData;
};

struct GetTestStatusResponse {
    std::string TestStatus;
};

struct NotifyStatusResponse {
    std::string ResponseStatus;
    std::string TestKey;
    std::string TestInstanceStatus;
};

// After a register call the code and message reach the registerError callback; for the other two
// calls the service only logs the raw text.
struct ABTestErrorResponse {
    int ErrorCode = 0;
    std::string ErrorMessage;
};

/// Gets the answer, and its text as it came.
template <class Response>
using ABTestResponseHandler = std::function<void(const Response& response, const std::string& raw)>;
using ABTestErrorHandler = ABTestResponseHandler<ABTestErrorResponse>;

/// The A/B-test server. Each call ends in exactly one of its two handlers.
class IABTestAPIAdapter {
  public:
    virtual ~IABTestAPIAdapter() = default;
    virtual void Register(const RegisterRequest& request, ABTestResponseHandler<RegisterResponse> onSuccess,
                          ABTestErrorHandler onError) = 0;
    virtual void NotifyStatus(const NotifyStatusRequest& request,
                              ABTestResponseHandler<NotifyStatusResponse> onSuccess,
                              ABTestErrorHandler onError) = 0;
    virtual void GetTestStatus(const GetTestStatusRequest& request,
                               ABTestResponseHandler<GetTestStatusResponse> onSuccess,
                               ABTestErrorHandler onError) = 0;
};

/// JSON over HTTP, at the address that the build's settings name.
class QuorlanABTestAPIAdapter : public IABTestAPIAdapter {
  public:
    explicit QuorlanABTestAPIAdapter(std::unique_ptr<Framework::IHttpAdapter> http);

    void Register(const RegisterRequest& request, ABTestResponseHandler<RegisterResponse> onSuccess,
                  ABTestErrorHandler onError) override;
    void NotifyStatus(const NotifyStatusRequest& request,
                      ABTestResponseHandler<NotifyStatusResponse> onSuccess,
                      ABTestErrorHandler onError) override;
    void GetTestStatus(const GetTestStatusRequest& request,
                       ABTestResponseHandler<GetTestStatusResponse> onSuccess,
                       ABTestErrorHandler onError) override;

  private:
    // A by-value parameter may have an incomplete type in a declaration, but Call must be complete
    // wherever Send is defined or called.
    struct Call;
    void Send(Call call, std::function<void(const std::string& body)> onSuccess, ABTestErrorHandler onError);

    std::unique_ptr<Framework::IHttpAdapter> m_http;
};

}  // namespace Quorlan::Velmora
