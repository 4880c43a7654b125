#include <algorithm>
#include <array>

#include "analytics/LevelUtils.h"
#include "board/Board.h"
#include "board/Cell.h"
#include "board/CloudDungeon.h"
#include "board/MasterObjectMover.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "game/InputManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/Component_DragMomentum.h"
#include "objects/motion/ObjectAnim.h"
#include "ui/hud/Component_DropTargetInfo.h"
#include "ui/hud/Component_ObjectInfoBar.h"
#include "ui/toolkit/FreeView.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Engine::Vec2;
using Engine::DeveloperErrors::Report;

namespace {

// How a thing takes its new place.
constexpr bool k_greenArrow = true;
constexpr bool k_noArrow = false;
constexpr bool k_hasNoTarget = true;
constexpr bool k_occupyAtOnce = true;

/// A free place beside the given one, or on it, for the object.
MetaCellSearch PlaceNear(const MetaCell& metaCell, const DrawnObject& object) {
    MetaCellSearch search;
    search.Around(metaCell).SizeOf(object);
    search.adjacencyPreference = CellAdjacencySearchTypeID::PreferAdjacent;
    return search;
}

/// A free place for the object beside what can't make room for it; of equal ones that from which it comes, so
/// that what it merges with there is no chance.
MetaCellSearch PlaceBeside(const DrawnObject& obstacle, const DrawnObject& object) {
    const bool isPuzzle = Game::InAnEventArea_Type2_ScorePuzzle();
    MetaCellSearch search = PlaceNear(obstacle.m_metaCell, object);
    search.allowOverlapOfCenter = false;
    search.maxSearchCellRadius = isPuzzle ? -1 : 2;
    search.allowStickyCells = !isPuzzle;
    if (object.m_metaCell) search.from = object.m_metaCell.Center();
    return search;
}

/// Something that can't be moved would lie before what floats there: fog's sign, a house, a thing on dead
/// land.
bool IsCoveredAt(Vec2 center) {
    constexpr float k_sway = 0.1f;
    return std::ranges::any_of(std::array{-k_sway, 0.0f, k_sway}, [&](float height) {
        const Vec2 point = center + Vec2{0, height};
        return Globals::IsCoveredForGood(point) || StaysReadable::AnyBelongsAt(point);
    });
}

}  // namespace

void DrawnObject::BringIntoReach() {
    // Creatures come forward by themselves, and what the player can't move, like the sign above fog, is where
    // it belongs.
    if (!Idle() || RequiresCellPlacement() || Definition->IsAMonsterDef() || !Definition->Draggable) return;
    const Vec2 center = DrawnCenter().XY();
    if (!IsCoveredAt(center)) return;
    const Vec2 offset = center - Position2D();
    const Cell* nearest = nullptr;
    // It floats, so it needs no free cell: in a full camp the next one may be far out of sight.
    for (const Cell* cell : Board::Instance()->LivingCells) {
        const bool isNearer = !nearest || Engine::Distance(cell->Center(), center) <
                                              Engine::Distance(nearest->Center(), center);
        if (isNearer && !IsCoveredAt(cell->Center() + offset)) nearest = cell;
    }
    if (nearest) SwoopOffGridTo(nearest->X(), nearest->Y());
}

void DrawnObject::OnDrag(Vec2 movement) {
    // The frame in which the finger leaves may hold a part of the way or all of it: that tells no speed.
    const bool isLetGo = InputManager::InputJustReleased(KeyInputID::MainAction);
    if (m_dragMomentum && !isLetGo) m_dragMomentum->OnDrag(movement);
    if (!RequiresCellPlacement()) CheckForMatchPartners_OffGrid();
    DrawnObject* target = GetDropTarget(InputManager::MouseFingerPositionWorldSpace().XY());
    if (!target || !UpdateDragTargetFeedback(*target)) HideDropTargetHighlightAndInfo();
}

DrawnObject* DrawnObject::GetDropTarget(Vec2 pointedAt) const {
    // Let go here, it merges.
    if (!m_matchPartners.empty()) return nullptr;
    DrawnObject* touched = GetDropTargetUnder(pointedAt);
    const bool isOfUse = touched && (touched->HasActionsAvailable(AutonomyLevelID::UserDirected) ||
                                     touched->WorkOnIsAvailable() ||
                                     touched->Definition->Type == MatchObjectDefinitionTypeID::Enemy);
    if (isOfUse) return touched;
    const Vec2 offset = Engine::Scaled(m_originalPosition, m_restingScale).XY();
    return GetDropTargetUnder(Position2D() + offset + Vec2{0, m_originalHeightOffsetToTop});
}

