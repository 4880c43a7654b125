#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "framework/events/Callback.h"

namespace Quorlan::Framework {

/// The one scene object that survives every scene change. Code without an object of its own runs its tasks
/// here, and hears about frames and pauses.
class SceneAttachment : public Engine::Component {
  public:
    static constexpr const char* OBJECT_NAME = "_SceneAttachment";

    static SceneAttachment& GetInstance();
    static Engine::TaskHandle AttachCoroutine(std::string name, Engine::Task task);
    static void KillCoroutine(Engine::TaskHandle task) { task.Stop(); }

    /// An equal callback is added once. One that comes or goes during a call counts from the next call on.
    void AddPauseListener(Callback<bool> callback);
    void RemovePauseListener(const Callback<bool>& callback);
    void AddUpdateListener(Callback<> callback);
    void RemoveUpdateListener(const Callback<>& callback);

    void OnUpdate() override;
    void OnPause(bool paused) override;
    /// Whoever saves at a pause has to save now too.
    void OnQuit() override { OnPause(true); }

  private:
    std::vector<Callback<bool>> m_pauseListeners;
    std::vector<Callback<>> m_updateListeners;
};

}  // namespace Quorlan::Framework
