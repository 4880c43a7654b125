#include "board/Cell.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "board/Board.h"
#include "board/CloudDungeon.h"
#include "board/Component_FilledWithDeath.h"
#include "board/Component_KeyObject.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "levels/GoalManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

/// The lists keep the order in which cells came to be in them.
void AddOnce(Board::Cells& cells, Cell& cell) {
    if (std::ranges::find(cells, &cell) == cells.end()) cells.push_back(&cell);
}

}  // namespace

void Cell::Describe(Engine::TypeDescriber<Cell>& type) {
    type.Field("VerticalFaceLocator", &Cell::VerticalFaceLocator);
    type.Field("VerticalFacePrefabOverride", &Cell::VerticalFacePrefabOverride);
    type.Field("TuftLocators", &Cell::TuftLocators);
    type.Field("TuftPrefabs", &Cell::TuftPrefabs);
    type.Field("IsSticky", &Cell::IsSticky);
}

void Cell::Initialize(Board& board, int xIndex, int yIndex) {
    m_board = &board;
    m_xIndex = xIndex;
    m_yIndex = yIndex;
    m_center = Board::MapGridToWorld(static_cast<float>(xIndex) + 0.5f, static_cast<float>(yIndex) + 0.5f);
    Object().SetPosition(Engine::Vec3(m_center, m_center.y));
    Object().SetParent(&board.Object());
}

void Cell::SetNeighbors(Cell* left, Cell* right, Cell* down, Cell* up) {
    m_left = left;
    m_right = right;
    m_down = down;
    m_up = up;
}

void Cell::OnDump(nlohmann::ordered_json& out) const {
    out["cell"] = {m_xIndex, m_yIndex};
    if (m_occupant) out["occupant"] = m_occupant->ToString();
    if (Dead()) out["HP"] = m_deathComponent->HP();
}

bool Cell::ContainsPoint(Engine::Vec2 worldPoint) const {
    return m_board->GetCell(worldPoint) == this;
}

std::string Cell::UniqueCellID() const {
    return "Cell[" + std::to_string(m_xIndex) + "," + std::to_string(m_yIndex) + "]";
}

std::string Cell::ToString() const {
    return "Cell: [" + std::to_string(m_xIndex) + ", " + std::to_string(m_yIndex) + "] (" +
           (m_occupant ? m_occupant->ToString() : "empty") + ")";
}

Engine::Renderer* Cell::Renderer() const {
    if (!m_renderer) m_renderer = Object().GetComponent<Engine::Renderer>();
    return m_renderer.Get();
}

bool Cell::HasAnyLivingNeighbors() const {
    return std::ranges::any_of(Neighbors(), [](const Cell* cell) { return cell && !cell->Dead(); });
}

bool Cell::HasAnyEmptyAdjacentLivingCells() const {
    return std::ranges::any_of(Neighbors(), [](const Cell* cell) { return cell && cell->EmptyAndAlive(); });
}

Cell::List Cell::GetOffGridObjectsAboveMe() const {
    List above;
    std::ranges::copy_if(DrawnObject::OffGridObjects, std::back_inserter(above),
                         [&](const DrawnObject* object) { return ContainsPoint(object->Position2D()); });
    return above;
}

bool Cell::RefusesAsKeyhole(const DrawnObject& object) const {
    return IsLockedKeyhole() && !CloudDungeon::FitsKeyhole(object, *this);
}

bool Cell::CanBeOccupiedBy(const DrawnObject& object) const {
    if (Dead() || RefusesAsKeyhole(object)) return false;
    return !m_occupant || m_occupant == &object;
}

bool Cell::CanBeOverlapOccupiedBy(const DrawnObject& object) const {
    if (Dead() || RefusesAsKeyhole(object)) return false;
    const bool merges = !m_occupant || m_occupant->Definition == object.Definition ||
                        m_occupant->IsValidInputCategoryMatch(object);
    return merges && (!m_overlapOccupant || m_overlapOccupant == &object);
}

bool Cell::OccupantsCanBePushedOutAndOccupiedBy(const DrawnObject& pusher) const {
    if (Dead() || IsLockedKeyhole()) return false;
    return !m_occupant || m_occupant == &pusher || m_occupant->IsInADraggableState();
}

bool Cell::SetOccupant(DrawnObject& object) {
    if (m_occupant) {
        Report("Trying to set the occupant of a cell that's already full.\nExisting occupant: " +
               m_occupant->ToString() + "\nNew occupant: " + object.ToString());
        return false;
    }
    m_occupant = &object;
    if (IsLockedKeyhole()) TryAddPendingKeyholeParticles();
    std::erase(m_board->EmptyCells, this);
    std::erase(m_board->EmptyLivingCells, this);
    if (Dead()) object.TryAddDeathComponents();
    return true;
}

bool Cell::SetOverlapOccupant(DrawnObject& object) {
    if (m_overlapOccupant) {
        Report(
            "Trying to set the Overlap Occupant of a cell that's already got one.\nExisting Overlap "
            "Occupant: " +
            m_overlapOccupant->ToString() + "\nNew Overlap Occupant: " + object.ToString());
        return false;
    }
    m_overlapOccupant = &object;
    return true;
}

