#include "events/EventPeriod.h"

#include "engine/core/Time.h"
#include "game/ITimerService.h"
#include "game/QLServices.h"

namespace Quorlan::Velmora {

double EventPeriod::Now() {
    return Engine::Time::Utc() + QLServices::GetTimerService().RemoteLocalTimeDelta();
}

EventPeriod::State EventPeriod::CurrentState() const {
    if (TimeUntilStart() > 0) return State::Countdown;
    return TimeUntilEnd() > 0 ? State::Live : State::Finished;
}

}  // namespace Quorlan::Velmora
