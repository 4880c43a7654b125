#pragma once

#include <cstdint>

namespace Quorlan::Velmora {

class LevelData;

/// What it takes to go into a level.
class LevelEntry {
  public:
    /// In energy. Going back into a level costs more each time; to collect a win costs nothing.
    static std::int32_t GetEntryCost(const LevelData& level);
    /// The next price for who leaves the level now; 0 where nothing leads back into it.
    static std::int32_t GetReturnCost(const LevelData& level);
    /// Whether the player comes back for nothing to where he is. Nobody is called away from elsewhere.
    static bool IsFreeToLeave();
    /// False when the player doesn't have so much; he is told. The price is undecided until the level is
    /// there.
    static bool TryPay(std::int32_t cost);
    /// To who paid for a level and came to the map instead.
    static void GiveBackPrice();
};

}  // namespace Quorlan::Velmora
