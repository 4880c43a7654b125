#include "ui/shops/ShopList.h"

#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void ShopList::Open() {
    // First, so that the rows start at once.
    Object().SetActive(true);
    if (m_rows.empty()) {
        AddAllMenuItems();
    } else {
        UpdateAllMenuItems();
    }
}

void ShopList::ClearGrid() {
    for (Engine::SceneObject* row : m_grid->Children()) row->Destroy();
    m_rows.clear();
}

int ShopList::PanelHeightInPixels() const {
    return static_cast<int>(GuiManager::GuiPixelsToScreenPixels(static_cast<int>(m_background->Height())));
}

void ShopList::OnUpdate() {
    if (m_news.HasNews()) UpdateAllMenuItems();
}

void ShopList::UpdateAllMenuItems() {
    for (const auto& row : m_rows) row->UpdateInfo();
}

}  // namespace Quorlan::Velmora
