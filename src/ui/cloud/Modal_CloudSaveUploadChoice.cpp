#include "ui/cloud/Modal_CloudSaveUploadChoice.h"

#include <utility>

#include "analytics/QLAnalyticsHelper.h"
#include "foundation/VLConsts.h"
#include "game/Game.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLSaveLoad.h"
#include "text/ScriptTerms.h"
#include "ui/cloud/Modal_CloudSaveSettings.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using namespace VLConsts;
using Action = QLCloudSaveMismatch::Action;

namespace {

void SendUploadEvent(const char* type) {
    QLAnalyticsHelper::SendCloudSaveEvent(type, CLOUD_FUNNEL_SCREEN__UPLOAD_CHOICE);
}

void TellOutcome(bool succeeded) {
    if (!succeeded) {
        GuiManager::ShowModal_1Button(Script::CloudSave_Upload_UploadFail_Header(),
                                      Script::CloudSave_Upload_UploadFail_Body());
        return;
    }
    GuiManager::ShowModal_1Button(Script::CloudSave_Upload_UploadSuccess_Header(),
                                  Script::CloudSave_Upload_UploadSuccess_Body());
    Modal_CloudSaveSettings::Event_TryGiveFirstTimeGems();
}

}  // namespace

void Modal_CloudSaveUploadChoice::Describe(Engine::TypeDescriber<Modal_CloudSaveUploadChoice>& type) {
    using Self = Modal_CloudSaveUploadChoice;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Method("Event_ButtonPress_CloseX", &Self::Event_ButtonPress_CloseX);
    type.Method("Event_ButtonPress_KeepLocal", &Self::Event_ButtonPress_KeepLocal);
    type.Method("Event_ButtonPress_Upload", &Self::Event_ButtonPress_Upload);
}

void Modal_CloudSaveUploadChoice::Show(const QLCloudSaveMismatch& mismatch) {
    mismatchData = mismatch;
    m_transitioner->Show();
}

QLCloudSaveMismatch Modal_CloudSaveUploadChoice::TakeMismatch() {
    return std::exchange(mismatchData, std::nullopt).value_or(QLCloudSaveMismatch());
}

void Modal_CloudSaveUploadChoice::Event_ButtonPress_KeepLocal() {
    m_transitioner->Hide();
    SendUploadEvent(CLOUD_FUNNEL_EVENT_TYPE__DONT_UPLOAD_LOCAL_TO_REMOTE);
    QLSaveLoad::cloudManager->ResolveMismatch(TakeMismatch(), Action::KeepLocalAndDisconnect, nullptr);
}

void Modal_CloudSaveUploadChoice::Event_ButtonPress_Upload() {
    m_transitioner->Hide();
    SendUploadEvent(CLOUD_FUNNEL_EVENT_TYPE__UPLOAD_LOCAL_TO_REMOTE);
    GuiManager::ShowModal_2Button(
        Script::CloudSave_Upload_UploadConfirm_Header(), Script::CloudSave_Upload_UploadConfirm_Body(),
        Script::CloudSave_Upload_UploadConfirm_Button(), Script::Button_Cancel(),
        [this] { Event_InitiateUploadNow(); }, nullptr,
        [] { SendUploadEvent(CLOUD_FUNNEL_EVENT_TYPE__UPLOAD_LOCAL_TO_REMOTE_CANCEL); },
        ModalDialogOptions{.closeWithExternalTap = true, .obscureScreen = true});
}

void Modal_CloudSaveUploadChoice::Event_InitiateUploadNow() {
    SendUploadEvent(CLOUD_FUNNEL_EVENT_TYPE__UPLOAD_LOCAL_TO_REMOTE_CONFIRM);
    QLSaveLoad::cloudManager->ResolveMismatch(
        TakeMismatch(), Action::OverrideRemoteWithLocal,
        [](bool succeeded) { Game::WhenPlaying([succeeded] { TellOutcome(succeeded); }); });
}

}  // namespace Quorlan::Velmora
