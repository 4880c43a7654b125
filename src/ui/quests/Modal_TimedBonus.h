#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

struct QLAlarmClock;

/// Offers the alarm clock of an alarm, as long as its countdown runs.
class Modal_TimedBonus : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Modal_TimedBonus>& type);

    /// With the seconds that the offer still lasts.
    void Show(const QLAlarmClock& clock, float timeRemaining);
    void Event_CloseButtonPressed();
    void Event_PurchaseButtonPressed();

    void OnUpdate() override;

  private:
    void SetUpValuesForOffer();

    using Text = Engine::Handle<Engine::Label>;

    Text m_label_header;
    Text m_label_body;
    Text m_label_objectLevel;
    Text m_label_timer_time;
    Text m_label_cost;
    Engine::Handle<Engine::Slider> m_progressMeter;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnIcon_BonusObject;
    Engine::Handle<Engine::SceneObject> m_discountBadge;
    Text m_discountAmount;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;

    const QLAlarmClock* alarmClock = nullptr;
    float m_timeLeftSeconds = 0;
};

}  // namespace Quorlan::Velmora