DrawnObject* DrawnObject::GetDropTargetUnder(Vec2 point) const {
    for (DrawnObject* object : Globals::GetObjectsUnderWorldPoint(point)) {
        const bool isThing = object->HasSavablePosition() && !object->Definition->IsAMonsterDef();
        if (object != this && isThing && !object->IsASign()) return object;
    }
    const Cell* cell = Board::Instance()->GetCell(point);
    return cell ? cell->Occupant() : nullptr;
}

void DrawnObject::ShowDropTargetHighlight(DrawnObject& target, const std::string& whatWouldHappen) {
    const std::string name = target.GetFootprintHighlight("Blue");
    if (s_dropTargetHighlight && s_dropTargetHighlight->TemplateName() != name) {
        s_dropTargetHighlight->Destroy();
        s_dropTargetHighlight = nullptr;
    }
    if (!s_dropTargetHighlight) s_dropTargetHighlight = Globals::CreateFromPrefab(name);
    s_dropTargetMostRecentTarget = &target;
    if (auto* info = InterfaceParts::Find<Component_DropTargetInfo>())
        info->ShowOver(target, whatWouldHappen);
    if (!s_dropTargetHighlight) return;
    s_dropTargetHighlight->SetPosition(target.Position());
    s_dropTargetHighlight->SetActive(true);
}

void DrawnObject::PlayerDroppedFromDrag() {
    ++LevelUtils::levelStats.movesCount;
    if (m_dragMomentum) m_dragMomentum->DragReleased();
    // However soon after the merge that gave it: from here on it is a thing that the player has put down.
    ChainReactionDepth = 0;
    const Board& board = *Board::Instance();
    if (RequiresCellPlacement()) {
        if (m_targetMetaCell && !board.InBounds_WorldSpace(Position2D(), true)) TrySwitchToSwooping();
        LookForNewNeighbours();
    } else if (m_matchPartners.empty() && !Definition->CanDropFarOutOfBounds &&
               !board.InWideBounds_WorldSpace(Position())) {
        Globals::SwoopDropToFreeMetaCell(*this);
    }
    CheckForDropOnMonsterActionTarget(InputManager::MouseFingerPositionWorldSpace().XY());
    HideDropTargetHighlightAndInfo();
}

bool DrawnObject::GlidesToItsPlace() const {
    constexpr MatchStates k_gliding{MatchStateID::SwoopingToCell, MatchStateID::SwoopingToOffGridLocation};
    return k_gliding.Has(m_matchState) && !m_selected && m_metaCell == m_targetMetaCell &&
           m_matchPartners.empty();
}

void DrawnObject::LookForNewNeighbours() {
    constexpr MatchStates k_moved{MatchStateID::SwoopingToCell, MatchStateID::PostSwoopStillSelected};
    if (k_moved.Has(m_matchState) && m_metaCell == m_targetMetaCell) CheckForMatchPartners();
}

void DrawnObject::CheckForDropOnMonsterActionTarget(Vec2 pointedAt) {
    DrawnObject* target = Idle() && Definition->IsAMonsterDef() ? GetDropTarget(pointedAt) : nullptr;
    if (target) DroppedOnPotentialActionObject(*target, true);
}

void DrawnObject::Deselect() {
    MasterObjectMover::Instance().DeselectIfActiveObject(*this, true);
    m_selected = false;
    // Somebody else may have taken hold of it meanwhile: then it isn't the player's to put down.
    constexpr MatchStates k_stillThePlayers{MatchStateID::Idle, MatchStateID::PostSwoopStillSelected,
                                            MatchStateID::SwoopingToCell,
                                            MatchStateID::SwoopingToOffGridLocation};
    constexpr MatchStates k_leaving{MatchStateID::FlyingToUI, MatchStateID::Dying, MatchStateID::Death};
    if ((k_stillThePlayers | k_leaving).Has(m_matchState)) RemoveHighlight();
    if (auto* infoBar = InterfaceParts::Find<Component_ObjectInfoBar>()) infoBar->ObjectDeselected();
    if (!k_stillThePlayers.Has(m_matchState)) return;
    if (m_targetMetaCell && m_targetMetaCell != m_metaCell) {
        PushOccupantsOrGoBack();
    } else if (Idle() || m_matchState == MatchStateID::PostSwoopStillSelected) {
        ComeToRest();
        BringIntoReach();
    }
}

