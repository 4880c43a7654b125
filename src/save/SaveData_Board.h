#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "foundation/FogGroupID.h"

namespace Quorlan::Velmora {

class QLBinaryReader;
class QLBinaryWriter;

/// Dead land on a cell, and how far it is healed.
struct SaveData_DeathComponent {
    static constexpr std::int32_t Format = 1;
    std::int32_t m_deadLevel = 0;
    std::int32_t m_HP_Target = 0;
    std::int32_t m_maxHP = 0;
    std::int32_t m_revivalPoints = 0;
    float m_revivalPointsMultiplier = 0;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_DeathComponent&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

struct SaveData_Cell {
    static constexpr std::int32_t Format = 2;
    struct Keyhole {
        bool isUnlocked = false;
        /// Of the fog that it opens, by name.
        std::string keyedFogGroupIdName;
        std::string keyObjectPrefabName;

        void Write(QLBinaryWriter& w) const;
        void Read(QLBinaryReader& r);
        bool operator==(const Keyhole&) const = default;
    };

    std::int32_t m_xIndex = 0;
    std::int32_t m_yIndex = 0;
    /// Only on dead land.
    std::optional<SaveData_DeathComponent> m_deathSaveData;
    std::optional<Keyhole> m_keyhole;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_Cell&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// Which cells lie under which fog. The groups are stored by name.
struct SaveData_FogMap {
    static constexpr std::int32_t Format = 1;
    /// By column, then row. All columns are of one height.
    std::vector<std::vector<FogGroupID>> m_fogGroupIDMap;

    /// Column by column.
    std::vector<std::string> GetStringListOfFogMapIDs() const;
    /// Throws std::runtime_error when the names don't fill the map.
    void CreateFogMapFromIDList(const std::vector<std::string>& names, std::int32_t width,
                                std::int32_t height);

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_FogMap&) const = default;
};

struct SaveData_Board {
    static constexpr std::int32_t Format = 1;
    /// Of all cells that exist, column by column.
    std::vector<SaveData_Cell> m_cellsData;
    SaveData_FogMap m_fogMapData;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_Board&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
