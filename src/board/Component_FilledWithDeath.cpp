#include "board/Component_FilledWithDeath.h"

#include <algorithm>
#include <cmath>

#include "analytics/LevelUtils.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_Board.h"
#include "ui/onboard/FloatingText.h"
#include "ui/onboard/FloatingTextManager.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

/// The strongest of the five that doesn't carry more than there is.
const MatchObjectDefinition* StrongestLifeParticleWithin(float strength) {
    const MatchObjectDefinition* strongest = nullptr;
    for (const char* name : PrefabDB::kPrefabNames_LifeParticles) {
        const MatchObjectDefinition* next = MatchObjectDefinition::Find(name);
        if (!next || next->Strength > strength) break;
        strongest = next;
    }
    return strongest;
}

}  // namespace

std::int32_t Component_FilledWithDeath::NearestDeadLevelBelow(std::int32_t level) {
    std::int32_t nearest = level;
    while (nearest > 1 && !DeadLevels.ContainsKey(nearest)) --nearest;
    return nearest;
}

void Component_FilledWithDeath::InitDeadLevel(std::int32_t level, Engine::SceneObject& root,
                                              bool giveRevivalScore) {
    const Velmora::DeadLevel* grade = DeadLevels.Find(level);
    const float hp = grade ? static_cast<float>(grade->HP) : 0;
    InitDeadLevel(level, root, hp, hp, grade && giveRevivalScore ? grade->RevivalScore : 0, 1);
}

void Component_FilledWithDeath::InitDeadLevel(std::int32_t level, Engine::SceneObject& root, float startingHP,
                                              float maxHP, std::int32_t revivalPoints,
                                              float revivalPointsMult) {
    m_root = &root;
    m_deadLevel = DeadLevels.Find(level);
    if (!m_deadLevel) {
        Report("DeadLevels dictionary doesn't yet have any notion of a dead level value of " +
               std::to_string(level));
        return;
    }
    m_startingDeadLevel = level;
    m_maxHP = maxHP;
    m_HP = m_HP_Target = startingHP;
    m_revivalPoints = revivalPoints;
    m_revivalPointsMultiplier = revivalPointsMult;
    m_flashStep = level + 1;
    UpdateRendererSetAndAlignVisuals();
}

void Component_FilledWithDeath::InitFromSave(const SaveData_DeathComponent& record,
                                             Engine::SceneObject& root) {
    InitDeadLevel(record.m_deadLevel, root, static_cast<float>(record.m_HP_Target),
                  static_cast<float>(record.m_maxHP), record.m_revivalPoints,
                  record.m_revivalPointsMultiplier);
}

SaveData_DeathComponent Component_FilledWithDeath::GetSaveDataObject() const {
    return {DeadLevelValue(), static_cast<std::int32_t>(m_HP_Target), static_cast<std::int32_t>(m_maxHP),
            m_revivalPoints, m_revivalPointsMultiplier};
}

void Component_FilledWithDeath::OnUpdate() {
    if (Destroyed) return;
    UpdateHP();
    UpdateMeterTimeout();
    UpdateFlash();
    UpdateLife();
}

void Component_FilledWithDeath::UpdateHP() {
    if (m_HP <= m_HP_Target) return;
    m_HP = std::max(m_HP_Target, m_HP - m_HP_DeltaPerSec * Engine::Time::Delta());
    if (m_HP == m_HP_Target) TargetHPReached();
    UpdateDeadLevel();
}

void Component_FilledWithDeath::UpdateDeadLevel() {
    for (auto level = LowToHighDeadLevels.rbegin(); level != LowToHighDeadLevels.rend(); ++level) {
        if (static_cast<float>((*level)->HP) >= m_HP) continue;
        if (m_deadLevel == *level) return;
        m_deadLevel = *level;
        const bool isFlashing = m_flashStep <= m_deadLevel->Level;
        if (!isFlashing) ShowAs(m_deadLevel->Level);
        Event_OnGradeChanged.Fire();
        return;
    }
}

void Component_FilledWithDeath::UpdateLife() {
    if (m_HP == 0 && !IsShowingInfoPopup()) ReturnToLife();
}

