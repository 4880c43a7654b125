#include "ui/cloud/Modal_CloudSaveSettings.h"

#include "analytics/QLAnalyticsHelper.h"
#include "backend/LocalBackend.h"
#include "backend/QLServices.h"
#include "economy/Currencies.h"
#include "engine/core/Time.h"
#include "foundation/VLConsts.h"
#include "framework/storage/IPersistencyService.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "save/QLSaveLoad.h"
#include "save/SaveSet.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/map/WorldMap_UIEventHandler.h"
#include "ui/settings/SettingSounds.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using namespace VLConsts;

namespace {

constexpr const char* k_bonusKey = "collected_fb_first_time_gem_bonus";

void SendSettingsEvent(const char* type) {
    QLAnalyticsHelper::SendCloudSaveEvent(type, CLOUD_FUNNEL_SCREEN__SETTINGS);
}

bool CollectedFirstTimeGemBonus() {
    return QLServices::GetDB().GetBool(k_bonusKey);
}

std::string BonusText() {
    return "+" + std::to_string(Modal_CloudSaveSettings::k_firstTimeConnectGemBonus);
}

/// The largest unit of which one has passed.
std::string TimeSince(double seconds) {
    const struct {
        double length;
        std::string (*one)();
        std::string (*many)();
    } units[] = {
        {86400, Script::CloudSave_LastSave_Days_Singular, Script::CloudSave_LastSave_Days_Plural},
        {3600, Script::CloudSave_LastSave_Hours_Singular, Script::CloudSave_LastSave_Hours_Plural},
        {60, Script::CloudSave_LastSave_Minutes_Singular, Script::CloudSave_LastSave_Minutes_Plural},
    };
    for (const auto& [length, one, many] : units) {
        const int count = static_cast<int>(seconds / length);
        if (count == 1) return one();
        if (count > 1) return TextFormat::Fill(many(), {std::to_string(count)});
    }
    return Script::CloudSave_LastSave_JustNow();
}

}  // namespace

void Modal_CloudSaveSettings::Describe(Engine::TypeDescriber<Modal_CloudSaveSettings>& type) {
    using Self = Modal_CloudSaveSettings;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("Container_NotConnected", &Self::Container_NotConnected);
    type.Required("Container_Connected_Facebook", &Self::Container_Connected_Facebook);
    type.Required("Container_FirstTimeGemBonus", &Self::Container_FirstTimeGemBonus);
    type.Required("Sync_Spinner", &Self::Sync_Spinner);
    type.Required("Container_SyncFailed_Icon", &Self::Container_SyncFailed_Icon);
    type.Required("Container_SyncFailed_Label", &Self::Container_SyncFailed_Label);
    type.Required("Label_FirstTimeGemBounsAmount", &Self::Label_FirstTimeGemBounsAmount);
    type.Required("Label_LastSave", &Self::Label_LastSave);
    type.Method("Event_ButtonPress_Okay", &Self::Event_ButtonPress_Okay);
    type.Method("Event_ButtonPress_CloseX", &Self::Event_ButtonPress_CloseX);
    type.Method("Event_ButtonPress_ConnectFacebook", &Self::Event_ButtonPress_ConnectFacebook);
    type.Method("Event_ButtonPress_DisconnectFacebook", &Self::Event_ButtonPress_DisconnectFacebook);
}

void Modal_CloudSaveSettings::Show() {
    QLAnalyticsHelper::SendCloudSaveEvent(CLOUD_FUNNEL_EVENT_TYPE__OPEN_SETTINGS, CLOUD_FUNNEL_SCREEN__MAP);
    m_transitioner->Show();
    const bool isActive = QLSaveLoad::cloudManager->isActive();
    Container_Connected_Facebook->SetActive(isActive);
    Container_NotConnected->SetActive(!isActive);
    Container_FirstTimeGemBonus->SetActive(!CollectedFirstTimeGemBonus());
    Label_FirstTimeGemBounsAmount->SetText(BonusText());
    UpdateLastSaveString();
}

void Modal_CloudSaveSettings::OnUpdate() {
    const QLCloudSaveManager& cloud = *QLSaveLoad::cloudManager;
    if (Sync_Spinner->IsActive() != cloud.isSyncing) {
        Sync_Spinner->SetActive(cloud.isSyncing);
        UpdateLastSaveString();
    }
    Container_SyncFailed_Icon->SetActive(cloud.IsOutOfReach());
    Container_SyncFailed_Label->SetActive(cloud.IsOutOfReach());
}

// --- the time of the last save ---

