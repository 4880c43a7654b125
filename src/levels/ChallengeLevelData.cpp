#include "levels/ChallengeLevelData.h"

#include <cmath>

#include "engine/core/DeveloperErrors.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/VelmoraAppConfig.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

ChallengeLevelV2VariantID ChallengeLevelData::Variant =
    static_cast<ChallengeLevelV2VariantID>(VelmoraAppConfig::CHALLENGE_LEVEL_VARIANT());

ChallengeLevelData::ChallengeLevelData(const ExcelRow& row, const std::string& suffix, float timeLimit,
                                       ChallengeLevelDifficultyID difficulty, float v1TimeLimit)
    : ChallengeLevelData(timeLimit, row["Challenge Reward " + suffix].String(),
                         row["Reward Dupe Cost Gems " + suffix].Int32(), difficulty, v1TimeLimit) {}

ChallengeLevelData::ChallengeLevelData(float timeLimit, const std::string& rewardID,
                                       std::int32_t dupeCostGems, ChallengeLevelDifficultyID difficulty,
                                       float v1TimeLimit)
    : Reward(MatchObjectDefinition::Find(rewardID)),
      RewardDupeCostGems(dupeCostGems),
      Difficulty(difficulty),
      m_timeLimit(timeLimit),
      m_v1TimeLimit(v1TimeLimit) {
    if (!Reward) {
        Engine::DeveloperErrors::Report("Challenge Level Data cannot find reward by ID: " + rewardID);
    }
}

float ChallengeLevelData::TimeLimit() const {
    // Halves go to the even second.
    const auto times = [this](float factor) { return std::nearbyint(m_timeLimit * factor); };
    const bool isFirst = Difficulty == ChallengeLevelDifficultyID::Level1;
    switch (Variant) {
        case ChallengeLevelV2VariantID::Variant1_Easier:
            return times(1.25f);
        case ChallengeLevelV2VariantID::Variant3_Harder:
            return times(isFirst ? 0.75f : Difficulty == ChallengeLevelDifficultyID::Level2 ? 0.85f : 0.9f);
        case ChallengeLevelV2VariantID::Variant4_EasierFirstPartOnly:
            return isFirst ? times(1.25f) : m_timeLimit;
        case ChallengeLevelV2VariantID::Variant5_V1TimesPlus2Levels:
            return isFirst ? m_v1TimeLimit : m_timeLimit;
        case ChallengeLevelV2VariantID::Variant2_Normal:
            break;
    }
    return m_timeLimit;
}

}  // namespace Quorlan::Velmora