void Component_FilledWithDeath::HitByLifeParticle(float strength, std::int32_t particleItemLevel) {
    m_HP_Target -= strength;
    if (m_HP_Target < 1) ++LevelUtils::levelStats.noOfTilesHealedByHearts;
    if (m_HP_Target < 0) {
        m_HPOverheal -= m_HP_Target;
        m_HP_Target = 0;
    }
    if (m_HP_Target == m_HP) return;
    DrainToTarget();
    TryShowMeter();
    ShowHit(particleItemLevel);
}

void Component_FilledWithDeath::HitByInfiniteHeal() {
    constexpr std::int32_t k_mightyItemLevel = 8;
    m_HP_Target = 0;
    // Healed already: a meter that shows now would keep it from coming back to life.
    if (m_HP == 0) return;
    DrainToTarget();
    if (!IsImmune()) TryShowMeter();
    ShowHit(k_mightyItemLevel);
}

void Component_FilledWithDeath::InstantHeal(float pointsMultiplier) {
    m_HP = m_HP_Target = 0;
    m_revivalPointsMultiplier = pointsMultiplier;
    TargetHPReached();
}

void Component_FilledWithDeath::DrainToTarget() {
    m_HP_DeltaPerSec = (m_HP - m_HP_Target) / k_secondsForHPChange;
}

void Component_FilledWithDeath::ShowHit(std::int32_t particleItemLevel) {
    Flash();
    Engine::SceneObject* particles =
        Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_HitByLifeParticle, Object().Position());
    auto* system = particles ? particles->GetComponentBelow<Engine::ParticleSystem>() : nullptr;
    if (system) system->ScaleRate(static_cast<float>(2 * particleItemLevel - 1));
}

void Component_FilledWithDeath::ReturnToLife() {
    if (Destroyed) return;
    Destroyed = true;
    for (const GreyRenderer& grey : m_spriteRenderers) {
        if (grey.renderer) grey.renderer->SetSharedMaterial(grey.living);
    }
    GivePoints();
    TryDestroyMeter();
    Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_TileRestored, Object().Position());
    ReleaseOverheal();
    Destroy();
    Event_OnRevived.Fire();
}

void Component_FilledWithDeath::GivePoints() {
    const auto points =
        static_cast<std::int32_t>(static_cast<float>(m_revivalPoints) * m_revivalPointsMultiplier);
    if (points < 1 || !Game::CurrentLevel) return;
    Game::CurrentLevel->UpdatePointsCount(points);
    const auto* texts = FloatingTextManager::Exists() ? FloatingTextManager::Instance() : nullptr;
    if (!texts || texts->PointsAmountPrefabs.empty()) return;
    FloatingText::CreateDeathHealedPointsText(points, PrefabDB::GetPrefab(texts->PointsAmountPrefabs.front()),
                                              Object().Position());
}

void Component_FilledWithDeath::ReleaseOverheal() {
    // Only a board has land that the rest could heal.
    if (Game::GameState != GameStateID::InLevel) return;
    const auto* inPlay = DrawnObject::CategoryObjects.Find(CategoryID::LifeParticles);
    int left = std::max(
        1, k_maxLifeParticlesBeforeDynamicParticle - (inPlay ? static_cast<int>(inPlay->size()) : 0));
    for (; m_HPOverheal > 0; --left) {
        if (left == 1) return ReleaseDynamicParticle();
        const MatchObjectDefinition* strongest = StrongestLifeParticleWithin(m_HPOverheal);
        DrawnObject* particle = strongest ? strongest->CreateInstance() : nullptr;
        if (!particle) return;
        particle->SetRootPosition(Object().Position().XY());
        m_HPOverheal -= strongest->Strength;
    }
}

void Component_FilledWithDeath::ReleaseDynamicParticle() {
    DrawnObject* particle = DrawnObject::Create(PrefabDB::kPrefabName_DynamicLifeParticle);
    if (!particle) return;
    particle->SetRootPosition(Object().Position().XY());
    particle->SetStrength(m_HPOverheal);
    particle->ScaleRestingScale(std::log10(m_HPOverheal) + 3.5f);
}

}  // namespace Quorlan::Velmora
