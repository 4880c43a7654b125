#include "ui/toolkit/ScrollView_StartItemsFlushAtOrigin.h"

#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void ScrollView_StartItemsFlushAtOrigin::OnCreate() {
    m_scrollView = Object().GetComponent<Engine::ScrollView>();
    m_grid = Object().GetComponentBelow<Engine::Grid>(Engine::Search::InactiveToo);
    if (m_scrollView && m_grid) return;
    const std::string missing = m_scrollView ? "a Grid below it" : "a ScrollView";
    GuiManager::ErrorMessage("ScrollView_StartItemsFlushAtOrigin on " + Object().Name() + " needs " +
                             missing + ".");
    Destroy();
}

void ScrollView_StartItemsFlushAtOrigin::OnUpdate() {
    constexpr int k_framesToSettle = 5;
    if (!m_scrollView || !m_grid || m_grid->Object().Children().empty()) return;
    m_scrollView->SetDragPosition({0, 0}, false);
    if (++m_updateCount == k_framesToSettle) Destroy();
}

}  // namespace Quorlan::Velmora
