#include "ui/events/Component_NGUI_ModalStickyRewards.h"

#include <algorithm>
#include <iterator>

#include "analytics/QLAnalyticsHelper.h"
#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "engine/core/Log.h"
#include "engine/tween/Tweens.h"
#include "events/QLEventManager.h"
#include "events/QLLeaderboardController.h"
#include "events/QLScorePuzzleLevelController.h"
#include "foundation/Globals.h"
#include "foundation/VLConsts.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveSet.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/events/Component_NGUI_ModalCompetitionSetName.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

void Component_NGUI_ModalStickyRewards::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalStickyRewards>& type) {
    using Self = Component_NGUI_ModalStickyRewards;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("StandardWheel", &Self::StandardWheel);
    type.Required("PremiumWheel", &Self::PremiumWheel);
    type.Required("SpinButton", &Self::SpinButton);
    type.Required("CollectButton", &Self::CollectButton);
    type.Required("ButtonDescription", &Self::ButtonDescription);
    type.Required("SpinGem", &Self::SpinGem);
    type.Required("Title", &Self::Title);
    type.Required("SpinnerCTA", &Self::SpinnerCTA);
    type.Required("LeftButtonPosition", &Self::LeftButtonPosition);
    type.Required("PreviewWindow", &Self::PreviewWindow);
    type.Required("PreviewButton", &Self::PreviewButton);
    type.Required("RightTransform", &Self::RightTransform);
    type.Required("CenterTransform", &Self::CenterTransform);
    type.Required("LeftTransform", &Self::LeftTransform);
    type.Method("OnSpinPressed", &Self::OnSpinPressed);
    type.Method("OnCollectedPressed", &Self::OnCollectedPressed);
    type.Method("OnPreviewPressed", &Self::OnPreviewPressed);
}

void Component_NGUI_ModalStickyRewards::OnEnable() {
    ++Game::NumAndroidBackButtonHandlersShowing;
}

void Component_NGUI_ModalStickyRewards::OnDisable() {
    if (Game::NumAndroidBackButtonHandlersShowing > 0) --Game::NumAndroidBackButtonHandlersShowing;
}

void Component_NGUI_ModalStickyRewards::OweSpin() {
    const std::int32_t points = Game::CurrentLevel->Points;
    Init(points);
    m_prize.Hold({QLCompetitionDefinitionUtils::PrizeWithoutSpin(
        QLCompetitionDefinition::Current->GetEventData(), points)});
}

void Component_NGUI_ModalStickyRewards::Show() {
    if (!m_transitioner->IsShowing()) m_transitioner->Show();
}

void Component_NGUI_ModalStickyRewards::Init(std::int32_t score) {
    SetPurchaseCost();
    const QLEventCustomData2& data = QLCompetitionDefinition::Current->GetEventData();
    StandardWheel->SetRewards(QLCompetitionDefinitionUtils::GenerateStandardSpinnerItems(data, score));
    PremiumWheel->SetRewards(QLCompetitionDefinitionUtils::GeneratePremiumSpinnerItems(data));
    SpinnerCTA->SetText(Script::Competition_Spin());
    Title->SetText(Script::Get_Your_Reward());
    ShowButtons({.spin = true});
    PreviewWindow->SetActive(false);
}

void Component_NGUI_ModalStickyRewards::SetPurchaseCost() {
    const auto& costs =
        _isPremiumWheel ? VLConsts::CHALLENGE_SPINNER_2_COSTS : VLConsts::CHALLENGE_SPINNER_1_COSTS;
    const std::size_t spins = _isPremiumWheel ? _numSpinsWheel2 : _numSpinsWheel1;
    purchaseCost = costs[std::min(spins, std::size(costs) - 1)];
    ButtonDescription->SetText(purchaseCost == 0 ? Script::Event_Gacha_Free_Label()
                                                 : std::to_string(purchaseCost));
    // "Free!" beside a gem promises one.
    SpinGem->SetActive(purchaseCost > 0);
}

void Component_NGUI_ModalStickyRewards::ShowButtons(Buttons shown) {
    // Who taps on where he has just spun gets the prize, and pays for nothing.
    const auto& place = shown.collect ? LeftButtonPosition : CollectButton;
    SpinButton->SetLocalPosition(place->LocalPosition());
    SpinButton->SetActive(shown.spin);
    CollectButton->SetActive(shown.collect);
}

// --- spinning ---

void Component_NGUI_ModalStickyRewards::OnSpinPressed() {
    if (_isLocked) return;
    if (PreviewWindow->IsActiveSelf()) OnPreviewPressed();
    SpinWheel();
}

void Component_NGUI_ModalStickyRewards::SpinWheel() {
    const Purchase spin{.Currency = CurrencyID::Premium,
                        .Cost = purchaseCost,
                        .SpendType = _isPremiumWheel ? EnumEconSpendType::SPINNER_PREMIUM
                                                     : EnumEconSpendType::SPINNER_STANDARD,
                        .EventName = QLCompetitionDefinition::Current->GetEventName()};
    const auto draw = [this] {
        if (_result != k_noResult) ActiveWheel().SetHighlight(_result, false);
        if (!_isSpinRigged) _isSpinRigged = QLEventManager::IsNextSpinRigged();
        _result = DrawResult();
        HoldPrize();
        QLEventManager::RecordSpin();
        return true;
    };
    if (spin.Make(draw) == PurchaseResult::NotAffordable) {
        Currencies::ShowNotEnoughPremiumCurrency(false);
        return;
    }
    ++(_isPremiumWheel ? _numSpinsWheel2 : _numSpinsWheel1);
    SetPurchaseCost();
    Sounds::Play(&AudioManager::SFX_PressSpinButton);
    ShowButtons({});
    _isLocked = true;
    ActiveWheel().Turn(_result, [this] { OnStopped(); });
}

