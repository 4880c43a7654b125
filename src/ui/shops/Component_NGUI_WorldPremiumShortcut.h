#pragma once

#include "engine/scene/ComponentType.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// Leads from the world map to the gem store, for players who have come some way.
class Component_NGUI_WorldPremiumShortcut : public Engine::Component {
  public:
    static constexpr std::int32_t k_LEVEL_STARS_TO_UNLOCK = 30;

    static void Describe(Engine::TypeDescriber<Component_NGUI_WorldPremiumShortcut>& type);

    void Event_Tapped();

    void OnCreate() override;
    void OnStart() override;

  private:
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_mainIcon;
};

}  // namespace Quorlan::Velmora
