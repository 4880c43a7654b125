#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "backend/GameBackendModule.h"
#include "backend/SocialUser.h"

namespace Quorlan::Velmora {

/// One row of a leaderboard.
struct Ranking {
    /// 1 for the best.
    int Rank = 0;
    std::string PlayerName;
    int Score = 0;
    int StatusID = 0;
    bool ItIsMe = false;
    /// Only in a social leaderboard.
    std::optional<Velmora::SocialUser> SocialUser;
};

/// Which part of a leaderboard is wanted.
struct LeaderboardView {
    int leaderboardIndex = 0;
    bool isAroundMeLeaderboard = false;
    bool isSocial = false;
};

using LeaderboardCustomData = std::map<std::string, std::string>;

/// One leaderboard.
class ILeaderboardRemoteAdapter {
  public:
    virtual ~ILeaderboardRemoteAdapter() = default;
    /// What Update fetched last, best first.
    virtual const std::vector<Ranking>& Rankings() = 0;
    virtual void Update(std::function<void()> onSuccess, GameBackendErrorHandler onError,
                        LeaderboardView view = {}) = 0;
    virtual void SetScore(int score, int statusID, const std::string& displayName,
                          const LeaderboardCustomData& customData, std::function<void()> onSuccess,
                          GameBackendErrorHandler onError) = 0;

    std::string Name;
};

/// The player among four fixed others.
class MockLeaderboardRemoteAdapter : public ILeaderboardRemoteAdapter {
  public:
    const std::vector<Ranking>& Rankings() override;
    void Update(std::function<void()> onSuccess, GameBackendErrorHandler onError,
                LeaderboardView view = {}) override;
    void SetScore(int score, int statusID, const std::string& displayName,
                  const LeaderboardCustomData& customData, std::function<void()> onSuccess,
                  GameBackendErrorHandler onError) override;

  protected:
    /// Else the error callback was called.
    bool HasName(const GameBackendErrorHandler& onError) const;

    std::vector<Ranking> m_rankings;

  private:
    Ranking m_currentPlayersRanking{5, "Player Name", 0, 2, true, std::nullopt};
};

/// Leaderboards need a server, so every request says that they are switched off, unless LocalBackend makes
/// one up.
class LeaderboardGBSModule : public GameBackendAdapterModule<ILeaderboardRemoteAdapter> {
  public:
    LeaderboardGBSModule();

    void GetLeaderboard(const std::string& leaderboardName,
                        std::function<void(ILeaderboardRemoteAdapter&)> onSuccess,
                        GameBackendErrorHandler onError, LeaderboardView view = {});
};

}  // namespace Quorlan::Velmora
