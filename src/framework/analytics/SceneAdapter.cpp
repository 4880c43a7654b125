/*
 * Passes the program's pause and quit on to one pair of listeners, and runs the SDK's tasks on a
 * scene object that is created here and kept across scene changes.
 */
#include "framework/analytics/SceneAdapter.h"

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

SceneAdapter& SceneAdapter::Create() {
    return Engine::SceneObject::Create("_quorlan_analytics").AddComponent<SceneAdapter>();
}

SceneAdapter& SceneAdapter::Configurate(SDK::Mode mode) {
    m_mode = mode;
    return *this;
}

void SceneAdapter::AddListeners(std::function<void(bool)> onPause, std::function<void()> onApplicationQuit) {
    // Only one pair is held: a second call replaces the first.
    m_onPause = std::move(onPause);
    m_onApplicationQuit = std::move(onApplicationQuit);
    LogStep("Added listeners.");
}

void SceneAdapter::RemoveListeners() {
    LogStep("Removing listeners.");
    m_onPause = nullptr;
    m_onApplicationQuit = nullptr;
}

Engine::TaskHandle SceneAdapter::AttachCoroutine(Engine::Task task) {
    return StartTask("analytics", std::move(task));
}

void SceneAdapter::OnCreate() {
    Object().SurviveSceneChanges();
}

void SceneAdapter::OnPause(bool paused) {
    LogStep(std::string("Pause Received: ") + (paused ? "True" : "False"));
    // Called straight from the member, so this listener must not call RemoveListeners while it
    // runs.
    if (m_onPause) m_onPause(paused);
}

void SceneAdapter::OnQuit() {
    // The core's listener reaches RemoveListeners, which empties the member during the call; the
    // copy keeps the running function alive.
    LogStep("Quit Received.");
    // Whoever listens takes itself off the list.
    const std::function<void()> listener = m_onApplicationQuit;
    if (listener) listener();
}

void SceneAdapter::LogStep(const std::string& text) const {
    if (m_mode == SDK::Mode::DEBUG) Engine::Log::Info("[QuorlanAnalytics, SceneAdapter] " + text);
}

}  // namespace Quorlan::Framework::QLAnalytics::SDK
