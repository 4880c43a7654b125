#pragma once

#include <cstdint>

#include "engine/core/Vectors.h"

namespace Quorlan::Velmora {

class QLBinaryReader;
class QLBinaryWriter;

/// Where a camera stands, and how much it shows.
struct SaveData_Camera {
    static constexpr std::int32_t Format = 1;
    Engine::Vec3 m_position;
    float m_orthographicSize = 0;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_Camera&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
