/*
 * Keeps an on or off state and shows it by activating one of two marks. Clicks and code both go
 * through SetOn.
 */
#include "engine/widgets/Toggle.h"

#include <nlohmann/json.hpp>

#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

void Toggle::Describe(TypeDescriber<Toggle>& type) {
    type.Field("on", &Toggle::m_isOn);
    type.Field("onMark", &Toggle::m_onMark);
    type.Field("offMark", &Toggle::m_offMark);
    type.Field("onChange", &Toggle::onChange);
}

void Toggle::OnCreate() {
    if (Widget* widget = Object().GetComponent<Widget>()) widget->MakeControl();
    ShowState();
}

void Toggle::SetOn(bool on) {
    // A click on one that stays on ends here too, so it fires nothing.
    if (on == m_isOn) return;
    m_isOn = on;
    ShowState();
    // Last, so that listeners find state and marks in agreement.
    onChange.Fire();
}

void Toggle::ShowState() {
    if (m_onMark) m_onMark->SetActive(m_isOn);
    if (m_offMark) m_offMark->SetActive(!m_isOn);
}

void Toggle::OnDump(nlohmann::ordered_json& out) const {
    out["on"] = m_isOn;
}

}  // namespace Quorlan::Engine
