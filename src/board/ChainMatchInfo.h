#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Vectors.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// Follows each chain of merges, from the first until nothing that came out of it can merge any more, and
/// celebrates the chain when it ends. The merge code reports to it in this order: the leader's merge, each
/// output, the leader's retirement; later, what became of each output.
class ChainMatchInfo {
  public:
    /// By the object that led the first merge.
    static UberDictionary<std::uint64_t, ChainMatchInfo> ChainMatchInfos;
    /// Or is on its way to the others, or may go on by itself.
    static bool IsAnythingMerging();

    static void MasterCreatedAMatch(const DrawnObject& masterDrawnObject,
                                    const std::string& masterPrefabName);
    static void MatchOutputCreated(DrawnObject& drawnObjectOutput);
    static void MatchLeaderRetired(DrawnObject& matchLeaderToRetire);
    /// At rest, it found nothing to merge with.
    static void ObjectFailedToChain(DrawnObject& drawnObject);
    static void PingFromNonMatchableMatchOutput(const DrawnObject& drawnObject);
    /// It was used up by a merge, or is gone for another reason: it can't hold the chain open any longer.
    static void PingFromDyingMatchSlaveInput(DrawnObject& m_dyingMatchInput);

    std::uint64_t MatchOriginatorGUID = 0;
    std::string OriginatorPrefabName;
    Engine::Vec3 MostRecentMatchLeaderPosition;
    /// Merges so far.
    std::int32_t ChainCount = 0;
    /// What came out and may still merge.
    std::vector<DrawnObject*> m_activePotentialMatchers;

  private:
    static ChainMatchInfo* Find(const DrawnObject& drawnObject, const char* operationAndSubject);
    static bool VerifyGUID(std::uint64_t guid, bool printErrors);
    bool Remove(const DrawnObject& drawnObject);
    /// Ends the record when nothing is left that could go on.
    void CheckForChainEnd();
    void ChainEndCelebration() const;
};

}  // namespace Quorlan::Velmora
