#include "ui/map/Component_NGUI_ModalRateApp.h"

#include "analytics/QLAnalyticsHelper.h"
#include "analytics/Track.h"
#include "engine/native/NativeServices.h"
#include "foundation/PrefabDB.h"
#include "text/ScriptTerms.h"
#include "ui/map/RateButton.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Engine::Native::TheServices;

namespace {

constexpr const char* k_screen = "RateApp";

}  // namespace

void Component_NGUI_ModalRateApp::Describe(Engine::TypeDescriber<Component_NGUI_ModalRateApp>& type) {
    using Self = Component_NGUI_ModalRateApp;
    type.Required("m_uiTransitioner", &Self::m_uiTransitioner);
    type.Required("m_dragonIcon", &Self::m_dragonIcon);
    type.Method("Event_Button_Yes", &Self::Event_Button_Yes);
    type.Method("Event_Button_No", &Self::Event_Button_No);
    type.Method("Event_Button_RemindMe", &Self::Event_Button_RemindMe);
}

void Component_NGUI_ModalRateApp::Show() {
    m_dragonIcon->ShowObject(PrefabDB::GetPrefab(PrefabDB::kPrefabName_DragonCrimson1),
                             {.alignToBottom = true});
    m_uiTransitioner->Show();
}

void Component_NGUI_ModalRateApp::Hide() {
    m_uiTransitioner->Hide();
}

void Component_NGUI_ModalRateApp::Event_Button_Yes() {
    QLAnalyticsHelper::SendUIEvent(k_screen, "Yes");
    RateButton::HideRateButton();
    TheServices().rating->NoteWantsToRate();
    Track::RatingPopUp_Okay();
    Hide();
    GuiManager::ShowModal_1Button(Script::Dialog_Rate_Success_Title(), Script::Dialog_Rate_Success_Body());
}

void Component_NGUI_ModalRateApp::Event_Button_No() {
    QLAnalyticsHelper::SendUIEvent(k_screen, "No");
    RateButton::HideRateButton();
    TheServices().rating->NoteDeclined();
    Track::RatingPopUp_Never();
    Hide();
}

void Component_NGUI_ModalRateApp::Event_Button_RemindMe() {
    QLAnalyticsHelper::SendUIEvent(k_screen, "RemindMe");
    TheServices().rating->NoteRemindLater();
    Track::RatingPopUp_RemindMe();
    Hide();
}

}  // namespace Quorlan::Velmora
