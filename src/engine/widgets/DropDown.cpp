#include "engine/widgets/DropDown.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <utility>

#include "engine/core/DeveloperErrors.h"
#include "engine/input/Input.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InterfaceInput.h"

namespace Quorlan::Engine {

void DropDown::Describe(TypeDescriber<DropDown>& type) {
    type.Field("items", &DropDown::m_items);
    type.Field("value", &DropDown::m_value);
    type.Required("label", &DropDown::m_label);
    type.Required("list", &DropDown::m_list);
    type.Required("rows", &DropDown::m_rows);
    type.Required("rowTemplate", &DropDown::m_rowTemplate);
    type.Field("onChange", &DropDown::onChange);
    // Whoever else listens for Escape looks first whether a list is open.
    type.Order(1);
}

void DropDown::OnCreate() {
    if (Widget* widget = Object().GetComponent<Widget>()) widget->MakeControl();
    if (m_label) m_label->SetText(m_value);
    Close();
}

void DropDown::SetItems(std::vector<std::string> items) {
    m_items = std::move(items);
    Close();
}

void DropDown::SetValue(const std::string& value) {
    if (value == m_value) return;
    m_value = value;
    if (m_label) m_label->SetText(value);
    onChange.Fire();
}

void DropDown::OnClick() {
    if (IsOpen()) {
        Close();
    } else {
        Open();
    }
}

void DropDown::Open() {
    if (!m_list || !m_rows || IsOpen()) return;
    for (const std::string& item : m_items) AddRow(item);
    m_list->SetActive(true);
    RaiseAboveNeighbours(true);
}

/// The list hangs over what stands below.
void DropDown::RaiseAboveNeighbours(bool raise) {
    constexpr int k_raise = 1000;
    if (std::exchange(m_isRaised, raise) == raise) return;
    if (Widget* widget = Object().GetComponent<Widget>())
        widget->SetOrder(widget->Order() + (raise ? k_raise : -k_raise));
}

void DropDown::AddRow(const std::string& item) {
    SceneObject* row = Templates::CreateChild(m_rowTemplate, *m_rows);
    Label* label = row ? row->GetComponentBelow<Label>(Search::InactiveToo) : nullptr;
    Button* button = row ? row->GetComponentBelow<Button>(Search::InactiveToo) : nullptr;
    if (!label || !button) {
        DeveloperErrors::Report("A row of a drop-down needs a label and a button: \"" + m_rowTemplate +
                                "\".");
        return;
    }
    label->SetText(item);
    button->onClick.Add([self = Handle<DropDown>(this), item] {
        if (!self) return;
        InterfaceInput::DropSecondClick();
        self->Close();
        self->SetValue(item);
    });
}

void DropDown::Close() {
    if (!m_list || !m_rows) return;
    RaiseAboveNeighbours(false);
    m_list->SetActive(false);
    for (SceneObject* row : std::vector<SceneObject*>(m_rows->Children())) row->Destroy();
}

bool DropDown::IsAnyOpen() {
    return std::ranges::any_of(World::FindAll<DropDown>(), &DropDown::IsOpen);
}

void DropDown::OnUpdate() {
    if (!IsOpen()) return;
    const bool isLeft = InterfaceInput::PressedOutside(Object()) && InterfaceInput::PressedOutside(*m_list);
    if (isLeft || Input::WasReleased("Escape")) Close();
}

void DropDown::OnDump(nlohmann::ordered_json& out) const {
    out["value"] = m_value;
    out["items"] = m_items;
}

}  // namespace Quorlan::Engine
