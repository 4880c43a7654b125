#include "board/ChainMatchInfo.h"

#include <algorithm>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/onboard/FloatingText.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

UberDictionary<std::uint64_t, ChainMatchInfo> ChainMatchInfo::ChainMatchInfos("ChainMatchInfos",
                                                                              "ChainMatchInfo");

namespace {

constexpr std::int32_t k_shortestCelebratedChain = 2;
/// There are texts for chains up to this long; the last serve all longer ones.
constexpr std::int32_t k_longestChainWithTexts = 8;
constexpr float k_textDepth = -2;

const StaticState::Registration s_resetMergeChains(StaticState::Lifetime::Scene, "merge chains",
                                                   [] { ChainMatchInfo::ChainMatchInfos.Clear(); });

std::uint64_t KeyOf(const DrawnObject& leader) {
    return leader.MatchChainOriginatorGuid == DrawnObject::k_NO_GUID ? leader.GUID()
                                                                     : leader.MatchChainOriginatorGuid;
}

}  // namespace

bool ChainMatchInfo::IsAnythingMerging() {
    if (ChainMatchInfos.Count() > 0) return true;
    return std::ranges::any_of(DrawnObject::GetAllDrawnObjects(), [](const DrawnObject* object) {
        const bool comesToMerge =
            object->State() == MatchStateID::SwoopingToCell && !object->m_matchPartners.empty();
        return comesToMerge || object->State() == MatchStateID::Matching;
    });
}

bool ChainMatchInfo::VerifyGUID(std::uint64_t guid, bool printErrors) {
    if (guid != DrawnObject::k_NO_GUID) return true;
    if (printErrors) {
        Report("Got an object in ChainMatchInfo that has an invalid match originator guid.");
    }
    return false;
}

ChainMatchInfo* ChainMatchInfo::Find(const DrawnObject& drawnObject, const char* operationAndSubject) {
    ChainMatchInfo* info = ChainMatchInfos.Find(drawnObject.MatchChainOriginatorGuid);
    if (!info) {
        Report("In ChainMatchInfo::" + std::string(operationAndSubject) +
               " doesn't have an originator guid that that's in the match info list.");
    }
    return info;
}

void ChainMatchInfo::MasterCreatedAMatch(const DrawnObject& masterDrawnObject,
                                         const std::string& masterPrefabName) {
    const std::uint64_t key = KeyOf(masterDrawnObject);
    if (!ChainMatchInfos.ContainsKey(key)) {
        ChainMatchInfo info;
        info.MatchOriginatorGUID = key;
        info.OriginatorPrefabName = masterPrefabName;
        ChainMatchInfos.Add(key, std::move(info));
    }
    ChainMatchInfo& info = ChainMatchInfos.Item(key);
    info.MostRecentMatchLeaderPosition = masterDrawnObject.Position();
    ++info.ChainCount;
}

void ChainMatchInfo::MatchOutputCreated(DrawnObject& drawnObjectOutput) {
    if (!drawnObjectOutput.Definition->Matchable() ||
        !VerifyGUID(drawnObjectOutput.MatchChainOriginatorGuid, true)) {
        return;
    }
    ChainMatchInfo* info = Find(drawnObjectOutput, "MatchOutputCreated(), the drawnObjectOutput");
    if (!info) return;
    std::vector<DrawnObject*>& active = info->m_activePotentialMatchers;
    if (std::find(active.begin(), active.end(), &drawnObjectOutput) != active.end()) {
        Report(
            "In ChainMatchInfo::MatchOutputCreated(), trying to add the same drawnObjectOutput a 2nd time to "
            "the chainInfo.m_activePotentialMatchers list!");
        return;
    }
    active.push_back(&drawnObjectOutput);
}

void ChainMatchInfo::MatchLeaderRetired(DrawnObject& matchLeaderToRetire) {
    // The leader of a chain's first merge came out of none.
    if (!VerifyGUID(matchLeaderToRetire.MatchChainOriginatorGuid, false)) return;
    ChainMatchInfo* info = Find(matchLeaderToRetire, "MatchLeaderRetired(), the match leader to retire");
    if (info && !info->Remove(matchLeaderToRetire)) {
        Report(
            "In ChainMatchInfo::MatchLeaderRetired(), trying to retire a match leader that isn't even in the "
            "ChainInfo object.");
    }
}

void ChainMatchInfo::ObjectFailedToChain(DrawnObject& drawnObject) {
    if (!VerifyGUID(drawnObject.MatchChainOriginatorGuid, true)) return;
    ChainMatchInfo* info = Find(drawnObject, "ObjectFailedToChain(), the drawnObject");
    if (!info) return;
    if (!info->Remove(drawnObject)) {
        Report(
            "In ChainMatchInfo::ObjectFailedToChain(), trying to remove a drawnObject that isn't even in the "
            "ChainInfo object.");
        return;
    }
    drawnObject.MatchChainOriginatorGuid = DrawnObject::k_NO_GUID;
    info->CheckForChainEnd();
}

void ChainMatchInfo::PingFromNonMatchableMatchOutput(const DrawnObject& drawnObject) {
    if (ChainMatchInfo* info = ChainMatchInfos.Find(drawnObject.MatchChainOriginatorGuid)) {
        info->CheckForChainEnd();
    }
}

void ChainMatchInfo::PingFromDyingMatchSlaveInput(DrawnObject& m_dyingMatchInput) {
    ChainMatchInfo* info = ChainMatchInfos.Find(m_dyingMatchInput.MatchChainOriginatorGuid);
    if (!info) return;
    info->Remove(m_dyingMatchInput);
    info->CheckForChainEnd();
}

bool ChainMatchInfo::Remove(const DrawnObject& drawnObject) {
    return std::erase(m_activePotentialMatchers, &drawnObject) > 0;
}

void ChainMatchInfo::CheckForChainEnd() {
    if (!m_activePotentialMatchers.empty()) return;
    if (DEBUG::PrintMatchChains) {
        Globals::LogDebugMessage("[" + std::to_string(ChainCount) + "] Match Chain Length from Originator [" +
                                 OriginatorPrefabName + "] for guid: " + std::to_string(MatchOriginatorGUID));
    }
    ChainEndCelebration();
    ChainMatchInfos.Remove(MatchOriginatorGUID);
    if (!DEBUG::CheckErrors_ThisIsASlowOperation) return;
    for (const auto& [guid, info] : ChainMatchInfos) {
        Globals::LogDebugMessage(
            ">>> Remaining Match Chain Info for originator: " + info.OriginatorPrefabName + "; it has " +
            std::to_string(info.m_activePotentialMatchers.size()) +
            " lingering objects in the potential match list.");
        for (const DrawnObject* object : info.m_activePotentialMatchers) {
            Globals::LogDebugMessage("{" + object->Definition->PrefabName + "}");
        }
    }
}

void ChainMatchInfo::ChainEndCelebration() const {
    if (ChainCount < k_shortestCelebratedChain) return;
    const char variant = static_cast<char>('A' + Globals::RandomInt(0, 2));
    const std::string term =
        "Misc/Combo_" + std::to_string(std::min(ChainCount, k_longestChainWithTexts)) + variant;
    const Engine::Vec3 place = MostRecentMatchLeaderPosition;
    FloatingText::CreateChainText(term, ChainCount, {place.x, place.y, k_textDepth});
}

}  // namespace Quorlan::Velmora