std::string Modal_CloudSaveSettings::GetLastSaveString() const {
    if (Sync_Spinner->IsActive()) return Script::CloudSave_LastSave_SavingNow();
    const std::string preface = Script::CloudSave_LastSave_Preface() + " ";
    const auto& last = QLSaveLoad::cloudManager->lastSuccessfullSync;
    return last ? preface + TimeSince(Engine::Time::Utc() - last->time) : preface;
}

void Modal_CloudSaveSettings::UpdateLastSaveString() {
    Label_LastSave->SetText(GetLastSaveString());
}

// --- connecting ---

void Modal_CloudSaveSettings::Event_ButtonPress_ConnectFacebook() {
    m_transitioner->Hide();
    SettingSounds::PlayToggled(true);
    SendSettingsEvent(CLOUD_FUNNEL_EVENT_TYPE__FB_CONNECT);
    if (!LocalBackend::HasCloud) {
        SendSettingsEvent(CLOUD_FUNNEL_EVENT_TYPE__FB_FAIL);
        Event_ConnectFacebook_HandleResult(CloudConnectResultID::Fail);
        return;
    }
    // The backend inside this process knows only one player, and asks for no account.
    QLSaveLoad::cloudManager->Activate("", [](auto result, auto mismatch) {
        Game::WhenPlaying([=] { HandleActivation(result, mismatch); });
    });
}

void Modal_CloudSaveSettings::HandleActivation(QLCloudSaveManager::Result result,
                                               const std::optional<QLCloudSaveMismatch>& mismatch) {
    switch (result) {
        case QLCloudSaveManager::Result::Success:
            OnFacebookLogin();
            Event_ConnectFacebook_HandleResult(CloudConnectResultID::Success);
            break;
        case QLCloudSaveManager::Result::Fail_Mismatch:
            OnFacebookLogin();
            WorldMap_UIEventHandler::ShowCloudSaveFoundDialog(*mismatch);
            break;
        default:
            Event_GenericConnection_Fail();
    }
}

void Modal_CloudSaveSettings::OnFacebookLogin() {
    SendSettingsEvent(CLOUD_FUNNEL_EVENT_TYPE__FB_SUCCESS);
}

void Modal_CloudSaveSettings::Event_ConnectFacebook_HandleResult(CloudConnectResultID result) {
    if (result == CloudConnectResultID::Success) Event_ConnectFacebook_Success();
    if (result == CloudConnectResultID::Fail) Event_ConnectFacebook_Fail();
}

void Modal_CloudSaveSettings::Event_ConnectFacebook_Success() {
    GuiManager::ShowModal_1Button(Script::Cloud_Modal_ConnectFB_Success_Header(),
                                  Script::Cloud_Modal_ConnectFB_Success_Body());
    Event_TryGiveFirstTimeGems();
}

void Modal_CloudSaveSettings::Event_ConnectFacebook_Fail() {
    GuiManager::ShowModal_1Button(Script::Cloud_Modal_ConnectFB_Fail_Header(),
                                  Script::Cloud_Modal_ConnectFB_Fail_Body());
}

void Modal_CloudSaveSettings::Event_GenericConnection_Fail() {
    GuiManager::ShowModal_1Button(Script::Cloud_Modal_CannotConnectGeneric_Header(),
                                  Script::Cloud_Modal_CannotConnectGeneric_Body());
}

void Modal_CloudSaveSettings::Event_TryGiveFirstTimeGems() {
    if (CollectedFirstTimeGemBonus()) return;
    GuiManager::ShowModal_1Button(
        Script::CloudSave_FirstTimeGems_Received_Header(),
        TextFormat::Replaced(Script::CloudSave_FirstTimeGems_Received_Body(), "{GEMAMOUNT}", BonusText()));
    Currencies::Credit(CurrencyID::Premium, k_firstTimeConnectGemBonus);
    SaveSet::SaveNow();
    QLServices::GetDB().SetBool(k_bonusKey, true, /* flush */ true);
    Sounds::Play(&AudioManager::SFX_PremiumPurchased);
    SendSettingsEvent(CLOUD_FUNNEL_EVENT_TYPE__GIFT_REWARDED);
}

// --- disconnecting ---

void Modal_CloudSaveSettings::Event_ButtonPress_DisconnectFacebook() {
    m_transitioner->Hide();
    SendSettingsEvent(CLOUD_FUNNEL_EVENT_TYPE__CLOUD_LOGOUT);
    QLSaveLoad::cloudManager->Deactivate();
    GuiManager::ShowModal_1Button(Script::Cloud_Modal_DisconnectFB_Success_Header(),
                                  Script::Cloud_Modal_DisconnectFB_Success_Body());
    SettingSounds::PlayToggled(false);
}

}  // namespace Quorlan::Velmora
