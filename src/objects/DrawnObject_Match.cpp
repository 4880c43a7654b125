#include <algorithm>

#include "analytics/LevelUtils.h"
#include "board/Board.h"
#include "board/Cell.h"
#include "board/ChainMatchInfo.h"
#include "board/MatchRecipe.h"
#include "devtools/Debug.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "foundation/MatchObjectDefinition.h"
#include "fx/ObjectAnim.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

namespace {

/// The smallest group that merges is three: one that leads, and these.
constexpr std::size_t k_fewestPartners = 2;

}  // namespace

bool DrawnObject::IsValidInputCategoryMatch(const DrawnObject& other) const {
    return Definition->MatchRecipe && Definition->MatchRecipe->HasInputCategory() &&
           other.HasCategory(Definition->MatchRecipe->InputCategory());
}

bool DrawnObject::MayLookForMatches() const {
    if (!Definition->Matchable() || DEBUG::DisableMatching || WasUnlockedWithGems()) return false;
    return ChainReactionDepth == 0 || Game::CampAllowChainReactions || !Game::InAHomeArea();
}

void DrawnObject::CheckForMatchPartners() {
    ClearMatchPartners();
    if (!MayLookForMatches()) return;
    CheckForMatchPartners_CellBased();
    if (m_matchPartners.size() < k_fewestPartners) {
        ClearMatchPartners();
    } else {
        AddVisualsToPotentialMatchPartners();
    }
}

void DrawnObject::CheckForMatchPartners_CellBased() {
    const MetaCell origin = m_targetMetaCell ? m_targetMetaCell : m_metaCell;
    if (!origin) return;
    const bool mustOverlap =
        ChainReactionDepth == 0 && Game::CampMergeRequiresOverlapToInitiate && Game::InAHomeArea();
    if (mustOverlap) {
        const List occupants = origin.GetOccupants();
        const bool allAreLike = std::all_of(occupants.begin(), occupants.end(), [this](DrawnObject* other) {
            return other != this && IsLike(*other);
        });
        if (occupants.empty() || !allAreLike) return;
    }
    origin.FindAvailableMatchesFor_Recursive(*Definition, m_matchPartners, *this);
}

bool DrawnObject::IsLike(const DrawnObject& other) const {
    return other.Definition == Definition || IsValidInputCategoryMatch(other);
}

bool DrawnObject::TryClaimForMatch(DrawnObject& requesterToIgnore) {
    if (&requesterToIgnore == this || WasUnlockedWithGems()) return false;
    if (!Idle() && m_matchState != MatchStateID::ReservedForMatchRecheck) return false;
    SetState(MatchStateID::ReservedForMatch);
    m_matchTarget = &requesterToIgnore;
    return true;
}

void DrawnObject::CheckForMatchPartners_OffGrid() {
    if (!MayLookForMatches()) return;
    const List oldPartners = std::exchange(m_matchPartners, {});
    for (DrawnObject* partner : oldPartners) partner->SetState(MatchStateID::ReservedForMatchRecheck);
    CheckForMatchPartners_OffGridSubroutine();
    const auto isIn = [](const List& list, const DrawnObject* object) {
        return std::find(list.begin(), list.end(), object) != list.end();
    };
    for (DrawnObject* partner : oldPartners) {
        if (!isIn(m_matchPartners, partner)) partner->ReleaseMatchReservation();
    }
    if (m_matchPartners.size() < k_fewestPartners) {
        ClearMatchPartners();
        if (!oldPartners.empty()) ObjectAnim::StopPotentialMatch_OnOwner(*this);
        return;
    }
    for (DrawnObject* partner : m_matchPartners) {
        if (!isIn(oldPartners, partner)) partner->AddVisualsAsAMatchPartner(*this, {});
    }
    ObjectAnim::PlayPotentialMatch_OnOwner(*this);
}

void DrawnObject::CheckForMatchPartners_OffGridSubroutine() {
    const List* ofThisKind = DrawnObjectLists.Find(Definition);
    if (!ofThisKind || ofThisKind->size() <= k_fewestPartners) return;
    Board* board = Board::Instance();
    board->UpdateOffGridMatchLocations(*ofThisKind);
    if (Cell* cell = board->GetCell(Position2D())) {
        cell->FindAvailableMatchesFor_OffGrid(*this, m_matchPartners, *this);
    }
}

void DrawnObject::CheckForMatchPartnersInCell(const MetaCell& metaCell, List& partners) const {
    std::unordered_set<const Cell*> cellsChecked;
    metaCell.FindAvailableMatchesFor_Recursive_NoReservation(*Definition, partners, *this, cellsChecked);
    // The search meets a large object once for each of its cells, and may come back to where it began.
    List found;
    for (DrawnObject* partner : partners) {
        const bool isKnown = std::find(found.begin(), found.end(), partner) != found.end();
        if (partner != this && !isKnown) found.push_back(partner);
    }
    partners = std::move(found);
}

bool DrawnObject::CheckForEnoughMatchPartnersWithRespectToCell(const MetaCell& metaCell) {
    metaCell.FindAvailableMatchesFor_Recursive(*Definition, m_matchPartners, *this);
    return m_matchPartners.size() >= k_fewestPartners;
}

void DrawnObject::AddVisualsToPotentialMatchPartners() {
    for (DrawnObject* partner : m_matchPartners) partner->AddVisualsAsAMatchPartner(*this, m_targetMetaCell);
    ObjectAnim::PlayPotentialMatch_OnOwner(*this);
}

void DrawnObject::AddVisualsAsAMatchPartner(DrawnObject& leader, const MetaCell& leaderTarget) {
    HighlightGreen();
    ObjectAnim::PlayPotentialMatch(leader, *this, leaderTarget);
}

