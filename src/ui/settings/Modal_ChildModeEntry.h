#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Tells whether child mode is on, and leads to the code that changes it.
class Modal_ChildModeEntry : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Modal_ChildModeEntry>& type);

    void TogglePressed();
    void ClosePressed() { m_transitioner->Hide(); }

    void OnEnable() override;

  private:
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::Label> m_currentSettingLabel;
    Engine::Handle<Engine::Label> m_toggleButtonText;
    Engine::Handle<Component_NGUI_UITransition> m_childModeToggleTransitioner;
};

}  // namespace Quorlan::Velmora
