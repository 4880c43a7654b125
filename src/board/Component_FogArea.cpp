#include "board/Component_FogArea.h"

#include <algorithm>

#include "analytics/QLAnalyticsHelper.h"
#include "board/Board.h"
#include "board/FogMap.h"
#include "economy/PremiumLand.h"
#include "economy/ShopSaveManager.h"
#include "engine/core/Time.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Slider.h"
#include "foundation/EnumText.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/VLConsts.h"
#include "fx/AudioManager.h"
#include "fx/Component_GameObjBaseAnimTween.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Goal.h"
#include "levels/GoalManager.h"
#include "objects/DrawnObject.h"
#include "text/Localization_TextObjectToggler.h"
#include "ui/hud/Component_FogGoalPanel.h"
#include "ui/shops/Component_NGUI_PremiumLand.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

/// Where golden fog is.
constexpr const char* k_camp = "camp";
constexpr QLIndex k_sides[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};

FogMap& Fogs() {
    return *Board::Instance()->m_fogMap;
}

void ReportInterest(const char* landID, const char* storeType, const char* step) {
    QLAnalyticsHelper::SendStoreFunnelIAPEvent(storeType, step, PremiumLand::Find(landID)->pack(), k_camp);
}

void PlayCompleted() {
    Sounds::Play(&AudioManager::SFX_FogAreaCompleted);
}

}  // namespace

void Component_FogArea::Describe(Engine::TypeDescriber<Component_FogArea>& type) {
    type.Required("Sign", &Component_FogArea::Sign);
    type.Required("InfoIcon", &Component_FogArea::InfoIcon);
    type.Required("ExclamationIcon", &Component_FogArea::ExclamationIcon);
    type.Required("TweenPulser", &Component_FogArea::TweenPulser);
    type.Required("TextObjectToggler", &Component_FogArea::TextObjectToggler);
    type.Required("TapToUnlockToggler", &Component_FogArea::TapToUnlockToggler);
}

void Component_FogArea::Init(FogGroupID group, Goal* goal) {
    m_drawnObject = Object().GetComponent<DrawnObject>();
    m_fogGroup = group;
    m_fogGoal = goal;
    // Bought land stays bought, however strong the dragons are today.
    if (IsBought()) m_fogGoal->ForceComplete();
    TapToUnlockToggler->SetText_ByLocKey("Script/Fog_TapToClear");
    UpdateCountText();
    UpdateIconAndTextColor();
}

void Component_FogArea::Add(DrawnObject& fog, QLIndex cell) {
    Fog.push_back({&fog, cell});
}

void Component_FogArea::LockInFinalPosition() {
    Engine::Vec2 sum;
    for (const FogTile& fog : Fog) sum = sum + fog.object->Position2D();
    m_drawnObject->SetRootPosition(sum / static_cast<float>(Fog.size()) +
                                   Engine::Vec2{0, k_fogVerticalNudge});
}

void Component_FogArea::FindNeighborFogAreas() {
    for (const FogTile& fog : Fog) {
        for (const QLIndex side : k_sides) {
            const FogGroupID group = Fogs().GetFogGroupId(fog.cell.x + side.x, fog.cell.y + side.y);
            const bool isKnown = std::ranges::find(m_fogAreaNeighbors, group) != m_fogAreaNeighbors.end();
            if (group != FogGroupID::NONE && group != m_fogGroup && !isKnown) {
                m_fogAreaNeighbors.push_back(group);
            }
        }
    }
}

const char* Component_FogArea::PremiumLandID() const {
    if (!m_fogGoal) return nullptr;
    switch (m_fogGoal->GoalType) {
        case GoalTypeID::PremiumLand:
            return "premium_land";
        case GoalTypeID::PremiumLand2:
            return "premium_land_2";
        case GoalTypeID::PremiumLand3:
            return "premium_land_3";
        case GoalTypeID::PremiumLand4:
            return "premium_land_4";
        case GoalTypeID::PremiumLand5:
            return "premium_land_5";
        default:
            return nullptr;
    }
}

bool Component_FogArea::IsBought() const {
    return IsPremium() && ShopSaveManager::HasPremiumLand(PremiumLandID());
}

DrawnObject* Component_FogArea::SignToTap() const {
    return TapToUnlockToggler->Object().IsActive() ? m_drawnObject.Get() : nullptr;
}

