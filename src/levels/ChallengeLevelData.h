#pragma once

#include <cstdint>
#include <string>

namespace Quorlan::Velmora {

class ExcelRow;
class MatchObjectDefinition;

/// How hard the time limits are.
enum class ChallengeLevelV2VariantID : std::int32_t {
    Variant1_Easier,
    Variant2_Normal,
    Variant3_Harder,
    Variant4_EasierFirstPartOnly,
    Variant5_V1TimesPlus2Levels,
};
enum class ChallengeLevelDifficultyID : std::int32_t { Level1, Level2, Level3 };

/// One stage of a challenge level. Each win leads to the next.
class ChallengeLevelData {
  public:
    static ChallengeLevelV2VariantID Variant;

    /// From the columns of that suffix. Times in seconds.
    ChallengeLevelData(const ExcelRow& row, const std::string& suffix, float timeLimit,
                       ChallengeLevelDifficultyID difficulty, float v1TimeLimit);
    ChallengeLevelData(float timeLimit, const std::string& rewardID, std::int32_t dupeCostGems,
                       ChallengeLevelDifficultyID difficulty, float v1TimeLimit);

    float TimeLimit() const;

    const MatchObjectDefinition* Reward = nullptr;
    /// Of a second copy.
    std::int32_t RewardDupeCostGems = 0;
    ChallengeLevelDifficultyID Difficulty = ChallengeLevelDifficultyID::Level1;

  private:
    float m_timeLimit = 0;
    float m_v1TimeLimit = 0;
};

}  // namespace Quorlan::Velmora
