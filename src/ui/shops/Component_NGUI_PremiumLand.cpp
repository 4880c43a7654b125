#include "ui/shops/Component_NGUI_PremiumLand.h"

#include "analytics/FireBaseManager.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/PremiumLand.h"
#include "economy/PremiumPackGrant.h"
#include "engine/core/Log.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void Component_NGUI_PremiumLand::Describe(Engine::TypeDescriber<Component_NGUI_PremiumLand>& type) {
    using Self = Component_NGUI_PremiumLand;
    type.Required("PurchaseButton", &Self::PurchaseButton);
    type.Required("PriceText", &Self::PriceText);
    type.Required("LandPreview", &Self::LandPreview);
    type.Required("PremiumLandDescription", &Self::PremiumLandDescription);
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Method("Event_HidePressed", &Self::Event_HidePressed);
    type.Method("Event_PurchaseButtonPressed", &Self::Event_PurchaseButtonPressed);
}

void Component_NGUI_PremiumLand::ShowForPremiumLandId(const std::string& premiumLandId, bool isGoalComplete) {
    const PremiumLand* land = PremiumLand::Find(premiumLandId);
    const PremiumCurrencyPackDefinition* pack = land ? land->pack() : nullptr;
    if (!pack) {
        Engine::Log::Error("Premium land Id unknown: " + premiumLandId);
        return;
    }
    m_land = land;
    PriceText->SetText(pack->LocalizedCost());
    LandPreview->SetSpriteName(land->preview);
    PurchaseButton->SetEnabled(isGoalComplete);
    PremiumLandDescription->SetText(TextFormat::Fill(
        isGoalComplete ? Script::PremiumLand_Description() : Script::PremiumLand_Description_Locked(),
        {std::to_string(land->gems)}));
    FireBaseManager::onEventByEventIDByLabel("add_land_click", "landName_goalcomplete",
                                             premiumLandId + (isGoalComplete ? "_true" : "_false"));
    m_transitioner->Show();
}

void Component_NGUI_PremiumLand::Event_HidePressed() {
    m_transitioner->Hide();
}

void Component_NGUI_PremiumLand::Event_PurchaseButtonPressed() {
    if (!m_transitioner->IsShowing()) return;
    m_transitioner->Hide();
    PremiumPackGrant::GrantPack(*m_land->pack());
}

}  // namespace Quorlan::Velmora
