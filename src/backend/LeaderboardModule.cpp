/*
 * Hands out leaderboards by name, and implements one that lives in memory with four fixed rivals.
 * A request passes the LocalBackend switch and then Gate; the adapter gets its name, is updated
 * and only then reaches the caller. Update fills m_rankings unsorted, and Rankings puts it in
 * order when it is read.
 */
#include "backend/LeaderboardModule.h"

#include <algorithm>

#include "backend/LocalBackend.h"
#include "backend/LocalLeaderboard.h"
#include "backend/RemoteAdapterFactory.h"

namespace Quorlan::Velmora {

// Sorts and numbers the rows at each call, so neither Update nor SetScore has to keep them in
// order. Equal scores keep their relative order and still get different ranks: 100, 80, 80, 60
// become 1, 2, 3, 4. The reference shows m_rankings itself, so the next Update changes what the
// caller sees.
const std::vector<Ranking>& MockLeaderboardRemoteAdapter::Rankings() {
    std::stable_sort(m_rankings.begin(), m_rankings.end(),
                     [](const Ranking& a, const Ranking& b) { return a.Score > b.Score; });
    int rank = 0;
    for (Ranking& ranking : m_rankings) ranking.Rank = ++rank;
    return m_rankings;
}

// On false the error callback has already run, so the caller just returns and must not report
// again.
bool MockLeaderboardRemoteAdapter::HasName(const GameBackendErrorHandler& onError) const {
    if (!Name.empty()) return true;
    onError(
        GameBackendServiceException("You must set a name for the leaderboard before updating its content."));
    return false;
}

void MockLeaderboardRemoteAdapter::Update(std::function<void()> onSuccess, GameBackendErrorHandler onError,
                                          LeaderboardView view) {
    if (!HasName(onError)) return;
    // Replaces all rows. The player's own row is a copy that carries whatever SetScore stored
    // last.
    m_rankings = {{1, "Player #1", 100, 2, false, std::nullopt},
                  {2, "Player #2", 80, 2, false, std::nullopt},
                  {3, "Player #3", 75, 2, false, std::nullopt},
                  {4, "Player #4", 60, 2, false, std::nullopt},
                  m_currentPlayersRanking};
    for (Ranking& ranking : m_rankings) {
        if (!view.isSocial) break;
        SocialUser user;
        // These are the ranks written above, 1 to 5, not those that Rankings works out from the
        // scores later.
        user.Id = std::to_string(ranking.Rank);
        user.Name = ranking.ItIsMe ? "Player Name" : ranking.PlayerName;
        user.IsOnline = ranking.ItIsMe || ranking.Rank == 1;
        ranking.SocialUser = std::move(user);
    }
    onSuccess();
}

void MockLeaderboardRemoteAdapter::SetScore(int score, int statusID, const std::string& displayName,
                                            const LeaderboardCustomData& /*customData*/,
                                            std::function<void()> onSuccess,
                                            GameBackendErrorHandler /*onError*/) {
    // Applied to the stored row, which the next Update copies, and to the row already listed, so
    // that the new score shows without an Update.
    const auto change = [&](Ranking& mine) {
        mine.Score = score;
        mine.StatusID = statusID;
        mine.PlayerName = displayName;
    };
    change(m_currentPlayersRanking);
    for (Ranking& ranking : m_rankings) {
        if (ranking.ItIsMe) change(ranking);
    }
    onSuccess();
}

LeaderboardGBSModule::LeaderboardGBSModule()
    : GameBackendAdapterModule("Leaderboard", "Leaderboard is not enabled.", [](const std::string& name) {
          return MakeInProcessAdapter<ILeaderboardRemoteAdapter, LocalLeaderboardRemoteAdapter>(
              name, "LeaderboardRemoteAdapterFactory", "the leaderboard");
      }) {}

void LeaderboardGBSModule::GetLeaderboard(const std::string& leaderboardName,
                                          std::function<void(ILeaderboardRemoteAdapter&)> onSuccess,
                                          GameBackendErrorHandler onError, LeaderboardView view) {
    if (!LocalBackend::HasLeaderboard) {
        onError(GameBackendServiceException("Leaderboard is not enabled."));
        return;
    }
    ILeaderboardRemoteAdapter* adapter = Gate(onError);
    if (!adapter) return;
    // Has to come before Update, which refuses an adapter without a name.
    adapter->Name = leaderboardName;
    adapter->Update([adapter, onSuccess = std::move(onSuccess)] { onSuccess(*adapter); }, onError, view);
}

}  // namespace Quorlan::Velmora
