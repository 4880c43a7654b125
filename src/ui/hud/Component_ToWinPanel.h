#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TouchListener.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// So many of these things win the level.
class Component_ToWinPanel : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_ToWinPanel>& type);

    void Show();
    void Hide();
    bool IsShowing() const { return m_transitioner->IsShowing(); }

  private:
    void TryInit();

    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnIcon_winObject;
    Engine::Handle<Engine::Label> m_label_count;
    Engine::Handle<Engine::Label> m_label_objectName;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    bool m_initialized = false;
};

/// The button that opens it shows what is wanted.
class Component_ToWinStar : public Engine::Component, public Engine::TouchListener {
  public:
    static void Describe(Engine::TypeDescriber<Component_ToWinStar>& type);

    void OnStart() override;
    void OnHover(bool over) override;
    void OnClick() override;

  private:
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_icon;
};

}  // namespace Quorlan::Velmora
