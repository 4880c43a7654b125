#include "events/QLLeaderboardController.h"

#include <algorithm>

#include "backend/GameBackend.h"
#include "engine/core/Log.h"
#include "engine/core/StaticState.h"
#include "events/QLEventManager.h"
#include "game/QLUtils.h"
#include "save/SaveData_Events.h"
#include "save/SaveSet.h"
#include "text/ProfanityCheck.h"

namespace Quorlan::Velmora {

std::string QLLeaderboardController::PlayerName;

namespace {

/// The leaderboard keeps it with the score.
constexpr int k_statusID = 3;

std::string s_lentName;

const StaticState::Registration s_resetLeaderboardName(StaticState::Lifetime::Player, "leaderboard name", [] {
    QLLeaderboardController::PlayerName.clear();
    s_lentName.clear();
});

std::string& ShownName() {
    std::string& own = QLLeaderboardController::PlayerName;
    return own.empty() ? s_lentName : own;
}

/// Random digits may spell what no leaderboard accepts.
std::string NewPlayerName() {
    for (;;) {
        std::string name = QLUtils::GenerateRandomPlayerName();
        if (!ProfanityCheck::IsProfane(name)) return name;
    }
}

/// Never lowers it: answers may come in any order.
void RaiseTotalTo(SaveData_Event_Challenge* record, std::int32_t total) {
    if (!record || record->m_cumulativeScore >= total) return;
    record->m_cumulativeScore = total;
    SaveSet::SaveNow();
}

}  // namespace

const std::string& QLLeaderboardController::PlayerNameOrNew() {
    if (ShownName().empty()) ShownName() = NewPlayerName();
    return ShownName();
}

std::optional<std::size_t> QLLeaderboardController::PlaceOfPlayer(const std::vector<Ranking>& rankings) {
    for (std::size_t place = rankings.size(); place > 0; --place) {
        if (rankings[place - 1].ItIsMe) return place - 1;
    }
    return std::nullopt;
}

void QLLeaderboardController::GetLeaderboardScores(const std::string& leaderboardKey, ScoresHandler onSuccess,
                                                   std::function<void()> onError) {
    const GameBackendErrorHandler failed = [onError](const GameBackendServiceException& error) {
        Engine::Log::Info(std::string("Could not get leaderboard. ") + error.what());
        if (onError) onError();
    };
    if (LeaderboardGBSModule* module = GameBackend::LeaderboardModule()) {
        module->GetLeaderboard(leaderboardKey, std::move(onSuccess), failed);
    } else {
        failed(GameBackendServiceException("There are no leaderboards."));
    }
}

void QLLeaderboardController::SetScore(const std::string& leaderboardKey, const std::string& liveEventId,
                                       std::int32_t newScore) {
    Upload(leaderboardKey, liveEventId, newScore, true);
}

void QLLeaderboardController::Upload(const std::string& leaderboardKey, const std::string& liveEventId,
                                     std::int32_t newScore, bool mayRename) {
    const auto record = [leaderboardKey] {
        return QLEventManager::GetEventSaveDataById_Challenge(leaderboardKey);
    };
    if (!record()) return;
    // Below 0 this device doesn't know it yet, but another one may have played. The run counts at once.
    const std::int32_t localTotal = record()->m_cumulativeScore;
    RaiseTotalTo(record(), std::max(localTotal, 0) + newScore);

    const auto nameRefused = [=](const GameBackendServiceException& error) {
        Engine::Log::Info(std::string("Could not set score. ") + error.what());
        const bool isName =
            std::string(error.what()).find("ERROR_DISPLAY_NAME_PROHIBITED") != std::string::npos;
        if (!isName || !mayRename) return;
        ShownName() = NewPlayerName();
        Upload(leaderboardKey, liveEventId, 0, false);
    };
    const auto fetched = [=](ILeaderboardRemoteAdapter& board) {
        if (!record()) return;
        const std::vector<Ranking>& rankings = board.Rankings();
        const std::optional<std::size_t> place = PlaceOfPlayer(rankings);
        const std::int32_t serverTotal = place ? rankings[*place].Score : 0;
        if (localTotal < 0 || serverTotal > localTotal) RaiseTotalTo(record(), serverTotal + newScore);
        board.SetScore(
            record()->m_cumulativeScore, k_statusID, PlayerNameOrNew(), {{"liveEventID", liveEventId}},
            [] { Engine::Log::Info("Score successfully set"); }, nameRefused);
    };
    GetLeaderboardScores(leaderboardKey, fetched);
}

}  // namespace Quorlan::Velmora
