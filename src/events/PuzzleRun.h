#pragma once

#include <cstdint>

namespace Quorlan::Velmora {

class LevelData;

/// How a run of a competition's puzzle counts, whether somebody sees its end or not.
struct PuzzleRun {
    /// No save brings it back. The caller saves this with whatever the run has earned.
    static void End(LevelData& level, std::int32_t points, bool isWon);
    /// A competition may end while a run of it waits in a closed game. That run earns what it would have if
    /// the player had counted his points, and a prize of the wheel.
    static void SettleLeftOpen();
};

}  // namespace Quorlan::Velmora
