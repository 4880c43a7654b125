#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"

namespace Quorlan::Engine {
class SpriteRenderer;
}

namespace Quorlan::Velmora {

class DrawnObject;

/// One small picture for each pulse that a spawner has left. Sits right below the board object, with the
/// pictures under it.
class SpawnVisualizer : public Engine::Component {
  public:
    void OnStart() override;
    void OnUpdate() override;

  private:
    /// What is wrong with the template; empty for none.
    std::string FindFault() const;
    /// Takes the pictures along.
    void KillSelf();

    std::vector<Engine::Handle<Engine::SpriteRenderer>> m_visualizers;
    Engine::Handle<DrawnObject> m_drawnObject;
};

}  // namespace Quorlan::Velmora
