#include <cmath>

#include "board/ChainMatchInfo.h"
#include "creatures/Monster.h"
#include "creatures/OwnedMonsterManager.h"
#include "engine/core/Time.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/LootOrb.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/ObjectAnim.h"
#include "objects/taps/ProgressionDupe.h"
#include "text/ScriptTerms.h"
#include "ui/onboard/FloatingText.h"
#include "ui/tips/QLCinematicController.h"
#include "ui/tips/QLRiruHud.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Engine::Vec2;

namespace {

void TryCelebrateFirstDragon(const DrawnObject& master) {
    const bool isFirst = VelmoraAppConfig::TESSEL_ENABLED() && Game::InAHomeArea() &&
                         master.Definition->IsAMonsterDef() &&
                         OwnedMonsterManager::OwnedMonsters.Count() == 0;
    auto* cinematics = isFirst ? InterfaceParts::Find<QLCinematicController>() : nullptr;
    if (cinematics) cinematics->CelebrateFirstDragon(master.Position2D());
}

}  // namespace

void ObjectMerging::Update_Matching() {
    if (IsMatchLeader()) {
        Update_Matching_CheckForFinaleReadiness();
    } else {
        Update_Matching_MatchSlaveUpdate();
    }
}

void ObjectMerging::Update_Matching_MatchSlaveUpdate() {
    const Vec2 gap = m_matchTarget->Position2D() - Self().Position2D();
    const Vec2 step =
        gap * (Engine::Time::Delta() * 60 * DrawnObject::k_MatchSwoopDistanceRatioToCoverPer60thSecond);
    if (gap.Length() <= step.Length() + DrawnObject::k_SwoopDistanceTolerance) {
        Update_Matching_AnnihilateMatchSlaveObject();
    } else {
        Self().MoveRootPosition(step);
    }
}

void ObjectMerging::Update_Matching_AnnihilateMatchSlaveObject() {
    const auto* dragon = dynamic_cast<const Monster*>(&Self());
    if (dragon && !dragon->FirstName.empty()) m_matchTarget->m_nameForLeftover = dragon->FirstName;
    std::erase(m_matchTarget->m_matchPartners, &Self());
    m_matchTarget = nullptr;
    Self().DestroyDrawnObject(DeathReasonID::SlaveMatched);
}

void ObjectMerging::CompleteAllMerges() {
    for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
        // The player has let go of it, and it only glides to where it merges.
        const bool isOnItsWay = object->State() == MatchStateID::SwoopingToCell && !object->Selected();
        if (isOnItsWay && object->TryActivateMatch() && object->m_targetMetaCell)
            object->SetRootPosition(object->m_targetMetaCell.Center());
        if (object->State() != MatchStateID::Matching || !object->IsMatchLeader()) continue;
        while (!object->m_matchPartners.empty()) {
            object->m_matchPartners.back()->Update_Matching_AnnihilateMatchSlaveObject();
        }
        object->Update_Matching_CheckForFinaleReadiness();
    }
}

void ObjectMerging::GuideReactsTo(const DrawnObject& master) {
    using Expression = QLRiruHud::Expression;
    constexpr std::int32_t k_good = 4;
    constexpr std::int32_t k_great = 8;
    const std::int32_t itemLevel = master.Definition->ItemLevel;
    if (itemLevel >= k_great) {
        QLRiruHud::React(Expression::Impressed, 1);
    } else if (itemLevel >= k_good) {
        QLRiruHud::ReactWithOneOf({Expression::Excited, Expression::Surprised}, 0.5f);
    }
    if (master.Definition->IsAMonsterDef()) {
        QLRiruHud::ReactWithOneOf({Expression::Excited, Expression::Happy}, 0.7f);
    }
    if (master.ChainReactionDepth > 1) QLRiruHud::React(Expression::Excited, 0.5f);
}

void ObjectMerging::Update_Matching_CheckForFinaleReadiness() {
    if (!m_matchPartners.empty()) return;
    const Vec2 place = Self().Position2D();
    const std::uint64_t originator =
        MatchChainOriginatorGuid == DrawnObject::k_NO_GUID ? Self().GUID() : MatchChainOriginatorGuid;
    GoalManager::ObjectsMatched(Self(), m_matchInputOverflowPast3);
    ChainMatchInfo::MasterCreatedAMatch(Self(), Self().Definition->PrefabName);
    // It leaves its cells at once, so what comes of it may stand there.
    Self().DestroyDrawnObject(DeathReasonID::MasterMatched);

    DrawnObject* master = DrawnObject::CreateAtPointAndSwoopToFreeCell(m_matchOutputs.front(), place);
    m_matchOutputs.erase(m_matchOutputs.begin());
    if (master) {
        MarkAsMatchOutput(*master, originator);
        master->WasTheMasterMatchOutput = true;
        if (auto* dragon = dynamic_cast<Monster*>(master)) dragon->TakeNameOf(Self());
        ObjectAnim::PlayNewObjectAppear(*master);
        CreateMatchParticlesFor(*master);
        master->PlayMatchCreatedSound();
        GuideReactsTo(*master);
    }
    if (!Game::InAnEventArea_Type2_ScorePuzzle()) {
        Update_Matching_HandleChanceDrops(originator, m_matchOutputs, place);
    }
    Update_Matching_HandleExcessInputs(originator, place);
    ChainMatchInfo::MatchLeaderRetired(Self());
    if (!master) return;
    HandletDragonPowerDeltaForCurrentMatch(*master);
    TryCelebrateFirstDragon(*master);
    // Last: an offer takes no room from what the merge gives.
    if (Game::InAHomeArea()) ProgressionDupe::CreateCase(*master);
}

