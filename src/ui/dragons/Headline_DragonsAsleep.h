#pragma once

#include "engine/scene/ComponentType.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Tells for a moment that all dragons sleep, and shows the way to levels that can be played meanwhile.
class Headline_DragonsAsleep : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Headline_DragonsAsleep>& type) {
        type.Required("Transitioner", &Headline_DragonsAsleep::Transitioner);
        type.Required("WorldMapArrowReminder", &Headline_DragonsAsleep::WorldMapArrowReminder);
    }

    void Show() {
        Transitioner->Show(false);
        WorldMapArrowReminder->Show(false);
    }

  private:
    Engine::Handle<Component_NGUI_UITransition> Transitioner;
    Engine::Handle<Component_NGUI_UITransition> WorldMapArrowReminder;
};

}  // namespace Quorlan::Velmora
