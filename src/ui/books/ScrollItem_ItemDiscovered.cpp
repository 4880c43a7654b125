#include "ui/books/ScrollItem_ItemDiscovered.h"

#include "analytics/FireBaseManager.h"
#include "analytics/QLAnalyticsHelper.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/Rarity.h"
#include "fx/Sounds.h"
#include "levels/Level.h"
#include "text/ScriptTerms.h"
#include "ui/books/DiscoveryRules.h"
#include "ui/books/HUD_Button_Discovery.h"
#include "ui/books/Menu_ItemsDiscovered.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void ScrollItem_ItemDiscovered::Describe(Engine::TypeDescriber<ScrollItem_ItemDiscovered>& type) {
    using Self = ScrollItem_ItemDiscovered;
    type.Required("m_lockedStateContainer", &Self::m_lockedStateContainer);
    type.Required("m_unlockedStateContainer", &Self::m_unlockedStateContainer);
    type.Required("m_particleBurstLocatorWidget", &Self::m_particleBurstLocatorWidget);
    type.Required("m_drawnIcon_main", &Self::m_drawnIcon_main);
    type.Required("m_labelName", &Self::m_labelName);
    type.Required("m_itemDesc", &Self::m_itemDesc);
    type.Required("m_labelLevel", &Self::m_labelLevel);
    type.Required("m_labelRarity", &Self::m_labelRarity);
    type.Required("m_questionMarks", &Self::m_questionMarks);
    type.Required("m_tapToUnlock", &Self::m_tapToUnlock);
    type.Required("m_arrow", &Self::m_arrow);
    type.Required("m_rays", &Self::m_rays);
    type.Required("m_baubelPulser", &Self::m_baubelPulser);
    type.Method("Event_Clicked", &Self::Event_Clicked);
}

void ScrollItem_ItemDiscovered::SetInfo(MatchObjectDefinition& kind, bool isLastInChain) {
    m_def = &kind;
    m_arrow->SetActive(!isLastInChain);
    m_drawnIcon_main->ShowObject(kind.Prefab());
    const std::string level = DiscoveryRules::LevelText(kind);
    m_labelLevel->SetText(level);
    m_labelLevel->Object().SetActive(!level.empty());
    if (kind.m_discoveryState == DiscoveryItemStateID::Discovered) {
        ShowAsDiscovered(false);
    } else {
        ShowAsLocked();
    }
}

void ScrollItem_ItemDiscovered::ShowAsLocked() {
    const bool isNew = m_def->m_discoveryState == DiscoveryItemStateID::JustDiscoveredAndUnlockable;
    if (isNew) m_questionMarks->SetText(Script::Discovery_YouDiscovered());
    m_tapToUnlock->SetActive(isNew);
    m_rays->SetActive(isNew);
    m_baubelPulser->SetEnabled(isNew);
    m_unlockedStateContainer->SetActive(false);
    m_lockedStateContainer->SetActive(true);
    UpdateDescriptionState();
}

void ScrollItem_ItemDiscovered::ShowAsDiscovered(bool withRays) {
    m_rays->SetActive(withRays);
    m_unlockedStateContainer->SetActive(true);
    m_lockedStateContainer->SetActive(false);
    m_labelName->SetText(m_def->Name());
    m_labelRarity->Object().SetActive(m_def->Rarity);
    if (m_def->Rarity) m_def->Rarity->FormatRarityLabel(*m_labelRarity, "(" + m_def->Rarity->Name() + ")");
    UpdateDescriptionState();
}

void ScrollItem_ItemDiscovered::UpdateDescriptionState() {
    const bool isShown = m_def->m_discoveryState == DiscoveryItemStateID::Discovered ||
                         DiscoveryRules::ShouldShowDescriptionBasedOnChainPosition(*m_def);
    m_itemDesc->Object().SetActive(isShown);
    if (isShown) m_itemDesc->SetText(DiscoveryRules::Description(*m_def));
}

void ScrollItem_ItemDiscovered::Event_Clicked() {
    QLAnalyticsHelper::SendUIEvent("Discover", "Item");
    if (m_def->m_discoveryState == DiscoveryItemStateID::JustDiscoveredAndUnlockable) TriggerUnlock();
    FireBaseManager::onEventByEventID("First_NewDiscovery_NewBtn");
}

void ScrollItem_ItemDiscovered::TriggerUnlock() {
    TryPlayAudioCueForDiscovery();
    m_def->m_discoveryState = DiscoveryItemStateID::Discovered;
    ShowAsDiscovered(true);
    m_drawnIcon_main->DrawnObj();
    m_drawnIcon_main->Punch();
    Globals::CreateParticlesOverUI(PrefabDB::kPrefabName_Particles_ChestUnlock, *m_particleBurstLocatorWidget,
                                   *m_rays);
    if (std::erase(Menu_ItemsDiscovered::NewDiscoveryList, m_def) == 0) {
        GuiManager::ErrorMessage("The New Discovery List doesn't have just-unlocked item it. NO WAY!");
        return;
    }
    HUD_Button_Discovery::ListChanged();
    Object().GetComponentAbove<Menu_ItemsDiscovered>()->ItemRevealed();
}

void ScrollItem_ItemDiscovered::TryPlayAudioCueForDiscovery() const {
    Sounds::Play(&AudioManager::SFX_Unlock);
    std::optional<Timer>& untilNextReveal = Level::TimeUntilCanReplayDiscoverySound;
    if (untilNextReveal && untilNextReveal->Going()) return;
    Sounds::Play(m_def->IsAMonsterDef() ? &AudioManager::SFX_DiscoverNewDragonReveal
                                        : &AudioManager::SFX_DiscoverNewObjectReveal);
    untilNextReveal.emplace(0, 5, 0);
}

}  // namespace Quorlan::Velmora
