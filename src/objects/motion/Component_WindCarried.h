#pragma once

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// The wind blows a floating object across the board, from beyond the left edge of the screen. The player may
/// catch it on its way: then it is the player's, and stays where it is put down.
class Component_WindCarried : public Engine::Component {
  public:
    static constexpr Engine::Vec2 k_WindDirection{1, 0};
    static constexpr float k_killWhenThisFarPastBoardRatio = 0.35f;

    /// Units per second.
    void Init(float speed) { m_speed = speed; }

    void OnCreate() override;
    void OnUpdate() override;

  private:
    void CheckForDeath();
    void PutDown();

    Engine::Handle<DrawnObject> m_drawnObject;
    float m_speed = 0;
};

}  // namespace Quorlan::Velmora
