#include "objects/Component_Spawner.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "foundation/PrefabDB.h"
#include "fx/AudioManager.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/SpawnBehaviorDefinition.h"
#include "objects/motion/ObjectAnim.h"
#include "ui/onboard/Component_ProgressMeter.h"

namespace Quorlan::Velmora {

void Component_Spawner::Init(DrawnObject& drawnObject) {
    m_drawnObject = &drawnObject;
    m_spawnDef = drawnObject.Definition->SpawnDefinition.get();
    m_timeToNextSpawn = Timer(m_spawnDef->SpawnPulseSecondsRange);
}

void Component_Spawner::OnStart() {
    TryAddProgressMeter();
}

void Component_Spawner::TryAddProgressMeter() {
    if (!m_spawnDef->ShowProgressBar || !Game::InLevelOrHome() || !HasChargesLeft()) return;
    if (m_drawnObject->HasProgressMeter()) {
        Engine::DeveloperErrors::Report(
            "Trying to attach a Spawner Progress Meter to an object that already has a progress meter.");
        return;
    }
    m_meter = m_drawnObject->AttachProgressBar(PrefabDB::kPrefabName_ProgressBar_InWorldEmit,
                                               [this](Engine::Slider& bar, Engine::Label*) {
                                                   // Nothing grows while its land is dead.
                                                   bar.Object().SetActive(!m_drawnObject->Dead());
                                                   bar.SetValue(m_timeToNextSpawn.PercentElapsed());
                                               });
}

bool Component_Spawner::HasChargesLeft() const {
    return m_spawnDef->HasInfiniteSpawns() || m_drawnObject->m_spawnChargesLeft > 0;
}

void Component_Spawner::OnUpdate() {
    if (Game::IsSimulationPaused() || !Game::InLevelOrHome() || Game::InAnEventArea_Type2_ScorePuzzle()) {
        return;
    }
    if (!HasChargesLeft()) {
        if (m_meter) m_drawnObject->DetachProgressBar();
        SetEnabled(false);
        return;
    }
    if (!m_drawnObject->CanSpawnObjectsRightNow()) return;
    m_timeToNextSpawn.Update(Engine::Time::Delta());
    if (m_timeToNextSpawn.Done()) TrySpawn();
}

void Component_Spawner::TrySpawn() {
    std::int32_t missing = m_spawnDef->SpawnCountPerPulse.Random();
    while (missing > 0 && SpawnSomething()) --missing;
    if (missing < 1) {
        ObjectAnim::PlaySpawnedSomething(*m_drawnObject);
        if (!m_spawnDef->HasInfiniteSpawns()) --m_drawnObject->m_spawnChargesLeft;
    }
    m_timeToNextSpawn.Reset();
}

bool Component_Spawner::SpawnSomething() {
    const DrawnObject* spawned = m_spawnDef->SpawnNearby_LootTable->TryDropWithinRadius(
        *m_drawnObject, m_spawnDef->SpawnRadius, !m_spawnDef->SuppressSpawnSwoop);
    if (!spawned) return false;
    if (m_spawnDef->SFX_SpawnItem) {
        Sounds::PlayAt(m_spawnDef->SFX_SpawnItem, spawned->Position());
    } else {
        Sounds::PlayAt(&AudioManager::SFX_ObjectGrowsOrMiscAppears, spawned->Position());
    }
    return true;
}

}  // namespace Quorlan::Velmora
