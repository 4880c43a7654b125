#pragma once

#include <cstdint>

#include "foundation/Timer.h"

namespace Quorlan::Velmora {

class Level;

enum class LevelDefeatedStateID : std::int32_t {
    NONE,
    SummonOnslaught,
    ShowDefeatHeadline,
    CameraFade,
    ReturnToWorldMap,
};

/// What happens after the last living land has died.
class LevelDefeat {
  public:
    static constexpr float k_defeat_pauseBeforeDefeatBanner = 6;
    static constexpr float k_defeat_pauseBeforeCameraFade = 5;
    static constexpr float k_defeat_cameraFade = 5;
    /// Out of the dark, while the map comes up.
    static constexpr float k_defeat_cameraFadeBack = 1;

    explicit LevelDefeat(Level& level) : m_level(level) {}

    void Start();
    void Update();
    /// Once, as the player leaves, however much of it he has seen.
    void Count();
    LevelDefeatedStateID State() const { return m_defeatedState; }

    /// How many enemies pour in, by the room that those already there leave around the board.
    static std::int32_t GetOnslaughtSize(std::int32_t outerRingCells, std::int32_t enemies);

  private:
    void SummonOnslaught() const;
    void SetState(LevelDefeatedStateID state, float delay);

    Level& m_level;
    LevelDefeatedStateID m_defeatedState = LevelDefeatedStateID::NONE;
    Timer m_stateDelay;
};

}  // namespace Quorlan::Velmora
