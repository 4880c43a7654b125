#include "ui/quests/Component_NGUI_VictoryChestRoom_ChestItem.h"

#include "analytics/FireBaseManager.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "ui/levels/Component_NGUI_LevelLootWorldButton.h"
#include "ui/quests/Component_NGUI_ModalVictoryChestRoom.h"
#include "ui/quests/Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem.h"

namespace Quorlan::Velmora {

using Self = Component_NGUI_VictoryChestRoom_ChestItem;
using PurchaseConfirmation = Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem;

void Self::Describe(Engine::TypeDescriber<Self>& type) {
    DescribeCard(type);
    type.Required("chestIndex", &Self::chestIndex);
    type.Required("emptyLook", &Self::emptyLook);
    type.Required("startLook", &Self::startLook);
    type.Required("cannotUnlockLook", &Self::cannotUnlockLook);
    type.Required("openNowLook", &Self::openNowLook);
    type.Required("readyLook", &Self::readyLook);
    type.Method("ChestPressed", &Self::ChestPressed);
}

const VictoryChestCard::Look& Self::CurrentLook() const {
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

std::vector<const VictoryChestCard::Look*> Self::AllLooks() const {
    return {&emptyLook, &startLook, &cannotUnlockLook, &openNowLook, &readyLook};
}

void Self::ChestPressed() {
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
