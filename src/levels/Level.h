#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Component.h"
#include "foundation/Tuning.h"

namespace Quorlan::Velmora {

enum class LevelStateID : std::int32_t { NONE, Playing, Complete, Defeat, Resetting };

/// A running level or camp.
class Level : public LevelTuning {
  public:
    /// The level stands still while any of them is open.
    std::vector<Engine::Handle<Engine::Component>> ActivePausers;
    std::int32_t Points = 0;
    LevelStateID m_state = LevelStateID::NONE;
};

}  // namespace Quorlan::Velmora
