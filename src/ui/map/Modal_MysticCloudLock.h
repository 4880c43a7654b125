#pragma once

#include "engine/scene/ComponentType.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Tells what the clouds with a lock hide, and how they open.
class Modal_MysticCloudLock : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Modal_MysticCloudLock>& type);

    void Show();
    void Hide();

    void OnStart() override;

  private:
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnIcon_lock;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnIcon_howTo;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
