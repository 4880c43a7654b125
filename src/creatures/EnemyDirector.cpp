#include "creatures/EnemyDirector.h"

#include <algorithm>

#include "board/Board.h"
#include "board/Cell.h"
#include "creatures/Enemy.h"
#include "creatures/EnemyScenarioDefinition.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "foundation/Debug.h"
#include "foundation/EnumText.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;
using Engine::Time::Delta;
using SpawnState = EnemyDirectorSpawnStateID;

void EnemyDirector::OnUpdate() {
    if (!SetupComplete()) {
        TrySetup();
        return;
    }
    const Level* level = Game::CurrentLevel;
    if (!level || Game::IsSimulationPaused() || DEBUG::EnemiesOff) return;
    if (level->State() == LevelStateID::Complete) return;
    UpdateNormalSpawns();
    if (Scenario->HasOnslaughts) UpdateOnslaughts();
}

// --- set-up ---

bool EnemyDirector::FirstFramesPassed() {
    constexpr std::int32_t k_framesToWait = 5;
    return ++m_firstFrameCount > k_framesToWait;
}

void EnemyDirector::TrySetup() {
    if (!Game::CurrentLevel || !Game::CurrentLevel->LoadComplete || !FirstFramesPassed()) return;
    Scenario = Game::CurrentLevel->Data().EnemyScenario;
    if (!Scenario) {
        Destroy();
    } else if (!m_loadedFromSave) {
        SetUpSchedule();
    }
}

void EnemyDirector::SetUpSchedule() {
    const float goodSeconds = Game::CurrentLevel->Data().TimeTarget_Good;
    m_initialSpawnPointItemLevelTotal = GetSpawnPointItemLevelTotal();
    if (m_initialSpawnPointItemLevelTotal == 0) {
        Report("EnemyDirector exists for this level, but there are no Dazurev Caves.");
    }
    if (Scenario->HasOnslaughts) {
        const RangeF pause = *Scenario->Onslaught_BetweenWaveTimeRange;
        m_onslaughtTimeRange = {pause.Min * goodSeconds, pause.Max * goodSeconds};
        m_onslaughtTimer = Timer(m_onslaughtTimeRange);
        SetUpNextOnslaught();
    }
    const RangeF zone = *Scenario->SpawnTimerRange;
    const float groups =
        static_cast<float>(Scenario->TotalEnemiesAllowed) / Scenario->SpawnAtOnceRange->Midpoint();
    m_normalSpawnIntervalSeconds = goodSeconds * (zone.Max - zone.Min) / groups;
    m_spawnTimer = Timer(m_normalSpawnIntervalSeconds);
}

// --- groups ---

void EnemyDirector::UpdateNormalSpawns() {
    m_spawnTimer.Update(Delta());
    switch (m_spawnState) {
        case SpawnState::LeadInToSpawnZone:
            if (m_spawnTimer.Going()) return;
            SetUpNextSpawnInterval();
            m_spawnState = SpawnState::InSpawnZone;
            return;
        case SpawnState::InSpawnZone:
            if (m_spawnTimer.Going()) return;
            m_rapidSpawnTimer.Update(Delta());
            if (m_rapidSpawnTimer.Done()) AttemptNormalSpawn();
            return;
        case SpawnState::FinishedNormalSpawns:
            return;
    }
    Report("Hey dude. You aren't handling a state in the EnemeyDirector Update: " +
           EnumText::Of(m_spawnState));
}

void EnemyDirector::AttemptNormalSpawn() {
    // This one still comes; the next have to wait.
    const bool isCrowded = static_cast<float>(Enemy::GetNumLivingEnemies()) > Scenario->MaxConcurrentEnemies;
    if (isCrowded) SetUpNextSpawnInterval();
    if (TrySpawnAnEnemy()) ++m_totalSpawned_Normal;
    ++m_numSpawnedThisInterval;
    m_rapidSpawnTimer.Reset();
    if (m_totalSpawned_Normal >= Scenario->TotalEnemiesAllowed) {
        m_spawnState = SpawnState::FinishedNormalSpawns;
    } else if (m_numSpawnedThisInterval >= m_numToSpawnThisInterval) {
        SetUpNextSpawnInterval();
    }
}