void ObjectMerging::HandletDragonPowerDeltaForCurrentMatch(DrawnObject& master) const {
    auto* dragon = dynamic_cast<Monster*>(&master);
    if (!dragon) return;
    const auto* input = dynamic_cast<const MonsterDefinition*>(Self().Definition);
    const std::int32_t powerUsed = input ? NumItemsUsedInMatch() * input->DragonPower : 0;
    const std::int32_t gain = m_dragonPowerCreatedInMatch - powerUsed;
    if (gain > 0) dragon->Specific_ThrowDragonPowerFloatingText(gain);
}

void ObjectMerging::MarkAsMatchOutput(DrawnObject& output, std::uint64_t originatorGuid) {
    if (const auto* dragon = dynamic_cast<const Monster*>(&output)) {
        m_dragonPowerCreatedInMatch += dragon->MonsterDef().DragonPower;
    }
    output.ChainReactionDepth = ChainReactionDepth + 1;
    output.MatchChainOriginatorGuid = originatorGuid;
    output.MatchLeaderGuid = Self().GUID();
    output.CreatedByMatch = true;
    ChainMatchInfo::MatchOutputCreated(output);
}

DrawnObject* ObjectMerging::Update_Matching_HandleChanceDrops(std::uint64_t originatorGuid,
                                                              const std::vector<ObjectTemplate>& prefabs,
                                                              Vec2 point) {
    DrawnObject* first = nullptr;
    LootOrb* orb = nullptr;
    for (const ObjectTemplate prefab : prefabs) {
        DrawnObject* drop = DrawnObject::CreateAtPointAndSwoopToFreeCell(prefab, point, orb);
        if (!drop) continue;
        const bool isInKnownOrb = orb && &orb->Object() == &drop->Object();
        if (isInKnownOrb) continue;
        MarkAsMatchOutput(*drop, originatorGuid);
        if (!first) first = drop;
        if (!orb) orb = drop->Object().GetComponent<LootOrb>();
    }
    return first;
}

void ObjectMerging::Update_Matching_HandleExcessInputs(std::uint64_t originatorGuid, Vec2 point) {
    for (std::int32_t i = 0; i < m_extraMatchTriples; ++i) {
        Update_Matching_HandleChanceDrops(originatorGuid, Self().Definition->GetMatchOutputList(), point);
    }
    for (std::int32_t i = 0; i < m_bonusMatchOutputsFrom5Matches; ++i) {
        DrawnObject* bonus =
            Update_Matching_HandleChanceDrops(originatorGuid, Self().Definition->GetMatchOutputList(), point);
        if (!bonus) continue;
        TreatAsBonusDrop(*bonus);
        if (Game::InAHomeArea()) ProgressionDupe::CreateCase(*bonus);
    }
    for (std::int32_t i = 0; i < m_matchObjectRemainders; ++i) {
        DrawnObject* leftover =
            DrawnObject::CreateAtPointAndSwoopToFreeCell(Self().Definition->Prefab(), point);
        if (!leftover) continue;
        leftover->IsLeftoverFromMatch = true;
        if (auto* dragon = dynamic_cast<Monster*>(leftover)) dragon->FirstName = m_nameForLeftover;
        leftover->MatchChainOriginatorGuid = originatorGuid;
        ChainMatchInfo::MatchOutputCreated(*leftover);
    }
}

void ObjectMerging::TreatAsBonusDrop(DrawnObject& bonus) {
    FloatingText::CreateInfoText(ScriptLocalization::Script::Bonus(), InfoTextColorID::Green, bonus,
                                 {.staysWithObject = true, .drifts = true, .rises = true});
}

void ObjectMerging::CreateMatchParticlesFor(DrawnObject& object) {
    if (object.Definition->IsAMonsterDef() && Game::InAHomeArea()) {
        Engine::SceneObject* impact =
            Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_ShopBuyImpact, object.Position());
        if (impact) impact->SetParent(object.LocalPositionAnimTarget());
    }
    Engine::SceneObject* burst =
        Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_MatchLow, object.Position());
    auto* particles = burst ? burst->GetComponentBelow<Engine::ParticleSystem>() : nullptr;
    if (!particles) return;
    const std::int32_t level = object.Definition->ItemLevel;
    particles->ScaleSize(1 + 0.2f * static_cast<float>(level - 1));
    if (level > 1) particles->Emit(level * level - 1);
}

void ObjectMerging::PlayMatchCreatedSound() const {
    if (Self().Definition->SFX_UniqueAppearByMatchingSound) {
        TryPlayUniqueAppearSound();
    } else {
        Sounds::PlayAt_ItemLevelBased(&AudioManager::SFX_Bundle_Match3_Object, Self().DrawnObjectPosition(),
                                      Self().Definition->ItemLevel);
    }
}

void ObjectMerging::TryPlayUniqueAppearSound() const {
    const Engine::AudioClip* sound = Self().Definition->SFX_UniqueAppearByMatchingSound;
    if (sound) Sounds::PlayAt(sound, Self().DrawnObjectPosition());
}

}  // namespace Quorlan::Velmora