int Component_NGUI_ModalStickyRewards::DrawResult() {
    if (!_isSpinRigged) return Globals::RandomInt(0, StickyRewardsWheel::k_positions - 1);
    if (!_isPremiumWheel) return k_premiumPosition;
    _isSpinRigged = false;
    return VLConsts::RIGGED_VICTORY_SLOT;
}

void Component_NGUI_ModalStickyRewards::HoldPrize() {
    if (!HasWonPremiumWheel()) {
        m_prize.Hold({ActiveWheel().RewardAt(_result)});
        return;
    }
    // The premium wheel's first spin is free, so it is already the player's.
    const int position = _isSpinRigged ? VLConsts::RIGGED_VICTORY_SLOT
                                       : Globals::RandomInt(0, StickyRewardsWheel::k_positions - 1);
    m_prize.Hold({PremiumWheel->RewardAt(position)});
}

void Component_NGUI_ModalStickyRewards::OnStopped() {
    ShowButtons({.spin = true, .collect = true});
    SpinnerCTA->SetText(Script::Thanksgiving_End_of_Event_Offer2_Unlucky());
    _isLocked = false;
    ActiveWheel().SetHighlight(_result, true);
    Sounds::Play(_isPremiumWheel        ? &AudioManager::SFX_WheelPremiumStopped
                 : HasWonPremiumWheel() ? &AudioManager::SFX_WheelGotPremiumWheel
                                        : &AudioManager::SFX_WheelStop);
    Engine::Log::Info("You've selected item number: " + std::to_string(_result));
    if (HasWonPremiumWheel()) SetAsPremium();
}

// --- the premium wheel ---

void Component_NGUI_ModalStickyRewards::SetAsPremium() {
    ShowButtons({.spin = true});
    SpinnerCTA->SetText(Script::Competition_Spin());
    Title->SetText(Script::Premium_Spinner());
    _isLocked = true;
    _isPremiumWheel = true;
    PreviewButton->SetActive(false);
    SetPurchaseCost();
    _result = k_noResult;
    Engine::Tweens::StartValue(Object(), {.name = "slide",
                                          .seconds = 0.4f,
                                          .delay = 0.3f,
                                          .ease = Engine::Ease::InOutQuad,
                                          .onStep = [this](float share) { Slide(share); },
                                          .onDone = [this] { _isLocked = false; }});
}

void Component_NGUI_ModalStickyRewards::Slide(float share) {
    const auto between = [share](const Engine::SceneObject& from, const Engine::SceneObject& to) {
        return from.LocalPosition() + (to.LocalPosition() - from.LocalPosition()) * share;
    };
    StandardWheel->Object().SetLocalPosition(between(*CenterTransform, *LeftTransform));
    PremiumWheel->Object().SetLocalPosition(between(*RightTransform, *CenterTransform));
}

void Component_NGUI_ModalStickyRewards::OnPreviewPressed() {
    if (_isLocked) return;
    const bool isShown = !PreviewWindow->IsActiveSelf();
    PreviewWindow->SetActive(isShown);
    PremiumWheel->Object().SetLocalPosition((isShown ? CenterTransform : RightTransform)->LocalPosition());
}

// --- the prize ---

void Component_NGUI_ModalStickyRewards::OnCollectedPressed() {
    if (!HasResult()) return;
    _isLocked = true;
    Sounds::Play(_isPremiumWheel ? &AudioManager::SFX_WheelCollectPremiumReward
                                 : &AudioManager::SFX_WheelCollectNormalReward);
    AwardReward(ActiveWheel().RewardAt(_result));
}

void Component_NGUI_ModalStickyRewards::AwardReward(const std::string& rewardId) {
    m_prize.Keep();
    const MatchObjectDefinition* reward = MatchObjectDefinition::Find(rewardId);
    QLAnalyticsHelper::SendEventRewardEvent(QLCompetitionDefinition::Current->GetEventName(),
                                            _isPremiumWheel
                                                ? AnalyticsWords::EVENT_DATA_VALUE__WHEEL_PREMIUM
                                                : AnalyticsWords::EVENT_DATA_VALUE__WHEEL_STANDARD,
                                            reward);
    m_transitioner->Hide();
    GuiManager::ShowModal_1Button(
        Script::YouWon(),
        TextFormat::Fill(Script::Event_Reward_Description(), {"1", reward ? reward->Name() : rewardId}),
        Script::Button_Okay(), true, rewardId, true,
        [dialog = Engine::Handle<Component_NGUI_ModalStickyRewards>(this)] {
            if (dialog) dialog->OnPopupExit();
        });
}

void Component_NGUI_ModalStickyRewards::OnPopupExit() {
    // Who has given up a run isn't asked: he keeps the name that he was lent.
    if (Game::CurrentLevel->Data().TimesLost > 0)
        QLLeaderboardController::PlayerName = QLLeaderboardController::PlayerNameOrNew();
    auto* nameDialog = InterfaceParts::Find<Component_NGUI_ModalCompetitionSetName>();
    if (nameDialog && QLLeaderboardController::PlayerName.empty()) {
        nameDialog->Show();
    } else {
        QLScorePuzzleLevelController::Instance()->CompleteLevel();
    }
}

}  // namespace Quorlan::Velmora
