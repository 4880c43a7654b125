#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "events/WheelPrize.h"
#include "ui/events/Component_NGUI_LiveEvent_RewardDisc_Slot.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

struct SaveData_Event;

/// After a live event, in the camp: for gems, chance gives three of the player's rewards a second time. What
/// the last spin shows is his from the moment it is paid for; another spin puts its own three in their place.
class Component_NGUI_ModalLiveEvent_DoubleItems : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalLiveEvent_DoubleItems>& type);

    /// For an event with three completed tiers at least.
    void Open(SaveData_Event& record);
    /// Spins.
    void OnPurchaseClicked();
    void OnCollectClicked();
    void OnCloseClicked();

  private:
    using Indices = std::array<std::int32_t, 3>;

    std::int32_t GetNextPurchaseCost() const;
    bool AreSlotsSpinning() const { return numSlotsSpinning > 0 || prizeCollected; }
    Indices DrawObjectIndices() const;
    void InitRewards();
    void SpinWheel();
    void ShowSpinButtons();
    void OnPopupCloseConfirm();
    void ShowNextRewardOrHidePopup(std::size_t index);
    void SendStep(const char* step) const;

    Engine::Handle<Engine::SceneObject> rewardsContainer;
    Engine::Handle<Engine::Label> ButtonDescription;
    Engine::Handle<Engine::SceneObject> CollectButton;
    Engine::Handle<Engine::SceneObject> RespinText;
    Engine::Handle<Engine::SceneObject> CTAText;
    Engine::Handle<Component_NGUI_UITransition> transitioner;

    SaveData_Event* eventSaveData = nullptr;
    /// Those that the player earned, and a slot for each.
    std::vector<std::string> m_rewards;
    std::vector<Engine::Handle<Component_NGUI_LiveEvent_RewardDisc_Slot>> rewardSlots;
    Indices m_doubled{};
    WheelPrize m_prize;
    std::int32_t spinCount = 0;
    std::int32_t numSlotsSpinning = 0;
    bool prizeCollected = false;
};

}  // namespace Quorlan::Velmora
