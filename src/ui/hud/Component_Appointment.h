#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

/// Collects what comes by itself: when the countdown has run out, and after every pause. The appointment is a
/// moment of the wall clock, so the countdown is only its display.
class Component_Appointment : public Engine::Component {
  public:
    void CashInApptAndResetIfDone();
    /// The console has moved the appointment.
    void Cheat_ApptChanged() { CashInApptAndResetIfDone(); }

    void OnStart() override;
    void OnUpdate() override;
    void OnPause(bool paused) override;

  protected:
    virtual void CollectWhatIsDue() = 0;
    virtual float SecondsUntilNext() const = 0;
    virtual void UpdateCountdown();

    Timer m_timeToAppt;

  private:
    Timer m_secondTimer{1};
};

/// The next energy chalice.
class Component_EnergyAppointment : public Component_Appointment {
  public:
    static void Describe(Engine::TypeDescriber<Component_EnergyAppointment>& type) {
        type.Required("m_labelTime", &Component_EnergyAppointment::m_labelTime);
        type.Required("m_countdown", &Component_EnergyAppointment::m_countdown);
    }

  protected:
    void CollectWhatIsDue() override;
    float SecondsUntilNext() const override;
    void UpdateCountdown() override;

  private:
    Engine::Handle<Engine::Label> m_labelTime;
    /// With its clock. Whoever has all chalices waits for none.
    Engine::Handle<Engine::SceneObject> m_countdown;
};

/// The next life.
class Component_LifeAppointment : public Component_Appointment {
  public:
    const Timer& GetTimer() const { return m_timeToAppt; }

  protected:
    void CollectWhatIsDue() override;
    float SecondsUntilNext() const override;
};

}  // namespace Quorlan::Velmora
