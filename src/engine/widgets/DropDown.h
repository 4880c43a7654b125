#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TouchListener.h"

namespace Quorlan::Engine {

/// Shows one of several texts; a click opens the list of them all.
class DropDown : public Component, public TouchListener {
  public:
    static void Describe(TypeDescriber<DropDown>& type);

    Event onChange;

    const std::vector<std::string>& Items() const { return m_items; }
    void SetItems(std::vector<std::string> items);
    const std::string& Value() const { return m_value; }
    void SetValue(const std::string& value);
    /// Then Escape closes the list, and nothing else.
    static bool IsAnyOpen();
    bool IsOpen() const { return m_list && m_list->IsActiveSelf(); }
    void Open();
    void Close();

    void OnCreate() override;
    void OnUpdate() override;
    void OnDisable() override { Close(); }
    void OnClick() override;
    bool IsHeard() const override { return true; }
    void OnDump(nlohmann::ordered_json& out) const override;

  private:
    void RaiseAboveNeighbours(bool raise);
    void AddRow(const std::string& item);

    std::vector<std::string> m_items;
    std::string m_value;
    Handle<Label> m_label;
    /// Shown while open.
    Handle<SceneObject> m_list;
    /// Where the rows go; usually a grid within the list.
    Handle<SceneObject> m_rows;
    /// A template with a button and a label.
    std::string m_rowTemplate;
    bool m_isRaised = false;
};

}  // namespace Quorlan::Engine
