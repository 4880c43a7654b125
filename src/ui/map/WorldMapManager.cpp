#include "ui/map/WorldMapManager.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/widgets/InterfaceInput.h"
#include "events/QLScorePuzzleLevelController.h"
#include "fx/MusicManager.h"
#include "fx/Sounds.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "levels/LevelDataManager.h"
#include "objects/motion/Tween.h"
#include "save/SaveData_Map_World.h"
#include "social/CampProfileStats.h"
#include "ui/dragons/Component_NGUI_ModalMastery.h"
#include "ui/events/CompetitionEventButton.h"
#include "ui/hud/HUDButtonSpotManager.h"
#include "ui/map/Component_NGUI_LevelInfoPanel.h"
#include "ui/map/WorldMap_UIEventHandler.h"
#include "ui/quests/Component_NGUI_VictoryChestsEntryButton.h"
#include "ui/shops/Component_NGUI_ManualTimedOffer.h"
#include "ui/tips/QLRiruHud.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_firstLevel = "Level_Start_1";

}  // namespace

void WorldMapManager::Describe(Engine::TypeDescriber<WorldMapManager>& type) {
    type.Required("boundsCollider", &WorldMapManager::boundsCollider);
    type.Required("markerPawn", &WorldMapManager::markerPawn);
    type.Required("levelContainer", &WorldMapManager::levelContainer);
    type.Required("friendNodePrefab", &WorldMapManager::friendNodePrefab);
    DescribeTowers(type);
}

void WorldMapManager::OnCreate() {
    for (WorldMapLocation* location : levelContainer->GetComponentsBelow<WorldMapLocation>()) {
        if (location->Init()) worldMapLocations.emplace_back(location);
    }
    LinkLocations();
    if (Game::WorldMapV2()) InitDazurevTowers();
}

void WorldMapManager::LetCameraReachBothEnds() {
    CameraManager* camera = CameraManager::Instance();
    if (!camera) return;
    // The bounds are meant for a window of 4:3. A narrower one sees less, and its panel covers less land
    // beside the chosen level: the camera stops sooner on the right, and goes as much further to the left.
    constexpr float k_4x3 = 4 / 3.0f;
    constexpr float k_panelsShare = 0.46f;
    const float missing = camera->Zoom() * k_4x3 - camera->ScreenSizeInWorldCoords().x / 2;
    camera->bounds = bounds();
    camera->bounds.center.x -= k_panelsShare * std::max(missing, 0.0f);
}

void WorldMapManager::KeepChosenLevelBesidePanel() {
    if (std::exchange(m_screen, Engine::Input::ScreenSize()) == Engine::Input::ScreenSize()) return;
    const std::string levelID = WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript->ShownLevelID();
    if (!levelID.empty()) MoveCameraTo(levelID);
}

void WorldMapManager::OnUpdate() {
    LetCameraReachBothEnds();
    KeepChosenLevelBesidePanel();
    if (Game::WorldMapV2()) CheckForDazurevTowerTap();
}

void WorldMapManager::LinkLocations() {
    for (const auto& location : worldMapLocations) {
        for (const LevelData* child : location->RegularLevelData().Children) {
            if (WorldMapLocation* place = GetLocationForLevelID(child->LevelID)) {
                location->m_unlocks.emplace_back(place);
            } else {
                Engine::DeveloperErrors::Report("Level " + location->m_levelID + " unlocks " +
                                                child->LevelID + ", which has no place on the world map.");
            }
        }
    }
}

void WorldMapManager::OnStart() {
    LetCameraReachBothEnds();
    WorldMap_UIEventHandler& hud = *WorldMap_UIEventHandler::Instance();
    const bool hasBegun = hud.ZudorLevel && hud.ZudorLevel->RegularLevelData().EverCompleted();
    markerPawn->SetActive(hasBegun);
    hud.ZudorLevelArrow->SetActive(!hasBegun);
    if (Game::WorldMapV2()) {
        ShowWhatTowersGuard();
        InterfaceParts::Show<QLRiruHud>(IsLevelCompleted(k_firstLevel));
    }
    const bool isCampOpen = Game::WorldMapV2() ? isWorldMapV2CampUnlocked() : hud.CampLevelMarker->IsActive();
    const bool isCampNew =
        isCampOpen && hud.Location_Home && !hud.Location_Home->RegularLevelData().HasHomeStats();
    hud.ToggleCampLevelButtonArrow(isCampNew);
    ShowFriends();
}

