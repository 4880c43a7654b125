#include "ui/settings/Modal_Battery.h"

#include "analytics/QLAnalyticsHelper.h"
#include "engine/core/StaticState.h"
#include "engine/drive/Program.h"
#include "foundation/Globals.h"
#include "ui/settings/SettingSounds.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_batteryScreen = "ModalBattery";
constexpr int k_fastRate = 60;
constexpr int k_savingRate = 30;

const StaticState::Registration s_resetPerformance(StaticState::Lifetime::Process, "performance",
                                                   [] { Modal_Battery::IsHighPerformance = true; });

}  // namespace

void Modal_Battery::Describe(Engine::TypeDescriber<Modal_Battery>& type) {
    using Self = Modal_Battery;
    type.Required("Battery_Label", &Self::Battery_Label);
    type.Required("FPS_Label", &Self::FPS_Label);
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("m_performanceToggle", &Self::m_performanceToggle);
    type.Method("Event_PerformanceToggled", &Self::Event_PerformanceToggled);
    type.Method("Event_OkayPressed", &Self::Event_OkayPressed);
    type.Method("Event_XPressed", &Self::Event_XPressed);
}

void Modal_Battery::SetApplicationFrameRate() {
    const int target = IsHighPerformance ? k_fastRate : k_savingRate;
    Globals::LogDebugMessage("Setting Target FPS to: " + std::to_string(target));
    Engine::SetTargetFrameRate(target);
}

void Modal_Battery::Event_PerformanceToggled() {
    QLAnalyticsHelper::SendUIEvent(k_batteryScreen, "Performance");
    SetLabelFills();
    SettingSounds::PlayToggled(m_performanceToggle->isOn());
}

void Modal_Battery::Event_OkayPressed() {
    QLAnalyticsHelper::SendUIEvent(k_batteryScreen, "Okay");
    IsHighPerformance = m_performanceToggle->isOn();
    SetApplicationFrameRate();
    m_transitioner->Hide();
}

void Modal_Battery::Event_XPressed() {
    QLAnalyticsHelper::SendUIEvent(k_batteryScreen, "X");
    ShowChosen();
    m_transitioner->Hide();
}

void Modal_Battery::ShowChosen() {
    m_performanceToggle->Turn(IsHighPerformance);
    SetLabelFills();
}

void Modal_Battery::SetLabelFills() {
    const bool isFast = m_performanceToggle->isOn();
    Battery_Label->SetText(isFast ? FillLow : FillHigh);
    FPS_Label->SetText(isFast ? FillHigh : FillLow);
}

}  // namespace Quorlan::Velmora
