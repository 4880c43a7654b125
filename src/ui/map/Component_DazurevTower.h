#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/tween/Timelines.h"

namespace Quorlan::Velmora {

/// How a tower moves; its template describes the motions "Tap" and "Destroy".
class Component_DazurevTower_Anim : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_DazurevTower_Anim>& type) {
        type.Required("animator", &Component_DazurevTower_Anim::animator);
    }
    void PlayTapAnim() { animator->Play("Tap"); }
    void PlayDestroyAnim();

  private:
    Engine::Handle<Engine::Timelines> animator;
};

/// An enemy tower on the larger world map: what it guards opens when all of its type are gone.
class Component_DazurevTower : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_DazurevTower>& type);

    std::string type;
    std::int32_t tapCount = 0;
    /// The player can tap it down.
    bool isActive = false;
    /// Above an active one.
    Engine::Handle<Engine::SceneObject> arrow;
    Engine::Handle<Component_DazurevTower_Anim> animation;

    /// Another one at each tap.
    void CycleTapText() { ShowTapText(TapTexts.empty() ? -1 : tapCount % static_cast<int>(TapTexts.size())); }
    void HideTapText() { ShowTapText(-1); }

  private:
    void ShowTapText(int index);

    std::vector<Engine::Handle<Engine::SceneObject>> TapTexts;
};

}  // namespace Quorlan::Velmora
