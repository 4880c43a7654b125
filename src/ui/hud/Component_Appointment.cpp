#include "ui/hud/Component_Appointment.h"

#include "economy/Currencies.h"
#include "engine/core/Time.h"

namespace Quorlan::Velmora {

void Component_Appointment::CashInApptAndResetIfDone() {
    CollectWhatIsDue();
    m_timeToAppt.Set(SecondsUntilNext());
}

void Component_Appointment::OnStart() {
    CashInApptAndResetIfDone();
    UpdateCountdown();
}

void Component_Appointment::OnUpdate() {
    m_timeToAppt.Update(Engine::Time::Delta());
    m_secondTimer.Update(Engine::Time::Delta());
    if (m_secondTimer.Going()) return;
    UpdateCountdown();
    m_secondTimer.Reset();
}

void Component_Appointment::OnPause(bool paused) {
    if (!paused) CashInApptAndResetIfDone();
}

void Component_Appointment::UpdateCountdown() {
    // While the computer sleeps, the wall clock goes on without the countdown.
    m_timeToAppt.TimeTravelTo(SecondsUntilNext());
    if (m_timeToAppt.Done()) CashInApptAndResetIfDone();
}

void Component_EnergyAppointment::CollectWhatIsDue() {
    Currencies::UpdateEnergyFromAppointment();
}
float Component_EnergyAppointment::SecondsUntilNext() const {
    return static_cast<float>(Currencies::s_nextEnergyTime->SecondsLeft());
}
void Component_EnergyAppointment::UpdateCountdown() {
    Component_Appointment::UpdateCountdown();
    m_labelTime->SetText(m_timeToAppt.GetDisplayString(1));
    m_countdown->SetActive(!Currencies::IsFull(CurrencyID::Energy));
}

void Component_LifeAppointment::CollectWhatIsDue() {
    Currencies::UpdateLifeFromAppointment();
}
float Component_LifeAppointment::SecondsUntilNext() const {
    return static_cast<float>(Currencies::s_nextLifeTime->SecondsLeft());
}

}  // namespace Quorlan::Velmora
