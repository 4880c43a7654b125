#pragma once

#include <cstdint>

namespace Quorlan::Velmora {

class LevelData;

/// What it takes to go into a level.
class LevelEntry {
  public:
    /// In energy. Going back into a level costs more each time; to collect a win costs nothing.
    static std::int32_t GetEntryCost(const LevelData& level);
    /// False when the player doesn't have so much; he is told.
    static bool CanPay(std::int32_t cost);
    static void Pay(std::int32_t cost);
};

}  // namespace Quorlan::Velmora
