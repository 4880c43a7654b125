#pragma once

namespace Quorlan::Velmora {

/// Makes the daily quest, the victory chests, the alarm clocks and the daily pass known to templates.
void RegisterQuestTypes();

}  // namespace Quorlan::Velmora
