#pragma once

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Engine {
class ParticleSystem;
class SpriteRenderer;
}  // namespace Quorlan::Engine

namespace Quorlan::Velmora {

/// Floats above a locked keyhole: whether its land lives, and whether the key fits.
class Component_KeyIndicator : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_KeyIndicator>& type);

    void MakeDead() { Show(deadColor, false); }
    void MakeAlive() { Show(aliveColor, true); }
    void ValidUnlockPending();
    void ValidUnlockPending_Ended();
    /// It was tapped: says what a keyhole is.
    void ShowInfoPopup() const;

    void OnCreate() override;

  private:
    void Show(Engine::Color color, bool isAlive);

    Engine::Color aliveColor;
    Engine::Color deadColor;
    Engine::Handle<Engine::SpriteRenderer> spriteRenderer;
    Engine::Handle<Engine::SceneObject> particleSystem;
    Engine::Handle<Engine::SceneObject> pendingUnlockParticles;
};

}  // namespace Quorlan::Velmora
