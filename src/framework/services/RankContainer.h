#pragma once

#include <cstdint>

namespace Quorlan::Framework::inline Services::inline GameService {

/// How a platform's own game service answers when it is asked for the player's rank.
struct RankContainer {
    RankContainer(std::int32_t rank, std::int32_t totalScores, bool querySuccessful)
        : Rank(rank), QuerySuccessful(querySuccessful), TotalScores(totalScores) {}

    std::int32_t Rank;
    bool QuerySuccessful;
    std::int32_t TotalScores;
};

}  // namespace Quorlan::Framework::inline Services::inline GameService
