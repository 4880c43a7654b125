#pragma once

#include <functional>
#include <string>

#include "framework/http/WebRequest.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

class QuorlanAnalyticsConfig;
class SceneAdapter;

/// Takes events to the server, one in each request. It has arrived when the server answers "ok"; anything
/// else, and no answer in time, is a failure. Exactly one of the two callbacks is called, on the main thread.
struct HTTPAdapter {
    /// In seconds.
    static constexpr float TIMEOUT = 5;

    static void SendEvent(SceneAdapter& adapter, const QuorlanAnalyticsConfig& config, std::string eventJson,
                          std::function<void()> onSuccess, std::function<void()> onFailure);
    static void SendAttribution(SceneAdapter& adapter, const QuorlanAnalyticsConfig& config,
                                std::string eventJson, std::function<void()> onSuccess,
                                std::function<void()> onFailure);
    /// 0 when the answer has none.
    static int GetStatusCode(const HttpHeaders* headers);

  private:
    static void Request(SceneAdapter& adapter, const std::string& url, std::string body,
                        std::function<void()> onSuccess, std::function<void()> onFailure);
};

}  // namespace Quorlan::Framework::QLAnalytics::SDK
