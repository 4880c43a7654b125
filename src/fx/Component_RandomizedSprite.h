#pragma once

#include <vector>

#include "engine/draw/SpriteRenderer.h"

namespace Quorlan::Velmora {

/// Shows one of several sprites, so that equal things differ a little.
class Component_RandomizedSprite : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_RandomizedSprite>& type) {
        type.Required("spriteRenderer", &Component_RandomizedSprite::spriteRenderer);
        type.Required("sprites", &Component_RandomizedSprite::sprites);
    }

    void OnCreate() override;

  private:
    Engine::Handle<Engine::SpriteRenderer> spriteRenderer;
    std::vector<Engine::SpriteRef> sprites;
};

}  // namespace Quorlan::Velmora
