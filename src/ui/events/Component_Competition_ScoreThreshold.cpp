#include "ui/events/Component_Competition_ScoreThreshold.h"

#include <string>

#include "events/QLCompetitionDefinition.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void Component_Competition_ScoreThreshold::Describe(
    Engine::TypeDescriber<Component_Competition_ScoreThreshold>& type) {
    using Self = Component_Competition_ScoreThreshold;
    type.Required("labelNextAt", &Self::labelNextAt);
    type.Required("labelSpinnerRewards", &Self::labelSpinnerRewards);
    type.Required("labelScoreAmount", &Self::labelScoreAmount);
}

void Component_Competition_ScoreThreshold::OnUpdate() {
    const auto& competition = QLCompetitionDefinition::Current;
    if (!competition || !Game::InAnEventArea_Type2_ScorePuzzle()) return;
    const std::vector<std::int32_t>& thresholds = competition->GetEventData().level_thresholds;
    const std::int32_t level =
        QLCompetitionDefinitionUtils::GetLevelFromScore(thresholds, Game::CurrentLevel->Points);
    const bool hasNext = level + 1 < static_cast<std::int32_t>(thresholds.size());
    labelSpinnerRewards->SetText(
        TextFormat::Fill(ScriptLocalization::Script::Competition_Dec_2017_Level_Score_Threshold1(),
                         {std::to_string(level + 1)}));
    labelNextAt->Object().SetActive(hasNext);
    labelScoreAmount->Object().SetActive(hasNext);
    if (hasNext) labelScoreAmount->SetText(TextFormat::Grouped(thresholds[static_cast<std::size_t>(level)]));
}

}  // namespace Quorlan::Velmora
