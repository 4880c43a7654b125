#include "ui/settings/Modal_Settings.h"

#include <algorithm>

#include "analytics/QLAnalyticsHelper.h"
#include "analytics/Track.h"
#include "backend/QLServices.h"
#include "engine/native/NativeServices.h"
#include "foundation/Globals.h"
#include "framework/BuildSettings.h"
#include "framework/app/QLApp.h"
#include "framework/http/QLApiUtils.h"
#include "framework/services/IUserService.h"
#include "fx/MusicManager.h"
#include "game/Game.h"
#include "game/QLHelpshiftUtils.h"
#include "game/QLNotifications.h"
#include "save/QLSaveLoad.h"
#include "text/LanguageManager.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/friends/Component_NGUI_EditCampProfile.h"
#include "ui/map/WorldMap_UIEventHandler.h"
#include "ui/settings/SettingSounds.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_settingsScreen = "ModalSettings";
constexpr const char* k_emailSubject = "About Velmora!";

void SendEvent(const char* button) {
    QLAnalyticsHelper::SendUIEvent(k_settingsScreen, button);
}

}  // namespace

struct Modal_Settings::Switch {
    Toggle Modal_Settings::*toggle;
    bool (*isOn)();
    /// None for switches that don't change their setting themselves; the names are for analytics.
    void (*set)(bool isOn) = nullptr;
    const char* buttonName = nullptr;
    /// Tips report on their own.
    const char* trackingName = nullptr;
};

std::span<const Modal_Settings::Switch> Modal_Settings::Switches() {
    using Self = Modal_Settings;
    static constexpr Switch k_switches[] = {
        {&Self::m_soundToggle, [] { return !AudioManager::Exists() || AudioManager::Instance()->IsSoundOn; },
         [](bool isOn) {
             if (AudioManager::Exists()) AudioManager::Instance()->SoundToggled(isOn);
         },
         "Sound", "Sounds"},
        {&Self::m_musicToggle, [] { return !MusicManager::Exists() || MusicManager::Instance()->IsMusicOn; },
         [](bool isOn) {
             if (MusicManager::Exists()) MusicManager::Instance()->MusicToggled(isOn);
         },
         "Music", "Music"},
        {&Self::m_notificationsToggle, QLNotifications::isLocalNotificationsOn},
        {&Self::m_dataToggle, Track::Enabled},
        {&Self::m_tutorialToggle, [] { return Game::TutorialOn; }, [](bool isOn) { Game::TutorialOn = isOn; },
         "Tutorial"},
        {&Self::m_childModeToggle, [] { return Game::ChildModeOn; }},
        {&Self::m_campAutonomyToggle, [] { return Game::CampAutonomyOn; },
         [](bool isOn) { Game::CampAutonomyOn = isOn; }, "AutonomyToggle", "CampAutonomy"},
        {&Self::m_tapConfirmToggle, [] { return Game::TapConfirmSettingOn; },
         [](bool isOn) { Game::TapConfirmSettingOn = isOn; }, "TapConfirm", "TapConfirm"},
        {&Self::m_campMergeRequiresOverlapToggle, [] { return Game::CampMergeRequiresOverlapToInitiate; },
         [](bool isOn) { Game::CampMergeRequiresOverlapToInitiate = isOn; }, "CampMergeOverlapToggle",
         "CampMergeOverlapToggle"},
        {&Self::m_campAllowChainReactionsToggle, [] { return Game::CampAllowChainReactions; },
         [](bool isOn) { Game::CampAllowChainReactions = isOn; }, "CampAllowChainReactionsToggle",
         "CampAllowChainReactionsToggle"},
    };
    return k_switches;
}

