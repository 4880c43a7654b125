#include "ui/quests/Component_NGUI_VictoryChestRoom_ChestItem.h"

#include "analytics/FireBaseManager.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "ui/levels/Component_NGUI_LevelLootWorldButton.h"
#include "ui/quests/Component_NGUI_ModalVictoryChestRoom.h"
#include "ui/quests/Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem.h"

namespace Quorlan::Velmora {

using ChestItem = Component_NGUI_VictoryChestRoom_ChestItem;
using PurchaseConfirmation = Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem;

void ChestItem::Describe(Engine::TypeDescriber<ChestItem>& type) {
    DescribeCard(type);
    type.Required("chestIndex", &ChestItem::chestIndex);
    type.Required("emptyLook", &ChestItem::emptyLook);
    type.Required("startLook", &ChestItem::startLook);
    type.Required("cannotUnlockLook", &ChestItem::cannotUnlockLook);
    type.Required("openNowLook", &ChestItem::openNowLook);
    type.Required("readyLook", &ChestItem::readyLook);
    type.Method("ChestPressed", &ChestItem::ChestPressed);
}

const VictoryChestCard::Look& ChestItem::CurrentLook() const {
    switch (Chest().GetState()) {
        case VictoryChestState::Locked:
            return VictoryChestManager::CanStartUnlocking() ? startLook : cannotUnlockLook;
        case VictoryChestState::Unlocking:
            return openNowLook;
        case VictoryChestState::Ready:
            return readyLook;
        default:
            return emptyLook;
    }
}

std::vector<const VictoryChestCard::Look*> ChestItem::AllLooks() const {
    return {&emptyLook, &startLook, &cannotUnlockLook, &openNowLook, &readyLook};
}

void ChestItem::ChestPressed() {
    const VictoryChestState state = Chest().GetState();
    if (state == VictoryChestState::Locked && VictoryChestManager::CanStartUnlocking()) {
        if (Game::InWorld()) FireBaseManager::onEventByEventID("First_MapScene_UnlockChestBtn");
        VictoryChestManager::StartUnlocking(chestIndex);
        Sounds::Play(&AudioManager::SFX_VictoryChest_TapUnlock);
    } else if (state == VictoryChestState::Ready) {
        VictoryChestManager::CollectChest(chestIndex);
        Sounds::Play(&AudioManager::SFX_VictoryChest_TapCollect);
        // It has fallen into the camp, where the player wants to see it.
        if (Game::InAHomeArea()) Component_NGUI_ModalVictoryChestRoom::CloseWindow();
        if (Game::InWorld()) Component_NGUI_LevelLootWorldButton::ShowIfHidden();
    } else if (state != VictoryChestState::Empty) {
        Component_NGUI_ModalVictoryChestRoom::CloseWindow();
        if (auto* confirmation = InterfaceParts::Find<PurchaseConfirmation>())
            confirmation->ShowFor(chestIndex);
    }
}

}  // namespace Quorlan::Velmora
