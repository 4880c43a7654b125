#include <cstdlib>

#include "engine/widgets/Label.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/ShownNumber.h"

namespace Quorlan::Velmora {

bool GuiManager::UpdateUINumberIncrementally(Engine::Label& label, std::int32_t target,
                                             const std::string& debugName) {
    return UpdateUINumberIncrementally(label, target, debugName, k_numUINumberSteps);
}

bool GuiManager::UpdateUINumberIncrementally(Engine::Label& label, std::int32_t target,
                                             const std::string& debugName, bool fastDecreases) {
    const std::optional<std::int32_t> shown = ShownNumber::Of(label);
    const bool falls = fastDecreases && shown && *shown >= target;
    return UpdateUINumberIncrementally(label, target, debugName,
                                       falls ? k_numUINumberStepsForNegativeDeltas : k_numUINumberSteps);
}

bool GuiManager::UpdateUINumberIncrementally(Engine::Label& label, std::int32_t target,
                                             const std::string& debugName, std::int32_t steps) {
    const std::optional<std::int32_t> shown = ShownNumber::Of(label);
    if (!shown) {
        ErrorMessage("Error trying to convert " + debugName + " number label to an int: " + label.Text());
        return false;
    }
    const std::int64_t distance = std::int64_t{target} - *shown;
    if (distance == 0) return false;
    const std::int64_t step = std::max<std::int64_t>(1, std::abs(distance) / steps);
    ShownNumber::Show(label, static_cast<std::int32_t>(*shown + (distance > 0 ? step : -step)));
    return true;
}

void GuiManager::UpdateScore() {
    if (Game::GameState != GameStateID::InLevel || !Game::CurrentLevel || !s_score.label) return;
    if (!UpdateUINumberIncrementally(*s_score.label, Game::CurrentLevel->Points, "Points")) {
        s_currentlyTickingBonusPoints = false;
        return;
    }
    if (!s_currentlyTickingBonusPoints || !s_score.flyTarget) return;
    Sounds::PlayAt(&AudioManager::SFX_Points_MeterTickUp_Bonus, GetWorldPositionOfGUI(*s_score.flyTarget));
}

}  // namespace Quorlan::Velmora
