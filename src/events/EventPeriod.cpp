#include "events/EventPeriod.h"

#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "engine/core/Time.h"

namespace Quorlan::Velmora {

double EventPeriod::Now() {
    return Engine::Time::Utc() + QLServices::GetTimerService().RemoteLocalTimeDelta();
}

EventPeriod::State EventPeriod::CurrentState() const {
    if (TimeUntilStart() > 0) return State::Countdown;
    return TimeUntilEnd() > 0 ? State::Live : State::Finished;
}

}  // namespace Quorlan::Velmora
