#pragma once

#include <cstdint>

#include "foundation/UberDictionary.h"
#include "save/IBinarySerialization.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

/// All dragons that belong to a camp, wherever they are.
class SaveData_OwnedMonsters : public IBinarySerialization {
  public:
    static constexpr std::int32_t Format = 1;
    /// By object id.
    UberDictionary<std::uint64_t, SaveData_DrawnObject> OwnedMonsters{"Owned Monsters",
                                                                      "SaveData_OwnedMonsters"};

    /// Reports what is wrong with the dragon of this number in the file.
    static bool IsInvalidMonsterData(const SaveData_DrawnObject& record, std::int32_t number);

    void Write(QLBinaryWriter& w) const override;
    void Read(QLBinaryReader& r) override;
    bool operator==(const SaveData_OwnedMonsters& other) const;
};

}  // namespace Quorlan::Velmora