void DrawnObject::FingerLifted() {
    if (m_matchState == MatchStateID::PostSwoopStillSelected) ComeToRest();
}

void DrawnObject::ComeToRest() {
    SetState(MatchStateID::Idle);
    if (IsAwayFromItsCells()) {
        // The finger never left the cell, but it took the object along.
        TrySwitchToSwooping();
        return;
    }
    if (m_metaCell && m_metaCell.Anchor().IsLockedKeyhole()) {
        CloudDungeon::UnlockCloudDungeon(m_metaCell.Anchor().KeyedFogGroupId);
    }
    if (TryActivateMatch() || !m_metaCell || !m_metaCell.IsOverlapObject(*this)) return;
    // It stands on top of something for a merge that can't be any more.
    PushOccupantsOrGoBack();
}

void DrawnObject::PushOccupantsOrGoBack() {
    if (WaitsForAMerge()) return;
    if (!TryOccupyTargetMetaCellByPushingOccupants()) InvalidPlacementDrop();
}

bool DrawnObject::WaitsForAMerge() {
    const List occupants = m_targetMetaCell ? m_targetMetaCell.GetOccupants() : List();
    const auto isInAnotherMerge = [this](const DrawnObject* occupant) {
        if (occupant == this || occupant->m_matchTarget == this) return false;
        // It waits for its own place elsewhere. If that is this one's, both would hang in the air for ever.
        if (occupant->m_targetMetaCell != occupant->m_metaCell) return false;
        // What comes of one looks for the next as soon as it has arrived.
        const bool mayGoOn =
            occupant->MatchChainOriginatorGuid != k_NO_GUID && !occupant->m_didFirstIdleUpdate;
        return mayGoOn || occupant->m_matchTarget || !occupant->m_matchPartners.empty();
    };
    const bool isMerging = std::any_of(occupants.begin(), occupants.end(), isInAnotherMerge);
    // Dead land below a merge comes to life when that ends, but not in the same moment.
    if (!isMerging && !(m_targetMetaCell && m_targetMetaCell.IsReviving())) return false;
    // It looks for partners again as it takes its place; until then it must keep none from other merges.
    ClearMatchPartners();
    ClearCurrentPushList();
    m_targetMetaCell.UnhighlightAnyRedCells();
    return SetState(MatchStateID::SwoopingToCell);
}

void DrawnObject::UpdateDragOrClickTargetCell(MetaCell metaCell, bool greenArrow, bool expectNoCurrentTarget,
                                              bool occupyAtOnce) {
    if (!metaCell) {
        ClearCurrentPushList();
        return;
    }
    if (m_targetMetaCell && !occupyAtOnce && metaCell == m_targetMetaCell) return;
    if (!m_targetMetaCell && !expectNoCurrentTarget) {
        Report("Existing target metacell is null in UpdateDragTargetCell()");
    }
    if (m_targetMetaCell) m_targetMetaCell.UnhighlightAnyRedCells();
    if (occupyAtOnce) OccupyMetaCell(metaCell);
    m_targetMetaCell = metaCell;
    RemoveGreenArrow();
    ClearMatchPartners();
    if (!SetState(MatchStateID::SwoopingToCell)) return;

    if (TryOccupyTargetCell()) {
        CheckForMatchPartners();
        if (greenArrow) AddGreenArrow(metaCell.X(), metaCell.Y());
        ClearCurrentPushList();
        return;
    }
    if (m_targetMetaCell.CanBeOverlapOccupiedBy(*this)) {
        CheckForMatchPartners();
        if (m_matchPartners.size() >= 2) {
            TryOverlapOccupyTargetCell();
            ClearCurrentPushList();
            return;
        }
    }
    if (m_targetMetaCell.OccupantsCanBePushedOutAndOccupiedBy(*this)) {
        CheckForMatchPartners();
        UpdatePushListForNewTargetMetaCell();
        return;
    }
    if (const MetaCell place = FindPlaceToMergeFrom()) {
        CheckForMatchPartners(place);
    } else {
        m_targetMetaCell.HighlightRed_AnyObstructingCells(*this);
    }
    ClearCurrentPushList();
}

