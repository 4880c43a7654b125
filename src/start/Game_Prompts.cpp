#include <memory>
#include <utility>

#include "analytics/QLAnalyticsHelper.h"
#include "analytics/Track.h"
#include "backend/CRMService.h"
#include "backend/CommonModule.h"
#include "backend/GameBackend.h"
#include "backend/QLServices.h"
#include "engine/core/Log.h"
#include "engine/native/NativeServices.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/app/QLApp.h"
#include "framework/storage/IPersistencyService.h"
#include "game/Game.h"
#include "game/QLNotifications.h"
#include "game/QLUtils.h"
#include "levels/LevelDataManager.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* LOCAL_DB_LIVE_APP_VERSION = "liveAppVersion";
/// The flag is stored under this value itself; older saves have it there.
constexpr bool FORCE_UPDATE = false;

constexpr int k_numLevelUnlocksBeforeRatingPrompt = 24;
constexpr int k_numLevelUnlocksBeforeNotificationsPrompt_1 = 25;
constexpr int k_numLevelUnlocksBeforeNotificationsPrompt_2 = 40;

constexpr const char* k_preRatingScreen = "PreRatingDialog";

void AskForRating() {
    QLAnalyticsHelper::SendUIEvent(k_preRatingScreen, "Yes");
    Track::PreRatingPopup_LoveIt();
    Engine::Native::TheServices().rating->ShowPrompt();
}

void AskForFeedback() {
    QLAnalyticsHelper::SendUIEvent(k_preRatingScreen, "No");
    Engine::Native::TheServices().rating->NoteDeclined();
    Track::PreRatingPopup_Meh();
    GuiManager::ShowModal_1Button(Script::Dialog_SendFeedback_Title(), Script::Dialog_SendFeedback_Body());
}

void ConfirmNotifications() {
    GuiManager::ShowModal_1Button(Script::Notifications_Ask_Confirmed_Header(),
                                  Script::Notifications_Ask_Confirmed_Body(), Script::Button_OkayExclaim(),
                                  true, QLNotifications::ToggleLocalNotifications);
}

void AcceptThatThereAreNoNotifications() {
    GuiManager::ShowModal_1Button(Script::Notifications_Ask_Denied_Header(),
                                  Script::Notifications_Ask_Denied_Body());
}

/// For the developers' eyes; the player hears nothing of it.
const char* NameOf(Engine::Native::AppRating::Failure failure) {
    using Failure = Engine::Native::AppRating::Failure;
    switch (failure) {
        case Failure::BundleIdDoesNotMatch:
            return "BundleIdDoesNotMatchAppStore";
        case Failure::AppNotFound:
            return "AppNotFoundOnAppStore";
        case Failure::NotTheLatestVersion:
            return "NotTheLatestVersion";
        case Failure::Network:
            return "Network";
        case Failure::StoreIdNotFound:
            return "AppStoreIDNotFound";
        case Failure::Other:
            break;
    }
    return "Other";
}

}  // namespace

void Game::ListenToRatingFailures() {
    Engine::Native::TheServices().rating->onFailure = [](Engine::Native::AppRating::Failure failure) {
        Track::UnirateError(NameOf(failure));
        GuiManager::ErrorMessage(std::string("The rating prompt failed: ") + NameOf(failure));
    };
}

// --- leaving the game ---

void Game::Quit() {
    GuiManager::ShowModal_2Button(
        Script::Android_BackExitConfirm_Header(), Script::Android_BackExitConfirm_Body(),
        Script::Button_Exit(), Script::Button_Cancel(), [this] { AndroidQuitConfirmed(); }, nullptr, nullptr,
        ModalDialogOptions{.closeWithExternalTap = true, .obscureScreen = true});
}

// --- a newer version ---

void Game::UpdateRemoteApplicationSettings() {
    CommonGBSModule* common = GameBackend::CommonModule();
    if (!common) return;
    common->GetApplicationSettings(
        VelmoraAppConfig::APPLICATION_ID_HALCYX,
        [](const RemoteAppSettings& settings) {
            QLServices::GetDB().SetString(LOCAL_DB_LIVE_APP_VERSION, settings.CurrentVersion);
            QLServices::GetDB().SetBool(FORCE_UPDATE, settings.ForceUpdate);
        },
        [](const auto& error) {
            Engine::Log::Warning(std::string("--------------------->>> Game.UpdateCurrentVersion.Error ") +
                                 error.what());
        });
}

