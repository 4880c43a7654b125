#pragma once

namespace Quorlan::Velmora {

void RegisterEventScreenTypes();

}  // namespace Quorlan::Velmora
