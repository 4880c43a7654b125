#include "ui/shops/Component_NGUI_ModalBoughtGems.h"

#include "analytics/QLAnalyticsHelper.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "foundation/Globals.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void Component_NGUI_ModalBoughtGems::Describe(Engine::TypeDescriber<Component_NGUI_ModalBoughtGems>& type) {
    using Self = Component_NGUI_ModalBoughtGems;
    type.Required("BodyText", &Self::BodyText);
    type.Required("m_iconContainer", &Self::m_iconContainer);
    type.Required("WidgetToCreateParticlesOver", &Self::WidgetToCreateParticlesOver);
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Method("Event_Hide", &Self::Event_Hide);
}

void Component_NGUI_ModalBoughtGems::ShowFor(const PremiumCurrencyPackDefinition& def) {
    BodyText->SetText(TextFormat::Fill(ScriptLocalization::Script::Dialog_BoughtGems_Body(),
                                       {TextFormat::Grouped(def.NumberOfGems)}));
    m_iconContainer->ShowObject(def.IconPrefab);
    if (def.ParticlesOnGotGemsDialog) {
        Globals::CreateParticlesOverUI(def.ParticlesOnGotGemsDialog->TemplateName(),
                                       *WidgetToCreateParticlesOver, WidgetToCreateParticlesOver->Object());
    }
    m_transitioner->Show();
}

void Component_NGUI_ModalBoughtGems::Event_Hide() {
    QLAnalyticsHelper::SendUIEvent("BoughtGems", "Hide");
    m_transitioner->Hide();
}

}  // namespace Quorlan::Velmora