void DrawnObject::ClearMatchPartners() {
    if (m_matchPartners.empty()) return;
    for (DrawnObject* partner : std::exchange(m_matchPartners, {})) partner->ReleaseMatchReservation();
    ObjectAnim::StopPotentialMatch_OnOwner(*this);
}

void DrawnObject::ReleaseMatchReservation() {
    constexpr MatchStates k_expected{MatchStateID::ReservedForMatch, MatchStateID::ReservedForMatchRecheck,
                                     MatchStateID::Matching, MatchStateID::Death};
    if (!k_expected.Has(m_matchState)) {
        Engine::DeveloperErrors::Report("Releasing " + ToString() +
                                        " from a match reservation, but it wasn't in the reserved state. "
                                        "It was " +
                                        EnumText::Of(m_matchState));
    }
    m_matchTarget = nullptr;
    RemoveHighlight();
    ObjectAnim::StopPotentialMatch(*this);
    ReturnFromMatch();
}

void DrawnObject::ReturnFromMatch() {
    if (m_matchState == MatchStateID::Death) return;
    const bool hasLeftItsPlace = m_matchState == MatchStateID::Matching;
    SetState(MatchStateID::Idle);
    if (hasLeftItsPlace && m_metaCell) TrySwitchToSwooping();
}

bool DrawnObject::TryActivateMatch() {
    if (!Definition->Matchable() || DEBUG::DisableMatching || m_matchPartners.empty()) return false;
    if (m_matchPartners.size() < k_fewestPartners || !DrawMatchOutputs()) {
        ClearMatchPartners();
        return false;
    }
    SetToMatchingState(*this);
    for (DrawnObject* partner : m_matchPartners) {
        ObjectAnim::StopPotentialMatch(*partner);
        partner->SetToMatchingState(*this);
    }
    ++LevelUtils::levelStats.mergeCount;
    if (ChainReactionDepth > 0) ++LevelUtils::levelStats.comboCount;
    TallyMergeOutputs();
    return true;
}

bool DrawnObject::DrawMatchOutputs() {
    m_matchOutputs = Definition->GetMatchOutputList();
    const ObjectTemplate main = m_matchOutputs.empty() ? nullptr : m_matchOutputs.front();
    if (main && MatchObjectDefinition::Find(main->TemplateName())) return true;
    Engine::DeveloperErrors::Report("Merging " + Definition->PrefabName +
                                    " would give nothing: its recipe names no known object.");
    return false;
}

void DrawnObject::SetToMatchingState(DrawnObject& leader) {
    SetState(MatchStateID::Matching);
    m_matchTarget = &leader;
}

void DrawnObject::TallyMergeOutputs() {
    m_extraMatchTriples = 0;
    m_bonusMatchOutputsFrom5Matches = 0;
    m_matchObjectRemainders = 0;
    m_matchInputOverflowPast3 = static_cast<std::int32_t>(m_matchPartners.size()) - 2;
    if (Game::InAnEventArea_Type2_ScorePuzzle()) return;
    TryActivateMatch_TallyMergeOutputs_NormalLevel(m_matchInputOverflowPast3 + 3);
}

void DrawnObject::TryActivateMatch_TallyMergeOutputs_NormalLevel(std::int32_t totalInputs) {
    std::int32_t left = totalInputs;
    const auto take = [&](std::int32_t inputs, std::int32_t outputs) {
        left -= inputs;
        m_extraMatchTriples += outputs;
    };
    while (left > 2) {
        // What gives more, or leaves less over, when it isn't split into fives.
        if (left == 6 || left == 7) {
            take(6, 2);
        } else if (left == 9) {
            take(9, 3);
        } else if (left >= 5) {
            take(5, 1);
            ++m_bonusMatchOutputsFrom5Matches;
        } else {
            take(3, 1);
        }
    }
    m_matchObjectRemainders = left;
    // The first output is no extra.
    --m_extraMatchTriples;
}

void DrawnObject::LeaveMatch() {
    DrawnObject* leader = std::exchange(m_matchTarget, nullptr);
    if (!leader || leader == this) return;
    std::erase(leader->m_matchPartners, this);
    const bool isMerging = leader->m_matchState == MatchStateID::Matching;
    // Once the first has arrived there is no way back: the merge ends with what it has.
    const bool hasUsedSome = isMerging && leader->m_matchPartners.size() + 1 <
                                              static_cast<std::size_t>(leader->m_matchInputOverflowPast3 + 2);
    if (hasUsedSome) return;
    if (leader->m_matchPartners.size() < k_fewestPartners) {
        leader->ClearMatchPartners();
        if (isMerging) {
            leader->m_matchTarget = nullptr;
            leader->ReturnFromMatch();
        }
    } else if (isMerging) {
        leader->TallyMergeOutputs();
    }
}

void DrawnObject::TryChainReactionMatch() {
    if (std::exchange(m_checkedForChainReactions, true) || MatchChainOriginatorGuid == k_NO_GUID) return;
    if (!Definition->Matchable()) {
        ChainMatchInfo::PingFromNonMatchableMatchOutput(*this);
        ChainReactionDepth = 0;
        return;
    }
    const bool mayLead = Idle() && (WasTheMasterMatchOutput || IsLeftoverFromMatch);
    if (mayLead && TryFindAndTriggerAnyMerges()) return;
    ChainMatchInfo::ObjectFailedToChain(*this);
    ChainReactionDepth = 0;
}

bool DrawnObject::TryFindAndTriggerAnyMerges() {
    if (RequiresCellPlacement()) {
        CheckForMatchPartners();
    } else {
        CheckForMatchPartners_OffGrid();
    }
    return TryActivateMatch();
}

}  // namespace Quorlan::Velmora
