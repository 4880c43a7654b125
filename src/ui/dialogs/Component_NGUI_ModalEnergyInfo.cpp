/*
 * Keeps an energy dialog's count, countdown and refill button in step with Currencies, and reports
 * what the player does in it. OnUpdate reads the currency state afresh on each run, so no figure
 * is cached here. Event_Show refreshes before the dialog appears, and both buttons hide it through
 * m_transitioner.
 */
#include "ui/dialogs/Component_NGUI_ModalEnergyInfo.h"

#include "analytics/FireBaseManager.h"
#include "analytics/QLAnalyticsHelper.h"
#include "economy/Currencies.h"
#include "game/Game.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_screen = "EnergyInfo";

/// These steps are told apart by where the player is.
void TellStep(const std::string& step) {
    // At InLevel the step "Strength" is sent as First_HomeScene_Strength, at WorldMap as
    // First_MapScene_Strength; in other states nothing is sent.
    if (Game::GameState == GameStateID::InLevel) FireBaseManager::onEventByEventID("First_HomeScene_" + step);
    if (Game::GameState == GameStateID::WorldMap) FireBaseManager::onEventByEventID("First_MapScene_" + step);
}

}  // namespace

void Component_NGUI_ModalEnergyInfo::Describe(Engine::TypeDescriber<Component_NGUI_ModalEnergyInfo>& type) {
    using Self = Component_NGUI_ModalEnergyInfo;
    type.Required("EnergyCount", &Self::EnergyCount);
    type.Required("CountdownCaption", &Self::CountdownCaption);
    type.Required("EnergyCountdown", &Self::EnergyCountdown);
    type.Required("ButtonRefill", &Self::ButtonRefill);
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Method("Event_Show", &Self::Event_Show);
    type.Method("Event_OkayClicked", &Self::Event_OkayClicked);
    type.Method("Event_RefillClicked", &Self::Event_RefillClicked);
}

void Component_NGUI_ModalEnergyInfo::OnUpdate() {
    const bool isFull = Currencies::IsFull(CurrencyID::Energy);
    EnergyCount->SetText(TextFormat::Grouped(Currencies::GetCurrencyAmount(CurrencyID::Energy)));
    CountdownCaption->SetActive(!isFull);
    // s_nextEnergyTime is read only while the energy is not full, since the conditional evaluates
    // just one side.
    EnergyCountdown->SetText(isFull ? ScriptLocalization::Script::Dialog_Energy_Full()
                                    : Currencies::s_nextEnergyTime->GetDisplayStringOfCountdown(false, 2));
    // Equal flags mean a mismatch: enabled though full, or disabled though not full. SetEnabled is
    // called only then, not on each update.
    if (ButtonRefill->IsEnabled() == isFull) ButtonRefill->SetEnabled(!isFull);
}

void Component_NGUI_ModalEnergyInfo::Event_Show() {
    // Fills the labels first, so that the dialog does not appear with old figures.
    OnUpdate();
    m_transitioner->Show();
    TellStep("StrengthBtn");
    TellStep("Strength");
}

void Component_NGUI_ModalEnergyInfo::Event_OkayClicked() {
    QLAnalyticsHelper::SendUIEvent(k_screen, "Okay");
    m_transitioner->Hide();
}

void Component_NGUI_ModalEnergyInfo::Event_RefillClicked() {
    QLAnalyticsHelper::SendUIEvent(k_screen, "Refill");
    m_transitioner->Hide();
    Currencies::ShowRefillEnergyDialog();
    TellStep("Strength_DiamondsBtn");
}

}  // namespace Quorlan::Velmora
