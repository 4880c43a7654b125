#include "social/camp/QLCamp.h"

#include "analytics/QLAnalyticsHelper.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "foundation/RandomExtensions.h"
#include "fx/MusicManager.h"
#include "fx/Sounds.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "game/InputManager.h"
#include "save/SaveData_Camera.h"
#include "social/camp/QLIsometric.h"
#include "ui/books/Menu_DragonBook.h"
#include "ui/friends/Component_NGUI_CampProfilePic.h"

namespace Quorlan::Velmora {

void QLCamp::Describe(Engine::TypeDescriber<QLCamp>& type) {
    type.Required("dragonBook", &QLCamp::dragonBook);
    type.Required("photoImage", &QLCamp::photoImage);
    type.Required("nameLabel", &QLCamp::nameLabel);
    type.Required("scoreLabel", &QLCamp::scoreLabel);
    type.Required("starsLabel", &QLCamp::starsLabel);
    type.Required("dragonPowerLabel", &QLCamp::dragonPowerLabel);
    type.Method("OpenDragonBook", &QLCamp::OpenDragonBook);
    type.Method("QuitCamp", &QLCamp::QuitCamp);
}

void QLCamp::LoadCamp(const QLUserModel& i_user, std::shared_ptr<const QLFriendCamp> i_campData) {
    user = i_user;
    friendCampData = std::move(i_campData);
    ShowHeader();
    CreateGround();
    LinkGround();
    CreateDeadLand();
    CreateFog();
    CreateThings();
    CreateDragons();
    PlaceCamera();
    StartTask("land", ShowLand());
    constexpr float k_secondsOfSilence = 2;
    if (MusicManager::Exists()) MusicManager::Instance()->StopTrack();
    CallAfter(k_secondsOfSilence, [this] { StartMusic(); });
    Sounds::Play(&AudioManager::SFX_Moon_RewardObtained);
    QLAnalyticsHelper::SendFriendsEvent(AnalyticsWords::EVENT_DATA_VALUE__VISIT, user.PlayerID);
}

void QLCamp::ShowHeader() {
    photoImage->Init(user.ProfilePicUrl);
    nameLabel->SetPlainText(user.CampName);
    scoreLabel->SetText(std::to_string(user.Score));
    starsLabel->SetText(std::to_string(user.StarCount));
    dragonPowerLabel->SetText(std::to_string(user.DragonPower));
}

void QLCamp::StartMusic() {
    // The player may be on his way out already.
    const bool isHere = Game::GameState == GameStateID::InFriendCamp;
    if (isHere && MusicManager::Exists()) MusicManager::Instance()->StartTrack();
}

void QLCamp::PlaceCamera() const {
    InputManager::allowDrag = false;
    CameraManager* camera = CameraManager::Instance();
    if (!camera) return;
    SaveData_Camera view;
    view.m_position = {7.10374f, 12.29979f, -10};
    view.m_orthographicSize = 8.104266f;
    camera->InitFromSaveData(view);
    camera->zoomMin = CameraManager::k_zoomNarrowest_InLevel;
    camera->zoomMax = CameraManager::k_zoomWidest_InLevel;
    camera->residualDragTime = CameraManager::k_residualDragTime_Level;

    const auto width = static_cast<float>(friendCampData->map.m_widthInCells);
    const auto height = static_cast<float>(friendCampData->map.m_heightInCells);
    constexpr float k_halfDepth = 999999 * 0.5f;
    camera->bounds = Engine::Bounds::FromMinMax(
        {QLIsometric::GetPosition2D(0, height).x, QLIsometric::GetPosition2D(0, 0).y, -k_halfDepth},
        {QLIsometric::GetPosition2D(width, 0).x, QLIsometric::GetPosition2D(width, height).y, k_halfDepth});
}

Engine::Task QLCamp::ShowLand() const {
    if (!CameraManager::Exists() || visibleIndices.empty()) co_return;
    co_await Engine::NextFrame();
    Engine::Vec2 sum;
    for (const QLIndex cell : visibleIndices)
        sum += QLIsometric::GetPosition2D(static_cast<float>(cell.x), static_cast<float>(cell.y));
    const Engine::Vec2 middle = sum / static_cast<float>(visibleIndices.size());
    CameraManager& camera = *CameraManager::Instance();
    camera.SwoopTo(middle.x, middle.y);
    // A glide takes no finger, but this one came unasked. What clouds and buttons take doesn't end it.
    co_await Engine::Until([&camera] {
        const bool isLandPressed =
            Engine::Input::WasPressed("MainAction") && !InputManager::NGUI_HasPriority();
        return camera.State != CameraStateID::GlideToPosition || isLandPressed;
    });
    if (camera.State == CameraStateID::GlideToPosition) camera.State = CameraStateID::Idle;
}

void QLCamp::OnLateUpdate() {
    if (!friendCampData) return;
    InputManager::LateUpdate_PlayingState();
    if (CameraManager* camera = CameraManager::Instance()) camera->LateUpdate_Custom();
    InputManager::FinalUpdate();
}

void QLCamp::OpenDragonBook() {
    std::vector<QLDragonInfo> dragons;
    for (const auto& [id, record] : friendCampData->monsters.OwnedMonsters) {
        QLDragonInfo& dragon = dragons.emplace_back();
        dragon.prefabName = record.m_prefabName;
        if (record.m_monsterData) dragon.firstName = record.m_monsterData->m_name;
    }
    dragonBook->Show(dragons, user.DragonPower, user.DragonsDiscovered);
}

void QLCamp::QuitCamp() {
    Game::Instance->Request_LoadHome(true);
    // The next scene begins its own.
    if (MusicManager::Exists()) MusicManager::Instance()->StopTrack();
}

QLDestination QLCamp::GetDragonDestination() const {
    const QLIndex cell = QLRandomExtensions::Random(visibleIndices);
    return {QLIsometric::GetPosition3D(static_cast<float>(cell.x), static_cast<float>(cell.y))};
}

}  // namespace Quorlan::Velmora
