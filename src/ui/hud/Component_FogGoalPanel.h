#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class Component_FogArea;

/// What clears the fog that the player tapped.
class Component_FogGoalPanel : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_FogGoalPanel>& type);

    void TryShow(const Component_FogArea& area);

  private:
    Engine::Handle<Engine::Label> m_goalText;
    Engine::Handle<Engine::Label> m_objectiveCount;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
