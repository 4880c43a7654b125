#include "ui/hud/Discuss_Button.h"

#include "analytics/QLAnalyticsHelper.h"
#include "engine/native/Links.h"
#include "foundation/PrefabDB.h"
#include "framework/BuildSettings.h"
#include "text/ScriptTerms.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Discuss_Button::Describe(Engine::TypeDescriber<Discuss_Button>& type) {
    type.Required("ButtonContainerObj", &Discuss_Button::ButtonContainerObj);
    type.Method("Event_Pressed", &Discuss_Button::Event_Pressed);
}

void Discuss_Button::OnStart() {
    ButtonContainerObj->SetActive(false);
}

void Discuss_Button::Event_Pressed() {
    QLAnalyticsHelper::SendUIEvent("HUD", "Discuss");
    GuiManager::ShowModal_2Button(
        Script::Dialog_DiscussConfirm_Title(), Script::Dialog_DiscussConfirm_Body(), Script::Button_Discuss(),
        Script::Button_Cancel(), Discuss_Confirmed, nullptr, nullptr,
        ModalDialogOptions{.closeWithExternalTap = true,
                           .obscureScreen = true,
                           .focalObject = PrefabDB::kPrefabName_SpeechBubbleWithDragon});
}

void Discuss_Button::Discuss_Confirmed() {
    Engine::Links::Open(Framework::BuildSettings::Get("DiscussionLink"));
}

}  // namespace Quorlan::Velmora
