#pragma once

namespace Quorlan::Velmora {

void RegisterCompetitionTypes();

}  // namespace Quorlan::Velmora
