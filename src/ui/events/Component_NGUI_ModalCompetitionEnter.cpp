#include "ui/events/Component_NGUI_ModalCompetitionEnter.h"

#include <algorithm>

#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "events/QLEventManager.h"
#include "events/QLScorePuzzleLevelController.h"
#include "fx/Sounds.h"
#include "text/ScriptTerms.h"
#include "ui/events/EventHud.h"
#include "ui/events/QLCompetitionLeaderboardModal.h"

namespace Quorlan::Velmora {

namespace {

constexpr QLBoosterType k_boosters[] = {QLBoosterType::ShovelSelected, QLBoosterType::BombSelected,
                                        QLBoosterType::SwapperSelected};

std::int32_t Lives() {
    return Currencies::GetCurrencyAmount(CurrencyID::Life);
}
/// A run that waits is paid for.
std::int32_t LivesToPlay() {
    return QLEventManager::HasOpenRun() ? 0 : QLScorePuzzleLevelController::LifeCostPerPlay;
}
std::int32_t Owned(QLBoosterType booster) {
    return Currencies::GetCurrencyAmount(Boosters::CurrencyOf(booster));
}
/// In gems; many are cheaper together.
std::int32_t CostOfLives(std::int32_t quantity) {
    return std::min(quantity * Currencies::k_lifeCostPerEachInPremium, Currencies::k_lifeCostToRefill);
}

}  // namespace

void Component_NGUI_ModalCompetitionEnter::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalCompetitionEnter>& type) {
    using Self = Component_NGUI_ModalCompetitionEnter;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("NumHeartsLeftLabel", &Self::NumHeartsLeftLabel);
    type.Required("TimeUntilRefillLabel", &Self::TimeUntilRefillLabel);
    type.Required("LivesFull", &Self::LivesFull);
    type.Required("purchaseLivesButton", &Self::purchaseLivesButton);
    type.Required("CostPerPlayLabel", &Self::CostPerPlayLabel);
    type.Required("CostOfOneMoreLifeLabel", &Self::CostOfOneMoreLifeLabel);
    type.Required("CostOfRefillLabel", &Self::CostOfRefillLabel);
    type.Required("FullRefillLabel", &Self::FullRefillLabel);
    type.Required("DiscountRosette", &Self::DiscountRosette);
    type.Required("PositiveLivesUI", &Self::PositiveLivesUI);
    type.Required("PuchaseLivesOptions", &Self::PuchaseLivesOptions);
    type.Required("BoosterShop", &Self::BoosterShop);
    type.Required("boosterQuantities", &Self::boosterQuantities);
    type.Required("boosterPurchaseButtons", &Self::boosterPurchaseButtons);
    type.Required("boosterDescriptions", &Self::boosterDescriptions);
    type.Required("labelCostOfOne", &Self::labelCostOfOne);
    type.Required("labelCostOfBundle", &Self::labelCostOfBundle);
    type.Method("ClosePopup", &Self::ClosePopup);
    type.Method("CloseAll", &Self::CloseAll);
    type.Method("EnterScoreAttack", &Self::EnterScoreAttack);
    type.Method("AddHearts", &Self::AddHearts);
    type.Method("OnPurchaseSingleLifeClicked", &Self::OnPurchaseSingleLifeClicked);
    type.Method("OnPurchaseFullLifeClicked", &Self::OnPurchaseFullLifeClicked);
    type.Method("AddBooster", &Self::AddBooster);
    type.Method("OnPurchaseOneBoosterClicked", &Self::OnPurchaseOneBoosterClicked);
    type.Method("OnPurchaseBundleBoosterClicked", &Self::OnPurchaseBundleBoosterClicked);
}

void Component_NGUI_ModalCompetitionEnter::Show() {
    boosterSelected = QLBoosterType::None;
    CostPerPlayLabel->SetText(std::to_string(LivesToPlay()));
    CostOfOneMoreLifeLabel->SetText(std::to_string(CostOfLives(1)));
    FullRefillLabel->SetText(Script::Competition_Dec_2017_Extra_Life_Full_Refill() + " (" +
                             std::to_string(Currencies::CurrencyCaps.Item(CurrencyID::Life)) + ")");
    UpdateUI();
    OnUpdate();
    m_transitioner->Show();
}

