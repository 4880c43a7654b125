#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/scene/Handle.h"
#include "framework/analytics/Buffer.h"
#include "framework/analytics/DictionaryFile.h"
#include "framework/analytics/Event.h"
#include "framework/analytics/QuorlanAnalyticsConfig.h"
#include "framework/analytics/SceneAdapter.h"
#include "framework/analytics/Session.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

/// Turns what is tracked into events of the running session, and tells of installs and logins by itself.
class QuorlanAnalyticsCore {
  public:
    static constexpr const char* FILENAME = "quorlan_analytics_store";
    static constexpr const char* BUFFER_FILENAME = "quorlan_analytics_buffer";
    static constexpr const char* IS_INSTALL_SENT = "installSent";

    explicit QuorlanAnalyticsCore(QuorlanAnalyticsConfig config);
    ~QuorlanAnalyticsCore();
    QuorlanAnalyticsCore(const QuorlanAnalyticsCore&) = delete;
    QuorlanAnalyticsCore& operator=(const QuorlanAnalyticsCore&) = delete;

    void TrackEvent(const std::string& name, const AnalyticsParameters& parameters);
    void TrackRevenue(std::int32_t amount, const AnalyticsParameters& parameters);
    Event CreateServerRevenueEvent(std::int32_t amount, const AnalyticsParameters& parameters) const;
    /// Sent once, at once: `onDone` hears whether it arrived.
    void TrackAttribution(const std::string& attributionID, const std::string& advertisingID,
                          std::function<void(bool arrived)> onDone);

    QuorlanAnalyticsConfig& Config() { return m_config; }

  private:
    void OnApplicationPause(bool paused);
    void OnApplicationQuit() { terminate(); }
    void terminate();
    void initSession();
    void killSession();
    void TrackInstall();
    void TrackLogin();

    /// After a pause, until the program goes on, events belong to the session that ended.
    Event CreateEvent(EventType type, std::optional<AnalyticsParameters> payload, const std::string& name,
                      std::int32_t amount) const;
    /// The log gets no more than the name: players' ids and codes travel in payloads.
    void sendEvent(const Event& event, const std::string& name);
    void LogStep(const std::string& text) const;

    LogWriter logger;
    QuorlanAnalyticsConfig m_config;
    DictionaryFile m_storage;
    Engine::Handle<SceneAdapter> m_adapter;
    std::unique_ptr<IBuffer> m_buffer;
    std::optional<Session> m_session;
    bool m_isSessionOpen = false;
    /// Of the last session that ended; -1 before that.
    std::int64_t m_lastIndex = -1;
    bool m_isPaused = false;
};

}  // namespace Quorlan::Framework::QLAnalytics::SDK
