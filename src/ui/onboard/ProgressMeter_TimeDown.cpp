#include "ui/onboard/ProgressMeter_TimeDown.h"

#include "foundation/Timer.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

void ProgressMeter_TimeDown::Describe(Engine::TypeDescriber<ProgressMeter_TimeDown>& type) {
    type.Required("m_sprite_clock", &ProgressMeter_TimeDown::m_sprite_clock);
    type.Required("m_sprite_skull", &ProgressMeter_TimeDown::m_sprite_skull);
    type.Required("m_label_header", &ProgressMeter_TimeDown::m_label_header);
    type.Required("m_label_timer", &ProgressMeter_TimeDown::m_label_timer);
    type.Required("m_meter", &ProgressMeter_TimeDown::m_meter);
    type.Field("m_endState", &ProgressMeter_TimeDown::m_endState);
}

void ProgressMeter_TimeDown::OnUpdate() {
    if (m_expired) return;
    if (m_secondsLeft <= 0) {
        Expire();
        return;
    }
    m_label_timer->SetText(Timer::GetDisplayString(m_secondsLeft, false));
    m_meter->SetValue(m_duration > 0 ? m_secondsLeft / m_duration : 1);
}

void ProgressMeter_TimeDown::Expire() {
    m_expired = true;
    m_meter->SetValue(0);
    if (m_endState == TimeDownEndStateID::KillMeter) {
        Object().Destroy();
        return;
    }
    m_label_header->SetText(Script::Expired());
    m_label_timer->SetText(Script::ContentsPerished());
    m_sprite_clock->SetActive(false);
    m_sprite_skull->SetActive(true);
}

}  // namespace Quorlan::Velmora
