#pragma once

#include <cstdint>
#include <string>

#include "save/IBinarySerialization.h"
#include "save/SaveData_Camera.h"

namespace Quorlan::Velmora {

/// The world map as the player left it.
class SaveData_Map_World : public IBinarySerialization {
  public:
    static constexpr std::int32_t Format = 1;
    SaveData_Camera m_cameraData;
    /// Where the player's pawn stands.
    std::string m_mostRecentLevelID;

    void Write(QLBinaryWriter& w) const override;
    void Read(QLBinaryReader& r) override;
    bool operator==(const SaveData_Map_World&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
