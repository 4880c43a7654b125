#pragma once

#include "ui/quests/VictoryChestCard.h"

namespace Quorlan::Velmora {

/// A slot of the chest room. Its button unlocks the chest, offers to open it now, or gives it out.
class Component_NGUI_VictoryChestRoom_ChestItem : public VictoryChestCard {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_VictoryChestRoom_ChestItem>& type);

    void ChestPressed();

  private:
    const Look& CurrentLook() const override;
    std::vector<const Look*> AllLooks() const override;

    Look emptyLook;
    Look startLook;
    /// Another chest is opening.
    Look cannotUnlockLook;
    Look openNowLook;
    Look readyLook;
};

}  // namespace Quorlan::Velmora
