/*
 * Keeps one scene object alive across scene changes and lends it to code that has tasks to run or
 * frames and pauses to hear about. The object is made at the first GetInstance call, which
 * AttachCoroutine makes too. Listeners wait in two lists, and the engine's update and pause calls
 * go out to them through Guarded.
 */
#include "framework/http/SceneAttachment.h"

#include <algorithm>

#include "engine/scene/Handle.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Framework {

namespace {

Engine::Handle<SceneAttachment> s_instance;

template <class Listener>
void AddOnce(std::vector<Listener>& listeners, Listener callback) {
    // Found by comparing with ==, so a second, equal callback is dropped and one removal is enough
    // to silence it.
    if (std::find(listeners.begin(), listeners.end(), callback) == listeners.end()) {
        listeners.push_back(std::move(callback));
    }
}

}  // namespace

SceneAttachment& SceneAttachment::GetInstance() {
    // When the handle holds nothing, a new object is made, and listeners added to an earlier one
    // don't move over to it.
    if (SceneAttachment* instance = s_instance.Get()) return *instance;
    Engine::SceneObject& container = Engine::SceneObject::Create(OBJECT_NAME);
    container.SurviveSceneChanges();
    SceneAttachment& attachment = container.AddComponent<SceneAttachment>();
    s_instance = &attachment;
    return attachment;
}

Engine::TaskHandle SceneAttachment::AttachCoroutine(std::string name, Engine::Task task) {
    return GetInstance().StartTask(std::move(name), std::move(task));
}

void SceneAttachment::AddPauseListener(Callback<bool> callback) {
    AddOnce(m_pauseListeners, std::move(callback));
}

void SceneAttachment::RemovePauseListener(const Callback<bool>& callback) {
    std::erase(m_pauseListeners, callback);
}

void SceneAttachment::AddUpdateListener(Callback<> callback) {
    AddOnce(m_updateListeners, std::move(callback));
}

void SceneAttachment::RemoveUpdateListener(const Callback<>& callback) {
    std::erase(m_updateListeners, callback);
}

void SceneAttachment::OnUpdate() {
    // A copy, because a listener may add or remove listeners while it runs, which would invalidate
    // the loop's iterators. If A removes B during the call, B still runs this time.
    const std::vector<Callback<>> listeners = m_updateListeners;
    for (const Callback<>& listener : listeners) Guarded("A frame's listener", listener);
}

void SceneAttachment::OnPause(bool paused) {
    const std::vector<Callback<bool>> listeners = m_pauseListeners;
    for (const Callback<bool>& listener : listeners) {
        // Binds the flag, so that what Guarded gets can be called without arguments, like a
        // frame's listener.
        Guarded("A pause's listener", [&listener, paused] { listener(paused); });
    }
}

}  // namespace Quorlan::Framework
