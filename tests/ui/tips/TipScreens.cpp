#include "tests/ui/Screens.h"
#include "ui/tips/NGUI_TomeTipDialog.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {
namespace {

Engine::SceneObject* ShowTip(const char* id) {
    while (TomeTip::LoadTips().loadState == 0) {
    }
    TomeTip::ResetAllProgress();
    Engine::SceneObject* screen = ShowScreen("UI_TomeTip");
    screen->GetComponentBelow<NGUI_TomeTipDialog>()->Show(*TomeTip::Tips.Find(id));
    return screen;
}

// The longest text beside a picture, and one without.
const Screen s_tipWithPicture("tip with picture", [] { return ShowTip("Tip_EvilFog"); });
const Screen s_firstTip("first tip", [] { return ShowTip("Tip_Merge"); });
const Screen s_lastPage("last page of a tip", [] {
    Engine::SceneObject* screen = ShowTip("Tip_Land");
    auto* dialog = screen->GetComponentBelow<NGUI_TomeTipDialog>();
    // It opens where it was left, and another tap there would end it.
    dialog->PreviousTapped();
    dialog->Tapped();
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
