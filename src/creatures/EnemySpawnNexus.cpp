#include "creatures/EnemySpawnNexus.h"

#include "creatures/Enemy.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "objects/motion/ObjectAnim.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

void EnemySpawnNexus::OnCreate() {
    m_owner = Object().GetComponent<DrawnObject>();
    m_spawnDelay = Timer(k_spawnDelayRange.Random());
}

void EnemySpawnNexus::InitDazurevType_NoPositionChange(const std::string& enemyPrefabToSpawn) {
    m_enemyPrefabName = enemyPrefabToSpawn;
}

void EnemySpawnNexus::OnUpdate() {
    if (m_spawned || m_owner->IsDying() || !Game::CurrentLevel || Game::IsSimulationPaused()) return;
    m_spawnDelay.Update(Engine::Time::Delta());
    if (m_spawnDelay.Going()) return;
    m_spawned = true;
    SpawnEnemy();
}

void EnemySpawnNexus::SpawnEnemy() {
    constexpr float k_chanceOfLaugh = 0.25f;
    DrawnObject* created = DrawnObject::Create(m_enemyPrefabName);
    auto* enemy = dynamic_cast<Enemy*>(created);
    if (!enemy) {
        Engine::DeveloperErrors::Report(m_owner->ToString() +
                                        " has no enemy to let out: " + m_enemyPrefabName);
        if (created) created->DestroyDrawnObject(DeathReasonID::Error);
        return;
    }
    const Engine::Vec3 place = m_owner->Position();
    enemy->SetRootPosition(place.x, place.y, place.z);
    enemy->SpawnInit();
    Sounds::PlayAt_ItemLevelBased(&AudioManager::SFX_Bundle_EnemyAppear, place, enemy->Definition->ItemLevel);
    if (Globals::Chance(k_chanceOfLaugh)) {
        Sounds::PlayAt(&AudioManager::SFX_Bundle_EnemyLaugh, BundlePlayTypeID::Random, place);
    }
    ObjectAnim::PlayNewEnemyAppear(*enemy);
}

void EnemySpawnNexus::WriteTo(SaveData_DrawnObject& record) const {
    record.m_enemyNexus = {m_enemyPrefabName, m_spawned};
}

bool EnemySpawnNexus::ReadFrom(const SaveData_DrawnObject& record) {
    if (!record.m_enemyNexus) {
        Engine::DeveloperErrors::Report(
            "Destroying object marked as having EnemyNexus in its definition, but the save data for it had "
            "no "
            "Nexus entry: " +
            m_owner->ToString());
        return false;
    }
    m_enemyPrefabName = record.m_enemyNexus->m_enemyPrefabName;
    m_spawned = record.m_enemyNexus->m_spawned;
    return true;
}

}  // namespace Quorlan::Velmora
