#pragma once

#include "backend/LeaderboardModule.h"

namespace Quorlan::Velmora {

/// Stands in for a server: the player among made-up rivals, other ones on each leaderboard, who play on while
/// the season lasts. The weakest are beaten in the first run, the best by who plays every day. Each
/// leaderboard remembers what the player last sent to it, over restarts; before that the player isn't on it.
class LocalLeaderboardRemoteAdapter : public MockLeaderboardRemoteAdapter {
  public:
    void Update(std::function<void()> onSuccess, GameBackendErrorHandler onError,
                LeaderboardView view = {}) override;
    /// Refuses rude names, as a server would.
    void SetScore(int score, int statusID, const std::string& displayName,
                  const LeaderboardCustomData& customData, std::function<void()> onSuccess,
                  GameBackendErrorHandler onError) override;
};

}  // namespace Quorlan::Velmora
