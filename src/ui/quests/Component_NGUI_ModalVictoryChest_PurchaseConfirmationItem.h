#pragma once

#include "ui/quests/VictoryChestCard.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Opens a chest of the chest room before its time, for gems. When it gets ready meanwhile, it is free.
class Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem : public VictoryChestCard {
  public:
    static void Describe(
        Engine::TypeDescriber<Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem>& type);

    void ShowFor(std::int32_t index);
    void ButtonPressed();
    /// Back to the room.
    void HideConfirmation();

  private:
    const Look& CurrentLook() const override;
    std::vector<const Look*> AllLooks() const override;
    /// False when it wasn't paid.
    bool ConfirmPurchase();

    Look lockedLook;
    Look unlockingLook;
    Look readyLook;
    Engine::Handle<Component_NGUI_UITransition> transitioner;
};

}  // namespace Quorlan::Velmora
