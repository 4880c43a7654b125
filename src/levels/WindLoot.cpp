#include "levels/WindLoot.h"

#include <algorithm>

#include "board/MatchRecipe.h"
#include "creatures/Monster.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ExcelTextDatabase.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/Component_WindCarried.h"

namespace Quorlan::Velmora {

namespace {

/// In seconds.
constexpr float k_longestWaitForTheLastPart = 10;

/// Three of a kind win the level, and two lie free: then there is a third on the wind. Null when nothing is
/// missing.
const MatchObjectDefinition* LastPartMissing(LootTable& loot) {
    constexpr std::size_t k_allButOne = 2;
    const std::string& winningThing = Game::CurrentLevel->Data().LevelCompletion_PrefabName;
    if (winningThing.empty()) return nullptr;
    for (const ObjectTemplate thing : loot.GetAllLoots()) {
        const auto* kind = thing ? MatchObjectDefinition::Find(thing->TemplateName()) : nullptr;
        const auto* all = kind ? DrawnObject::DrawnObjectLists.Find(kind) : nullptr;
        if (!all || all->size() != k_allButOne || !kind->MatchRecipe) continue;
        const bool areFree = std::ranges::none_of(
            *all, [](const DrawnObject* part) { return part->Dead() || part->IsAdrift; });
        if (areFree && kind->MatchRecipe->Gives(winningThing)) return kind;
    }
    return nullptr;
}

}  // namespace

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
    if (m_inWaveDelay && LastPartMissing(*m_loot)) {
        m_waveTimer.TimeTravelTo(std::min(m_waveTimer.TimeLeft(), k_longestWaitForTheLastPart));
    }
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
    const MatchObjectDefinition* lastPart = LastPartMissing(*m_loot);
    DrawnObject* item = lastPart ? lastPart->CreateInstance() : m_loot->Drop();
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
