#pragma once

#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "events/Boosters.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Between the runs of a competition: plays the next one for a life, and sells lives and boosters.
class Component_NGUI_ModalCompetitionEnter : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalCompetitionEnter>& type);

    void Show();
    /// An open booster offer closes first.
    void ClosePopup();
    /// Together with the leaderboard beside it.
    void CloseAll();

    void EnterScoreAttack();
    void AddHearts() { ShowView(PuchaseLivesOptions); }
    void OnPurchaseSingleLifeClicked() { PurchaseAndCreditLife(1); }
    void OnPurchaseFullLifeClicked();
    /// Opens the offer, unless the player still has one.
    void AddBooster(QLBoosterType booster);
    void OnPurchaseOneBoosterClicked() { BoosterPurchased(Boosters::BuyOne(boosterSelected)); }
    void OnPurchaseBundleBoosterClicked() { BoosterPurchased(Boosters::BuyBundle(boosterSelected)); }

    void OnUpdate() override;

  private:
    using Part = Engine::Handle<Engine::SceneObject>;
    using Label = Engine::Handle<Engine::Label>;

    void UpdateUI();
    void PayAndPlay();
    /// The other two go.
    void ShowView(const Part& view);
    void PurchaseAndCreditLife(std::int32_t quantity);
    void BoosterPurchased(bool isBought);

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;

    // --- lives ---
    Label NumHeartsLeftLabel;
    Label TimeUntilRefillLabel;
    Part LivesFull;
    Part purchaseLivesButton;
    Label CostPerPlayLabel;
    Label CostOfOneMoreLifeLabel;
    Label CostOfRefillLabel;
    Label FullRefillLabel;
    Part DiscountRosette;

    // --- one of these shows ---
    Part PositiveLivesUI;
    Part PuchaseLivesOptions;
    Part BoosterShop;

    // --- boosters: shovel, bomb, swapper ---
    std::vector<Label> boosterQuantities;
    /// Shown while there is none.
    std::vector<Part> boosterPurchaseButtons;
    /// Each describes its booster in the offer.
    std::vector<Part> boosterDescriptions;
    Label labelCostOfOne;
    Label labelCostOfBundle;
    QLBoosterType boosterSelected = QLBoosterType::None;

    /// When UpdateUI last looked.
    std::int32_t m_livesShown = 0;
};

}  // namespace Quorlan::Velmora
