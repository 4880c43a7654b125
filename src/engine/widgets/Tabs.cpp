#include "engine/widgets/Tabs.h"

#include <nlohmann/json.hpp>

#include "engine/core/DeveloperErrors.h"

namespace Quorlan::Engine {

void Tabs::Describe(TypeDescriber<Tabs>& type) {
    type.Required("tabs", &Tabs::m_tabs);
    type.Field("pages", &Tabs::m_pages);
    type.Field("selected", &Tabs::m_selected);
    type.Field("onChange", &Tabs::onChange);
    type.Method("Select", &Tabs::Select);
}

void Tabs::OnCreate() {
    if (!m_pages.empty() && m_pages.size() != m_tabs.size()) {
        DeveloperErrors::Report("\"" + Object().Name() + "\" needs a page for each of its tabs.");
    }
    for (std::size_t i = 0; i < m_tabs.size(); ++i) {
        if (!m_tabs[i]) continue;
        m_tabs[i]->StayOn();
        m_tabs[i]->onChange.Add([self = Handle<Tabs>(this), i] {
            if (self && self->m_tabs[i]->IsOn()) self->Select(static_cast<int>(i));
        });
    }
    ShowState();
}

void Tabs::Select(int index) {
    if (index == m_selected || index < 0 || index >= static_cast<int>(m_tabs.size())) return;
    m_selected = index;
    ShowState();
    onChange.Fire();
}

void Tabs::ShowState() {
    for (std::size_t i = 0; i < m_tabs.size(); ++i) {
        const bool isSelected = static_cast<int>(i) == m_selected;
        if (m_tabs[i]) m_tabs[i]->SetOn(isSelected);
        if (i < m_pages.size() && m_pages[i]) m_pages[i]->SetActive(isSelected);
    }
}

void Tabs::OnDump(nlohmann::ordered_json& out) const {
    out["selected"] = m_selected;
}

}  // namespace Quorlan::Engine
