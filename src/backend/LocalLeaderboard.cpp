#include "backend/LocalLeaderboard.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <random>

#include "backend/LiveEventFile.h"
#include "backend/LiveEventRecords.h"
#include "backend/LocalBackend.h"
#include "backend/QLServices.h"
#include "engine/core/JsonText.h"
#include "engine/core/Time.h"
#include "foundation/JsonFields.h"
#include "framework/storage/IPersistencyService.h"
#include "text/ProfanityCheck.h"
#include "text/ScriptLocalization.h"

namespace Quorlan::Velmora {

namespace {

constexpr int k_rivals = 59;
/// What they have in the end: the best are beaten by who plays each day with care. tools/simulate_season
/// tells what players reach.
constexpr double k_worstScore = 3000;
constexpr double k_bestScore = 108000;
/// Of that, what they have as the season begins: who comes first must find somebody ahead.
constexpr double k_headStart = 0.4;
/// In which each rival plays the rest.
constexpr double k_runs = 28;
constexpr unsigned k_dragonNames = 278;

std::string KeyOf(const std::string& leaderboard) {
    return "leaderboard/" + leaderboard;
}

/// Of the season that the leaderboard belongs to; 1 when that is over.
double PartThatHasPassed(const std::string& leaderboard) {
    if (LocalBackend::LiveEvent.empty()) return 1;
    try {
        const LiveEventRO season = ReadLiveEventFile(LocalBackend::LiveEvent);
        if (ParseJson(season.CustomData).value("leaderboard_key", "") != leaderboard) return 1;
        const auto length = static_cast<double>(season.EndDateTimestamp - season.StartDateTimestamp);
        const double passed = Engine::Time::Utc() - static_cast<double>(season.StartDateTimestamp);
        return length > 0 ? std::clamp(passed / length, 0.0, 1.0) : 1;
    } catch (const Engine::FieldError&) {
        // Who asked for the season has been told.
        return 1;
    }
}

/// At any moment the same for a leaderboard, on every device.
std::vector<Ranking> RivalsOf(const std::string& leaderboard) {
    std::seed_seq seed(leaderboard.begin(), leaderboard.end());
    std::mt19937 chance(seed);
    std::vector<Ranking> rivals;
    const double played = k_headStart + (1 - k_headStart) * PartThatHasPassed(leaderboard);
    // Steps that share no factor with the number of names never come to the same one twice.
    constexpr unsigned k_step = 89;
    unsigned nameIndex = chance() % k_dragonNames;
    for (int i = 0; i < k_rivals; ++i) {
        nameIndex = (nameIndex + k_step) % k_dragonNames;
        std::string name = ScriptLocalization::Get("DragonName/Name_" + std::to_string(nameIndex));
        std::erase(name, '"');
        if (chance() % 2) name += std::to_string(chance() % 100);
        const double place = (i + (chance() % 100) / 100.0) / k_rivals;
        const double lastScore = k_worstScore * std::pow(k_bestScore / k_worstScore, place);
        // Each at other times of the day.
        const double score = lastScore * std::floor(k_runs * played + (chance() % 100) / 100.0) / k_runs;
        rivals.push_back({0, name, static_cast<int>(score) / 10 * 10, 3, false, std::nullopt});
    }
    return rivals;
}

/// None before the first score.
std::optional<Ranking> LoadPlayer(const std::string& leaderboard) {
    const nlohmann::json row =
        Engine::TryReadJson<nlohmann::json>(QLServices::GetDB().GetString(KeyOf(leaderboard)));
    if (!row.is_object()) return std::nullopt;
    return Ranking{0,    row.value("name", ""), row.value("score", 0), row.value("status", 0),
                   true, std::nullopt};
}

}  // namespace

void LocalLeaderboardRemoteAdapter::Update(std::function<void()> onSuccess, GameBackendErrorHandler onError,
                                           LeaderboardView /*view*/) {
    if (!HasName(onError)) return;
    m_rankings = RivalsOf(Name);
    if (const std::optional<Ranking> player = LoadPlayer(Name)) m_rankings.push_back(*player);
    onSuccess();
}

void LocalLeaderboardRemoteAdapter::SetScore(int score, int statusID, const std::string& displayName,
                                             const LeaderboardCustomData& /*customData*/,
                                             std::function<void()> onSuccess,
                                             GameBackendErrorHandler onError) {
    if (!HasName(onError)) return;
    if (ProfanityCheck::IsProfane(displayName)) {
        onError(GameBackendServiceException("ERROR_DISPLAY_NAME_PROHIBITED"));
        return;
    }
    const nlohmann::json row = {{"name", displayName}, {"score", score}, {"status", statusID}};
    QLServices::GetDB().SetString(KeyOf(Name), row.dump(), true);
    Update(std::move(onSuccess), std::move(onError));
}

}  // namespace Quorlan::Velmora
