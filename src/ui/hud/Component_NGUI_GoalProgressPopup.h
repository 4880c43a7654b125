#pragma once

#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Tells for a moment how far a goal of the level has come.
class Component_NGUI_GoalProgressPopup : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_GoalProgressPopup>& type);

    /// Nothing once the level is won.
    void Show(const std::string& countText, bool isComplete);

  private:
    Engine::Handle<Engine::Label> m_progressText;
    Engine::Handle<Engine::Label> m_completeText;
    Engine::Handle<Engine::Label> m_labelCount;
};

}  // namespace Quorlan::Velmora
