#pragma once

#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/levels/Component_NGUI_BringHomeMenuItem.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class SaveData_BringHome;

/// After a win the player chooses here what goes home to the camp.
class Component_NGUI_BringHomeMenu : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_BringHomeMenu>& type);

    /// False when this win offers nothing.
    bool TriggerBringHomeMenu();
    void AddMenuItem(const BringHomeReward& reward);
    void SelectionChanged();
    /// Sends home what is selected, and lets the level end.
    void DoneWithBringHomeMenuClicked();
    bool IsDone() const { return m_isDone; }

    const std::vector<Engine::Handle<Component_NGUI_BringHomeMenuItem>>& Items() const {
        return NGUI_MenuItems;
    }
    std::vector<Component_NGUI_BringHomeMenuItem*> GetSelectedItems() const;

    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

  private:
    void AddAllMenuItems();
    /// Joins what already waits for the player in the camp.
    void SendHome(const std::vector<Component_NGUI_BringHomeMenuItem*>& selected) const;
    void TrackSelectedPurchases() const;

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::SceneObject> BringHomeMenu_Grid;
    Engine::Handle<Engine::Label> BringHomeMenu_SelectedObjectCount;
    std::vector<Engine::Handle<Component_NGUI_BringHomeMenuItem>> NGUI_MenuItems;
    bool m_isDone = false;
};

}  // namespace Quorlan::Velmora
