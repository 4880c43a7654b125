/*
 * Declares the record of objects bound for the camp: a single list, saved through
 * IBinarySerialization and compared by value.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "save/IBinarySerialization.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

/// Rewards on their way from levels to the camp.
class SaveData_BringHome : public IBinarySerialization {
  public:
    static constexpr std::int32_t Format = 1;
    // The same text as QLSaveLoad::BRING_HOME, by which DeleteBringHomeData finds the file: change
    // both together.
    static constexpr const char* k_saveFileName = "_BringHome";

    std::vector<SaveData_DrawnObject> m_drawnObjectsData;

    void Write(QLBinaryWriter& w) const override;
    void Read(QLBinaryReader& r) override;
    bool operator==(const SaveData_BringHome&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
