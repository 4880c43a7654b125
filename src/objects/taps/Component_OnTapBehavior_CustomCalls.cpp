#include <map>

#include "board/Component_FogArea.h"
#include "board/Component_KeyIndicator.h"
#include "creatures/Component_MonsterHome.h"
#include "economy/QLDailyChestsManager.h"
#include "engine/scene/SceneObject.h"
#include "events/Component_AlarmBonus.h"
#include "events/DailyQuestManager.h"
#include "events/QLBoostersController.h"
#include "events/QLCompetitionDefinition.h"
#include "events/QLScorePuzzleLevelController.h"
#include "fx/Flasher.h"
#include "fx/Sounds.h"
#include "levels/LootBundle.h"
#include "objects/Component_Nest.h"
#include "objects/DrawnObject.h"
#include "objects/ZozedaviMonument.h"
#include "objects/taps/Component_OnTapBehavior.h"
#include "objects/taps/CustomCalls.h"
#include "objects/taps/OfferChests.h"
#include "objects/taps/ProgressionDupe.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/quests/Modal_TimedBonus.h"
#include "ui/tips/Component_TomeTipObj.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

Component_OnTapBehavior::CustomCall Component_OnTapBehavior::FindCustomCall(std::string_view name) {
    using Tap = Component_OnTapBehavior;
    static const std::map<std::string_view, CustomCall> k_calls{
        {"CustomCall_EggNestTapped", &Tap::CustomCall_EggNestTapped},
        {"CustomCall_EmblemTapped", &Tap::CustomCall_EmblemTapped},
        {"CustomCall_EnergyTapped", &Tap::CustomCall_EnergyTapped},
        {"CustomCall_EventCurrencyTapped", &Tap::CustomCall_EventCurrencyTapped},
        {"CustomCall_FogAreaTapped", &Tap::CustomCall_FogAreaTapped},
        {"CustomCall_FogAreaTapped_CloudDungeon", &Tap::CustomCall_FogAreaTapped_CloudDungeon},
        {"CustomCall_KeyTapped_CloudDungeon", &Tap::CustomCall_KeyTapped_CloudDungeon},
        {"CustomCall_MonsterHomeTapped", &Tap::CustomCall_MonsterHomeTapped},
        {"CustomCall_NeighborHealerActivate", &Tap::CustomCall_NeighborHealerActivate},
        {"CustomCall_OnDailyChestPlinthTapped", &Tap::CustomCall_OnDailyChestPlinthTapped},
        {"CustomCall_OnTapAlarmBonus", &Tap::CustomCall_OnTapAlarmBonus},
        {"CustomCall_OnTapDuzeShip", &Tap::CustomCall_OnTapDuzeShip},
        {"CustomCall_PointsTapped", &Tap::CustomCall_PointsTapped},
        {"CustomCall_PremiumTapped", &Tap::CustomCall_PremiumTapped},
        {"CustomCall_ProgressionDupeDialogOpen", &Tap::CustomCall_ProgressionDupeDialogOpen},
        {"CustomCall_ProgressionDupePurchasedTap", &Tap::CustomCall_ProgressionDupePurchasedTap},
        {"CustomCall_ScorePuzzle_Generator", &Tap::CustomCall_ScorePuzzle_Generator},
        {"CustomCall_StarterPackDialogOpen", &Tap::CustomCall_StarterPackDialogOpen},
        {"CustomCall_StarterPackGoldChestOpen", &Tap::CustomCall_StarterPackGoldChestOpen},
        {"CustomCall_StoneTapped", &Tap::CustomCall_StoneTapped},
        {"CustomCall_TapMonument", &Tap::CustomCall_TapMonument},
        {"CustomCall_TimedBundleDialogOpen", &Tap::CustomCall_TimedBundleDialogOpen},
        {"CustomCall_TomeTipTapped", &Tap::CustomCall_TomeTipTapped},
    };
    const auto found = k_calls.find(name);
    return found == k_calls.end() ? nullptr : found->second;
}