void DrawnObject::OccupyMetaCell(MetaCell newMetaCell, bool asOverlapOccupant) {
    if (!RequiresCellPlacement()) {
        Report("Trying to make object " + ToString() + " occupy a cell when it isn't a cell-placeable item.");
        return;
    }
    if (!newMetaCell) {
        Report("In OccupyMetaCell newMetaCell was null.");
        return;
    }
    if (!newMetaCell.IsFullyOccupiedBy(*this, true)) {
        VacateMetaCell();
        m_metaCell = newMetaCell;
        if (asOverlapOccupant) {
            newMetaCell.SetOverlapOccupant(*this);
        } else {
            newMetaCell.SetOccupant(*this);
        }
    }
    m_targetMetaCell = newMetaCell;
    // Its own land may have died while the player held it over this.
    TryRemoveDeathComponents();
}

void DrawnObject::VacateMetaCell() {
    if (!m_metaCell) return;
    if (m_targetMetaCell == m_metaCell) m_targetMetaCell = {};
    std::exchange(m_metaCell, {}).Vacate(*this);
}

bool DrawnObject::TryOccupyTargetCell() {
    if (!m_targetMetaCell) return false;
    // What stands somewhere may stay, also when that land has died under it.
    const bool isThere = m_targetMetaCell == m_metaCell && m_targetMetaCell.IsFullyOccupiedBy(*this, true);
    if (!isThere && !m_targetMetaCell.CanBeOccupiedBy(*this)) return false;
    OccupyMetaCell(m_targetMetaCell);
    return true;
}

bool DrawnObject::TryOverlapOccupyTargetCell() {
    if (!m_targetMetaCell || !m_targetMetaCell.CanBeOverlapOccupiedBy(*this)) return false;
    OccupyMetaCell(m_targetMetaCell, true);
    return true;
}

void DrawnObject::UpdatePushListForNewTargetMetaCell() {
    const List occupants = m_targetMetaCell.GetOccupants();
    const auto isStillThere = [&](const DrawnObject* pushed) {
        return std::find(occupants.begin(), occupants.end(), pushed) != occupants.end();
    };
    for (std::size_t i = m_pushList.size(); i-- > 0;) {
        if (!isStillThere(m_pushList[i].Get())) RemoveFromPushList(i);
    }
    for (DrawnObject* occupant : occupants) {
        const bool isListed = std::find(m_pushList.begin(), m_pushList.end(), occupant) != m_pushList.end();
        if (occupant != this && !isListed) AddToPushList(*occupant);
    }
}

void DrawnObject::ClearCurrentPushList() {
    while (!m_pushList.empty()) RemoveFromPushList(m_pushList.size() - 1);
}

void DrawnObject::AddToPushList(DrawnObject& occupant) {
    m_pushList.push_back(&occupant);
    ObjectAnim::PlayPushed(occupant, m_targetMetaCell);
}

void DrawnObject::RemoveFromPushList(std::size_t index) {
    if (DrawnObject* pushed = m_pushList[index].Get()) ObjectAnim::StopPushed(*pushed);
    m_pushList.erase(m_pushList.begin() + static_cast<std::ptrdiff_t>(index));
}

bool DrawnObject::TryOccupyTargetMetaCellByPushingOccupants() {
    const MetaCell target = m_targetMetaCell;
    if (!target) return false;
    // Only a key may go into its keyhole, and nothing is ever pushed out of there.
    if (!target.CanBeOccupiedBy(*this) && !target.OccupantsCanBePushedOutAndOccupiedBy(*this)) return false;
    ClearCurrentPushList();
    List displaced = target.GetOccupants();
    std::erase(displaced, this);
    for (DrawnObject* occupant : displaced) occupant->VacateMetaCell();
    UpdateDragOrClickTargetCell(target, k_noArrow, k_hasNoTarget, k_occupyAtOnce);
    for (DrawnObject* occupant : displaced) occupant->ForcePushHomelessObjectToNewLocationOrOrb(target);
    return true;
}

void DrawnObject::ForcePushHomelessObjectToNewLocationOrOrb(const MetaCell& near) {
    if (m_metaCell) {
        Report(
            "Calling ForcePushHomelessObjectToNewLocationOrOrb() on an object that still has a meta cell. "
            "That's unexpected.\nObject: " +
            ToString() + " in cell " + m_metaCell.ToString());
        VacateMetaCell();
    }
    const MetaCell found = Board::Instance()->GetEmptyMetaCellNear(PlaceNear(near, *this));
    if (found && m_targetMetaCell) {
        // It is on its way to somewhere else.
        const MetaCell headedFor = m_targetMetaCell;
        OccupyMetaCell(found);
        m_targetMetaCell = headedFor;
    } else if (found) {
        UpdateDragOrClickTargetCell(found, k_noArrow, k_hasNoTarget, k_occupyAtOnce);
    } else {
        MoveIntoNewLootOrb();
    }
}

