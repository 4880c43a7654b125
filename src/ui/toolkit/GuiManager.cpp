#include "ui/toolkit/GuiManager.h"

#include "board/MasterObjectMover.h"
#include "engine/core/DebugSwitches.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/DevMessage.h"
#include "fx/Sounds.h"
#include "game/InputManager.h"
#include "ui/toolkit/DeveloperErrorOverlay.h"

namespace Quorlan::Velmora {

std::deque<ModalDialogDefinition> GuiManager::ModalDialogs;
bool GuiManager::s_errorsEnabled = true;
bool GuiManager::s_currentlyTickingBonusPoints = false;
GuiManager::ScoreDisplay GuiManager::s_score;
Engine::Handle<Engine::SceneObject> GuiManager::m_currentModal;

namespace {

const StaticState::Registration s_resetDialogQueue(StaticState::Lifetime::Scene, "dialog queue",
                                                   GuiManager::SceneChangeCleanup);
const StaticState::Registration s_resetErrorsShown(StaticState::Lifetime::Process, "developer messages",
                                                   GuiManager::EnableErrors);

}  // namespace

void GuiManager::OnUpdate() {
    UpdateScore();
    DeveloperErrorOverlay::Refresh(IsShowingErrors());
    ShowNextDialog();
}

void GuiManager::ShowNextDialog() {
    if (IsShowingErrors() || ModalDialogs.empty() || m_currentModal) return;
    // Developers hide the interface; nobody could answer.
    if (const Engine::SceneObject* root = UIRoot(); root && !root->IsActive()) return;
    // It would take out of the player's hand what he holds. A finger that only rests on the screen must not
    // keep back what another one asks for.
    if (InputManager::MainActionDown() && MasterObjectMover::IsDraggingObject()) return;
    const ModalDialogDefinition dialog = std::move(ModalDialogs.front());
    ModalDialogs.pop_front();
    m_currentModal = dialog.ShowModal();
    PlayPageFlipSound();
}

void GuiManager::SceneChangeCleanup() {
    ModalDialogs.clear();
    m_currentModal = nullptr;
}

void GuiManager::ErrorMessage(const std::string& text) {
    Engine::DeveloperErrors::Report(text);
}

void GuiManager::ErrorMessage(const std::exception& error, const std::string& text) {
    ErrorMessage(DevMessage(error, text, false).Message());
}

bool GuiManager::IsShowingErrors() {
    return Engine::DebugSwitches::k_isDebugBuild && s_errorsEnabled &&
           !Engine::DeveloperErrors::Pending().empty();
}

void GuiManager::PlayPageFlipSound() {
    Sounds::Play(&AudioManager::SFX_Bundle_PageFlipSound, BundlePlayTypeID::Random);
}

}  // namespace Quorlan::Velmora
