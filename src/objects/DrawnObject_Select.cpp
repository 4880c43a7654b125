#include <algorithm>
#include <iterator>

#include "analytics/AnalyticsWords.h"
#include "analytics/Track.h"
#include "board/Board.h"
#include "creatures/Monster.h"
#include "economy/Purchase.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "events/QLBoostersController.h"
#include "events/QLScorePuzzleLevelController.h"
#include "foundation/EnumText.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/AudioManager.h"
#include "fx/Sounds.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/Component_Constructible.h"
#include "objects/DrawnObject.h"
#include "objects/ObjectEvents.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "objects/motion/ObjectAnim.h"
#include "ui/hud/Component_DropTargetInfo.h"
#include "ui/hud/Component_ObjectInfoBar.h"
#include "ui/onboard/Component_ConfirmButton.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Engine::SceneObject;
using Engine::DeveloperErrors::Report;

namespace {

/// What taps do nothing to counts as having endless ones.
bool IsOfUseWhenTapped(const DrawnObject& object) {
    return object.Definition->TapBehavior && object.HasTapsAvailable();
}

}  // namespace

void DrawnObject::Tapped() {
    const bool isInPuzzle = QLBoostersController::Exists() &&
                            Definition->PrefabName != QLScorePuzzleLevelController::GeneratorPrefabID;
    if (isInPuzzle && QLBoostersController::Instance()->TakesTap(*this)) return;
    if (TapsAreConfirmed()) {
        ShowConfirmationPopup();
    } else {
        ConfirmedTap();
    }
}

bool DrawnObject::TapsAreConfirmed() const {
    return Definition->ConfirmOnTap && Game::TapConfirmSettingOn;
}

void DrawnObject::TriggerTapBehavior() {
    if (!Definition->TapBehavior) return;
    const bool hadATap = HasTapsAvailable();
    Definition->TapBehavior->ActivateTapBehavior(*this);
    if (hadATap) m_tapToSendDragonTimeStamp = TimeStamp::Current();
}

void DrawnObject::ConfirmedTap() {
    TriggerTapBehavior();
    if (Definition->DragonBreakable && AvailableForGeneralUse()) Monster::TrySendAttackerToTarget(*this);
    TryRemoveTapArrow();
    UpdateEverTapped();
}

void DrawnObject::ShowConfirmationPopup() {
    Component_ConfirmButton::ShowAbove(*this);
}

void DrawnObject::UpdateEverTapped() {
    if (!Definition->ShowTapArrowBeforeFirstTap || Definition->EverTapped) return;
    Definition->EverTapped = true;
    std::vector<std::string>& known = MatchObjectDefinition::TapArrow_EverTappedList;
    if (std::find(known.begin(), known.end(), Definition->PrefabName) == known.end()) {
        known.push_back(Definition->PrefabName);
    }
}

void DrawnObject::DoubleTapped() {
    if (TapsAreConfirmed()) return;
    TriggerTapBehavior();
    // Who taps fast wants what the taps give.
    const bool wasJustTapped =
        m_tapToSendDragonTimeStamp &&
        static_cast<float>(TimeStamp::GetElapsedSecondsSince(*m_tapToSendDragonTimeStamp)) <=
            k_secondsTimeoutAfterTapToActivateBeforeDoubleTapSendsDragon;
    if (!wasJustTapped) Monster::TrySendDragonToInteractWithTarget_FromDoubleTap(*this);
}

void DrawnObject::TapPaymentConfirmed() {
    const std::int32_t cost = Definition->TapBehavior->OnTapGemCost;
    // A second click on the dialog must not be charged again.
    if (m_onTapCostPaid) return;
    const Purchase unlocking{CurrencyID::Premium, cost, EnumEconSpendType::UNLOCK, Definition,
                             static_cast<std::int64_t>(m_guid)};
    const auto unlock = [this] {
        m_onTapCostPaid = true;
        TryRemoveLock(true);
        // It is open to one more tap.
        ForceAddTapArrow();
        return true;
    };
    if (unlocking.Make(unlock) == PurchaseResult::NotAffordable) {
        Report("Somehow confirmed a tap unlock payment when it wasn't affordable. Cost: " +
               std::to_string(cost) + " " + EnumText::Of(CurrencyID::Premium));
        return;
    }
    ObjectEvents::Chest(AnalyticsWords::EVENT_DATA_VALUE__CHEST_UNLOCK, *this);
    Track::SpendGems(Game::CurrentLevel->ID(), cost, "Unlock Chest");
    Track::SpendGems_UnlockChest(cost);
}

std::string DrawnObject::GetDescriptionForInfoBar() const {
    return Definition->DescriptionShort_Base();
}