void Cell::ClearOccupant() {
    const DrawnObject* leaving = std::exchange(m_occupant, nullptr);
    AddOnce(m_board->EmptyCells, *this);
    if (Dead()) {
        if (leaving) GoalManager::MatchOnDeadLand(*leaving);
        m_deathComponent->InstantHeal(k_pointMultiplierForHealingDeadTileByPullingObjectFromIt);
    } else {
        AddOnce(m_board->EmptyLivingCells, *this);
    }
    TryRemovePendingKeyholeParticles();
    // A merge on top of it goes on: until that is over nothing else may settle here. What is only pushed away
    // makes room for another.
    const bool hasMerged = leaving && leaving->IsDying();
    if (hasMerged && m_overlapOccupant && m_overlapOccupant->State() == MatchStateID::Matching) {
        SetOccupant(*std::exchange(m_overlapOccupant, nullptr));
    }
}

void Cell::ClearOverlapOccupant() {
    m_overlapOccupant = nullptr;
    TryRemovePendingKeyholeParticles();
}

void Cell::TryAddPendingKeyholeParticles() {
    if (m_pendingPlacementParticles) return;
    m_pendingPlacementParticles = Globals::CreateFromPrefabAt(
        PrefabDB::kPrefabName_Particles_KeyholdPendingUnlock, Engine::Vec3(m_center));
    if (KeyObjectSilhoutte) KeyObjectSilhoutte->ValidUnlockPending();
}

void Cell::TryRemovePendingKeyholeParticles() {
    if (m_pendingPlacementParticles) m_pendingPlacementParticles->Destroy();
    m_pendingPlacementParticles = nullptr;
    if (KeyObjectSilhoutte) KeyObjectSilhoutte->ValidUnlockPending_Ended();
}

void Cell::Unlock() {
    IsUnlocked = true;
    if (KeyObjectSilhoutte) KeyObjectSilhoutte->DestroySilhouette();
    KeyObjectSilhoutte = nullptr;
    TryRemovePendingKeyholeParticles();
}

void Cell::HighlightRed() {
    if (!m_redHighlight) {
        m_redHighlight =
            Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_HighlightRed_Iso, Object().Position());
    }
    if (m_redHighlight) m_redHighlight->SetActive(true);
}

void Cell::Unhighlight() {
    if (HighlightedRed()) m_redHighlight->SetActive(false);
}

bool Cell::HighlightedRed() const {
    return m_redHighlight && m_redHighlight->IsActiveSelf();
}

void Cell::RecursiveFindMatches(const MatchObjectDefinition& definition, List& partners,
                                DrawnObject& requestor) const {
    if (!m_occupant || !MatchesOccupant(definition, requestor)) return;
    // A claimed object can't be claimed again: that ends the search.
    if (!m_occupant->TryClaimForMatch(requestor)) return;
    partners.push_back(m_occupant);
    if (PartnerHasPlace()) {
        m_occupant->m_metaCell.FindAvailableMatchesFor_Recursive(definition, partners, requestor);
    }
}

void Cell::RecursiveFindMatches_NoReservation(const MatchObjectDefinition& definition, List& partners,
                                              const DrawnObject& requestor,
                                              std::unordered_set<const Cell*>& cellsChecked) const {
    if (!cellsChecked.insert(this).second) return;
    if (!m_occupant || !MatchesOccupant(definition, requestor)) return;
    partners.push_back(m_occupant);
    if (PartnerHasPlace()) {
        m_occupant->m_metaCell.FindAvailableMatchesFor_Recursive_NoReservation(definition, partners,
                                                                               requestor, cellsChecked);
    }
}

bool Cell::MatchesOccupant(const MatchObjectDefinition& definition, const DrawnObject& requestor) const {
    return m_occupant->Definition == &definition || requestor.IsValidInputCategoryMatch(*m_occupant);
}

bool Cell::PartnerHasPlace() const {
    if (m_occupant->m_metaCell) return true;
    Report("ERROR: Found a match partner through a cell, but the partner's m_metaCell is null: " +
           m_occupant->ToString());
    return false;
}

void Cell::AddOffGridMatchObject(DrawnObject& object) {
    m_offGridMatchObjects.push_back(&object);
}

bool Cell::CheckForOffGridMatchPartners(const DrawnObject& master, List& partners, DrawnObject& requester) {
    bool foundAny = false;
    for (const Engine::Handle<DrawnObject>& handle : m_offGridMatchObjects) {
        DrawnObject* object = handle.Get();
        const bool isLike = object && object != &master && object->Definition == master.Definition;
        if (!isLike || !object->TryClaimForMatch(requester)) continue;
        partners.push_back(object);
        foundAny = true;
    }
    return foundAny;
}

void Cell::FindAvailableMatchesFor_OffGrid(const DrawnObject& master, List& partners,
                                           DrawnObject& requester) {
    CheckForOffGridMatchPartners(master, partners, requester);
    m_board->FindMatchesAround_OffGrid({m_xIndex, m_yIndex}, partners, requester);
}

void Cell::RecursiveFindMatches_OffGrid(const DrawnObject& master, List& partners, DrawnObject& requester) {
    if (!CheckForOffGridMatchPartners(master, partners, requester)) return;
    m_board->FindMatchesAround_OffGrid({m_xIndex, m_yIndex}, partners, requester);
}

}  // namespace Quorlan::Velmora
