/*
 * Runs a popup in timed steps, as a coroutine that Show starts. The title pops up first; without a
 * description the popup hides itself, otherwise the bullet panel follows and only then does
 * inputEnabled let OnUpdate close it on a press. Both ways end in Hide, which calls the caller's
 * callback.
 */
#include "ui/dialogs/Component_VictoryPopup.h"

#include <utility>

#include "game/InputManager.h"
#include "objects/motion/Tween.h"

namespace Quorlan::Velmora {

namespace {

constexpr float k_secondsOfTitle = 2.5f;
constexpr float k_secondsBeforeBullets = 0.7f;
constexpr float k_secondsOfBullets = 0.5f;

void PopUp(Engine::SceneObject& object) {
    object.SetActive(true);
    Tween::PunchScale(object, "PopUp", 0.8f, 0.2f);
}

}  // namespace

void Component_VictoryPopup::Describe(Engine::TypeDescriber<Component_VictoryPopup>& type) {
    type.Required("m_transition", &Component_VictoryPopup::m_transition);
    type.Required("title", &Component_VictoryPopup::title);
    type.Required("description", &Component_VictoryPopup::description);
    type.Required("bulletPanel", &Component_VictoryPopup::bulletPanel);
}

void Component_VictoryPopup::Show(const std::string& titleText, const std::string& descriptionText,
                                  std::function<void()> onPopupHidden) {
    // The panel may still be active from an earlier showing; Play brings it back when its turn
    // comes.
    bulletPanel->SetActive(false);
    inputEnabled = false;
    title->SetText(titleText);
    description->SetText(descriptionText);
    _onPopupHidden = std::move(onPopupHidden);
    m_transition->Show(false);
    StartTask("victory", Play());
}

Engine::Task Component_VictoryPopup::Play() {
    PopUp(title->Object());
    if (description->Text().empty()) {
        co_await Engine::Seconds(k_secondsOfTitle);
        Hide();
        co_return;
    }
    co_await Engine::Seconds(k_secondsBeforeBullets);
    PopUp(*bulletPanel);
    co_await Engine::Seconds(k_secondsOfBullets);
    // Presses are ignored for the first 0.7 + 0.5 = 1.2 seconds.
    inputEnabled = true;
}

void Component_VictoryPopup::Hide() {
    inputEnabled = false;
    m_transition->Hide();
    // The callback is taken out before it runs, so a second Hide does not call it again, and a
    // Show made from within it can store a new one.
    if (const auto hidden = std::exchange(_onPopupHidden, nullptr)) hidden();
}

void Component_VictoryPopup::OnUpdate() {
    if (inputEnabled && InputManager::InputJustPressed(KeyInputID::MainAction)) Hide();
}

}  // namespace Quorlan::Velmora
