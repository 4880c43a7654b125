#pragma once

#include <functional>

#include "engine/scene/ComponentType.h"
#include "foundation/Timer.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// Celebrates the first dragon, large in the middle of the screen.
class Component_FirstDragonAnimation : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_FirstDragonAnimation>& type);

    /// In a camp: celebrates it, and asks for its name.
    static void PlayFirstDragonAnimation();

    void Show(std::function<void()> completion);
    void OnAnimationOver();

    void OnUpdate() override;

  private:
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_dragon;
    Timer m_timeLeft{3.5f};
    std::function<void()> callback;
};

}  // namespace Quorlan::Velmora
