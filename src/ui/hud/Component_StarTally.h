#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// In the camp: how many stars the player has, of all levels and camps.
class Component_StarTally : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_StarTally>& type);

    /// With feedback a new star has just joined them.
    void TryUpdateHomeStarTally(bool playFeedback);
    void StarTallyTapped();

  private:
    Engine::Handle<Engine::Label> m_label;
    Engine::Handle<Component_NGUI_UITransition> m_rays;
};

}  // namespace Quorlan::Velmora
