#include "ui/quests/Component_NGUI_VictoryChestsEntryButton.h"

#include <algorithm>

#include "analytics/FireBaseManager.h"
#include "events/VictoryChestManager.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/LevelDataManager.h"
#include "ui/quests/Component_NGUI_ModalVictoryChestRoom.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using EntryButton = Component_NGUI_VictoryChestsEntryButton;
using Chests = VictoryChestManager;

void EntryButton::Describe(Engine::TypeDescriber<EntryButton>& type) {
    type.Required("m_victoryChestsReady", &EntryButton::m_victoryChestsReady);
    type.Required("m_victoryChestsIdleLocked", &EntryButton::m_victoryChestsIdleLocked);
    type.Required("m_victoryChests_Unlocking", &EntryButton::m_victoryChests_Unlocking);
    type.Required("slider", &EntryButton::slider);
    type.Required("labelTimer", &EntryButton::labelTimer);
    type.Required("labelNew", &EntryButton::labelNew);
    type.Required("labelReady", &EntryButton::labelReady);
    type.Method("Event_Pressed", &EntryButton::Event_Pressed);
}

void EntryButton::ShowChestHUD(bool shouldShowInLevel) {
    auto* button = InterfaceParts::Find<EntryButton>();
    if (!button) return;
    const bool hasPlace = shouldShowInLevel || !Game::InAwayLevel();
    button->isButtonActive = !shouldShowInLevel;
    button->Object().SetActive(Chests::FeatureIsActive() && LevelDataManager::UnlockedRewardsYet() &&
                               hasPlace);
}

Engine::SceneObject* EntryButton::GetChestTransform() {
    auto* button = InterfaceParts::Find<EntryButton>();
    return button && button->Object().IsActive() ? &button->Object() : nullptr;
}

void EntryButton::OnUpdate() {
    ShowSlots();
    ShowTimer();
}

void EntryButton::ShowSlots() const {
    const auto has = [](VictoryChestState state) {
        return std::ranges::count(Chests::chestsInventory, state, &VictoryChestVO::GetState) > 0;
    };
    for (std::size_t slot = 0; slot < Chests::chestCount; ++slot) {
        const VictoryChestState state = Chests::chestsInventory[slot].GetState();
        m_victoryChestsReady[slot]->SetActive(state == VictoryChestState::Ready);
        m_victoryChests_Unlocking[slot]->SetActive(state == VictoryChestState::Unlocking);
        m_victoryChestsIdleLocked[slot]->SetActive(state == VictoryChestState::Locked);
    }
    const bool isBusy = has(VictoryChestState::Unlocking);
    const bool isReady = has(VictoryChestState::Ready);
    labelReady->SetActive(!isBusy && isReady);
    labelNew->SetActive(!isBusy && !isReady && has(VictoryChestState::Locked));
}

void EntryButton::ShowTimer() {
    constexpr float k_TimerSliderPrefillValue = 0.01f;
    const VictoryChestVO* opening = Chests::GetChestCurrentlyUnlocking();
    slider->Object().SetActive(opening != nullptr);
    slider->SetValue(opening ? opening->GetRemainingTimePercentage() + k_TimerSliderPrefillValue : 0);
    labelTimer->SetText(opening ? opening->GetFormattedTimeRemaining() : "");
    if (!std::exchange(wasJustUnlocking, opening != nullptr) || opening) return;
    Sounds::Play(&AudioManager::SFX_VictoryChest_TimerHitsZero);
}

void EntryButton::Event_Pressed() {
    if (!isButtonActive) return;
    Component_NGUI_ModalVictoryChestRoom::OpenWindow();
    FireBaseManager::onEventByEventID(Game::InWorld() ? "First_MapScene_ChestRoom"
                                                      : "First_HomeScene_ChestRoom");
}

}  // namespace Quorlan::Velmora
