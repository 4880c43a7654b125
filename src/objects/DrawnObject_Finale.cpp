#include <cmath>

#include "board/ChainMatchInfo.h"
#include "engine/core/Time.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/MatchObjectDefinition.h"
#include "fx/AudioManager.h"
#include "fx/ObjectAnim.h"
#include "game/Game.h"
#include "levels/LootOrb.h"
#include "objects/DrawnObject.h"
#include "text/ScriptTerms.h"
#include "ui/onboard/FloatingText.h"

namespace Quorlan::Velmora {

using Engine::Vec2;

void DrawnObject::Update_Matching() {
    if (IsMatchLeader()) {
        Update_Matching_CheckForFinaleReadiness();
    } else {
        Update_Matching_MatchSlaveUpdate();
    }
}

void DrawnObject::Update_Matching_MatchSlaveUpdate() {
    const Vec2 gap = m_matchTarget->Position2D() - Position2D();
    const Vec2 step = gap * (Engine::Time::Delta() * 60 * k_MatchSwoopDistanceRatioToCoverPer60thSecond);
    if (gap.Length() <= step.Length() + k_SwoopDistanceTolerance) {
        Update_Matching_AnnihilateMatchSlaveObject();
    } else {
        MoveRootPosition(step);
    }
}

void DrawnObject::Update_Matching_AnnihilateMatchSlaveObject() {
    std::erase(m_matchTarget->m_matchPartners, this);
    m_matchTarget = nullptr;
    DestroyDrawnObject(DeathReasonID::SlaveMatched);
}

void DrawnObject::CompleteAllMerges() {
    for (DrawnObject* object : GetAllDrawnObjects()) {
        if (object->m_matchState != MatchStateID::Matching || !object->IsMatchLeader()) continue;
        while (!object->m_matchPartners.empty()) {
            object->m_matchPartners.back()->Update_Matching_AnnihilateMatchSlaveObject();
        }
        object->Update_Matching_CheckForFinaleReadiness();
    }
}

void DrawnObject::Update_Matching_CheckForFinaleReadiness() {
    if (!m_matchPartners.empty()) return;
    const Vec2 place = Position2D();
    const std::uint64_t originator =
        MatchChainOriginatorGuid == k_NO_GUID ? m_guid : MatchChainOriginatorGuid;
    ChainMatchInfo::MasterCreatedAMatch(*this, Definition->PrefabName);
    // It leaves its cells at once, so what comes of it may stand there.
    DestroyDrawnObject(DeathReasonID::MasterMatched);

    DrawnObject* master = CreateAtPointAndSwoopToFreeCell(m_matchOutputs.front(), place);
    m_matchOutputs.erase(m_matchOutputs.begin());
    if (master) {
        MarkAsMatchOutput(*master, originator);
        master->WasTheMasterMatchOutput = true;
        ObjectAnim::PlayNewObjectAppear(*master);
        CreateMatchParticlesFor(*master);
        master->PlayMatchCreatedSound();
    }
    if (!Game::InAnEventArea_Type2_ScorePuzzle()) {
        Update_Matching_HandleChanceDrops(originator, m_matchOutputs, place);
    }
    Update_Matching_HandleExcessInputs(originator, place);
    ChainMatchInfo::MatchLeaderRetired(*this);
}

void DrawnObject::MarkAsMatchOutput(DrawnObject& output, std::uint64_t originatorGuid) const {
    output.ChainReactionDepth = ChainReactionDepth + 1;
    output.MatchChainOriginatorGuid = originatorGuid;
    output.CreatedByMatch = true;
    ChainMatchInfo::MatchOutputCreated(output);
}

DrawnObject* DrawnObject::Update_Matching_HandleChanceDrops(std::uint64_t originatorGuid,
                                                            const std::vector<ObjectTemplate>& prefabs,
                                                            Vec2 point) const {
    DrawnObject* first = nullptr;
    LootOrb* orb = nullptr;
    for (const ObjectTemplate prefab : prefabs) {
        DrawnObject* drop = CreateAtPointAndSwoopToFreeCell(prefab, point, orb);
        if (!drop) continue;
        const bool isInKnownOrb = orb && &orb->Object() == &drop->Object();
        if (isInKnownOrb) continue;
        MarkAsMatchOutput(*drop, originatorGuid);
        if (!first) first = drop;
        if (!orb) orb = drop->Object().GetComponent<LootOrb>();
    }
    return first;
}

void DrawnObject::Update_Matching_HandleExcessInputs(std::uint64_t originatorGuid, Vec2 point) const {
    for (std::int32_t i = 0; i < m_extraMatchTriples; ++i) {
        Update_Matching_HandleChanceDrops(originatorGuid, Definition->GetMatchOutputList(), point);
    }
    for (std::int32_t i = 0; i < m_bonusMatchOutputsFrom5Matches; ++i) {
        DrawnObject* bonus =
            Update_Matching_HandleChanceDrops(originatorGuid, Definition->GetMatchOutputList(), point);
        if (bonus) TreatAsBonusDrop(*bonus);
    }
    for (std::int32_t i = 0; i < m_matchObjectRemainders; ++i) {
        DrawnObject* leftover = CreateAtPointAndSwoopToFreeCell(Definition->Prefab(), point);
        if (!leftover) continue;
        leftover->IsLeftoverFromMatch = true;
        leftover->MatchChainOriginatorGuid = originatorGuid;
        ChainMatchInfo::MatchOutputCreated(*leftover);
    }
}

void DrawnObject::TreatAsBonusDrop(DrawnObject& bonus) {
    FloatingText::CreateInfoText(ScriptLocalization::Script::Bonus(), InfoTextColorID::Green, bonus, true,
                                 true, true, false, TextAppearLocationID::Above);
}

void DrawnObject::CreateMatchParticlesFor(DrawnObject& object) {
    Engine::SceneObject* burst = Globals::CreateFromPrefabAt("ParticleRoot_MatchLow", object.Position());
    auto* particles = burst ? burst->GetComponentBelow<Engine::ParticleSystem>() : nullptr;
    if (!particles) return;
    const std::int32_t level = object.Definition->ItemLevel;
    particles->ScaleSize(1 + 0.2f * static_cast<float>(level - 1));
    if (level > 1) particles->Emit(level * level - 1);
}

void DrawnObject::PlayMatchCreatedSound() const {
    if (Definition->SFX_UniqueAppearByMatchingSound) {
        TryPlayUniqueAppearSound();
    } else if (AudioManager* audio = AudioManager::Instance()) {
        audio->PlayAt_ItemLevelBased(audio->SFX_Bundle_Match3_Object, BundlePlayTypeID::BasedOnItemLevel,
                                     DrawnObjectPosition(), Definition->ItemLevel);
    }
}

void DrawnObject::TryPlayUniqueAppearSound() const {
    if (!Definition->SFX_UniqueAppearByMatchingSound || !AudioManager::Exists()) return;
    AudioManager::Instance()->PlayAt(Definition->SFX_UniqueAppearByMatchingSound, DrawnObjectPosition());
}

}  // namespace Quorlan::Velmora
