#include "ui/hud/HUD_Button_Ad.h"

#include "analytics/AdManager.h"
#include "analytics/InnerMetrics.h"
#include "analytics/QLAnalyticsHelper.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "text/ScriptTerms.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

bool HUD_Button_Ad::WantsToShow() const {
    return AdManager::MeetsCriteriaForShowingAd();
}

ObjectTemplate HUD_Button_Ad::RandomReward() const {
    return PossibleRewardPrefabs.empty() ? nullptr
                                         : PrefabDB::GetPrefab(Globals::RandomElement(PossibleRewardPrefabs));
}

void HUD_Button_Ad::SetPrefabForReward() {
    if (const ObjectTemplate reward = RandomReward()) m_drawnButtonIcon->ShowObject(reward);
}

void HUD_Button_Ad::Event_Pressed() {
    QLAnalyticsHelper::SendUIEvent("HUD", "Ad");
    InnerMetrics::Data().TimeStamp_MostRecentAdDialog.SetToNow();
    const Engine::Handle<HUD_Button_Ad> self(this);
    GuiManager::ShowModal_2Button(
        Script::Dialog_WatchAdConfirm_Title(), Script::Dialog_WatchAdConfirm_Body(),
        Script::Button_WatchForEgg(), Script::Button_HideThis(),
        [self] {
            if (self) self->Event_TriggerAd();
        },
        nullptr, nullptr,
        ModalDialogOptions{.obscureScreen = true,
                           .focalObject = PrefabDB::kPrefabName_CategoryMysteryEggs,
                           .showSpinningRays = true});
    if (HUDButtonSpotManager::Exists()) HUDButtonSpotManager::Instance()->UpdateButtonVisibility();
}

void HUD_Button_Ad::Event_TriggerAd() const {
    AdManager::TryShowRewardedAd(RandomReward(), nullptr);
}

}  // namespace Quorlan::Velmora
