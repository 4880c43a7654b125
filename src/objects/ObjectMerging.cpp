#include <algorithm>

#include "analytics/LevelUtils.h"
#include "board/Board.h"
#include "board/ChainMatchInfo.h"
#include "board/MatchRecipe.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Debug.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"
#include "objects/ObjectEvents.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/ObjectAnim.h"

namespace Quorlan::Velmora {

namespace {

/// The smallest group that merges is three: one that leads, and these.
constexpr std::size_t k_fewestPartners = 2;

}  // namespace

DrawnObject& ObjectMerging::Self() {
    return static_cast<DrawnObject&>(*this);
}

const DrawnObject& ObjectMerging::Self() const {
    return static_cast<const DrawnObject&>(*this);
}

bool ObjectMerging::IsMatchLeader() const {
    return m_matchTarget == &Self();
}

bool ObjectMerging::IsInChainReaction() const {
    return ChainReactionDepth > 0 && !Self().Selected();
}

bool ObjectMerging::IsValidInputCategoryMatch(const DrawnObject& other) const {
    return Self().Definition->MatchRecipe && Self().Definition->MatchRecipe->HasInputCategory() &&
           other.HasCategory(Self().Definition->MatchRecipe->InputCategory());
}

bool ObjectMerging::MayLookForMatches() const {
    if (!Self().MayMerge() || DEBUG::DisableMatching) return false;
    return !IsInChainReaction() || Game::CampAllowChainReactions || !Game::InAHomeArea();
}

void ObjectMerging::CheckForMatchPartners() {
    CheckForMatchPartners(Self().m_targetMetaCell ? Self().m_targetMetaCell : Self().m_metaCell);
}

void ObjectMerging::CheckForMatchPartners(const MetaCell& place) {
    CheckForMatchPartners_CellBased(place);
    if (!m_matchPartners.empty()) AddVisualsToPotentialMatchPartners();
}

bool ObjectMerging::WouldMergeAt(const MetaCell& place, const DrawnObject& like) {
    if (!IsLike(like)) return false;
    CheckForMatchPartners_CellBased(place);
    const bool takesPart = std::ranges::find(m_matchPartners, &like) != m_matchPartners.end();
    ClearMatchPartners();
    return takesPart;
}

void ObjectMerging::CheckForMatchPartners_CellBased(const MetaCell& origin) {
    ClearMatchPartners();
    if (!MayLookForMatches() || !origin) return;
    const bool mustOverlap =
        ChainReactionDepth == 0 && Game::CampMergeRequiresOverlapToInitiate && Game::InAHomeArea();
    if (mustOverlap) {
        const std::vector<DrawnObject*> occupants = origin.GetOccupants();
        const bool allAreLike = std::all_of(occupants.begin(), occupants.end(), [this](DrawnObject* other) {
            return other != &Self() && IsLike(*other);
        });
        if (occupants.empty() || !allAreLike) return;
    }
    origin.FindAvailableMatchesFor_Recursive(*Self().Definition, m_matchPartners, Self());
    if (m_matchPartners.size() < k_fewestPartners) ClearMatchPartners();
}

bool ObjectMerging::IsLike(const DrawnObject& other) const {
    return other.Definition == Self().Definition || IsValidInputCategoryMatch(other);
}

void ObjectMerging::CheckForMatchPartners_OffGrid() {
    if (!MayLookForMatches()) return;
    const std::vector<DrawnObject*> oldPartners = std::exchange(m_matchPartners, {});
    for (DrawnObject* partner : oldPartners) partner->SetState(MatchStateID::ReservedForMatchRecheck);
    CheckForMatchPartners_OffGridSubroutine();
    const auto isIn = [](const std::vector<DrawnObject*>& list, const DrawnObject* object) {
        return std::find(list.begin(), list.end(), object) != list.end();
    };
    for (DrawnObject* partner : oldPartners) {
        if (!isIn(m_matchPartners, partner)) partner->ReleaseMatchReservation();
    }
    if (m_matchPartners.size() < k_fewestPartners) {
        ClearMatchPartners();
        if (!oldPartners.empty()) ObjectAnim::StopPotentialMatch_OnOwner(Self());
        return;
    }
    for (DrawnObject* partner : m_matchPartners) {
        if (!isIn(oldPartners, partner)) partner->AddVisualsAsAMatchPartner(Self(), {});
    }
    ObjectAnim::PlayPotentialMatch_OnOwner(Self());
}

void ObjectMerging::CheckForMatchPartners_OffGridSubroutine() {
    const std::vector<DrawnObject*>* ofThisKind = DrawnObject::DrawnObjectLists.Find(Self().Definition);
    if (!ofThisKind || ofThisKind->size() <= k_fewestPartners) return;
    Board& board = *Board::Instance();
    board.UpdateOffGridMatchLocations(*ofThisKind);
    board.FindAvailableMatchesFor_OffGrid(m_matchPartners, Self());
}

void ObjectMerging::CheckForMatchPartnersInCell(const MetaCell& metaCell,
                                                std::vector<DrawnObject*>& partners) const {
    std::unordered_set<const Cell*> cellsChecked;
    metaCell.FindAvailableMatchesFor_Recursive_NoReservation(*Self().Definition, partners, Self(),
                                                             cellsChecked);
    // The search meets a large object once for each of its cells, and may come back to where it began.
    std::vector<DrawnObject*> found;
    for (DrawnObject* partner : partners) {
        const bool isKnown = std::find(found.begin(), found.end(), partner) != found.end();
        if (partner != &Self() && !isKnown) found.push_back(partner);
    }
    partners = std::move(found);
}

bool ObjectMerging::CheckForEnoughMatchPartnersWithRespectToCell(const MetaCell& metaCell) {
    metaCell.FindAvailableMatchesFor_Recursive(*Self().Definition, m_matchPartners, Self());
    return m_matchPartners.size() >= k_fewestPartners;
}

void ObjectMerging::AddVisualsToPotentialMatchPartners() {
    for (DrawnObject* partner : m_matchPartners)
        partner->AddVisualsAsAMatchPartner(Self(), Self().m_targetMetaCell);
    ObjectAnim::PlayPotentialMatch_OnOwner(Self());
}

void ObjectMerging::AddVisualsAsAMatchPartner(DrawnObject& leader, const MetaCell& leaderTarget) {
    Self().HighlightGreen();
    ObjectAnim::PlayPotentialMatch(leader, Self(), leaderTarget);
}

void ObjectMerging::ClearMatchPartners() {
    if (m_matchPartners.empty()) return;
    for (DrawnObject* partner : std::exchange(m_matchPartners, {})) partner->ReleaseMatchReservation();
    ObjectAnim::StopPotentialMatch_OnOwner(Self());
}

void ObjectMerging::ReleaseMatchReservation() {
    constexpr MatchStates k_expected{MatchStateID::ReservedForMatch, MatchStateID::ReservedForMatchRecheck,
                                     MatchStateID::Matching, MatchStateID::Death};
    if (!k_expected.Has(Self().State())) {
        Engine::DeveloperErrors::Report("Releasing " + Self().ToString() +
                                        " from a match reservation, but it wasn't in the reserved state. "
                                        "It was " +
                                        EnumText::Of(Self().State()));
    }
    m_matchTarget = nullptr;
    Self().RemoveHighlight();
    ObjectAnim::StopPotentialMatch(Self());
    ReturnFromMatch();
    Self().FloatOn();
}

void ObjectMerging::ReturnFromMatch() {
    if (Self().State() == MatchStateID::Death) return;
    // What led a merge may stand on top of something else, where it can't stay.
    const bool mustMove = Self().State() == MatchStateID::Matching || Self().IsAwayFromItsCells();
    Self().SetState(MatchStateID::Idle);
    if (mustMove && Self().m_metaCell) Self().TrySwitchToSwooping();
}

bool ObjectMerging::TryActivateMatch() {
    if (!Self().Definition->Matchable() || DEBUG::DisableMatching || m_matchPartners.empty()) return false;
    if (m_matchPartners.size() < k_fewestPartners || !DrawMatchOutputs()) {
        ClearMatchPartners();
        return false;
    }
    SetToMatchingState(Self());
    for (DrawnObject* partner : m_matchPartners) {
        ObjectAnim::StopPotentialMatch(*partner);
        partner->SetToMatchingState(Self());
    }
    ObjectEvents::Merged(Self(), static_cast<std::int32_t>(m_matchPartners.size()) + 1);
    ++LevelUtils::levelStats.mergeCount;
    if (ChainReactionDepth > 0) ++LevelUtils::levelStats.comboCount;
    TallyMergeOutputs();
    return true;
}

bool ObjectMerging::DrawMatchOutputs() {
    m_matchOutputs = Self().Definition->GetMatchOutputList();
    const ObjectTemplate main = m_matchOutputs.empty() ? nullptr : m_matchOutputs.front();
    if (main && MatchObjectDefinition::Find(main->TemplateName())) return true;
    Engine::DeveloperErrors::Report("Merging " + Self().Definition->PrefabName +
                                    " would give nothing: its recipe names no known object.");
    return false;
}

void ObjectMerging::SetToMatchingState(DrawnObject& leader) {
    Self().SetState(MatchStateID::Matching);
    m_matchTarget = &leader;
}

void ObjectMerging::TallyMergeOutputs() {
    m_extraMatchTriples = 0;
    m_bonusMatchOutputsFrom5Matches = 0;
    m_matchObjectRemainders = 0;
    m_matchInputOverflowPast3 = static_cast<std::int32_t>(m_matchPartners.size()) - 2;
    if (Game::InAnEventArea_Type2_ScorePuzzle()) return;
    TryActivateMatch_TallyMergeOutputs_NormalLevel(m_matchInputOverflowPast3 + 3);
}

void ObjectMerging::TryActivateMatch_TallyMergeOutputs_NormalLevel(std::int32_t totalInputs) {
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

void ObjectMerging::LeaveMatch() {
    DrawnObject* leader = std::exchange(m_matchTarget, nullptr);
    if (!leader || leader == &Self()) return;
    std::erase(leader->m_matchPartners, &Self());
    const bool isMerging = leader->State() == MatchStateID::Matching;
    // Once the first has arrived there is no way back: the merge ends with what it has.
    const bool hasUsedSome = isMerging && leader->m_matchPartners.size() + 1 <
                                              static_cast<std::size_t>(leader->m_matchInputOverflowPast3 + 2);
    if (hasUsedSome) return;
    if (leader->m_matchPartners.size() < k_fewestPartners) {
        leader->ClearMatchPartners();
        if (isMerging) {
            leader->m_matchTarget = nullptr;
            leader->ReturnFromMatch();
            leader->LeaveChain();
        }
    } else if (isMerging) {
        leader->TallyMergeOutputs();
    }
}

void ObjectMerging::TryChainReactionMatch() {
    if (std::exchange(m_checkedForChainReactions, true) || MatchChainOriginatorGuid == DrawnObject::k_NO_GUID)
        return;
    if (!Self().Definition->Matchable()) {
        ChainMatchInfo::PingFromNonMatchableMatchOutput(Self());
        ChainReactionDepth = 0;
        return;
    }
    const bool mayLead = Self().Idle() && (WasTheMasterMatchOutput || IsLeftoverFromMatch);
    if (mayLead && TryFindAndTriggerAnyMerges()) return;
    LeaveChain();
}

void ObjectMerging::LeaveChain() {
    if (MatchChainOriginatorGuid != DrawnObject::k_NO_GUID) ChainMatchInfo::ObjectFailedToChain(Self());
    ChainReactionDepth = 0;
}

bool ObjectMerging::TryFindAndTriggerAnyMerges() {
    if (Self().RequiresCellPlacement()) {
        CheckForMatchPartners();
    } else {
        CheckForMatchPartners_OffGrid();
    }
    return TryActivateMatch();
}

}  // namespace Quorlan::Velmora
