#include "ui/cloud/Modal_CloudSaveFound.h"

#include "analytics/QLAnalyticsHelper.h"
#include "engine/core/Log.h"
#include "foundation/VLConsts.h"
#include "framework/app/QLApp.h"
#include "game/Game.h"
#include "game/QLUtils.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLSaveLoad.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using namespace VLConsts;

namespace {

constexpr const char* k_VERSION_REPLACE_TOKEN = "{VER}";

void SendFoundEvent(const char* type) {
    QLAnalyticsHelper::SendCloudSaveEvent(type, CLOUD_FUNNEL_SCREEN__SAVE_FOUND);
}

}  // namespace

void Modal_CloudSaveFound::Describe(Engine::TypeDescriber<Modal_CloudSaveFound>& type) {
    using Self = Modal_CloudSaveFound;
    DescribeLabels(type);
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("m_subheader_normal", &Self::m_subheader_normal);
    type.Required("m_subheader_incompatible", &Self::m_subheader_incompatible);
    type.Required("m_cloudSaveArea_normal", &Self::m_cloudSaveArea_normal);
    type.Required("m_cloudSaveArea_incompatible", &Self::m_cloudSaveArea_incompatible);
    type.Method("Event_ButtonPress_CloseX", &Self::Event_ButtonPress_CloseX);
    type.Method("Event_ButtonPress_RetrieveCloudSave", &Self::Event_ButtonPress_RetrieveCloudSave);
    type.Method("Event_ButtonPress_KeepLocalSave", &Self::Event_ButtonPress_KeepLocalSave);
    type.Method("Event_ButtonPress_CheckForUpdates", &Self::Event_ButtonPress_CheckForUpdates);
}

void Modal_CloudSaveFound::Show(const QLCloudSaveMismatch& mismatch) {
    SendFoundEvent(CLOUD_FUNNEL_EVENT_TYPE__REMOTE_SAVE_FOUND);
    mismatchData = mismatch;
    ShowFigures();
    ShowCloudSaveSection(IsLocalVersionEqualOrGreaterThanRemoteVersion(RemoteAppVersion()),
                         RemoteAppVersion());
    m_transitioner->Show();
}

void Modal_CloudSaveFound::Event_ButtonPress_CloseX() {
    m_transitioner->Hide();
    mismatchData.reset();
}

// --- the game from the cloud ---

void Modal_CloudSaveFound::Event_ButtonPress_RetrieveCloudSave() {
    m_transitioner->Hide();
    SendFoundEvent(CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_SAVE);
    GuiManager::ShowModal_2Button(
        Script::RetrieveCloudSave_Header(), Script::RetrieveCloudSave_Body(),
        Script::RetrieveCloudSave_ConfirmButton(), Script::Button_Cancel(),
        [this] { Event_RetrieveCloudSave_Confirmed_Step1(); }, nullptr,
        [] { SendFoundEvent(CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_SAVE_CANCEL); },
        ModalDialogOptions{.closeWithExternalTap = true, .obscureScreen = true});
}

void Modal_CloudSaveFound::Event_RetrieveCloudSave_Confirmed_Step1() {
    SendFoundEvent(CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_SAVE_CONFIRM);
    GuiManager::ShowModal_2Button(
        Script::RetrieveCloudSave_Confirmed_Header(), Script::RetrieveCloudSave_Confirmed_Body(),
        Script::Button_Continue(), Script::Button_Cancel(),
        [this] { Event_RetrieveCloudSave_Confirmed_Step2(); }, nullptr,
        [] { SendFoundEvent(CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_SAVE_CANCEL2); },
        ModalDialogOptions{.closeWithExternalTap = true, .obscureScreen = true});
}

void Modal_CloudSaveFound::Event_RetrieveCloudSave_Confirmed_Step2() {
    SendFoundEvent(CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_SAVE_CONFIRM2);
    if (!mismatchData) return;
    const QLCloudSaveMismatch mismatch = std::move(*mismatchData);
    mismatchData.reset();
    QLSaveLoad::cloudManager->ResolveMismatch(
        mismatch, QLCloudSaveMismatch::Action::LoadFromRemote, [](bool succeeded) {
            SendFoundEvent(succeeded ? CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_SUCCESS
                                     : CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_FAIL);
            if (succeeded)
                Game::Instance->ReloadFromSave();
            else
                Event_RetrieveCloudSaveFailed();
        });
}

void Modal_CloudSaveFound::Event_RetrieveCloudSaveFailed() {
    GuiManager::ShowModal_1Button(Script::Cloud_Modal_RetrieveSaveFailed_Header(),
                                  Script::Cloud_Modal_RetrieveSaveFailed_Body());
}

// --- the game on this device ---

void Modal_CloudSaveFound::Event_ButtonPress_KeepLocalSave() {
    m_transitioner->Hide();
    KeepLocalSave();
}

// --- a copy that only a newer app understands ---

void Modal_CloudSaveFound::Event_ButtonPress_CheckForUpdates() {
    QLUtils::OpenVelmoraStorePage();
}

bool Modal_CloudSaveFound::IsLocalVersionEqualOrGreaterThanRemoteVersion(const std::string& remoteVersion) {
    try {
        return QLUtils::CompareAppVersions(Framework::QLApp::AppVersion(), remoteVersion) >= 0;
    } catch (const std::invalid_argument& error) {
        Engine::Log::Warning("The cloud copy's version can't be read: " + std::string(error.what()));
        return true;
    }
}

void Modal_CloudSaveFound::ShowCloudSaveSection(bool isSaveCompatible, const std::string& remoteVersion) {
    m_subheader_normal->SetActive(isSaveCompatible);
    m_cloudSaveArea_normal->SetActive(isSaveCompatible);
    m_subheader_incompatible->Object().SetActive(!isSaveCompatible);
    m_cloudSaveArea_incompatible->SetActive(!isSaveCompatible);
    m_subheader_incompatible->SetText(TextFormat::Replaced(
        ScriptLocalization::Get("Interface/CloudFound_Newer"), k_VERSION_REPLACE_TOKEN, remoteVersion));
}

}  // namespace Quorlan::Velmora
