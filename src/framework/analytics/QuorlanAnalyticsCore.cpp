/*
 * Joins session, event factory, buffer and scene adapter: what is tracked becomes an event of the
 * current session, which sendEvent hands to the buffer. Attribution goes straight to HTTPAdapter
 * instead, and server revenue events are only returned. The constructor opens a session and sends
 * a login, preceded by the install if none is recorded. A pause ends the session, going on opens
 * one, and quitting also closes the buffer and the scene object.
 */
#include "framework/analytics/QuorlanAnalyticsCore.h"

#include "engine/scene/SceneObject.h"
#include "framework/Cryptography.h"
#include "framework/analytics/HTTPAdapter.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

// m_storage is built from m_config, so m_config must stay declared before it; the parameter has
// been moved from by then.
QuorlanAnalyticsCore::QuorlanAnalyticsCore(QuorlanAnalyticsConfig config)
    : logger(QLLogger::GetLogWriter(typeid(QuorlanAnalyticsCore))),
      m_config(std::move(config)),
      m_storage(FILENAME, "", "", m_config.StorageKey, FromHex(m_config.StorageVector)) {
    LogStep("Initializing Quorlan Analytics in DEBUG mode.");
    LogStep("Initializing scene adapter.");
    SceneAdapter& adapter = SceneAdapter::Create();
    adapter.Configurate(m_config.Mode)
        .AddListeners([this](bool paused) { OnApplicationPause(paused); }, [this] { OnApplicationQuit(); });
    m_adapter = &adapter;
    if (m_config.bufferType == BufferType::ASYNC) {
        m_buffer = std::make_unique<BufferAsync>(BUFFER_FILENAME, m_config, adapter);
    } else {
        m_buffer = std::make_unique<BufferSync>(BUFFER_FILENAME, m_config, adapter);
    }
    m_buffer->KickQueue();
    // The session must exist before the first event, because CreateEvent dereferences m_session
    // untested. m_lastIndex is still -1 here, so initSession sends no login itself and the one
    // below is not doubled.
    initSession();
    if (!m_storage.HasKey(IS_INSTALL_SENT)) TrackInstall();
    TrackLogin();
}

QuorlanAnalyticsCore::~QuorlanAnalyticsCore() {
    if (!m_adapter) return;
    // The listeners hold this, so they are cleared before the scene object is destroyed.
    m_adapter->RemoveListeners();
    m_adapter->Object().Destroy();
}

// --- what is tracked ---

void QuorlanAnalyticsCore::TrackEvent(const std::string& name, const AnalyticsParameters& parameters) {
    LogStep("Tracking Event.");
    sendEvent(CreateEvent(EventType::EVENT, parameters, name, 0), name);
}

void QuorlanAnalyticsCore::TrackRevenue(std::int32_t amount, const AnalyticsParameters& parameters) {
    LogStep("Tracking Revenue.");
    sendEvent(CreateEvent(EventType::REVENUE, parameters, "", amount), "revenue");
}

Event QuorlanAnalyticsCore::CreateServerRevenueEvent(std::int32_t amount,
                                                     const AnalyticsParameters& parameters) const {
    LogStep("Creating Server Revenue Event.");
    return CreateEvent(EventType::SERVER_REVENUE, parameters, "", amount);
}

void QuorlanAnalyticsCore::TrackAttribution(const std::string& attributionID,
                                            const std::string& advertisingID,
                                            std::function<void(bool)> onDone) {
    LogStep("Tracking Attribution.");
    AnalyticsParameters ids{{"adid", attributionID}, {"idfa", advertisingID}, {"platform", "android"}};
    const Event event = CreateEvent(EventType::EVENT, std::move(ids), "id_mapping", 0);
    logger.Info("Sending attribution.");
    if (!m_adapter) {
        onDone(false);
        return;
    }
    // Either callback may be the one that is called, so both get a copy of this function. It holds
    // this and must not run once the core is gone.
    const auto answer = [this, onDone](bool arrived) {
        LogStep(arrived ? "Attribution sending results in success." : "Attribution sending results in fail.");
        onDone(arrived);
    };
    HTTPAdapter::SendAttribution(
        *m_adapter, m_config, event.ToJson(), [answer] { answer(true); }, [answer] { answer(false); });
}

void QuorlanAnalyticsCore::TrackInstall() {
    LogStep("Tracking install.");
    sendEvent(CreateEvent(EventType::INSTALL, std::nullopt, "", 0), "install");
    m_buffer->Persist();
    // Set last: if the run ends before this line, the next start finds no flag and tracks the
    // install again.
    m_storage.SetBool(IS_INSTALL_SENT, true, /* writeNow */ true);
}

void QuorlanAnalyticsCore::TrackLogin() {
    LogStep("Tracking login.");
    sendEvent(CreateEvent(EventType::LOGIN, std::nullopt, "", 0), "login");
}

Event QuorlanAnalyticsCore::CreateEvent(EventType type, std::optional<AnalyticsParameters> payload,
                                        const std::string& name, std::int32_t amount) const {
    return EventFactory::CreateEvent(*m_session, type, std::move(payload), name, amount, m_config);
}

void QuorlanAnalyticsCore::sendEvent(const Event& event, const std::string& name) {
    logger.Info("Sending event: " + name);
    m_buffer->Send(event);
}

// --- sessions ---

void QuorlanAnalyticsCore::initSession() {
    // A session that is still open has to end first, because the new Session reads the end time
    // from storage. After a pause this does nothing.
    killSession();
    m_session.emplace(m_storage);
    m_isSessionOpen = true;
    logger.Log(LogLevel::Custom, "Creating session", QLLogger::COLOR__YELLOW);
    // If session 4 is paused and the program goes on after 299 seconds, the index is still 4 and
    // nothing follows; after 300 seconds it is 5 and a login is sent.
    if (m_lastIndex == -1 || m_lastIndex == m_session->GetIndex()) return;
    logger.Log(LogLevel::Custom, "Session is a new session, tracking new login.", QLLogger::COLOR__YELLOW);
    TrackLogin();
}

void QuorlanAnalyticsCore::killSession() {
    // Keeps the end time from being written a second time, as when the program quits while it is
    // paused.
    if (!m_isSessionOpen) return;
    m_isSessionOpen = false;
    m_lastIndex = m_session->GetIndex();
    m_session->EndSession();
}

void QuorlanAnalyticsCore::OnApplicationPause(bool paused) {
    // Without this, a repeated message that the program goes on would close the running session
    // and open it again.
    if (paused == m_isPaused) return;
    if (paused) {
        killSession();
    } else {
        initSession();
    }
    m_isPaused = paused;
}

void QuorlanAnalyticsCore::terminate() {
    killSession();
    m_buffer->DestroyBuffer();
    if (!m_adapter) return;
    LogStep("Destroying scene adapter.");
    // As in the destructor, no listener may be left that could call into the core once the object
    // goes.
    m_adapter->RemoveListeners();
    m_adapter->Object().Destroy();
}

void QuorlanAnalyticsCore::LogStep(const std::string& text) const {
    if (m_config.Mode == Mode::DEBUG) logger.Info(text);
}

}  // namespace Quorlan::Framework::QLAnalytics::SDK
