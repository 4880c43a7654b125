/*
 * Posts one event's JSON to the server and turns the answer into a call of the success or the
 * failure callback. The two public senders differ only in the address they take from the
 * configuration; Request does the rest. The request's task runs on the scene adapter, so it
 * depends on that component. Nothing is retried or stored here: that is left to the failure
 * callback.
 */
#include "framework/analytics/HTTPAdapter.h"

#include <cstdio>

#include "engine/core/Log.h"
#include "framework/analytics/QuorlanAnalyticsConfig.h"
#include "framework/analytics/SceneAdapter.h"
#include "framework/http/HttpAdapter.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

namespace {

/// Requests end with the SDK's object.
class OnSceneAdapter : public ICoroutineController {
  public:
    explicit OnSceneAdapter(SceneAdapter& adapter) : m_adapter(adapter) {}
    Engine::TaskHandle Start(Engine::Task task) override {
        return m_adapter.AttachCoroutine(std::move(task));
    }
    void Stop(Engine::TaskHandle handle) override { handle.Stop(); }

  private:
    // A bare reference: the component must outlive this object.
    SceneAdapter& m_adapter;
};

}  // namespace

void HTTPAdapter::SendEvent(SceneAdapter& adapter, const QuorlanAnalyticsConfig& config,
                            std::string eventJson, std::function<void()> onSuccess,
                            std::function<void()> onFailure) {
    Request(adapter, config.AnalyticsEndpoint(), std::move(eventJson), std::move(onSuccess),
            std::move(onFailure));
}

void HTTPAdapter::SendAttribution(SceneAdapter& adapter, const QuorlanAnalyticsConfig& config,
                                  std::string eventJson, std::function<void()> onSuccess,
                                  std::function<void()> onFailure) {
    Request(adapter, config.AttributionEndPoint(), std::move(eventJson), std::move(onSuccess),
            std::move(onFailure));
}

void HTTPAdapter::Request(SceneAdapter& adapter, const std::string& url, std::string body,
                          std::function<void()> onSuccess, std::function<void()> onFailure) {
    const auto answer = [success = std::move(onSuccess), failure = std::move(onFailure)](
                            const std::string& text, HttpError error, const std::string& bytes,
                            const std::string& /*errorPayload*/, const HttpHeaders* headers) {
        // The body must be exactly "ok"; "OK", or "ok" with a line break, counts as a failure. The
        // status code has no say in this and only goes into the warning.
        if (error == HttpError::None && bytes == "ok") {
            success();
            return;
        }
        Engine::Log::Warning(
            "[QuorlanAnalytics, HTTP] There was an error sending event, event will be buffered in local "
            "storage. Details: " +
            (error == HttpError::None ? "" : text) + " Code: " + std::to_string(GetStatusCode(headers)));
        failure();
    };
    HttpAdapterEngineImpl(std::make_shared<OnSceneAdapter>(adapter), TIMEOUT)
        .Post(url, std::move(body), answer, true);
}

int HTTPAdapter::GetStatusCode(const HttpHeaders* headers) {
    // Without headers the iterator is a mere placeholder: the null test comes first in the
    // condition below, so it is never compared.
    const auto status = headers ? headers->find("STATUS") : HttpHeaders::const_iterator();
    if (!headers || status == headers->end()) return 0;
    int code = 0;
    // The version numbers are read but not stored, so a match counts as 1: "HTTP/1.1 404 Not
    // Found" gives 404. Text that does not fit gives 0.
    return std::sscanf(status->second.c_str(), "HTTP/%*d.%*d %3d", &code) == 1 ? code : 0;
}

}  // namespace Quorlan::Framework::QLAnalytics::SDK
