#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/scene/Task.h"
#include "framework/http/WebRequest.h"

namespace Quorlan::Framework {

enum class HttpError { None, Client, Timeout };

/// Gets the answer's text, or what went wrong; the answer's bytes; with an error the answer's body; and the
/// headers if they were asked for. It is called once for each request, on the main thread.
using HttpResponseHandler =
    std::function<void(const std::string& responseText, HttpError error, const std::string& responseBytes,
                       const std::string& errorPayload, const HttpHeaders* responseHeaders)>;

class IHttpAdapter {
  public:
    virtual ~IHttpAdapter() = default;
    /// `onlyBytes` leaves the answer's text empty.
    virtual void Get(const std::string& url, HttpResponseHandler callback, bool onlyBytes,
                     bool includeHTTPHeader) = 0;
    virtual void Post(const std::string& url, std::string payload, HttpResponseHandler callback,
                      bool includeHTTPHeader) = 0;
};

/// Where requests run.
class ICoroutineController {
  public:
    virtual ~ICoroutineController() = default;
    virtual Engine::TaskHandle Start(Engine::Task task) = 0;
    virtual void Stop(Engine::TaskHandle handle) = 0;
};

/// On the object that survives scene changes.
class CoroutineContollerImpl : public ICoroutineController {
  public:
    Engine::TaskHandle Start(Engine::Task task) override;
    void Stop(Engine::TaskHandle handle) override;
};

class HttpAdapterEngineImpl : public IHttpAdapter {
  public:
    static constexpr float DEFAULT_REQUEST_TIMEOUT = 5;

    explicit HttpAdapterEngineImpl(std::shared_ptr<ICoroutineController> coroutineController,
                                   float timeoutSeconds = DEFAULT_REQUEST_TIMEOUT)
        : m_coroutineController(std::move(coroutineController)), m_timeoutValue(timeoutSeconds) {}

    void Get(const std::string& url, HttpResponseHandler callback, bool onlyBytes,
             bool includeHTTPHeader) override;
    void Post(const std::string& url, std::string payload, HttpResponseHandler callback,
              bool includeHTTPHeader) override;

  private:
    std::shared_ptr<ICoroutineController> m_coroutineController;
    float m_timeoutValue;
};

}  // namespace Quorlan::Framework
