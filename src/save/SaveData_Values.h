#pragma once

#include <cstdint>
#include <optional>

namespace Quorlan::Velmora {

class QLBinaryReader;
class QLBinaryWriter;

/// The small records that many others nest. Each writes its format number first.
struct SaveData_RangeF {
    static constexpr std::int32_t Format = 1;
    float m_min = 0;
    float m_max = 0;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_RangeF&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

struct SaveData_RangeI {
    static constexpr std::int32_t Format = 1;
    std::int32_t m_min = 0;
    std::int32_t m_max = 0;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_RangeI&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

struct SaveData_Timer {
    static constexpr std::int32_t Format = 1;
    float m_timeLeft = 0;
    float m_originalTime = 0;
    /// Set when the timer draws a new length at each reset.
    std::optional<SaveData_RangeF> m_timeRange;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_Timer&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

struct SaveData_TimeStamp {
    static constexpr std::int32_t Format = 1;
    std::uint64_t m_timestamp = 0;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_TimeStamp&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
