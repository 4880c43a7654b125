#include "ui/map/WorldMap_UIEventHandler.h"

#include "analytics/FireBaseManager.h"
#include "analytics/QLAnalyticsHelper.h"
#include "creatures/QLDragonSleepingController.h"
#include "devtools/DeveloperTools.h"
#include "foundation/Debug.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "game/Game.h"
#include "levels/LevelDataManager.h"
#include "save/SaveLoad.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/cloud/Modal_CloudSaveFound.h"
#include "ui/cloud/Modal_CloudSaveSettings.h"
#include "ui/cloud/Modal_CloudSaveUploadChoice.h"
#include "ui/dragons/Component_NGUI_DragonSleepTimer.h"
#include "ui/dragons/Component_NGUI_MasteryHUD.h"
#include "ui/events/EventHud.h"
#include "ui/friends/Component_NGUI_EditCampProfile.h"
#include "ui/map/WorldMapManager.h"
#include "ui/settings/Modal_CRMCodeRedeemPopup.h"
#include "ui/settings/Modal_Settings.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

void WorldMap_UIEventHandler::Describe(Engine::TypeDescriber<WorldMap_UIEventHandler>& type) {
    using Self = WorldMap_UIEventHandler;
    type.Required("LevelInfoPanelScript", &Self::LevelInfoPanelScript);
    type.Field("Location_Home", &Self::Location_Home);
    type.Field("CampLevelMarker", &Self::CampLevelMarker);
    type.Field("CampLevelArrow", &Self::CampLevelArrow);
    type.Field("ZudorLevel", &Self::ZudorLevel);
    type.Field("ZudorLevelArrow", &Self::ZudorLevelArrow);
    type.Required("ChaliceObj", &Self::ChaliceObj);
    type.Required("CampUIButtonArrow", &Self::CampUIButtonArrow);
    type.Required("OldStarCountContainer", &Self::OldStarCountContainer);
    type.Required("Label_StarCount", &Self::Label_StarCount);
    type.Method("Event_StarCountPressed", &Self::Event_StarCountPressed);
    type.Method("CampButtonClicked", &Self::CampButtonClicked);
    type.Method("SettingsButtonClicked", &Self::SettingsButtonClicked);
    type.Method("CloudButtonClicked", &Self::CloudButtonClicked);
    type.Method("SkipToLastLevelButtonClicked", &Self::SkipToLastLevelButtonClicked);
    type.Method("DeleteSavesButtonClicked", &Self::DeleteSavesButtonClicked);
    type.Method("UnlockAllLevelsButtonClicked", &Self::UnlockAllLevelsButtonClicked);
}

void WorldMap_UIEventHandler::OnStart() {
    UpdateUI();
    InterfaceParts::Find<EventHud>()->Begin();
}

void WorldMap_UIEventHandler::UpdateStarCount() {
    const bool isCampSleepOn = VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE();
    Label_StarCount->SetText(TextFormat::Grouped(LevelDataManager::TotalStarsEarned()));
    OldStarCountContainer->SetActive(!isCampSleepOn);
    InterfaceParts::Show<Component_NGUI_MasteryHUD>(isCampSleepOn && Game::IsCampUnlocked());
    InterfaceParts::Show<Component_NGUI_DragonSleepTimer>(isCampSleepOn && Game::IsCampUnlocked());
    auto* controller = InterfaceParts::Find<QLDragonSleepingController>();
    if (isCampSleepOn && controller) controller->Init(false);
}

void WorldMap_UIEventHandler::Event_StarCountPressed() {
    FireBaseManager::onEventByEventID("First_MapScene_QuestStarsBtn");
    FireBaseManager::onEventByEventID("First_MapScene_QuestStars");
    QLAnalyticsHelper::SendUIEvent("HUD", "StarCount");
    const std::string earned = TextFormat::Grouped(LevelDataManager::TotalStarsEarned());
    const std::string possible = TextFormat::Grouped(LevelDataManager::TotalStarsPossible());
    GuiManager::ShowModal_1Button(
        Script::Dialog_LevelStarsEarned_Title(),
        TextFormat::Fill(Script::Dialog_LevelStarsEarned_Body(), {earned, possible}), Script::Button_Okay(),
        true, PrefabDB::kPrefabName_Tutorial_GoalStar, true, nullptr);
}

void WorldMap_UIEventHandler::CampButtonClicked() {
    // Right after the win that opens it, its place on the map still waits to appear.
    if (Location_Home->ShouldBeVisible()) {
        WorldMapManager::Instance()->LevelClicked(Location_Home->ActiveLevelID());
        FireBaseManager::onEventByEventID("First_MapScene_Down_HomeBtn");
    } else {
        GuiManager::ShowModal_1Button(Script::Dialog_CampButtonFail_Title(),
                                      Script::Dialog_CampButtonFail_Body());
    }
    ToggleCampLevelButtonArrow(false);
}

void WorldMap_UIEventHandler::SettingsButtonClicked() {
    FireBaseManager::onEventByEventID("First_SettingsBtn");
    LevelInfoPanelScript->Hide();
    InterfaceParts::Find<Modal_Settings>()->Show();
}

void WorldMap_UIEventHandler::CloudButtonClicked() {
    InterfaceParts::Find<Modal_CloudSaveSettings>()->Show();
}

void WorldMap_UIEventHandler::ShowCloudSaveFoundDialog(const QLCloudSaveMismatch& mismatch) {
    if (auto* dialog = InterfaceParts::Find<Modal_CloudSaveFound>()) {
        dialog->Show(mismatch);
        return;
    }
    Game::Instance->StartTask("wait for the map", [](QLCloudSaveMismatch found) -> Engine::Task {
        while (!Game::InWorld() || !InterfaceParts::Find<Modal_CloudSaveFound>())
            co_await Engine::NextFrame();
        // The player has played on since.
        found.localMetadata = QLCloudHandler::CreateMetaData();
        ShowCloudSaveFoundDialog(found);
    }(mismatch));
}

void WorldMap_UIEventHandler::ShowCloudSaveUploadChoiceDialog(const QLCloudSaveMismatch& mismatch) {
    if (auto* dialog = InterfaceParts::Find<Modal_CloudSaveUploadChoice>()) dialog->Show(mismatch);
}

void WorldMap_UIEventHandler::ShowCRMCodeRedeemPopup() {
    if (auto* dialog = InterfaceParts::Find<Modal_CRMCodeRedeemPopup>()) dialog->Show();
}

void WorldMap_UIEventHandler::ShowEditCampPopup() {
    if (auto* editor = InterfaceParts::Find<Component_NGUI_EditCampProfile>()) editor->Show(false);
}

void WorldMap_UIEventHandler::SkipToLastLevelButtonClicked() {
    if (DeveloperTools::AreOn) WorldMapManager::Instance()->JumpToHighestUnlockedLevel();
}

void WorldMap_UIEventHandler::DeleteSavesButtonClicked() {
    if (DeveloperTools::AreOn) SaveLoad::DELETE_ALL_SAVES();
}

void WorldMap_UIEventHandler::UnlockAllLevelsButtonClicked() {
    if (!DeveloperTools::AreOn) return;
    DEBUG::UnlockAllLevels = !DEBUG::UnlockAllLevels;
    WorldMapManager::Instance()->DEBUG_SHOW_ALL_LOCATIONS();
}

}  // namespace Quorlan::Velmora