void Component_FogArea::UpdateCountText() {
    if (IsKeyed()) return;
    TextObjectToggler->SetText_ByLocKey(m_fogGoal->m_locKey_text, "", " " + m_fogGoal->CountLabelText(),
                                        std::to_string(m_fogGoal->TimesToComplete));
    // Longer words may take another line, and the meter hangs below them.
    if (!m_drawnObject->HasProgressMeter()) return;
    m_drawnObject->DetachProgressBar();
    ShowProgressMeter();
}

void Component_FogArea::UpdateIconAndTextColor() {
    if (IsKeyed()) return;
    const bool isComplete = m_fogGoal->m_completed;
    InfoIcon->SetActive(!isComplete);
    TextObjectToggler->Object().SetActive(!isComplete);
    ExclamationIcon->SetActive(isComplete);
    TapToUnlockToggler->Object().SetActive(isComplete);
    TweenPulser->SetEnabled(isComplete);
    if (isComplete) m_drawnObject->DetachProgressBar();
}

void Component_FogArea::GoalComplete() {
    UpdateIconAndTextColor();
    // The player still looks at the dragon that gave the power.
    const std::string tip = EnumText::Of(GameTipTypeID::Tip_EvilFog);
    if (TomeTip::IsNews(tip)) m_tip = StartTask("tip", TomeTip::ShowOnceSeen(tip, *m_drawnObject));
    // At each visit its goal is counted anew, which is no news.
    if (!m_isInPlay) return;
    PlayCompleted();
    if (IsPremium())
        ReportInterest(PremiumLandID(), VLConsts::STORE_TYPE__PREMIUM_LAND,
                       VLConsts::STORE_FUNNEL_EVENT_TYPE__ACHIEVE);
}

void Component_FogArea::Tapped() {
    // A second tap would only delay what the first has begun.
    if (IsKeyed() || m_inCompletionPhase) return;
    if (IsPremium()) {
        TappedPremium();
    } else if (m_fogGoal->m_completed) {
        Unfog();
    } else if (auto* panel = InterfaceParts::Find<Component_FogGoalPanel>()) {
        panel->TryShow(*this);
    }
}

void Component_FogArea::TappedPremium() {
    const char* landID = PremiumLandID();
    const bool isComplete = m_fogGoal->m_completed;
    if (isComplete && ShopSaveManager::HasPremiumLand(landID)) {
        Unfog();
        return;
    }
    if (auto* panel = InterfaceParts::Find<Component_NGUI_PremiumLand>())
        panel->ShowForPremiumLandId(landID, isComplete);
    if (!isComplete) return;
    for (const char* step :
         {VLConsts::STORE_FUNNEL_EVENT_TYPE__ITEM_CLICKED, VLConsts::STORE_FUNNEL_EVENT_TYPE__STORE_OPEN})
        ReportInterest(landID, landID, step);
}

void Component_FogArea::Unfog() {
    StartClearing();
    PlayCompleted();
}

void Component_FogArea::DEBUG_UnfogInstantly() {
    StartClearing();
}

void Component_FogArea::StartClearing() {
    m_inCompletionPhase = true;
    // Who was quick needn't be told to tap it.
    m_tip.Stop();
    m_healDelayTimer.Reset();
    m_drawnObject->DetachProgressBar();
    for (const auto& sign : {InfoIcon, ExclamationIcon}) sign->SetActive(false);
    for (const auto& text : {TextObjectToggler, TapToUnlockToggler}) text->Object().SetActive(false);
    if (auto* picture = Object().GetComponent<Engine::SpriteRenderer>()) picture->SetEnabled(false);
    // No open land need be near: the key may fit far away.
    m_drawnObject->Root()->SetActive(true);
}

void Component_FogArea::SetVisibilityBasedOnNeighbors() {
    if (m_inCompletionPhase) return;
    if (IsPremium() || BordersOpenLand()) {
        EnableFogAreaVisibility();
    } else {
        DisableFogAreaVisibility();
    }
}

bool Component_FogArea::BordersOpenLand() const {
    return std::ranges::any_of(Fog, [](const FogTile& fog) {
        return std::ranges::any_of(k_sides, [&fog](QLIndex side) {
            return Board::Instance()->InBounds(fog.cell.x + side.x, fog.cell.y + side.y, true);
        });
    });
}