void DrawnObject::Select() {
    if (CameraManager::Exists()) CameraManager::Instance()->ClearFollowTarget();
    m_selected = true;
    ObjectAnim::PlayGrabbed(*this);
    Sounds::PlayAt(&AudioManager::SFX_SelectObject1, Position());
    if (!Definition->HideInfoAndHighlight) {
        // A press on what can be tapped is mostly a tap: the mover shows the frame if it becomes more.
        if (!IsOfUseWhenTapped(*this)) HighlightGreen();
        if (auto* infoBar = InterfaceParts::Find<Component_ObjectInfoBar>()) infoBar->ShowFor(*this);
    }
    ShowTipsOnSelection();
}

void DrawnObject::ShowTipsOnSelection() const {
    const bool isEnemy = Definition->Type == MatchObjectDefinitionTypeID::Enemy;
    // A tip in the middle of a tap would swallow it.
    const bool isToBeMoved = !isEnemy && !IsOfUseWhenTapped(*this);
    if (Game::InAHomeArea() && isToBeMoved && !Definition->Draggable && !Definition->HideInfoAndHighlight) {
        TomeTip::ShowGameTip(GameTipTypeID::Tip_ImmovableObjects);
    }
    if (!Definition->Selected_GameTip.empty()) {
        TomeTip::ShowDialog(Definition->Selected_GameTip);
    }
}

void DrawnObject::HighlightGreen() {
    RemoveHighlight();
    if (!Definition->Draggable) {
        m_highlight = Globals::CreateFromPrefab(GetFootprintHighlight("Brown"));
    } else if (!Definition->Matchable()) {
        m_highlight = Globals::CreateFromPrefab(GetFootprintHighlight("Yellow"));
        // What is built on sites may merge.
        const bool triesToMerge =
            GetObjectCountOfType(*Definition) > 2 && !IsOfUseWhenTapped(*this) && !Constructible;
        if (Game::InAHomeArea() && triesToMerge)
            TomeTip::TellInTurn(GameTipTypeID::Tip_NonMatchingObjects, *this);
    } else if (RequiresCellPlacement()) {
        SetGridObjectHighlight(PrefabDB::kPrefabName_GreenHighlight_Iso);
    } else {
        m_highlight = Globals::CreateFromPrefab(PrefabDB::kPrefabName_HighlightCircle_Iso);
    }
    if (m_highlight) m_highlight->SetParentAtOrigin(m_root.Get());
}

void DrawnObject::SetGridObjectHighlight(const std::string& templateBaseName) {
    const std::string name = templateBaseName + Footprint();
    if (PrefabDB::PrefabExists(name)) {
        m_highlight = Globals::CreateFromPrefab(name);
        return;
    }
    Report("Could not find a highlight prefab for object with these dimensions. Expected: " + name +
           " for object " + ToString());
    m_highlight = Globals::CreateFromPrefab(templateBaseName);
}

std::string DrawnObject::Footprint() const {
    return std::to_string(Definition->WidthInTiles) + "x" + std::to_string(Definition->HeightInTiles);
}

std::string DrawnObject::GetFootprintHighlight(const std::string& color) const {
    static constexpr std::string_view k_drawnFootprints[] = {"1x1", "1x2", "2x1", "2x2", "3x2", "3x3"};
    const std::string circle = "Highlight Circle_" + color + "1x1";
    if (!RequiresCellPlacement()) return circle;
    const std::string footprint = Footprint();
    if (std::find(std::begin(k_drawnFootprints), std::end(k_drawnFootprints), footprint) !=
        std::end(k_drawnFootprints)) {
        return "Highlight_" + color + footprint;
    }
    Report("Unhandled object dimensions for finding a " + color + " highlight: " + ToString() + " (" +
           std::to_string(Definition->WidthInTiles) + ", " + std::to_string(Definition->HeightInTiles) + ")");
    return circle;
}

bool DrawnObject::Highlighted() const {
    return static_cast<bool>(m_highlight);
}

void DrawnObject::RemoveHighlight() {
    if (m_highlight) m_highlight->Destroy();
    m_highlight = nullptr;
}

void DrawnObject::HideDropTargetHighlightAndInfo() {
    if (s_dropTargetHighlight) s_dropTargetHighlight->SetActive(false);
    if (auto* info = InterfaceParts::Find<Component_DropTargetInfo>()) info->Hide();
}

void DrawnObject::AddGreenArrow(float x, float y) {
    if (!m_greenDownArrow) m_greenDownArrow = Create(PrefabDB::kPrefabName_GreenArrowDown);
    if (!m_greenDownArrow) return;
    m_greenDownArrow->SetRootPosition({x, y});
    ObjectAnim::PlayGreenArrowAppear(*m_greenDownArrow);
}

void DrawnObject::RemoveGreenArrow() {
    if (m_greenDownArrow) m_greenDownArrow->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
    m_greenDownArrow = nullptr;
}

}  // namespace Quorlan::Velmora