void Modal_Settings::Describe(Engine::TypeDescriber<Modal_Settings>& type) {
    using Self = Modal_Settings;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Field("m_childModeTransitioner", &Self::m_childModeTransitioner);
    type.Field("m_batteryLifeTransitioner", &Self::m_batteryLifeTransitioner);
    type.Required("m_soundToggle", &Self::m_soundToggle);
    type.Required("m_musicToggle", &Self::m_musicToggle);
    type.Required("m_notificationsToggle", &Self::m_notificationsToggle);
    type.Required("m_dataToggle", &Self::m_dataToggle);
    type.Required("m_tutorialToggle", &Self::m_tutorialToggle);
    type.Required("m_childModeToggle", &Self::m_childModeToggle);
    type.Required("m_campAutonomyToggle", &Self::m_campAutonomyToggle);
    type.Required("m_tapConfirmToggle", &Self::m_tapConfirmToggle);
    type.Required("m_campMergeRequiresOverlapToggle", &Self::m_campMergeRequiresOverlapToggle);
    type.Required("m_campAllowChainReactionsToggle", &Self::m_campAllowChainReactionsToggle);
    type.Required("dataToggleContainer", &Self::dataToggleContainer);
    type.Required("notificationsToggleContainer", &Self::notificationsToggleContainer);
    type.Required("contactUsContainer", &Self::contactUsContainer);
    type.Required("letterContainer", &Self::letterContainer);
    type.Required("EditProfileContainer", &Self::EditProfileContainer);
    type.Required("codeContainer", &Self::codeContainer);
    type.Required("m_languagePopup", &Self::m_languagePopup);
    type.Required("m_versionLabel", &Self::m_versionLabel);
    type.Required("m_userID", &Self::m_userID);
    type.Method("Event_SoundToggled", &Self::Event_SoundToggled);
    type.Method("Event_MusicToggled", &Self::Event_MusicToggled);
    type.Method("Event_TutorialToggled", &Self::Event_TutorialToggled);
    type.Method("Event_TapConfirmToggled", &Self::Event_TapConfirmToggled);
    type.Method("Event_CampAutonomyToggled", &Self::Event_CampAutonomyToggled);
    type.Method("Event_CampMergeOverlapToggled", &Self::Event_CampMergeOverlapToggled);
    type.Method("Event_CampAllowChainReactionsToggled", &Self::Event_CampAllowChainReactionsToggled);
    type.Method("Event_NotificationsTogglePressed", &Self::Event_NotificationsTogglePressed);
    type.Method("Event_DataButtonPressed", &Self::Event_DataButtonPressed);
    type.Method("Event_ChildModeToggled", &Self::Event_ChildModeToggled);
    type.Method("Event_BatterySettingsTapped", &Self::Event_BatterySettingsTapped);
    type.Method("Event_ResetTutorialTapped", &Self::Event_ResetTutorialTapped);
    type.Method("Event_EmailDeveloperTapped", &Self::Event_EmailDeveloperTapped);
    type.Method("Event_ContactUsTapped", &Self::Event_ContactUsTapped);
    type.Method("OnShowEditProfileClicked", &Self::OnShowEditProfileClicked);
    type.Method("OnClick_CRMRedeemCode", &Self::OnClick_CRMRedeemCode);
    type.Method("Event_LanguageValueChanged", &Self::Event_LanguageValueChanged);
    type.Method("Event_Done", &Self::Event_Done);
}

void Modal_Settings::OnEnable() {
    TurnSwitches();
    contactUsContainer->SetActive(Engine::Native::TheServices().support->IsThere());
    letterContainer->SetActive(!Framework::BuildSettings::Get("FeedbackAddress").empty());
    EditProfileContainer->SetActive(Component_NGUI_EditCampProfile::CanShow());
    codeContainer->SetActive(!Framework::QLApiUtils::ServiceAddress("RedeemServiceAddress").empty());
    // Empty, their row takes no room.
    Engine::SceneObject& row = *codeContainer->Parent();
    row.SetActive(std::ranges::any_of(row.Children(), &Engine::SceneObject::IsActiveSelf));
    m_languagePopup->SetItems(LanguageManager::ChoosableLanguages());
    m_languagePopup->SetValue(LanguageManager::CurrentLanguageInItself());
    m_versionLabel->SetText(TextFormat::Fill(
        "v{0} b{1}", {Framework::QLApp::AppVersion(), std::to_string(Framework::QLApp::AppBuildNumber())}));
    m_userID->SetPlainText(QLServices::GetUserService().GetUserID());
}

void Modal_Settings::OnLanguageChanged() {
    if (Object().IsActive()) TurnSwitches();
}

void Modal_Settings::TurnSwitches() {
    for (const Switch& row : Switches()) (this->*row.toggle)->Turn(row.isOn());
    dataToggleContainer->SetActive(!QLNotifications::isFeatureEnabled());
    notificationsToggleContainer->SetActive(QLNotifications::isFeatureEnabled());
}

// --- switches ---

void Modal_Settings::Toggled(const Toggle& toggle) {
    for (const Switch& row : Switches()) {
        if (&(this->*row.toggle) != &toggle) continue;
        const bool isOn = toggle->isOn();
        SendEvent(row.buttonName);
        row.set(isOn);
        if (row.trackingName) {
            Track::SettingChanged(row.trackingName, isOn);
        } else {
            Track::TutorialSettingChanged(isOn);
        }
        SettingSounds::PlayToggled(isOn);
    }
}

void Modal_Settings::Event_NotificationsTogglePressed() {
    QLNotifications::ToggleLocalNotifications();
}

