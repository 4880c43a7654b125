#include "ui/onboard/TimerMeter.h"

#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "engine/widgets/Slider.h"
#include "objects/DrawnObject.h"
#include "ui/onboard/ProgressMeter_TimeDown.h"

namespace Quorlan::Velmora {

void TimerMeter::Attach(DrawnObject& object, const char* meterTemplate, const std::string& timerId,
                        const std::string& header) {
    object.AttachProgressBar(meterTemplate, [timerId, header](Engine::Slider& bar, Engine::Label*) {
        auto* meter = bar.Object().GetComponentAbove<ProgressMeter_TimeDown>();
        if (!meter) return;
        const TimerData* timer = QLServices::GetTimerService().GetTimer(timerId);
        meter->m_duration = timer ? static_cast<float>(timer->Duration) : 0;
        meter->m_secondsLeft = timer ? static_cast<float>(timer->RemainingTime) : 0;
        if (!header.empty() && meter->m_secondsLeft > 0) meter->Header()->SetText(header);
    });
}

}  // namespace Quorlan::Velmora
