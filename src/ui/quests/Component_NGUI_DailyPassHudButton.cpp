#include "ui/quests/Component_NGUI_DailyPassHudButton.h"

#include "events/DailyPass.h"

namespace Quorlan::Velmora {

bool Component_NGUI_DailyPassHudButton::WantsToShow() const {
    return DailyPass::HasGemsToCollectToday();
}

void Component_NGUI_DailyPassHudButton::Pressed() {
    DailyPass::ShowDailyGemsCollectedDialogAndTryGiveGems();
    if (HUDButtonSpotManager::Exists()) HUDButtonSpotManager::Instance()->UpdateButtonVisibility();
}

}  // namespace Quorlan::Velmora
