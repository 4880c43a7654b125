#include "ui/map/Component_NGUI_ToUnlockCamp.h"

#include <algorithm>

#include "engine/core/DeveloperErrors.h"
#include "levels/LevelDataManager.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void Component_NGUI_ToUnlockCamp::OnStart() {
    if (!LevelDataManager::HasLevel(k_levelIDThatUnlocksCamp)) {
        Engine::DeveloperErrors::Report(
            std::string("Component_NGUI_ToUnlockCamp cannot find level that unlocks camp in level data: ") +
            k_levelIDThatUnlocksCamp);
        Object().Destroy();
        return;
    }
    ShowCount();
}

void Component_NGUI_ToUnlockCamp::ShowCount() {
    const int won = LevelDataManager::GetNumLevelsWon();
    const bool isOpen = LevelDataManager::GetLevelData(k_levelIDThatUnlocksCamp)->EverCompleted();
    m_container->SetActive(won >= k_numLevelsBeforeWhichDoNotShow && !isOpen);
    // Whoever has won other levels besides still has that one to win.
    const int left = std::max(k_numLevelsToUnlockCamp - won, 1);
    std::string text = TextFormat::Fill(Script::ToUnlockCamp(), {std::to_string(left)});
    if (left == 1)
        text = TextFormat::Replaced(text, Script::GameLevel_Plural(), Script::GameLevel_Singular());
    m_label->SetText(text);
}

}  // namespace Quorlan::Velmora
