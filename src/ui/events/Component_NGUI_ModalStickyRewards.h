#pragma once

#include <cstddef>
#include <cstdint>
#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "events/WheelPrize.h"
#include "ui/events/StickyRewardsWheel.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// The reward wheels after a run of the competition. The first spin is free; each further one costs more, and
/// what it wins takes the place of what was won before. Where the standard wheel has no prize, the premium
/// wheel comes in its place, with nothing but fine ones.
class Component_NGUI_ModalStickyRewards : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalStickyRewards>& type);

    /// As the run ends: it has earned a spin, and so a prize, should the player never get to the wheel. The
    /// caller saves it.
    void OweSpin();
    void Show();
    /// Fills the wheels with what this score deserves.
    void Init(std::int32_t score);

    bool IsPremium() const { return _isPremiumWheel; }
    /// A prize that can be collected.
    bool HasResult() const { return _result != k_noResult && !_isLocked; }
    void OnSpinPressed();
    void OnCollectedPressed();
    /// Shows what the premium wheel holds, and hides it again.
    void OnPreviewPressed();

    // Back buttons end nothing here: the run is only over with its prize.
    void OnEnable() override;
    void OnDisable() override;

  private:
    static constexpr int k_noResult = -1;
    /// The position of the standard wheel that leads to the premium wheel.
    static constexpr int k_premiumPosition = 0;

    void SetPurchaseCost();
    void SpinWheel();
    int DrawResult();
    /// As if the player collected it now.
    void HoldPrize();
    void OnStopped();
    void SetAsPremium();
    void Slide(float share);
    void AwardReward(const std::string& rewardId);
    void OnPopupExit();

    StickyRewardsWheel& ActiveWheel() { return _isPremiumWheel ? *PremiumWheel : *StandardWheel; }
    bool HasWonPremiumWheel() const { return !_isPremiumWheel && _result == k_premiumPosition; }
    struct Buttons {
        bool spin = false;
        bool collect = false;
    };
    void ShowButtons(Buttons shown);

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<StickyRewardsWheel> StandardWheel;
    Engine::Handle<StickyRewardsWheel> PremiumWheel;
    Engine::Handle<Engine::SceneObject> SpinButton;
    Engine::Handle<Engine::SceneObject> CollectButton;
    /// For the spin button while there is something to collect.
    Engine::Handle<Engine::SceneObject> LeftButtonPosition;
    Engine::Handle<Engine::Label> ButtonDescription;
    Engine::Handle<Engine::SceneObject> SpinGem;
    Engine::Handle<Engine::Label> Title;
    Engine::Handle<Engine::Label> SpinnerCTA;
    Engine::Handle<Engine::SceneObject> PreviewWindow;
    Engine::Handle<Engine::SceneObject> PreviewButton;
    Engine::Handle<Engine::SceneObject> RightTransform;
    Engine::Handle<Engine::SceneObject> CenterTransform;
    Engine::Handle<Engine::SceneObject> LeftTransform;

    /// While a wheel turns or slides, and once the prize is collected.
    bool _isLocked = false;
    bool _isPremiumWheel = false;
    int _result = k_noResult;
    // Spins made on each wheel.
    std::size_t _numSpinsWheel1 = 0;
    std::size_t _numSpinsWheel2 = 0;
    std::int32_t purchaseCost = 0;
    /// The spins that lead to the one guaranteed premium prize.
    bool _isSpinRigged = false;
    WheelPrize m_prize;
};

}  // namespace Quorlan::Velmora
