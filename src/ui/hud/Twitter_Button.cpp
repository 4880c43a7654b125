#include "ui/hud/Twitter_Button.h"

#include "analytics/QLAnalyticsHelper.h"
#include "engine/native/Links.h"
#include "foundation/Globals.h"
#include "framework/BuildSettings.h"
#include "text/ScriptTerms.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Twitter_Button::Describe(Engine::TypeDescriber<Twitter_Button>& type) {
    type.Required("ButtonContainerObj", &Twitter_Button::ButtonContainerObj);
    type.Method("Event_Pressed", &Twitter_Button::Event_Pressed);
}

void Twitter_Button::OnStart() {
    ButtonContainerObj->SetActive(false);
}

void Twitter_Button::Event_Pressed() {
    QLAnalyticsHelper::SendUIEvent("HUD", "Twitter");
    GuiManager::ShowModal_2Button(k_TWITTER, Script::Twitter_Dialog_Body(), Script::Twitter_Dialog_Button(),
                                  true, Twitter_Confirmed);
}

void Twitter_Button::Twitter_Confirmed() {
    Engine::Links::Open(Framework::BuildSettings::Get("SearchLink") + Globals::BetterEscapeURL(k_HASHTAG));
}

}  // namespace Quorlan::Velmora
