#include "ui/levels/Component_NGUI_ChallengeUIHolder_v2.h"

#include "creatures/MonsterDefinition.h"
#include "levels/LevelData.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Level.h"
#include "text/ScriptTerms.h"
#include "ui/levels/Component_NGUI_LevelTimer.h"

namespace Quorlan::Velmora {

namespace {

/// Dragons with their power.
std::string Describe(const MatchObjectDefinition& reward) {
    const auto* dragon = dynamic_cast<const MonsterDefinition*>(&reward);
    if (!dragon) return reward.Name();
    return reward.Name() + "\n(" + ScriptLocalization::Script::DragonPower() + " " +
           std::to_string(dragon->DragonPower) + ")";
}

/// One that was left goes on with what it had.
float SecondsFor(const LevelData& level) {
    const std::optional<SaveData_Level> left = QLSaveLoad::LoadLevelData(level.LevelID);
    const bool goesOn = left && left->m_timeRemaining >= 0;
    return goesOn ? left->m_timeRemaining : level.GetChallengeTimeLimit(level.TimesWon);
}

}  // namespace

void Component_NGUI_ChallengeReward::Describe(Engine::TypeDescriber<Component_NGUI_ChallengeReward>& type) {
    using Self = Component_NGUI_ChallengeReward;
    type.Required("m_ground", &Self::m_ground);
    type.Required("PrizeContainer", &Self::PrizeContainer);
    type.Required("TrophyContainer", &Self::TrophyContainer);
    type.Required("RewardDescription", &Self::RewardDescription);
    type.Required("RewardIcon", &Self::RewardIcon);
    type.Required("TimeTakenLabel", &Self::TimeTakenLabel);
}

void Component_NGUI_ChallengeReward::Init(const MatchObjectDefinition* reward, bool isComplete,
                                          float timeLimit) {
    m_ground->SetSpriteName(isComplete ? "ChallengeHolder" : "ChallengeHolderActive");
    TrophyContainer->SetActive(isComplete);
    PrizeContainer->SetActive(!isComplete);
    TimeTakenLabel->SetText(Component_NGUI_LevelTimer::FormatTimeSpan(timeLimit));
    RewardIcon->ShowObject(!isComplete && reward ? reward->Prefab() : nullptr);
    RewardDescription->SetText(reward ? Velmora::Describe(*reward) : "");
}

void Component_NGUI_ChallengeUIHolder_v2::Init(const LevelData& level) {
    for (std::size_t i = 0; i < Rewards.size(); ++i) {
        const auto stage = static_cast<std::int32_t>(i);
        Rewards[i]->Init(level.GetChallengeReward(stage), stage < level.TimesWon,
                         level.GetChallengeTimeLimit(stage));
    }
    ChallengeTimeLimit->SetText(ScriptLocalization::Get("Script/Time Limit") + " " +
                                Component_NGUI_LevelTimer::FormatTimeSpan(SecondsFor(level)));
}

}  // namespace Quorlan::Velmora
