#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

/// On the world map: how many rewards wait in the camp.
class Component_NGUI_LevelLootWorldButton : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_LevelLootWorldButton>& type) {
        type.Required("m_labelCount", &Component_NGUI_LevelLootWorldButton::m_labelCount);
        type.Method("Event_Pressed", &Component_NGUI_LevelLootWorldButton::Event_Pressed);
    }

    static int CurrentLevelRewardCount();
    /// Another reward has come.
    static void ShowIfHidden();
    void Event_Pressed();

    void OnCreate() override { Refresh(); }

  private:
    void Refresh();

    Engine::Handle<Engine::Label> m_labelCount;
};

}  // namespace Quorlan::Velmora
