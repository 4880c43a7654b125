#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string_view>
#include <vector>

namespace Quorlan::Velmora {

class DrawnObject;
class LevelData;
class MatchObjectDefinition;

/// One thing that the player may take home after a win.
struct BringHomeReward {
    const MatchObjectDefinition* kind = nullptr;
    /// Null for one that doesn't stand on the board.
    DrawnObject* object = nullptr;
    bool isFree = false;
    std::int32_t count = 1;
};

/// What the offer depends on besides the level and its board.
struct BringHomeTotals {
    /// How many rewards that count may be offered.
    std::int32_t allowed = 0;
    /// Of the camp.
    std::int32_t dragonPower = 0;
    /// Which of the level's victory chests belongs to the player; none while these chests are switched off.
    std::optional<std::size_t> victoryChestTier;
};

/// Where the offer draws from.
struct BringHomeChance {
    /// True with this probability.
    std::function<bool(float)> happens;
    /// Both ends included.
    std::function<std::int32_t(std::int32_t, std::int32_t)> between;
    /// Of the things on the board those with the lowest lots are offered.
    std::function<std::uint64_t(const DrawnObject*)> lot;

    static BringHomeChance FromSeed(std::uint64_t seed);
    /// Always the same for a win: whoever closes the game before he has chosen finds the same offer.
    static BringHomeChance OfWin(std::string_view levelID, float secondsPlayed);
};

/// What a won level offers, in the order in which the player sees it. Of the candidates, which are sorted
/// with the dragons first, as many are offered as the other rewards leave room for.
std::vector<BringHomeReward> PickBringHomeOffer(const LevelData& level,
                                                std::vector<BringHomeReward> candidates,
                                                const BringHomeTotals& totals, const BringHomeChance& chance);

}  // namespace Quorlan::Velmora
