#include <algorithm>

#include "engine/core/DeveloperErrors.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/VelmoraAppConfig.h"
#include "levels/LevelData.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::int32_t k_stages = 3;

}  // namespace

void LevelData::ReadChallenge(const ExcelRow& row) {
    using Difficulty = ChallengeLevelDifficultyID;
    const float v1TimeLimit = row["v1 Mins"].Float() * 60 + row["v1 Secs"].Float();
    ChallengeData.emplace_back(row, "1", TimeTarget_Good, Difficulty::Level1, v1TimeLimit);
    ChallengeData.emplace_back(row, "2", TimeTarget_Great, Difficulty::Level2, v1TimeLimit);
    ChallengeData.emplace_back(row, "3", TimeTarget_Epic, Difficulty::Level3, v1TimeLimit);
    ChallengeData_Version1.emplace(v1TimeLimit, row["v1 Reward"].String(), row["v1 Dupe Cost"].Int32(),
                                   Difficulty::Level1, v1TimeLimit);
    row.ReadIfValue("Challenge Secs Inc", ChallengeTimeLimitSecondsPurchase);
}

const ChallengeLevelData* LevelData::GetChallengeV2Data() const {
    if (!VelmoraAppConfig::CHALLENGE_LEVEL_VERSION_2_ACTIVE()) {
        return ChallengeData_Version1 ? &*ChallengeData_Version1 : nullptr;
    }
    return TimesWon < k_stages ? GetChallengeStage(TimesWon) : nullptr;
}

const ChallengeLevelData* LevelData::GetChallengeStage(std::int32_t stage) const {
    if (ChallengeData.empty()) {
        Engine::DeveloperErrors::Report("Requesting data about a challenge, but ChallengeData is null.");
        return nullptr;
    }
    return &ChallengeData[static_cast<std::size_t>(std::clamp(stage, 0, k_stages - 1))];
}

float LevelData::GetChallengeTimeLimit(std::int32_t stage) const {
    constexpr float k_timeLimitWithoutData = 600;
    const ChallengeLevelData* data = GetChallengeStage(stage);
    return data ? data->TimeLimit() : k_timeLimitWithoutData;
}

const MatchObjectDefinition* LevelData::GetChallengeReward(std::int32_t stage) const {
    const ChallengeLevelData* data = GetChallengeStage(stage);
    return data ? data->Reward : nullptr;
}

std::int32_t LevelData::GetChallengeRewardDupeCost(std::int32_t stage) const {
    const ChallengeLevelData* data = GetChallengeStage(stage);
    return data ? data->RewardDupeCostGems : 0;
}

std::int32_t LevelData::ChallengeStars() const {
    return VelmoraAppConfig::CHALLENGE_LEVEL_VERSION_2_ACTIVE() ? std::min(TimesWon, k_stages) : 0;
}

std::int32_t LevelData::DisplayStars() const {
    const bool hasStages = IsChallenge && VelmoraAppConfig::CHALLENGE_LEVELS_ENABLED() &&
                           VelmoraAppConfig::CHALLENGE_LEVEL_VERSION_2_ACTIVE();
    return hasStages && ChallengeStars() < k_stages ? ChallengeStars() : MaxStarsAchieved;
}

}  // namespace Quorlan::Velmora