void Component_FogArea::EnableFogAreaVisibility() {
    m_drawnObject->Root()->SetActive(true);
    if (!IsKeyed() && !m_fogGoal->m_completed) ShowProgressMeter();
}

void Component_FogArea::DisableFogAreaVisibility() {
    m_drawnObject->DetachProgressBar();
    m_drawnObject->Root()->SetActive(false);
}

void Component_FogArea::ShowProgressMeter() {
    constexpr float k_belowTheWords = -0.54f;
    if (m_drawnObject->HasProgressMeter()) return;
    const float words = Globals::GetTotalBounds(TextObjectToggler->Object()).Min().y - Sign->Position().y;
    m_drawnObject->AttachProgressBar(
        PrefabDB::kPrefabName_ProgressBar_Fog,
        [this](Engine::Slider& bar, Engine::Label*) {
            bar.SetValue(static_cast<float>(m_fogGoal->TimesDoneSoFar) /
                         static_cast<float>(m_fogGoal->TimesToComplete));
        },
        false, words + k_belowTheWords, Sign.Get());
}

void Component_FogArea::OnUpdate() {
    m_isInPlay = true;
    if (!m_inCompletionPhase || Game::IsSimulationPaused()) return;
    m_healDelayTimer.Update(Engine::Time::Delta());
    if (m_healDelayTimer.Going()) return;
    m_healDelayTimer.Reset();
    UnfogATile();
    if (Fog.empty()) DestroyFogArea();
}

void Component_FogArea::UnfogATile() {
    if (Fog.empty()) return;
    const FogTile next = Fog.front();
    Fog.erase(Fog.begin());
    for (const IntCoordinate2D& cell :
         Board::Instance()->Fog_PreLoadCellEntity_GetDependentCellCoords(next.cell.x, next.cell.y)) {
        UnfogDependentCell({cell.X, cell.Y});
    }
    UnfogATile_ClearAt(next, true);
}

void Component_FogArea::UnfogDependentCell(QLIndex cell) {
    Component_FogArea* owner = Fogs().GetFogAreaAt(cell.x, cell.y);
    if (!owner) return;
    const auto found =
        std::ranges::find_if(owner->Fog, [cell](const FogTile& fog) { return fog.cell == cell; });
    if (found == owner->Fog.end()) return;
    const FogTile fog = *found;
    owner->Fog.erase(found);
    UnfogATile_ClearAt(fog, false);
    if (owner != this && owner->Fog.empty()) owner->DestroyFogArea();
}

void Component_FogArea::UnfogATile_ClearAt(const FogTile& fog, bool playSound) const {
    Board::Instance()->LoadCellDuringGameplay_Unfogged(fog.cell.x, fog.cell.y);
    Fogs().Set(fog.cell.x, fog.cell.y, FogGroupID::NONE);
    if (!fog.object) return;
    const char* effect = IsKeyed()     ? PrefabDB::kPrefabName_Particles_FogCleared_CloudDungeon
                         : IsPremium() ? PrefabDB::kPrefabName_Particles_PremiumFogCleared
                                       : PrefabDB::kPrefabName_Particles_FogCleared;
    const Engine::Vec3 place = fog.object->DrawnObjectPosition();
    Globals::CreateFromPrefabAt(effect, place);
    if (playSound) Sounds::PlayAt(&AudioManager::SFX_FogUnitCleared, place);
    fog.object->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
}

void Component_FogArea::DestroyFogArea() {
    Fogs().FogAreas.Remove(m_fogGroup);
    m_drawnObject->DetachProgressBar();
    m_drawnObject->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
    for (const FogGroupID group : m_fogAreaNeighbors) {
        if (Component_FogArea* neighbor = Fogs().FindArea(group)) neighbor->SetVisibilityBasedOnNeighbors();
    }
    GoalManager::LivingLandChanged();
    if (Game::TutorialOn) ShowTipsAfterClearing();
}

void Component_FogArea::ShowTipsAfterClearing() {
    if (TomeTip::EverShown(GameTipTypeID::Tip_ScreenDragLock)) {
        TomeTip::CheckAndShowGoToWorldMapTutorial();
    } else {
        BouncingArrow::Enable(HelpArrowTypeID::ScrollLock);
    }
}

}  // namespace Quorlan::Velmora
