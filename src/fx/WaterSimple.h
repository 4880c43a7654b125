#pragma once

#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

/// Marks water in templates; it does nothing by itself.
class WaterSimple : public Engine::Component {};

}  // namespace Quorlan::Velmora
