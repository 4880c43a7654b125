#pragma once

#include <functional>
#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Celebrates that something new is open to the player. With a description it stays until a tap; the title
/// alone goes by itself.
class Component_VictoryPopup : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_VictoryPopup>& type);

    void Show(const std::string& titleText, const std::string& descriptionText,
              std::function<void()> onPopupHidden = nullptr);
    void Hide();

    void OnUpdate() override;

  private:
    Engine::Task Play();

    Engine::Handle<Component_NGUI_UITransition> m_transition;
    Engine::Handle<Engine::Label> title;
    Engine::Handle<Engine::Label> description;
    Engine::Handle<Engine::SceneObject> bulletPanel;
    bool inputEnabled = false;
    std::function<void()> _onPopupHidden;
};

}  // namespace Quorlan::Velmora