void WorldMapManager::OnWorldFinishedLoading() {
    if (MusicManager::Exists()) MusicManager::Instance()->StartTrack();
    if (HUDButtonSpotManager::Exists()) HUDButtonSpotManager::Instance()->UpdateButtonVisibility();
    Component_NGUI_VictoryChestsEntryButton::ShowChestHUD(false);
    if (!GetLocationForLevelID(mostRecentLevelId)) PlaceLostPawn();
    ForcePawnToMostRecentLevel();
    if (const WorldMapLocation* best = GetHighestUnlockedLevel()) {
        CampProfileStats::BestLevelIs(best->m_levelID);
    }
    // After a run the player sees where it led, and may play the next one.
    if (Game::Instance->m_mostRecentLevelID == QLScorePuzzleLevelController::EventLevelID)
        CompetitionEventButton::CompetitionEventButtonClicked();
    // Nobody from the place that was left listens on. The map's own offer begins after that.
    QLServices::GetTimerService().RemoveAllListeners();
    InterfaceParts::Find<Component_NGUI_ManualTimedOffer>()->Init();
    const std::string firstWin = Game::Instance->m_levelIDJustCompletedForFirstTime;
    TryShowProgressRewardOrRatingsDialog_AndClearLevelJustWonID();
    if (!firstWin.empty())
        StartTask("first win", OnLevelCompleteFirstTime(firstWin));
    else
        CallAfter(k_LEVEL_COMPLETION_DELAY, [this] { ShowMissedTip(); });
    auto* mastery = InterfaceParts::Find<Component_NGUI_ModalMastery>();
    const bool isAwaited = std::exchange(LevelDataManager::AwaitingMasteryUpgradePopup, false);
    if (isAwaited && mastery) mastery->ShowMasteryLevelUp();
}

// --- places ---

WorldMapLocation* WorldMapManager::GetLocationForLevelID(const std::string& levelID) const {
    for (const auto& location : worldMapLocations) {
        if (location->m_levelID == levelID) return location.Get();
        if (!levelID.empty() && location->m_challengeLevelID == levelID) return location.Get();
    }
    return nullptr;
}

bool WorldMapManager::IsLevelCompleted(const std::string& levelID) {
    const LevelData* level = LevelDataManager::GetLevelData(levelID);
    return level && level->EverCompleted();
}

WorldMapLocation* WorldMapManager::FindFarthest(bool onlyUnlocked) const {
    WorldMapLocation* farthest = nullptr;
    float x = std::numeric_limits<float>::lowest();
    for (const auto& location : worldMapLocations) {
        const LevelData& level = location->ActiveLevelData();
        if (level.IsTest || level.IsSecret || (onlyUnlocked && !location->IsUnlocked())) continue;
        if (location->Object().Position().x <= x) continue;
        x = location->Object().Position().x;
        farthest = location.Get();
    }
    return farthest;
}

bool WorldMapManager::HasCompletedLevelPath() const {
    const WorldMapLocation* last = FindFarthest(false);
    return last && last->ActiveLevelData().EverCompleted();
}

bool WorldMapManager::IsPawnAtLocation(const WorldMapLocation& location) const {
    constexpr float k_tolerance = 0.05f;
    const Engine::Vec3 away = location.Object().Position() - markerPawn->Position();
    return std::abs(away.x) <= k_tolerance && std::abs(away.y) <= k_tolerance;
}

// --- choosing one ---

void WorldMapManager::LevelClicked(const std::string& levelID) {
    LevelClicked_HandleSpecialCases(levelID);
    Component_NGUI_LevelInfoPanel& panel = *WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript;
    if (!panel.IsShowingFor(levelID)) {
        lastClickTime = Engine::Time::Now();
        // The camera carries the place away from under the finger, or the panel covers it.
        Engine::InterfaceInput::RepeatWhenClickedAgain(k_DOUBLE_CLICK_TIME);
        Select(levelID);
    } else if (Engine::Time::Now() - lastClickTime <= k_DOUBLE_CLICK_TIME) {
        panel.PlayLevelButtonClicked();
    }
}

void WorldMapManager::LevelClicked_HandleSpecialCases(const std::string& levelID) {
    WorldMap_UIEventHandler& hud = *WorldMap_UIEventHandler::Instance();
    if (hud.ZudorLevel && hud.ZudorLevel->m_levelID == levelID) {
        hud.ZudorLevelArrow->SetActive(false);
    } else if (hud.Location_Home && hud.Location_Home->m_levelID == levelID) {
        hud.CampLevelArrow->SetActive(false);
        hud.ToggleCampLevelButtonArrow(false);
    }
}