void EnemyDirector::SetUpNextSpawnInterval() {
    m_spawnTimer.Reset();
    m_numSpawnedThisInterval = 0;
    m_numToSpawnThisInterval =
        std::min(Scenario->SpawnAtOnceRange->Random(), Scenario->TotalEnemiesAllowed - m_totalSpawned_Normal);
}

// --- waves ---

void EnemyDirector::UpdateOnslaughts() {
    m_onslaughtTimer.Update(Delta());
    switch (m_onslaughtState) {
        case OnslaughtStateID::NoOnslaughts:
            return;
        case OnslaughtStateID::BetweenWaves:
            if (m_onslaughtTimer.Done()) m_onslaughtState = OnslaughtStateID::Wave;
            return;
        case OnslaughtStateID::Wave:
            m_onslaughtRapidSpawnTimer.Update(Delta());
            if (m_onslaughtRapidSpawnTimer.Going()) return;
            TrySpawnAnEnemy();
            m_onslaughtRapidSpawnTimer.Reset();
            if (++m_numSpawned_thisOnslaught >= m_numToSpawnThisOnslaught) SetUpNextOnslaught();
            return;
    }
    Report("Hey bro. You aren't handling a state in the EnemeyDirector Update: " +
           EnumText::Of(m_onslaughtState));
}

void EnemyDirector::SetUpNextOnslaught() {
    m_numSpawned_thisOnslaught = 0;
    m_onslaughtState = OnslaughtStateID::BetweenWaves;
    m_onslaughtTimer.Reset();
    const std::int32_t count = Scenario->Onslaught_NumEnemiesRange->Random();
    const float growth =
        static_cast<float>(m_onslaughtWave++) * Scenario->Onslaught_WaveEnemyAdditiveMutliplier;
    m_numToSpawnThisOnslaught = count + static_cast<std::int32_t>(growth * static_cast<float>(count));
    const float gap = Scenario->Onslaught_WaveDurationTimeRange->Random() /
                      static_cast<float>(std::max(m_numToSpawnThisOnslaught, 1));
    constexpr float k_variation = k_intervalVariationDuringOnslaughtWave / 2;
    m_onslaughtRapidSpawnTimer = Timer(Globals::Random(std::max(gap - k_variation, 0.0f), gap + k_variation));
}

// --- one enemy ---

std::int32_t EnemyDirector::GetSpawnPointItemLevelTotal() {
    const DrawnObject::List* caves = DrawnObject::CategoryObjects.Find(CategoryID::DazurevSpawner);
    std::int32_t total = 0;
    if (caves) {
        for (const DrawnObject* cave : *caves) total += cave->Definition->ItemLevel;
    }
    return total;
}

bool EnemyDirector::SpawnChanceSucceeds() const {
    const std::int32_t strength = GetSpawnPointItemLevelTotal();
    if (strength == 0 || m_initialSpawnPointItemLevelTotal == 0) return false;
    return Globals::Chance(static_cast<float>(strength) /
                           static_cast<float>(m_initialSpawnPointItemLevelTotal));
}

bool EnemyDirector::TrySpawnAnEnemy() {
    if (!SpawnChanceSucceeds()) return false;
    SpawnAnEnemy();
    return true;
}

void EnemyDirector::ForceAnEnemy() {
    if (SetupComplete()) SpawnAnEnemy();
}

void EnemyDirector::SpawnAnEnemy() const {
    const std::string level = std::to_string(Scenario->EnemyLevelsRange->Random());
    DrawnObject* nexus = DrawnObject::Create(k_NexusBaseName + level + "_Root");
    if (nexus) nexus->SetRootPosition(GetSpawnPosition());
}