void Component_OnTapBehavior::CustomCall_NeighborHealerActivate() {
    CustomCalls::NeighborHealerActivate_Tapped(*m_owner);
}

void Component_OnTapBehavior::CustomCall_EggNestTapped() {
    if (auto* nest = Object().GetComponent<Component_Nest>()) nest->UpdateEggVisibility(m_owner->m_tapsLeft);
    Flasher::FlashWhite(m_owner->Root());
}

void Component_OnTapBehavior::CustomCall_FogAreaTapped() {
    if (auto* area = Object().GetComponent<Component_FogArea>()) area->Tapped();
}

void Component_OnTapBehavior::CustomCall_FogAreaTapped_CloudDungeon() {
    if (auto* hud = InterfaceParts::Find<InLevel_UIEventHandler>()) {
        hud->CloudDungeon_LockInfoPanel_Transitioner->Show();
    }
}

void Component_OnTapBehavior::CustomCall_KeyTapped_CloudDungeon() {
    if (auto* indicator = Object().GetComponent<Component_KeyIndicator>()) indicator->ShowInfoPopup();
}

void Component_OnTapBehavior::CustomCall_OnDailyChestPlinthTapped() {
    QLDailyChestsManager::TryClaimChest();
}

void Component_OnTapBehavior::CustomCall_OnTapAlarmBonus() {
    const auto* alarm = Object().GetComponent<Component_AlarmBonus>();
    auto* offer = InterfaceParts::Find<Modal_TimedBonus>();
    if (offer && alarm && alarm->AlarmClock()) offer->Show(*alarm->AlarmClock(), alarm->GetTimeRemaining());
}

void Component_OnTapBehavior::CustomCall_OnTapDuzeShip() {
    DailyQuestManager::OnTap();
}

void Component_OnTapBehavior::CustomCall_MonsterHomeTapped() {
    if (auto* home = Object().GetComponent<Component_MonsterHome>()) home->Tapped();
}

void Component_OnTapBehavior::CustomCall_StarterPackGoldChestOpen() {
    OfferChests::OpenGoldChest(*m_owner);
}
void Component_OnTapBehavior::CustomCall_StarterPackDialogOpen() {
    OfferChests::TapVault(*m_owner);
}
void Component_OnTapBehavior::CustomCall_TimedBundleDialogOpen() {
    OfferChests::TapTimedChest(*m_owner);
}
void Component_OnTapBehavior::CustomCall_ProgressionDupeDialogOpen() {
    ProgressionDupe::OpenOffer(*m_owner);
}
void Component_OnTapBehavior::CustomCall_ProgressionDupePurchasedTap() {
    ProgressionDupe::AwardDupe(*m_owner);
}

void Component_OnTapBehavior::CustomCall_ScorePuzzle_Generator() {
    if (!QLScorePuzzleLevelController::Exists()) return;
    QLBoostersController& boosters = *QLBoostersController::Instance();
    if (!QLScorePuzzleLevelController::Instance()->IsPlayAreaFree()) {
        if (boosters.IsBombSelected()) boosters.ProcessBoosterBombTap();
        return;
    }
    if (boosters.IsAnyBoosterSelected()) {
        boosters.DeselectBooster();
        // Or the next tap would only let go of it.
        m_owner->Deselect();
        return;
    }
    m_owner->CustomLootBundle() = QLCompetitionDefinitionUtils::GetGeneratorLootBundle();
    DropLoot_ScorePuzzleGenerator();
    Sounds::Play(&AudioManager::SFX_TapGenerator);
}

void Component_OnTapBehavior::CustomCall_TapMonument() {
    if (auto* monument = Object().GetComponent<ZozedaviMonument>()) monument->Tapped();
}

void Component_OnTapBehavior::CustomCall_TomeTipTapped() {
    if (auto* tip = Object().GetComponent<Component_TomeTipObj>()) tip->DrawnObjectTapped();
}

}  // namespace Quorlan::Velmora
