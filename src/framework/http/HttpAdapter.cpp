/*
 * Runs GET and POST calls as coroutines that poll a WebRequest once a frame until it is done or
 * its time is up. The adapter packs its arguments into a Request and hands the task to the
 * coroutine controller, whose engine version attaches it to SceneAttachment. Answer then turns the
 * finished request into the callback's arguments.
 */
#include "framework/http/HttpAdapter.h"

#include "engine/core/Time.h"
#include "framework/http/SceneAttachment.h"

namespace Quorlan::Framework {

namespace {

struct Request {
    std::string url;
    std::optional<std::string> payload;
    HttpResponseHandler callback;
    bool onlyBytes = false;
    bool includeHTTPHeader = false;
    float timeout = 0;
};

void Answer(const Request& request, const WebRequest& web) {
    const HttpHeaders* headers = request.includeHTTPHeader ? &web.Headers() : nullptr;
    // An HTTP failure sets this text too: a 404 arrives as Client with its status as the text and
    // its body as bytes and error payload, whatever onlyBytes says.
    if (!web.Error().empty()) {
        request.callback(web.Error(), HttpError::Client, web.Body(), web.Body(), headers);
        return;
    }
    request.callback(request.onlyBytes ? "" : web.Body(), HttpError::None, web.Body(), "", headers);
}

// Taken by value, so that the coroutine still owns the url, payload and callback after Get or Post
// has returned.
Engine::Task Run(Request request) {
    auto web = std::make_unique<WebRequest>(request.url, request.payload);
    // Unscaled: a game that stands still must not wait for ever.
    for (float timer = 0; !web->IsDone(); timer += Engine::Time::UnscaledDelta()) {
        // Reached only while the answer is incomplete, so one that completes in the last frame
        // still counts. With a timeout of 5, a timer at exactly 5 waits one more frame.
        if (timer > request.timeout) {
            web.reset();
            request.callback("Timeout", HttpError::Timeout, "", "Timeout", nullptr);
            co_return;
        }
        co_await Engine::NextFrame();
    }
    Answer(request, *web);
}

}  // namespace

Engine::TaskHandle CoroutineContollerImpl::Start(Engine::Task task) {
    return SceneAttachment::AttachCoroutine("web request", std::move(task));
}

void CoroutineContollerImpl::Stop(Engine::TaskHandle handle) {
    SceneAttachment::KillCoroutine(handle);
}

void HttpAdapterEngineImpl::Get(const std::string& url, HttpResponseHandler callback, bool onlyBytes,
                                bool includeHTTPHeader) {
    m_coroutineController->Start(
        Run({url, std::nullopt, std::move(callback), onlyBytes, includeHTTPHeader, m_timeoutValue}));
}

void HttpAdapterEngineImpl::Post(const std::string& url, std::string payload, HttpResponseHandler callback,
                                 bool includeHTTPHeader) {
    m_coroutineController->Start(
        Run({url, std::move(payload), std::move(callback), false, includeHTTPHeader, m_timeoutValue}));
}

}  // namespace Quorlan::Framework