void WorldMapManager::Select(const std::string& levelID) {
    MovePawnTo(levelID);
    MoveCameraTo(levelID);
    WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript->ShowForLevel(levelID);
    PlaySelectionSound(levelID);
}

void WorldMapManager::PlaySelectionSound(const std::string& levelID) {
    if (!LevelDataManager::GetLevelData(levelID)->IsSecret) {
        GuiManager::PlayPageFlipSound();
    } else {
        Sounds::Play(&AudioManager::SFX_SelectSecretLevel);
    }
}

void WorldMapManager::JumpToHighestUnlockedLevel() {
    if (const WorldMapLocation* newest = GetHighestUnlockedLevel()) Select(newest->ActiveLevelID());
}

void WorldMapManager::ForcePawnToMostRecentLevel() {
    if (HasCompletedLevelPath()) return;
    // From the camp, the map leads on to the levels.
    for (const auto& location : worldMapLocations) {
        if (location->IsCamp() && IsPawnAtLocation(*location)) return JumpToHighestUnlockedLevel();
    }
}

void WorldMapManager::MovePawnTo(const std::string& levelID) {
    const WorldMapLocation* location = GetLocationForLevelID(levelID);
    if (location) MovePawnTo(location->Object().Position().x, location->Object().Position().y);
}

void WorldMapManager::MovePawnTo(float x, float y) {
    if (!markerPawn->IsActive()) return;
    Tween::MoveTo(*markerPawn, "WorldPawnMoveToLevel", true, k_newLevelSlideOutAndPawnMoveSeconds, x, y);
}

void WorldMapManager::TeleportPawnTo(const std::string& levelID) {
    const WorldMapLocation* location = GetLocationForLevelID(levelID);
    if (!location) return;
    const Engine::Vec3 place = location->Object().Position();
    markerPawn->SetPosition({place.x, place.y, markerPawn->Position().z});
}

void WorldMapManager::PlaceLostPawn() {
    const WorldMapLocation* place = GetLocationForLevelID(Game::Instance->m_mostRecentLevelID);
    if (!place) place = GetHighestUnlockedLevel();
    if (!place) return;
    TeleportPawnTo(place->m_levelID);
    const bool isNew = mostRecentLevelId.empty() && Game::Instance->m_mostRecentLevelID.empty();
    CameraManager* camera = isNew ? CameraManager::Instance() : nullptr;
    if (!camera) return;
    // Who is new sees where to begin, however narrow the window.
    const Engine::Bounds& reach = camera->bounds;
    camera->CenterAt(std::clamp(place->m_originalPosition.x, reach.Min().x, reach.Max().x), camera->Y());
}

void WorldMapManager::MoveCameraTo(const std::string& levelID) {
    const WorldMapLocation* location = GetLocationForLevelID(levelID);
    if (!location || !CameraManager::Exists()) return;
    // To the middle of what the panel leaves free.
    const Engine::Widget& panel =
        *WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript->CameraScreenOffsetWidthMarker;
    const float covered = GuiManager::GuiPixelsToScreenPixels(static_cast<std::int32_t>(panel.Width()));
    const Engine::Vec3 place = location->m_originalPosition;
    CameraManager::Instance()->SwoopTo(place.x, place.y, 0, -static_cast<int>(covered), 0, 0);
}

// --- its record ---

SaveData_Map_World WorldMapManager::GetSaveDataObject() {
    SaveData_Map_World record;
    if (CameraManager::Exists()) record.m_cameraData = CameraManager::Instance()->GetSaveDataObject();
    record.m_mostRecentLevelID = Instance()->mostRecentLevelId;
    return record;
}

void WorldMapManager::InitFromSaveData(const SaveData_Map_World& record) {
    if (CameraManager::Exists()) CameraManager::Instance()->InitFromSaveData(record.m_cameraData);
    Instance()->mostRecentLevelId = record.m_mostRecentLevelID;
    Instance()->PositionMarkerPawnAtMostRecentLevel();
}

void WorldMapManager::DEBUG_SHOW_ALL_LOCATIONS() {
    for (const auto& location : worldMapLocations) {
        location->Object().SetActive(true);
        location->UpdateElementVisibility();
    }
}

}  // namespace Quorlan::Velmora
