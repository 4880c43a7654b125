#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Vectors.h"
#include "foundation/ObjectTemplate.h"

namespace Quorlan::Velmora {

class DrawnObject;
class MetaCell;

/// Three of a kind become something better: how an object finds its partners, swallows them, and what comes
/// of it.
///
/// Each concern of a board object is such a base of DrawnObject, with a header and source files of its own:
/// it keeps its own fields, and reaches the rest of the object through Self(). What creatures override stays
/// in DrawnObject.
class ObjectMerging {
  public:
    /// Reserves, and shows, what it would merge with where it is headed.
    void CheckForMatchPartners();
    void CheckForMatchPartners(const MetaCell& place);
    void CheckForMatchPartners_OffGrid();
    /// Looks, without reserving anything.
    void CheckForMatchPartnersInCell(const MetaCell& metaCell, std::vector<DrawnObject*>& partners) const;
    /// Reserves the like objects around another place; true when there are enough for a merge.
    bool CheckForEnoughMatchPartnersWithRespectToCell(const MetaCell& metaCell);
    /// With the given one among its partners. Nothing stays reserved.
    bool WouldMergeAt(const MetaCell& place, const DrawnObject& like);
    /// This object's recipe takes the other's category.
    bool IsValidInputCategoryMatch(const DrawnObject& other) const;
    void ClearMatchPartners();
    /// Merges with what it has reserved, if that is enough.
    bool TryActivateMatch();
    bool IsMatchLeader() const;
    /// It has come out of a merge and may go on by itself. What the player moves is no chain reaction.
    bool IsInChainReaction() const;
    std::int32_t NumItemsUsedInMatch() const {
        return 3 + m_matchInputOverflowPast3 - m_matchObjectRemainders;
    }
    /// What is on its way into a merge would else be in no save, and what comes of it neither.
    static void CompleteAllMerges();
    static void CreateMatchParticlesFor(DrawnObject& object);
    void PlayMatchCreatedSound() const;
    void TryPlayUniqueAppearSound() const;

    /// Reserved for a merge with this one; never itself.
    std::vector<DrawnObject*> m_matchPartners;

    // How it came out of a merge.
    bool CreatedByMatch = false;
    bool WasTheMasterMatchOutput = false;
    bool IsLeftoverFromMatch = false;
    /// 0 for what wasn't made by a merge, 1 for what a plain merge gives, more along a chain.
    std::int32_t ChainReactionDepth = 0;
    /// The object whose merge began the chain that this one came out of; 0 for none.
    std::uint64_t MatchChainOriginatorGuid = 0;
    /// The leader of the merge that this one came out of; 0 for none.
    std::uint64_t MatchLeaderGuid = 0;

  protected:
    void Update_Matching();
    void TryChainReactionMatch();
    /// It can't take part any longer: its partners, or its leader, go on without it.
    void LeaveMatch();

    /// Whoever reserved this one, and then the leader of its merge; the leader's own is itself.
    DrawnObject* m_matchTarget = nullptr;

  private:
    DrawnObject& Self();
    const DrawnObject& Self() const;

    bool MayLookForMatches() const;
    /// All or, when they are too few, none.
    void CheckForMatchPartners_CellBased(const MetaCell& origin);
    void CheckForMatchPartners_OffGridSubroutine();
    void ReleaseMatchReservation();
    /// The same kind, or one that this one's recipe takes too.
    bool IsLike(const DrawnObject& other) const;
    void AddVisualsToPotentialMatchPartners();
    void AddVisualsAsAMatchPartner(DrawnObject& leader, const MetaCell& leaderTarget);
    void ReturnFromMatch();
    /// Before anything is used up: false, with a report, when the merge would give nothing.
    bool DrawMatchOutputs();
    void SetToMatchingState(DrawnObject& leader);
    void TallyMergeOutputs();
    void TryActivateMatch_TallyMergeOutputs_NormalLevel(std::int32_t totalInputs);
    bool TryFindAndTriggerAnyMerges();
    /// Nothing comes of it that could go on.
    void LeaveChain();

    // _Finale
    static void GuideReactsTo(const DrawnObject& master);
    /// Shows by how much the dragons that came of it are stronger than those that went into it.
    void HandletDragonPowerDeltaForCurrentMatch(DrawnObject& master) const;
    void Update_Matching_CheckForFinaleReadiness();
    void Update_Matching_MatchSlaveUpdate();
    void Update_Matching_AnnihilateMatchSlaveObject();
    void MarkAsMatchOutput(DrawnObject& output, std::uint64_t originatorGuid);
    DrawnObject* Update_Matching_HandleChanceDrops(std::uint64_t originatorGuid,
                                                   const std::vector<ObjectTemplate>& prefabs,
                                                   Engine::Vec2 point);
    void Update_Matching_HandleExcessInputs(std::uint64_t originatorGuid, Engine::Vec2 point);
    static void TreatAsBonusDrop(DrawnObject& bonus);

    bool m_checkedForChainReactions = false;
    std::int32_t m_extraMatchTriples = 0;
    std::int32_t m_bonusMatchOutputsFrom5Matches = 0;
    std::int32_t m_matchInputOverflowPast3 = 0;
    std::int32_t m_matchObjectRemainders = 0;
    std::int32_t m_dragonPowerCreatedInMatch = 0;
    /// First what takes the leader's place, then what drops beside it.
    std::vector<ObjectTemplate> m_matchOutputs;
    /// To the player, the dragon that is left over is one of those that were there.
    std::string m_nameForLeftover;
};

}  // namespace Quorlan::Velmora
