#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "save/IBinarySerialization.h"

namespace Quorlan::Velmora {

/// Which tips the player has seen.
class SaveData_Tutorial : public IBinarySerialization {
  public:
    static constexpr std::int32_t Format = 1;
    std::vector<std::string> m_tipsShownBefore;

    void Write(QLBinaryWriter& w) const override;
    void Read(QLBinaryReader& r) override;
    bool operator==(const SaveData_Tutorial&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