Engine::Vec2 EnemyDirector::GetSpawnPosition() {
    const DrawnObject::List* caves = DrawnObject::CategoryObjects.Find(CategoryID::DazurevSpawner);
    if (caves && !caves->empty()) return Globals::RandomElement(*caves)->m_metaCell.Center();
    const Board& board = *Board::Instance();
    const Cell* cell = Globals::RandomElement(board.OutterRingDeadCells.empty() ? board.OutterRingCells
                                                                                : board.OutterRingDeadCells);
    return cell->Center();
}

void EnemyDirector::Cheat_SpawnNextEnemy() {
    m_spawnTimer.TimeTravelTo(0);
    if (!SetupComplete()) return;
    if (m_spawnState == SpawnState::FinishedNormalSpawns) {
        Globals::LogDebugMessage("Finished all " + std::to_string(Scenario->TotalEnemiesAllowed) +
                                 "enemy spawns. Forcing an enemy.");
        SpawnAnEnemy();
    } else {
        m_spawnState = SpawnState::InSpawnZone;
    }
}

// --- its record ---

SaveData_EnemyDirector EnemyDirector::GetSaveDataObject() const {
    return {.m_spawnState = m_spawnState,
            .m_onslaughtState = m_onslaughtState,
            .m_normalSpawnIntervalSeconds = m_normalSpawnIntervalSeconds,
            .m_numToSpawnThisInterval = m_numToSpawnThisInterval,
            .m_totalSpawned_Normal = m_totalSpawned_Normal,
            .m_numSpawned_thisOnslaught = m_numSpawned_thisOnslaught,
            .m_numSpawnedThisInterval = m_numSpawnedThisInterval,
            .m_onslaughtWave = m_onslaughtWave,
            .m_numToSpawnThisOnslaught = m_numToSpawnThisOnslaught,
            .m_onslaughtTimeRange = m_onslaughtTimeRange.GetSaveDataObject(),
            .m_spawnTimer = m_spawnTimer.GetSaveDataObject(),
            .m_onslaughtTimer = m_onslaughtTimer.GetSaveDataObject(),
            .m_onslaughtRapidSpawnTimer = m_onslaughtRapidSpawnTimer.GetSaveDataObject(),
            .m_initialSpawnPointItemLevelTotal = m_initialSpawnPointItemLevelTotal};
}

void EnemyDirector::InitFromSaveData(const SaveData_EnemyDirector& data) {
    // A level that was left at once had no schedule yet: it gets one now.
    if (data.m_normalSpawnIntervalSeconds == 0) return;
    m_loadedFromSave = true;
    m_spawnState = data.m_spawnState;
    m_onslaughtState = data.m_onslaughtState;
    m_normalSpawnIntervalSeconds = data.m_normalSpawnIntervalSeconds;
    m_numToSpawnThisInterval = data.m_numToSpawnThisInterval;
    m_totalSpawned_Normal = data.m_totalSpawned_Normal;
    m_numSpawned_thisOnslaught = data.m_numSpawned_thisOnslaught;
    m_numSpawnedThisInterval = data.m_numSpawnedThisInterval;
    m_onslaughtWave = data.m_onslaughtWave;
    m_numToSpawnThisOnslaught = data.m_numToSpawnThisOnslaught;
    m_onslaughtTimeRange = RangeF(data.m_onslaughtTimeRange);
    m_spawnTimer = Timer(data.m_spawnTimer);
    m_onslaughtTimer = Timer(data.m_onslaughtTimer);
    m_onslaughtRapidSpawnTimer = Timer(data.m_onslaughtRapidSpawnTimer);
    m_initialSpawnPointItemLevelTotal = data.m_initialSpawnPointItemLevelTotal;
}

}  // namespace Quorlan::Velmora