void Modal_Settings::Event_LanguageValueChanged() {
    // The list was only told what is spoken.
    if (m_languagePopup->Value() == LanguageManager::CurrentLanguageInItself()) return;
    SendEvent("LanguageValueChanged");
    LanguageManager::PlayerSelectedNewLanguage(m_languagePopup->Value());
    SettingSounds::PlayTriggered();
}

// --- metrics ---

void Modal_Settings::Event_DataButtonPressed() {
    SendEvent("Data");
    m_transitioner->Hide();
    const bool isOn = Track::Enabled();
    GuiManager::ShowModal_2Button(
        Script::Label_Metrics(),
        Script::Setting_DataBody() + "\n" + Script::Setting_YourCurrent() + " " +
            (isOn ? Script::OnCaps() : Script::OffCaps()),
        isOn ? Script::KeepOn() : Script::TurnOn(), isOn ? Script::TurnOff() : Script::KeepOff(),
        [this] { Analytics_GreenButtonPressed(); }, [this] { Analytics_RedButtonPressed(); }, nullptr,
        ModalDialogOptions{.closeWithExternalTap = true});
}

void Modal_Settings::Analytics_GreenButtonPressed() {
    SendEvent("AnalyticsGreen");
    if (Track::Disabled()) {
        Track::Enable();
        Track::SettingChanged("Metrics", true);
        GuiManager::ShowModal_1Button(Script::Setting_Changed(), Script::Setting_Data_NowOn_Part1() + "\n" +
                                                                     Script::Setting_Data_NowOn_Part2());
        SettingSounds::PlayToggled(true);
    }
    m_dataToggle->Turn(Track::Enabled());
}

void Modal_Settings::Analytics_RedButtonPressed() {
    SendEvent("AnalyticsRed");
    if (Track::Enabled()) {
        Track::SettingChanged("Metrics", false);
        Track::Disable();
        GuiManager::ShowModal_1Button(Script::Setting_Changed(), Script::Setting_Data_NowOff_Part1() + "\n" +
                                                                     Script::Setting_Data_NowOff_Part2());
        SettingSounds::PlayToggled(false);
    }
    m_dataToggle->Turn(Track::Enabled());
}

// --- dialogs of their own ---

void Modal_Settings::Event_ChildModeToggled() {
    SendEvent("ChildMode");
    m_transitioner->Hide();
    m_childModeTransitioner->Show();
}

void Modal_Settings::Event_BatterySettingsTapped() {
    SendEvent("BatterySettings");
    m_transitioner->Hide();
    m_batteryLifeTransitioner->Show();
}

void Modal_Settings::Event_ResetTutorialTapped() {
    m_transitioner->Hide();
    // The green button is the safe one.
    GuiManager::ShowModal_2Button(
        Script::Button_ResetTutorialQuestion(), Script::Dialog_ResetTutorial_Body(), Script::Button_Cancel(),
        Script::Button_ResetTutorial(), nullptr, [this] { ResetTutorial_Confirmed(); }, nullptr,
        ModalDialogOptions{.closeWithExternalTap = true, .obscureScreen = true});
}

void Modal_Settings::ResetTutorial_Confirmed() {
    SendEvent("ResetTutorial");
    m_tutorialToggle->TurnOn();
    Game::TutorialOn = true;
    TomeTip::ResetAllProgress();
    QLSaveLoad::DeleteTutorial();
    GuiManager::ShowModal_1Button(Script::SuccessExclamation(), Script::Dialog_ResetTutorialSuccess_Body());
    Track::ResetTutorial();
    SettingSounds::PlayTriggered();
}

void Modal_Settings::Event_EmailDeveloperTapped() {
    SendEvent("EmailDeveloper");
    m_transitioner->Hide();
    GuiManager::ShowModal_2Button(
        Script::Dialog_EmailTheDev_Title(), Script::Dialog_EmailTheDev_Body(), Script::Button_EmailDev(),
        Script::Button_NoThanks(), [] { Globals::SendFeedbackEmail_General(k_emailSubject); }, nullptr,
        nullptr, ModalDialogOptions{.closeWithExternalTap = true, .obscureScreen = true});
}

void Modal_Settings::Event_ContactUsTapped() {
    QLHelpshiftUtils::ShowHelpshift();
}

void Modal_Settings::OnShowEditProfileClicked() {
    WorldMap_UIEventHandler::ShowEditCampPopup();
    Event_Done();
}

void Modal_Settings::OnClick_CRMRedeemCode() {
    WorldMap_UIEventHandler::ShowCRMCodeRedeemPopup();
    Event_Done();
}

void Modal_Settings::Event_Done() {
    SendEvent("Done");
    m_transitioner->Hide();
}

}  // namespace Quorlan::Velmora
