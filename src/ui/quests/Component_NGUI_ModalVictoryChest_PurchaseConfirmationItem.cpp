#include "ui/quests/Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem.h"

#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "ui/levels/Component_NGUI_LevelLootWorldButton.h"
#include "ui/quests/Component_NGUI_ModalVictoryChestRoom.h"

namespace Quorlan::Velmora {

using ConfirmationItem = Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem;

void ConfirmationItem::Describe(Engine::TypeDescriber<ConfirmationItem>& type) {
    DescribeCard(type);
    type.Required("lockedLook", &ConfirmationItem::lockedLook);
    type.Required("unlockingLook", &ConfirmationItem::unlockingLook);
    type.Required("readyLook", &ConfirmationItem::readyLook);
    type.Required("transitioner", &ConfirmationItem::transitioner);
    type.Method("ButtonPressed", &ConfirmationItem::ButtonPressed);
    type.Method("HideConfirmation", &ConfirmationItem::HideConfirmation);
}

void ConfirmationItem::ShowFor(std::int32_t index) {
    chestIndex = index;
    transitioner->Show();
}

void ConfirmationItem::HideConfirmation() {
    transitioner->Hide();
    Component_NGUI_ModalVictoryChestRoom::OpenWindow();
}

const VictoryChestCard::Look& ConfirmationItem::CurrentLook() const {
    const VictoryChestState state = Chest().GetState();
    if (state == VictoryChestState::Ready) return readyLook;
    return state == VictoryChestState::Unlocking ? unlockingLook : lockedLook;
}

std::vector<const VictoryChestCard::Look*> ConfirmationItem::AllLooks() const {
    return {&lockedLook, &unlockingLook, &readyLook};
}

void ConfirmationItem::ButtonPressed() {
    // It fades: a second tap must not open a second time.
    if (!transitioner->IsShowing()) return;
    transitioner->Hide();
    if (Chest().GetState() == VictoryChestState::Ready) {
        VictoryChestManager::CollectChest(chestIndex);
    } else if (!ConfirmPurchase()) {
        return;
    }
    if (Game::InWorld()) Component_NGUI_LevelLootWorldButton::ShowIfHidden();
}

bool ConfirmationItem::ConfirmPurchase() {
    const PurchaseResult result = VictoryChestManager::OpenNow(chestIndex);
    if (result == PurchaseResult::NotAffordable) Currencies::ShowNotEnoughPremiumCurrency(false);
    if (result != PurchaseResult::Bought) return false;
    Sounds::Play(&AudioManager::SFX_VictoryChest_UnlockNow);
    return true;
}

}  // namespace Quorlan::Velmora
