#pragma once

namespace Quorlan::Velmora {

/// Makes board objects and their behaviours known to templates.
void RegisterObjectTypes();

}  // namespace Quorlan::Velmora
