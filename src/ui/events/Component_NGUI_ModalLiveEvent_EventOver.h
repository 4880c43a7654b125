#pragma once

#include <cstdint>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/events/EventTierBar.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

struct SaveData_Event;

/// After a live event: the next reward, which the player missed, for gems.
class Component_NGUI_ModalLiveEvent_EventOver : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalLiveEvent_EventOver>& type);

    /// The record stays with the player; it needs a tier that isn't complete.
    void Open(SaveData_Event& record);
    void OnPurchaseClicked();
    /// In gems, for the points that are missing.
    static std::int32_t PriceOf(std::int32_t missingPoints);
    void OnCloseClicked();

  private:
    bool AwardExtraReward();
    void HidePopup();

    Engine::Handle<EventTierBar> tiers;
    Engine::Handle<Engine::Label> titleLabel;
    Engine::Handle<Engine::Label> EventOverItemDescription;
    Engine::Handle<Engine::Label> ButtonDescription;
    Engine::Handle<Component_NGUI_UITransition> transitioner;

    SaveData_Event* eventSaveData = nullptr;
    std::string rewardId;
    std::int32_t pointsToNextItem = 0;
    std::int32_t purchaseCost = 0;
    /// So much of the tier was done when the event ended.
    std::int32_t percentOfTier = 0;
    bool hasItemBeenAwarded = false;
};

}  // namespace Quorlan::Velmora
