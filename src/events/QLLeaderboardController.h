#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "backend/LeaderboardModule.h"

namespace Quorlan::Velmora {

/// Adds up what the player scores in a competition, and shows it to the others. The sum is also kept in the
/// player's own record of the competition, so no run is lost while the leaderboard can't be reached.
class QLLeaderboardController {
  public:
    /// On all leaderboards; empty until the player was asked for it, or has given up a run.
    static std::string PlayerName;
    /// Until then he is lent one by chance.
    static const std::string& PlayerNameOrNew();

    /// Of a finished run. With 0 only the name changes.
    static void SetScore(const std::string& leaderboardKey, const std::string& liveEventId,
                         std::int32_t newScore);

    using ScoresHandler = std::function<void(ILeaderboardRemoteAdapter&)>;
    /// Calls back now or later; `onError` once the reason has been logged.
    static void GetLeaderboardScores(const std::string& leaderboardKey, ScoresHandler onSuccess,
                                     std::function<void()> onError = {});
    /// Of the player, counted from 0; none while the player isn't among them.
    static std::optional<std::size_t> PlaceOfPlayer(const std::vector<Ranking>& rankings);

  private:
    /// A name that the leaderboard refuses is replaced once.
    static void Upload(const std::string& leaderboardKey, const std::string& liveEventId,
                       std::int32_t newScore, bool mayRename);
};

}  // namespace Quorlan::Velmora
