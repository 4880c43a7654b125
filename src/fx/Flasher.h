#pragma once

#include <vector>

#include "engine/draw/Material.h"
#include "engine/scene/Component.h"
#include "foundation/HSV.h"

namespace Quorlan::Engine {
class SpriteRenderer;
}

namespace Quorlan::Velmora {

/// Flashes an object: its sprites start in another colour and return to their own. Lives on the object for
/// the length of the flash.
class Flasher : public Engine::Component {
  public:
    static constexpr float k_FLASH_FAST = 0.15f;

    /// An object that is already flashing isn't flashed again; one without sprites neither.
    static void FlashWhite(Engine::SceneObject* object);
    /// To the opposite hue and back; `flashAlso` adds some brightness.
    static void NudgeHue(Engine::SceneObject* object, bool flashAlso);
    /// For board objects, by their component.
    static void FlashWhite(const Engine::Component* boardObject);
    static void NudgeHue(const Engine::Component* boardObject, bool flashAlso);
    static bool IsFlashing(const Engine::SceneObject& object);
    static void Flash(Engine::SceneObject* object, const HSV& start, const HSV& target, float seconds);

    void OnUpdate() override;
    void OnDestroy() override;

  private:
    struct FlashedSprite {
        Engine::Handle<Engine::SpriteRenderer> renderer;
        Engine::MaterialRef originalSharedMaterial;
    };

    void Init(const HSV& start, const HSV& target, float seconds);

    std::vector<FlashedSprite> m_spriteRenderers;
    Engine::MaterialRef m_sharedHSVMaterial;
    float m_totalTargetDuration = 0;
    float m_secondsElapsed = 0;
    HSV m_start;
    HSV m_current;
    HSV m_end;
    bool m_done = false;
};

}  // namespace Quorlan::Velmora
