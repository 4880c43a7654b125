#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/ScrollView.h"
#include "ui/friends/Component_NGUI_FriendScrollItem.h"

namespace Quorlan::Velmora {

/// A tab of the friends' window: a list of players, or what stands in for it until it has arrived.
class FriendListTab : public Engine::Component {
  public:
    void ShowSpinner();
    virtual void ShowErrorMessage();

  protected:
    using Row = Component_NGUI_FriendScrollItem;

    template <class T>
    static void DescribeTab(Engine::TypeDescriber<T>& type) {
        type.Required("ScrollView", &FriendListTab::ScrollView);
        type.Required("FriendScrollItemPrefab", &FriendListTab::FriendScrollItemPrefab);
        type.Required("Spinner", &FriendListTab::Spinner);
        type.Required("ErrorMessage", &FriendListTab::ErrorMessage);
    }

    /// The list has arrived: its rows take the place of the old ones.
    void BeginList();
    Row& AddRow();
    Row& MakeRow(Engine::SceneObject& parent) const;

    Engine::Handle<Engine::ScrollView> ScrollView;
    Engine::Handle<Engine::SceneObject> Spinner;
    /// The list's first row: the players who are there already stay below it.
    Engine::Handle<Engine::SceneObject> ErrorMessage;
    /// From top to bottom; without those that are leaving.
    std::vector<Engine::Handle<Row>> m_rows;

  private:
    std::string FriendScrollItemPrefab;
};

}  // namespace Quorlan::Velmora
