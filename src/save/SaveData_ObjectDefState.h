#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "save/IBinarySerialization.h"

namespace Quorlan::Velmora {

/// Which kinds of object the player has discovered, and tapped. All by template name.
class SaveData_ObjectDefState : public IBinarySerialization {
  public:
    static constexpr std::int32_t Format = 2;
    static constexpr const char* k_saveFileName = "_ObjectDefState";

    static SaveData_ObjectDefState GetSaveDataObject();
    /// Kinds that the record doesn't name stay as they are; names of kinds that are gone are skipped.
    void InitObjectDefStateFromSaveData() const;

    std::vector<std::string> m_discoveredItems;
    std::vector<std::string> m_justDiscoveredItems;
    std::vector<std::string> m_everTappedForTapArrows;

    void Write(QLBinaryWriter& w) const override;
    void Read(QLBinaryReader& r) override;
    bool operator==(const SaveData_ObjectDefState&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
