#pragma once

#include <functional>
#include <string>

namespace Quorlan::Velmora {

class DrawnObject;

namespace TimerMeter {

/// Above the object, an emptying bar for a countdown of the timer service. It shows none as run out.
void Attach(DrawnObject& object, const char* meterTemplate, const std::string& timerId,
            const std::string& header = "");

}  // namespace TimerMeter

}  // namespace Quorlan::Velmora
