#pragma once

#include <vector>

#include "engine/widgets/Toggle.h"

namespace Quorlan::Engine {

/// Shows one of several pages, chosen by the tabs above them.
class Tabs : public Component {
  public:
    static void Describe(TypeDescriber<Tabs>& type);

    Event onChange;

    int Selected() const { return m_selected; }
    void Select(int index);
    std::size_t Count() const { return m_tabs.size(); }

    void OnCreate() override;
    void OnDump(nlohmann::ordered_json& out) const override;

  private:
    void ShowState();

    std::vector<Handle<Toggle>> m_tabs;
    /// One for each tab, or none at all.
    std::vector<Handle<SceneObject>> m_pages;
    int m_selected = 0;
};

}  // namespace Quorlan::Engine
