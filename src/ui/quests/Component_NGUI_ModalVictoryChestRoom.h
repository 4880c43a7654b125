#pragma once

#include "engine/scene/ComponentType.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

/// The chest room: three slots that show themselves.
class Component_NGUI_ModalVictoryChestRoom : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalVictoryChestRoom>& type) {
        type.Required("transitioner", &Component_NGUI_ModalVictoryChestRoom::transitioner);
    }

    static void OpenWindow() {
        if (auto* room = InterfaceParts::Find<Component_NGUI_ModalVictoryChestRoom>())
            room->transitioner->Show();
    }
    static void CloseWindow() {
        if (auto* room = InterfaceParts::Find<Component_NGUI_ModalVictoryChestRoom>())
            room->transitioner->Hide();
    }

  private:
    Engine::Handle<Component_NGUI_UITransition> transitioner;
};

}  // namespace Quorlan::Velmora
