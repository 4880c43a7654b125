#include "levels/WindLoot.h"

#include <algorithm>

#include "creatures/Monster.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ExcelTextDatabase.h"
#include "game/Game.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/motion/Component_WindCarried.h"

namespace Quorlan::Velmora {

WindLoot::WindLoot(const ExcelRow& row)
    : m_loot(LootTable::GetLoot_CreateIfNecessary(row["Wind Loot"].String())),
      m_speed_Range(row["Wind Loot Speed Range"].RangeF().value_or(RangeF())),
      m_secondDelayBetweenSpawns_Range(
          row["Wind Loot Spawn Delay Range Seconds"].RangeF().value_or(RangeF())),
      m_countPerWave_Range(row["Wind Loot Count per Wave Range"].RangeI().value_or(RangeI())),
      m_secondDelayBetweenWaves_Range(row["Wind Loot Wave Delay Range Seconds"].RangeF().value_or(RangeF())) {
}

void WindLoot::InitForNewLevel() {
    m_inWaveDelay = false;
    ResetSpawnCountForNewWave();
    m_spawnTimer = Timer(m_secondDelayBetweenSpawns_Range);
    m_waveTimer = Timer(m_secondDelayBetweenWaves_Range);
}

void WindLoot::Update() {
    if (Game::IsSimulationPaused()) return;
    Timer& timer = m_inWaveDelay ? m_waveTimer : m_spawnTimer;
    timer.Update(Engine::Time::Delta());
    if (timer.Going()) return;
    if (!m_inWaveDelay) {
        SpawnAWindLootItem();
        return;
    }
    m_inWaveDelay = false;
    ResetSpawnCountForNewWave();
}

void WindLoot::SpawnAWindLootItem() {
    DecrementSpawnCount();
    DrawnObject* item = m_loot->Drop();
    if (item) item->Object().AddComponent<Component_WindCarried>().Init(m_speed_Range.Random());
}

void WindLoot::DecrementSpawnCount() {
    if (--m_spawnsLeftThisWave > 0) {
        m_spawnTimer.Reset();
        return;
    }
    // The next wave begins with its first item at once.
    m_inWaveDelay = true;
    m_waveTimer.Reset();
    const bool isCampAsleep = Game::InAHomeArea() && Monster::AllMonstersAlseep();
    if (isCampAsleep) m_waveTimer.TimeTravelTo(s_campAllAsleepWaveTimerRange.Random());
}

void WindLoot::AllCampMonstersAsleep() {
    if (!m_inWaveDelay) return;
    m_waveTimer.TimeTravelTo(std::min(m_waveTimer.TimeLeft(), s_campAllAsleepWaveTimerRange.Random()));
}

}  // namespace Quorlan::Velmora
