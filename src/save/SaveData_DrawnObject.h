#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Vectors.h"
#include "save/SaveData_Creatures.h"
#include "save/SaveData_Values.h"

namespace Quorlan::Velmora {

class MatchObjectDefinition;
struct SaveData_DrawnObject;

/// A site, and what it becomes.
struct SaveData_Constructible {
    static constexpr std::int32_t Format = 1;
    std::string m_targetPrefabName;
    SaveData_Timer m_timeLeft;
    /// Gems to finish at once.
    std::int32_t m_speedUpCost = 0;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_Constructible&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// What stands on an object's label, such as a dragon's given name.
struct SaveData_ObjectLabelComponent {
    static constexpr std::int32_t Format = 1;
    std::string m_labelText;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_ObjectLabelComponent&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// Loot put into an object: by template name, and whole objects with their state.
struct SaveData_LootBundle {
    static constexpr std::int32_t Format = 2;
    std::vector<std::string> m_lootPrefabNames;
    std::vector<SaveData_DrawnObject> m_instanceLoot;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_LootBundle&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// One board object. What only some kinds of object have is there for these only.
struct SaveData_DrawnObject {
    static constexpr std::int32_t Format = 5;

    struct Charges {
        std::int32_t left = 0;
        std::int32_t starting = 0;

        void Write(QLBinaryWriter& w) const;
        void Read(QLBinaryReader& r);
        bool operator==(const Charges&) const = default;
    };
    struct AlarmBonus {
        std::string id;
        /// Of the offer: local time, in units of 100 nanoseconds since the year 1.
        std::int64_t startingTime = 0;

        void Write(QLBinaryWriter& w) const;
        void Read(QLBinaryReader& r);
        bool operator==(const AlarmBonus&) const = default;
    };

    std::uint64_t m_guid = 0;
    std::string m_prefabName;
    std::optional<Engine::Vec3> m_position;
    std::optional<Charges> m_taps;
    std::optional<SaveData_Timer> m_tapRechargeTimer;
    bool m_onTapCostPaid = false;
    std::optional<Charges> m_harvestCharges;
    /// For objects that die after a time.
    std::optional<SaveData_Timer> m_deathTimerData;
    std::optional<SaveData_Constructible> m_constructibleData;
    std::optional<SaveData_LootBundle> m_customLootData;
    std::optional<std::int32_t> m_spawnChargesLeft;
    std::optional<SaveData_ObjectLabelComponent> m_objectLabelComponent;
    std::optional<SaveData_Monster> m_monsterData;
    std::optional<SaveData_EnemyNexus> m_enemyNexus;
    float m_hp = 0;
    std::optional<float> m_dynamicStrength;
    std::optional<SaveData_MonsterHome> m_monsterHomeComponent;
    bool m_isBeingCarried = false;
    bool m_wasDeadWhenSaved = false;
    std::optional<AlarmBonus> m_alarmBonus;
    /// Of a monument and its like.
    std::optional<float> m_workProgress;

    /// Its kind still exists.
    bool IsValid() const { return GetDefIfValid() != nullptr; }
    MatchObjectDefinition* GetDefIfValid() const;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_DrawnObject&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
