#include "ui/quests/Component_DailyQuest_Ship.h"

#include "board/Board.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "events/DailyQuestManager.h"
#include "foundation/EnumText.h"
#include "foundation/PrefabDB.h"
#include "game/CameraManager.h"
#include "objects/DrawnObject.h"
#include "save/SaveData_Camera.h"
#include "ui/events/EventHud.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {

using Quests = DailyQuestManager;

void Component_DailyQuest_Ship::Describe(Engine::TypeDescriber<Component_DailyQuest_Ship>& type) {
    using Self = Component_DailyQuest_Ship;
    type.Required("newQuestIndicator", &Self::newQuestIndicator);
    type.Required("drawnObject", &Self::drawnObject);
    type.Required("shipRenderer", &Self::shipRenderer);
    type.Required("shipCollider", &Self::shipCollider);
    type.Required("signCollider", &Self::signCollider);
    type.Required("duze", &Self::duze);
    type.Required("vortexOff", &Self::vortexOff);
    type.Required("vortexOn", &Self::vortexOn);
}

// A quest that is chosen right after this lets the ship come out of its portal.
void Component_DailyQuest_Ship::OnCreate() {
    m_isShown = Quests::HasQuest();
}

void Component_DailyQuest_Ship::OnStart() {
    if (!drawnObject->HasSavablePosition()) {
        SetEnabled(false);
        return;
    }
    for (const auto& vortex : {vortexOff, vortexOn}) vortex->SetLocalScale({0.5f, 0.5f, 1});
    ShowAsNow();
    if (!m_isShown) return;
    CreatePopup();
    StartTask("introduction", Introduce());
}

void Component_DailyQuest_Ship::OnUpdate() {
    if (!std::exchange(checkedForDupes, true) && !IsTheFirstShip()) {
        drawnObject->DestroyDrawnObject(DeathReasonID::Error);
        return;
    }
    if (m_isShown == Quests::HasQuest()) {
        if (m_isShown) RefreshMarks();
        return;
    }
    m_isShown = !m_isShown;
    ShowAsNow();
    if (m_isShown) {
        SpawnAnimation();
        CreatePopup();
        StartTask("introduction", Introduce());
    } else if (progressPopup) {
        progressPopup->Object().Destroy();
    }
}

void Component_DailyQuest_Ship::OnDestroy() {
    if (progressPopup) progressPopup->Object().Destroy();
}

bool Component_DailyQuest_Ship::IsTheFirstShip() const {
    const DrawnObject* first = Quests::GetShip();
    return !first || first == drawnObject.Get();
}

void Component_DailyQuest_Ship::ShowAsNow() {
    SetShipVisibility(m_isShown);
    shipCollider->SetEnabled(m_isShown);
    signCollider->Object().SetActive(false);
    vortexOff->SetActive(!m_isShown);
    vortexOn->SetActive(m_isShown);
    newQuestIndicator->SetActive(m_isShown && Quests::ShouldShowNotLookedIndicator());
}

void Component_DailyQuest_Ship::SetShipVisibility(bool visible) {
    shipRenderer->SetEnabled(visible);
    duze->SetActive(visible);
}

void Component_DailyQuest_Ship::SpawnAnimation() {
    Engine::SceneObject& ship = *drawnObject->Root();
    ship.SetLocalScale({0, 0, 1});
    Engine::Tweens::Start(ship, {.kind = Engine::TweenKind::ScaleTo,
                                 .name = "DuzeArrives",
                                 .seconds = 2,
                                 .amount = {1, 1},
                                 .delay = 1.5f,
                                 .ease = Engine::Ease::OutCubic});
}

Engine::Task Component_DailyQuest_Ship::Introduce() {
    constexpr float k_untilTheTip = 3.5f;
    const std::string tip = EnumText::Of(GameTipTypeID::Tip_QuestGiver);
    if (!TomeTip::IsNews(tip)) co_return;
    co_await Engine::Seconds(k_untilTheTip);
    co_await TomeTip::Quiet();
    CameraManager& camera = *CameraManager::Instance();
    // The camp's first view shows the ship until the camera is back.
    co_await Engine::Until([&camera] { return !camera.ViewAfterCinematic; });
    co_await TomeTip::Quiet();
    // Who has tapped it meanwhile needn't be told to.
    if (!Quests::ShouldShowNotLookedIndicator()) co_return;
    const SaveData_Camera before = camera.GetSaveDataObject();
    const Engine::Vec2 ship = drawnObject->DrawnCenter().XY();
    if (!TomeTip::ShowDialog(tip) || camera.Shows(ship)) co_return;
    // The tip lies below it.
    camera.SwoopTo(ship.x, ship.y - camera.Zoom() / 8);
    if (camera.isLocked) co_await ReturnTo(before);
}

Engine::Task Component_DailyQuest_Ship::ReturnTo(SaveData_Camera view) {
    CameraManager& camera = *CameraManager::Instance();
    // Who leaves the game now has his camp before him the next time.
    camera.ViewAfterCinematic = view;
    co_await TomeTip::Quiet();
    constexpr double k_toTapTheShip = 15;
    const double until = Engine::Time::Now() + k_toTapTheShip;
    co_await Engine::Until([&camera, until] {
        // What is bought comes where the view is.
        if (!camera.isLocked || InLevel_UIEventHandler::Instance()->IsAnyShopShowing()) return true;
        const bool hasSeenTheShip = !Quests::ShouldShowNotLookedIndicator() || Engine::Time::Now() >= until;
        return hasSeenTheShip && EventHud::HasPlayersAttention();
    });
    if (camera.isLocked) {
        constexpr float k_untilItIsBack = 2;
        camera.SwoopTo(view.m_position.x, view.m_position.y);
        co_await Engine::Seconds(k_untilItIsBack);
    }
    camera.ViewAfterCinematic.reset();
}

void Component_DailyQuest_Ship::CreatePopup() {
    constexpr float k_aboveTheShip = 1.5f;
    const Engine::Vec3 ship = drawnObject->Position();
    Engine::SceneObject* popup = Board::CreateInWorldUI(PrefabDB::kPrefabName_DailyQuest_ProgressOverlay,
                                                        {ship.x, ship.y + k_aboveTheShip, 0});
    if (!popup) return;
    // Twice as large as other signs.
    popup->SetLocalScale(popup->LocalScale() * 2);
    progressPopup = popup->GetComponent<Component_NGUI_DailyQuest_Progress>();
    popup->SetActive(false);
}

void Component_DailyQuest_Ship::RefreshMarks() {
    newQuestIndicator->SetActive(Quests::ShouldShowNotLookedIndicator());
    if (!progressPopup) return;
    const bool isPopupShown = Quests::ShouldShowProgressIndicator();
    if (isPopupShown != progressPopup->Object().IsActiveSelf()) {
        progressPopup->Object().SetActive(isPopupShown);
        if (isPopupShown) progressPopup->SetItemIcon();
    }
    signCollider->Object().SetActive(isPopupShown);
    if (!isPopupShown) return;
    progressPopup->Refresh();
    PutColliderUnderSign();
}

void Component_DailyQuest_Ship::PutColliderUnderSign() {
    const Engine::Rect sign = progressPopup->AreaOnBoard();
    signCollider->SetBox(sign.Center() - drawnObject->Position2D(), {sign.width, sign.height});
}

}  // namespace Quorlan::Velmora
