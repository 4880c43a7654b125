#pragma once

namespace Quorlan::Engine {

/// Makes the engine's components known to templates; once, before the first is loaded.
void RegisterEngineTypes();

}  // namespace Quorlan::Engine
