#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

/// Stops the game and hides what only matters while playing, until a set of screenshots is taken. Then all is
/// as before, and this is gone.
class ScreenshotSetCapture : public Engine::Component {
  public:
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override;

  private:
    void Hide(Engine::SceneObject* object);

    bool m_isStarted = false;
    float m_timeScale = 1;
    std::vector<Engine::Handle<Engine::SceneObject>> m_hidden;
};

}  // namespace Quorlan::Velmora
