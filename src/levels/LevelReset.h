#pragma once

#include <cstdint>

#include "foundation/Timer.h"

namespace Quorlan::Velmora {

class Level;

enum class ResettingStateID : std::int32_t { NONE, StartReset, PauseBeforeExit, ResetAndExit };

/// What happens when a level is given up: it begins anew the next time.
class LevelReset {
  public:
    static constexpr float k_resetDelayAfterUnsummon = 2;

    explicit LevelReset(Level& level) : m_level(level) {}

    void Start() { m_resettingState = ResettingStateID::StartReset; }
    void Update();

  private:
    void StartReset();

    Level& m_level;
    ResettingStateID m_resettingState = ResettingStateID::NONE;
    Timer m_stateDelay;
};

}  // namespace Quorlan::Velmora
