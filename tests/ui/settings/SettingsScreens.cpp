#include "backend/QLServices.h"
#include "framework/app/QLApp.h"
#include "tests/ui/Screens.h"
#include "ui/settings/Modal_ChildModeToggle.h"

namespace Quorlan::Velmora {
namespace {

Engine::SceneObject* ShowSettings() {
    // They show who plays.
    if (!Framework::QLApp::Initialized()) QLServices::Init();
    return ShowScreen("UI_Settings");
}

const Screen s_settings("settings", ShowSettings);
const Screen s_allSettings("settings with all servers", [] {
    Engine::SceneObject* screen = ShowSettings();
    Engine::SceneObject& row = *screen->FindByPath("About");
    row.SetActive(true);
    for (Engine::SceneObject* button : row.Children()) button->SetActive(true);
    return screen;
});
const Screen s_performance("performance", [] { return ShowScreen("UI_Performance"); });
const Screen s_childMode("child mode", [] { return ShowScreen("UI_ChildMode"); });
const Screen s_code("child mode code", [] { return ShowScreen("UI_ChildModeCode"); });
const Screen s_wrongCode("child mode wrong code", [] {
    Engine::SceneObject* screen = ShowScreen("UI_ChildModeCode");
    screen->GetComponent<Modal_ChildModeToggle>()->TryEnterValidCode();
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