DrawnObject* DrawnObject::GetObstacle() const {
    // Not below its picture, which may still be on the way there.
    const Cell* below = Board::Instance()->GetCell(m_targetMetaCell.Center());
    return below && below->Occupant() != this ? below->Occupant() : nullptr;
}

MetaCell DrawnObject::FindPlaceToMergeFrom() {
    const DrawnObject* like = GetObstacle();
    if (!like) return {};
    MetaCellSearch search = PlaceBeside(*like, *this);
    search.allowOccupiedCells = true;
    search.condition = [&](const MetaCell& place) {
        return place != m_targetMetaCell && place.CanBeOverlapOccupiedBy(*this) && WouldMergeAt(place, *like);
    };
    return Board::Instance()->GetMetaCellNear(search);
}

void DrawnObject::InvalidPlacementDrop() {
    if (const MetaCell place = FindPlaceToMergeFrom()) return UpdateDragOrClickTargetCell(place);
    if (const DrawnObject* obstacle = GetObstacle()) {
        const MetaCell beside = Board::Instance()->GetEmptyMetaCellNear(PlaceBeside(*obstacle, *this));
        const bool isPuzzle = Game::InAnEventArea_Type2_ScorePuzzle();
        if (beside &&
            (isPuzzle || !m_metaCell || beside.IsCloserToInCellRingCount(m_metaCell, obstacle->m_metaCell))) {
            return UpdateDragOrClickTargetCell(beside);
        }
    }
    GoBackToOwnPlace();
    Sounds::PlayAt(&AudioManager::SFX_InvalidPlacement, Position());
}

void DrawnObject::GoBackToOwnPlace() {
    if (m_metaCell) {
        // This also lets go of what it would have merged with over there.
        UpdateDragOrClickTargetCell(m_metaCell, k_noArrow, k_hasNoTarget);
        SetState(MatchStateID::SwoopingToCell);
        // On top of its like it can only stay to merge, and not where the land has died.
        const bool mergesHere = !m_matchPartners.empty() && m_metaCell.CanBeOverlapOccupiedBy(*this);
        if (!m_metaCell.IsOverlapObject(*this) || mergesHere) return;
        ClearCurrentPushList();
    }
    // Else it was pushed out while the player held it.
    const MetaCell near =
        m_metaCell ? m_metaCell : Board::Instance()->GetMetaCell_CenteredOn(Position2D(), *this);
    if (m_targetMetaCell) std::exchange(m_targetMetaCell, {}).UnhighlightAnyRedCells();
    VacateMetaCell();
    ForcePushHomelessObjectToNewLocationOrOrb(near);
}

bool DrawnObject::TrySwapObjectWith_OrMatchOverlap(DrawnObject& other) {
    if (&other == this) {
        Report("Trying to Swap An Object with Itself in TrySwapObjectWith_OrMatchOverlap(): " + ToString());
        return false;
    }
    if (!m_metaCell || !other.m_metaCell || !IsInADraggableState() || !other.IsInADraggableState()) {
        return false;
    }
    if (other.Definition == Definition && other.m_metaCell.CanBeOverlapOccupiedBy(*this)) {
        const bool wouldMerge = CheckForEnoughMatchPartnersWithRespectToCell(other.m_metaCell);
        ClearMatchPartners();
        if (wouldMerge) {
            UpdateDragOrClickTargetCell(other.m_metaCell, k_greenArrow, k_hasNoTarget);
            return true;
        }
    }
    return SwapMetaCellsWith(other);
}

bool DrawnObject::SwapMetaCellsWith(DrawnObject& other) {
    if (&other == this) {
        Report("Trying to run SwapMetaCellsWith() on the same object as itself: " + ToString());
        return false;
    }
    const Board& board = *Board::Instance();
    const MetaCell mine = m_metaCell;
    const MetaCell theirs = other.m_metaCell;
    VacateMetaCell();
    other.VacateMetaCell();
    MetaCellSearch search = PlaceNear(theirs, *this);
    search.maxSearchCellRadius = 0;
    const MetaCell place = board.GetEmptyMetaCellNear(search);
    if (!place) {
        OccupyMetaCell(mine);
        other.OccupyMetaCell(theirs);
        return false;
    }
    UpdateDragOrClickTargetCell(place, k_greenArrow, k_hasNoTarget, k_occupyAtOnce);
    other.ForcePushHomelessObjectToNewLocationOrOrb(mine);
    return true;
}

}  // namespace Quorlan::Velmora
