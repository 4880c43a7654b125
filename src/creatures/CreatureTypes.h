#pragma once

namespace Quorlan::Velmora {

/// Makes creatures, and what belongs to them, known to templates.
void RegisterCreatureTypes();

}  // namespace Quorlan::Velmora
