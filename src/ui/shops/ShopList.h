#pragma once

#include <vector>

#include "economy/EconomyNews.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Widget.h"
#include "ui/shops/ShopRow.h"

namespace Quorlan::Velmora {

/// A page of the shop with its rows. They are made when it opens first; from then on each stays in its place
/// until the scene ends.
class ShopList : public Engine::Component {
  public:
    void Open();
    void Hide() { Object().SetActive(false); }
    /// The next opening makes all rows anew.
    void ClearGrid();

    /// What is bought must show above it.
    int PanelHeightInPixels() const;

    void OnUpdate() override;

  protected:
    template <class T>
    static void DescribeList(Engine::TypeDescriber<T>& type) {
        type.Required("m_grid", &ShopList::m_grid);
        type.Required("m_background", &ShopList::m_background);
    }

    virtual void AddAllMenuItems() = 0;
    virtual void UpdateAllMenuItems();

    template <class Row>
    Row& AddRow(const char* templateName) {
        Row* row = Engine::Templates::CreateChild(templateName, *m_grid)->template GetComponent<Row>();
        m_rows.push_back(row);
        return *row;
    }
    Engine::SceneObject& Rows() const { return *m_grid; }

  private:
    Engine::Handle<Engine::SceneObject> m_grid;
    Engine::Handle<Engine::Widget> m_background;
    std::vector<Engine::Handle<ShopRow>> m_rows;
    EconomyNews::Reader m_news;
};

}  // namespace Quorlan::Velmora
