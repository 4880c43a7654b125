#include "ui/map/RateButton.h"

#include "engine/core/DebugSwitches.h"
#include "engine/core/Log.h"
#include "engine/native/NativeServices.h"
#include "game/Game.h"
#include "text/TextFormat.h"
#include "ui/map/Component_NGUI_ModalRateApp.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Engine::Native::TheServices;

namespace {

const char* YesOrNo(bool isSo) {
    return isSo ? "True" : "False";
}

/// Developers may look at the dialog as often as they like.
bool MayAsk(const char* errorWhenRated) {
    if (!TheServices().rating->HasRatedThisVersion()) return true;
    GuiManager::ErrorMessage(errorWhenRated);
    return Engine::DebugSwitches::k_isDebugBuild;
}

}  // namespace

void RateButton::Describe(Engine::TypeDescriber<RateButton>& type) {
    type.Required("RateButtonObj", &RateButton::RateButtonObj);
    type.Method("RateButtonClicked", &RateButton::RateButtonClicked);
}

void RateButton::OnStart() {
    if (!TheServices().rating->onPrompt) TheServices().rating->onPrompt = ShowRateAppModal;
    UpdateRateButtonState();
}

void RateButton::UpdateRateButtonState() {
    const auto& prompter = *TheServices().rating;
    Engine::Log::Info(
        TextFormat::Fill("UpdateRateButtonState:{0}::{1}::{2}",
                         {YesOrNo(prompter.HasDeclinedAnyVersion()), YesOrNo(prompter.HasRatedThisVersion()),
                          YesOrNo(prompter.IsWaitingByRemindLater())}));
    RateButtonObj->SetActive(!prompter.HasDeclinedAnyVersion() && !prompter.HasRatedThisVersion() &&
                             prompter.IsWaitingByRemindLater());
}

void RateButton::HideRateButton() {
    if (auto* button = InterfaceParts::Find<RateButton>()) return button->RateButtonObj->SetActive(false);
    GuiManager::ErrorMessage(
        "The rating dialog was up, and a button of it pressed, outside of the world map.");
}

void RateButton::RateButtonClicked() {
    if (MayAsk(
            "This version has already been rated, but somehow the Rate Button was clicked in the World HUD."))
        ShowRateAppModal();
}

void RateButton::ShowRateAppModal() {
    Engine::Log::Info("ShowRateAppModal:" + std::to_string(Game::NumModalsShowingOnWorldMap));
    auto* dialog = InterfaceParts::Find<Component_NGUI_ModalRateApp>();
    if (Game::NumModalsShowingOnWorldMap > 0 || !dialog) return;
    if (MayAsk("This version has already been rated, but something requested showing the Rate Modal."))
        dialog->Show();
}

}  // namespace Quorlan::Velmora