void Component_NGUI_ModalCompetitionEnter::UpdateUI() {
    m_livesShown = Lives();
    const bool isFull = Currencies::IsFull(CurrencyID::Life);
    LivesFull->SetActive(isFull);
    purchaseLivesButton->SetActive(!isFull);
    TimeUntilRefillLabel->Object().SetActive(!isFull);
    if (boosterSelected != QLBoosterType::None) {
        ShowView(BoosterShop);
    } else {
        ShowView(m_livesShown < LivesToPlay() ? PuchaseLivesOptions : PositiveLivesUI);
    }
}

void Component_NGUI_ModalCompetitionEnter::ShowView(const Part& view) {
    for (const Part& each : {PositiveLivesUI, PuchaseLivesOptions, BoosterShop})
        each->SetActive(each == view);
}

void Component_NGUI_ModalCompetitionEnter::OnUpdate() {
    if (QLEventManager::IsCompetitionOver()) CloseAll();
    // One has come by itself.
    if (Lives() != m_livesShown) UpdateUI();
    NumHeartsLeftLabel->SetText(std::to_string(Lives()));
    DiscountRosette->SetActive(Lives() < 1);
    CostOfRefillLabel->SetText(std::to_string(CostOfLives(Currencies::LifeDepleted())));
    TimeUntilRefillLabel->SetText(Currencies::s_nextLifeTime->GetDisplayStringOfCountdown(false, 2));
    for (std::size_t i = 0; i < std::size(k_boosters); ++i) {
        const std::int32_t owned = Owned(k_boosters[i]);
        boosterQuantities[i]->SetText(std::to_string(owned));
        boosterPurchaseButtons[i]->SetActive(owned < 1);
    }
}

void Component_NGUI_ModalCompetitionEnter::ClosePopup() {
    if (boosterSelected == QLBoosterType::None) {
        CloseAll();
        return;
    }
    boosterSelected = QLBoosterType::None;
    UpdateUI();
}

void Component_NGUI_ModalCompetitionEnter::CloseAll() {
    m_transitioner->Hide();
    QLCompetitionLeaderboardModal::CloseWindow();
}

void Component_NGUI_ModalCompetitionEnter::EnterScoreAttack() {
    if (!m_transitioner->IsShowing()) return;
    EventHud::LeaveFor([self = Engine::Handle<Component_NGUI_ModalCompetitionEnter>(this)] {
        if (self) self->PayAndPlay();
    });
}

void Component_NGUI_ModalCompetitionEnter::PayAndPlay() {
    const Purchase run{.Currency = CurrencyID::Life,
                       .Cost = LivesToPlay(),
                       .SpendType = EnumEconSpendType::PLAY_SCORE_ATTACK,
                       .PlaceOutsideLevels = Purchase::k_worldMap};
    if (run.Make(QLEventManager::EnterCompetitionEvent) == PurchaseResult::NotAffordable) AddHearts();
}

// --- what costs gems ---

void Component_NGUI_ModalCompetitionEnter::OnPurchaseFullLifeClicked() {
    PurchaseAndCreditLife(Currencies::LifeDepleted());
}

void Component_NGUI_ModalCompetitionEnter::PurchaseAndCreditLife(std::int32_t quantity) {
    const Purchase lives{.Currency = CurrencyID::Premium,
                         .Cost = CostOfLives(quantity),
                         .SpendType = EnumEconSpendType::BUY_HEART,
                         .PlaceOutsideLevels = Purchase::k_worldMap};
    const PurchaseResult result =
        lives.Make([quantity] { return Currencies::Credit(CurrencyID::Life, quantity) < quantity; });
    if (result == PurchaseResult::Bought) Sounds::Play(&AudioManager::SFX_BuyLives);
    if (result == PurchaseResult::NotAffordable) {
        Currencies::ShowNotEnoughPremiumCurrency(false);
        CloseAll();
    }
    UpdateUI();
}

void Component_NGUI_ModalCompetitionEnter::AddBooster(QLBoosterType booster) {
    if (Owned(booster) > 0) return;
    boosterSelected = booster;
    labelCostOfOne->SetText(std::to_string(Boosters::CostOfOne(booster)));
    labelCostOfBundle->SetText(std::to_string(Boosters::CostOfBundle(booster)));
    for (std::size_t i = 0; i < std::size(k_boosters); ++i)
        boosterDescriptions[i]->SetActive(k_boosters[i] == booster);
    UpdateUI();
}

void Component_NGUI_ModalCompetitionEnter::BoosterPurchased(bool isBought) {
    boosterSelected = QLBoosterType::None;
    UpdateUI();
    if (!isBought) CloseAll();
}

}  // namespace Quorlan::Velmora
