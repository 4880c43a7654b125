#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "save/SaveData_Values.h"

namespace Quorlan::Velmora {

struct SaveData_DrawnObject;

/// What a dragon has beyond other board objects.
struct SaveData_Monster {
    static constexpr std::int32_t Format = 2;
    static constexpr const char* k_baseCampID = "Level_Home";

    /// The camp it belongs to; empty for a dragon without one.
    std::string m_homeLevelID;
    std::string m_currentLevelID;
    /// Null when it carries nothing.
    std::shared_ptr<SaveData_DrawnObject> m_carryObject;
    std::int32_t m_workCapacityLeft = 0;
    std::string m_name;

    bool IsAtHome() const { return !m_homeLevelID.empty() && m_homeLevelID == m_currentLevelID; }
    void SetHomeAndCurrentIDsToBaseCamp() { m_homeLevelID = m_currentLevelID = k_baseCampID; }

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_Monster&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// A dragon home and the dragons in it.
struct SaveData_MonsterHome {
    static constexpr std::int32_t Format = 1;
    std::vector<std::uint64_t> m_sleeperGuids;
    std::vector<std::uint64_t> m_relaxerGuids;
    /// When the sleepers wake.
    std::optional<SaveData_TimeStamp> m_sleepTimeAppointment;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_MonsterHome&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// A place out of which one enemy comes.
struct SaveData_EnemyNexus {
    static constexpr std::int32_t Format = 1;
    std::string m_enemyPrefabName;
    bool m_spawned = false;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_EnemyNexus&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

enum class EnemyDirectorSpawnStateID : std::int32_t { LeadInToSpawnZone, InSpawnZone, FinishedNormalSpawns };
enum class OnslaughtStateID : std::int32_t { NoOnslaughts, BetweenWaves, Wave };

/// How far a level has come with sending its enemies.
struct SaveData_EnemyDirector {
    static constexpr std::int32_t Format = 1;
    EnemyDirectorSpawnStateID m_spawnState = EnemyDirectorSpawnStateID::LeadInToSpawnZone;
    OnslaughtStateID m_onslaughtState = OnslaughtStateID::NoOnslaughts;
    float m_normalSpawnIntervalSeconds = 0;
    std::int32_t m_numToSpawnThisInterval = 0;
    std::int32_t m_totalSpawned_Normal = 0;
    std::int32_t m_numSpawned_thisOnslaught = 0;
    std::int32_t m_numSpawnedThisInterval = 0;
    std::int32_t m_onslaughtWave = 0;
    std::int32_t m_numToSpawnThisOnslaught = 0;
    /// Of the pause between waves.
    SaveData_RangeF m_onslaughtTimeRange;
    SaveData_Timer m_spawnTimer;
    SaveData_Timer m_onslaughtTimer;
    SaveData_Timer m_onslaughtRapidSpawnTimer;
    std::int32_t m_initialSpawnPointItemLevelTotal = 0;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_EnemyDirector&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