bool Game::LiveAppVersionIsGreaterThanCurrentVersion() {
    const Framework::IPersistencyService& store = QLServices::GetDB();
    if (!store.GetBool(FORCE_UPDATE)) return false;
    try {
        return QLUtils::CompareAppVersions(store.GetString(LOCAL_DB_LIVE_APP_VERSION), "") > 0;
    } catch (const std::invalid_argument& error) {
        Engine::Log::Warning(std::string("The live version can't be read: ") + error.what());
        return false;
    }
}

void Game::TryShowNewVersionDialog() {
    if (hasShownUpdateMessage || !LiveAppVersionIsGreaterThanCurrentVersion()) return;
    hasShownUpdateMessage = true;
    GuiManager::ShowModal_1Button(Script::Dialog_Update_NewVersion_Title(),
                                  TextFormat::Fill(Script::Dialog_Update_NewVersion_Text(),
                                                   {Script::Dialog_Update_NewVersion_GoogleStore()}),
                                  Script::Dialog_Update_NewVersion_Button(), true,
                                  QLUtils::OpenVelmoraStorePage);
}

// --- gifts ---

void Game::TryCollectGifts() {
    if (std::exchange(m_hasAskedForGifts, true)) return;
    QLServices::GetCRMService().RedeemGift([] {}, [] {});
}

void Game::WhenPlaying(std::function<void()> action) {
    const auto isPlaying = [] {
        return !IsChangingScenes && (GameState == GameStateID::WorldMap || GameState == GameStateID::InLevel);
    };
    if (isPlaying() || !Instance) return action();
    Instance->StartTask("wait for a scene", [](auto isPlaying, auto action) -> Engine::Task {
        while (!isPlaying()) co_await Engine::NextFrame();
        action();
    }(isPlaying, std::move(action)));
}

// --- ratings ---

bool Game::TryShowRatingDialog() {
    if (!Engine::Native::TheServices().rating->IsPromptDue()) return false;
    if (LevelDataManager::GetNumLevelsWon() < k_numLevelUnlocksBeforeRatingPrompt) return false;
    ShowPreRateDialog();
    return true;
}

void Game::ShowPreRateDialog() {
    // Closing the dialog counts as the less happy answer.
    const auto isHappy = std::make_shared<bool>(false);
    GuiManager::ShowModal_2Button(
        Script::Dialog_PreRate_Title(), Script::Dialog_PreRate_Body(), Script::Dialog_PreRate_Lots() + " :)",
        Script::Dialog_PreRate_Meh() + " :|", [isHappy] { *isHappy = true; }, nullptr,
        [isHappy] { (*isHappy ? AskForRating : AskForFeedback)(); },
        ModalDialogOptions{.obscureScreen = true});
}

// --- reminders ---

void Game::TryAskForNotificationPermission() {
    if (!QLNotifications::isFeatureEnabled() || QLNotifications::isLocalNotificationsOn()) return;
    const int levelsWon = LevelDataManager::GetNumLevelsWon();
    std::string body;
    if (!NotificationPermissionPromptShown_1 && levelsWon >= k_numLevelUnlocksBeforeNotificationsPrompt_1) {
        NotificationPermissionPromptShown_1 = true;
        body = Script::Notifications_AskPermission_Body_1();
    } else if (!NotificationPermissionPromptShown_2 &&
               levelsWon >= k_numLevelUnlocksBeforeNotificationsPrompt_2) {
        NotificationPermissionPromptShown_2 = true;
        body = Script::Notifications_AskPermission_Body_2();
    } else {
        return;
    }
    GuiManager::ShowModal_2Button(
        Script::Notifications_AskPermission_Header(), body, Script::Notifications_AskPermission_ButtonYes(),
        Script::Notifications_AskPermission_ButtonNo(), ConfirmNotifications,
        AcceptThatThereAreNoNotifications, nullptr, ModalDialogOptions{.obscureScreen = true});
}

}  // namespace Quorlan::Velmora
