#include "ui/tips/QLCinematicController.h"
#include "ui/hud/InLevel_UIEventHandler.h"

#include <algorithm>
#include <utility>

#include "analytics/QLAnalyticsHelper.h"
#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/InterfaceRoot.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "game/InputManager.h"
#include "ui/books/Component_FirstDragonAnimation.h"
#include "ui/map/WorldMapManager.h"
#include "ui/tips/CinematicsData.h"

namespace Quorlan::Velmora {

namespace {

constexpr float k_barSeconds = 0.3f;
/// From the edge of the screen to the middle of a bar.
constexpr float k_barFromEdge = 90;
constexpr const char* k_zoomTween = "Cinematic Zoom";

}  // namespace

void QLCinematicController::Describe(Engine::TypeDescriber<QLCinematicController>& type) {
    using Self = QLCinematicController;
    type.Required("TopBlackBar", &Self::TopBlackBar);
    type.Required("BottomBlackBar", &Self::BottomBlackBar);
    type.Field("HUD", &Self::HUD);
    type.Required("ScreenTakeoverUI", &Self::ScreenTakeoverUI);
    type.Field("CinematicTargets", &Self::CinematicTargets);
    type.Field("OnlySwoops", &Self::OnlySwoops);
    type.Method("OnOKClicked", &Self::OnOKClicked);
}

bool QLCinematicController::TryStartCinematic(const CinematicsData& cinematicsData,
                                              Action onCinematicComplete) {
    if (_isInCinematicMode || _screenTakeoverAnimation) return false;
    Globals::LogDebugMessage("Showing Cinematic with id " + cinematicsData.ID +
                             " and screentakeover: " + cinematicsData.screenTakeoverId + " ");
    if (cinematicsData.IsScreenTakeover()) {
        return ShowScreenTakeover(cinematicsData, std::move(onCinematicComplete));
    }
    Engine::Vec2 place;
    if (!FindPlace(cinematicsData, place)) return false;
    const float duration = cinematicsData.CinematicDuration;
    const auto endAfterwards = [this, duration] {
        if (duration > 0) EndCinematic(duration);
    };
    _onCinematicComplete = std::move(onCinematicComplete);
    StartCustomAnimation(cinematicsData.CustomAnimationId);
    return TryStartCinematic(place, endAfterwards, true, cinematicsData.TransitionDuration,
                             cinematicsData.Zoom);
}

bool QLCinematicController::FindPlace(const CinematicsData& cinematicsData, Engine::Vec2& place) const {
    place = cinematicsData.ScreenPosition();
    if (cinematicsData.TargetName.empty()) {
        const WorldMapLocation* level =
            WorldMapManager::Exists() && !cinematicsData.LevelId.empty()
                ? WorldMapManager::Instance()->GetLocationForLevelID(cinematicsData.LevelId)
                : nullptr;
        if (level) place = level->Object().Position().XY();
        return true;
    }
    const auto target = std::ranges::find_if(CinematicTargets, [&](const auto& candidate) {
        return candidate && candidate->Name() == cinematicsData.TargetName;
    });
    if (target == CinematicTargets.end()) {
        Engine::Log::Error("Cannot start cinematic to target: " + cinematicsData.TargetName +
                           ", target not found");
        return false;
    }
    place = (*target)->Position().XY();
    return true;
}

bool QLCinematicController::TryStartCinematic(Engine::Vec2 position, Action onTransitionComplete,
                                              bool shouldMoveCamera, float transitionTime, float zoom) {
    if (_isInCinematicMode) return false;
    _isInCinematicMode = true;
    m_isEnding = false;
    Enter();
    MoveBars(0, 1, nullptr);
    if (shouldMoveCamera) MoveCamera(position, std::move(onTransitionComplete), transitionTime, zoom);
    return true;
}

void QLCinematicController::CelebrateFirstDragon(Engine::Vec2 place) {
    TryStartCinematic(
        place, [this] { StartCustomAnimation("first_dragon_merge"); }, true, 1, 2);
}

void QLCinematicController::StartCustomAnimation(std::string_view id) {
    if (id == "first_dragon_merge") {
        constexpr float k_secondsToLookAtIt = 1.5f;
        CallAfter(k_secondsToLookAtIt, [this] {
            EndCinematic(0);
            Component_FirstDragonAnimation::PlayFirstDragonAnimation();
            QLAnalyticsHelper::SendFirstStepsEvent("Level_Home", "first_dragon", "9");
        });
    }
    if (id == "riru_return_to_life" && InLevel_UIEventHandler::Exists())
        InLevel_UIEventHandler::Instance()->PlayRiruFireworks();
    constexpr std::string_view k_towers = "tower_unlock_";
    if (id.starts_with(k_towers) && WorldMapManager::Exists())
        WorldMapManager::Instance()->ShootDazurevTowerPulse(std::string(id.substr(k_towers.size())));
    if (id != "gaias_garden_animation") return;
    QLAnalyticsHelper::SendFirstStepsEvent("Level_Start_4", "meet_dazurevs", "4");
    Globals::CreateFromPrefab("Gaias Garden Intro");
}

// --- the camera ---

void QLCinematicController::MoveCamera(Engine::Vec2 position, Action onArrival, float transitionTime,
                                       float zoom) {
    CameraManager* camera = CameraManager::Exists() ? CameraManager::Instance() : nullptr;
    if (!camera) return;
    camera->ClearFollowTarget();
    if (OnlySwoops) {
        constexpr float k_swoopSpeed = 0.075f;
        camera->SwoopTo(position.x, position.y, std::move(onArrival),
                        k_swoopSpeed / std::max(transitionTime, 0.01f));
        return;
    }
    constexpr float k_delay = 0.1f;
    camera->ViewAfterCinematic = {{position.x, position.y, camera->Z()}, _currentZoom};
    ZoomToSize(zoom, transitionTime);
    Engine::Tweens::Start(camera->Object(), {.kind = Engine::TweenKind::MoveTo,
                                             .name = "Cinematic Move",
                                             .seconds = transitionTime,
                                             .amount = position,
                                             .delay = k_delay,
                                             .ease = Engine::Ease::InOutQuad,
                                             .isLocal = false,
                                             .onLeg = nullptr,
                                             .onDone = std::move(onArrival)});
}

void QLCinematicController::ZoomToSize(float zoom, float transitionTime, Action onDone) {
    CameraManager* camera = CameraManager::Exists() ? CameraManager::Instance() : nullptr;
    if (!camera || zoom < 1) return;
    Engine::Tweens::StopNamed(camera->Object(), k_zoomTween);
    Engine::Tweens::StartValue(camera->Object(), {.name = k_zoomTween,
                                                  .from = camera->Zoom(),
                                                  .to = zoom,
                                                  .seconds = transitionTime,
                                                  .ease = Engine::Ease::InOutQuad,
                                                  .onStep = [camera](float size) { camera->SetZoom(size); },
                                                  .onDone = std::move(onDone)});
}

void QLCinematicController::ReturnToInitialZoom() {
    if (!Game::InLevelOrHome()) return;
    ZoomToSize(_currentZoom, 1, [] { CameraManager::Instance()->ViewAfterCinematic.reset(); });
}

// --- the frame around it ---

void QLCinematicController::Enter() {
    // The camera may still be on its way back from the one before.
    if (CameraManager::Exists())
        _currentZoom = CameraManager::Instance()->GetSaveDataObject().m_orthographicSize;
    InputManager::IsZoomDisabled = true;
    Object().SetActive(true);
    for (const auto& part : HUD) part->SetAlpha(0);
}

void QLCinematicController::Leave() {
    Object().SetActive(false);
    for (const auto& part : HUD) part->SetAlpha(1);
    InputManager::IsZoomDisabled = false;
    ReturnToInitialZoom();
}

void QLCinematicController::EndCinematic(float delay) {
    if (!_isInCinematicMode || std::exchange(m_isEnding, true)) return;
    CallAfter(delay, [this] {
        MoveBars(1, 0, [this] {
            _isInCinematicMode = false;
            Leave();
            if (const Action onComplete = std::exchange(_onCinematicComplete, nullptr)) onComplete();
        });
    });
}

void QLCinematicController::MoveBars(float from, float to, Action onDone) {
    SetBars(from);
    Engine::Tweens::StartValue(Object(), {.name = "Cinematic Bars",
                                          .from = from,
                                          .to = to,
                                          .seconds = k_barSeconds,
                                          .onStep = [this](float shown) { SetBars(shown); },
                                          .onDone = std::move(onDone)});
}

void QLCinematicController::SetBars(float shown) {
    const float edge = Engine::InterfaceRoot::SizeOn(Engine::Input::ScreenSize()).y / 2;
    const float height = edge + k_barFromEdge * (1 - 2 * shown);
    TopBlackBar->SetLocalPosition({0, height, 0});
    BottomBlackBar->SetLocalPosition({0, -height, 0});
}

// --- pictures that cover the screen ---

bool QLCinematicController::ShowScreenTakeover(const CinematicsData& cinematicsData, Action onConfirmed) {
    const std::string& id = cinematicsData.screenTakeoverId;
    Engine::SceneObject* picture = Globals::CreateFromPrefab(id);
    if (!picture) return false;
    if (id == "TutorialMerge") QLAnalyticsHelper::SendFirstStepsEvent("Level_Start_1", "first_merge", "1");
    _screenTakeoverAnimation = picture;
    m_onTakeoverConfirmed = std::move(onConfirmed);
    Enter();
    SetBars(0);
    ScreenTakeoverUI->SetActive(true);
    if (!CameraManager::Exists()) return true;
    ZoomToSize(cinematicsData.Zoom, cinematicsData.TransitionDuration);
    const Engine::Vec3 camera = CameraManager::Instance()->Position();
    picture->SetPosition({camera.x, camera.y, camera.z + 1});
    return true;
}

void QLCinematicController::OnOKClicked() {
    if (!_screenTakeoverAnimation) return;
    _screenTakeoverAnimation->Destroy();
    _screenTakeoverAnimation = nullptr;
    ScreenTakeoverUI->SetActive(false);
    Leave();
    if (const Action onConfirmed = std::exchange(m_onTakeoverConfirmed, nullptr)) onConfirmed();
}

}  // namespace Quorlan::Velmora
