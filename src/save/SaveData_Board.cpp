/*
 * Writes and reads the board: its cells, the dead land and keyholes on them, and the fog map.
 * Records with a VisitFields list their fields once for both directions, and WriteRecord and
 * ReadRecord put the format number in front. Keyhole and SaveData_FogMap do it by hand, so their
 * Write and Read must be kept in the same order.
 */
#include "save/SaveData_Board.h"

#include <stdexcept>

#include "foundation/Globals.h"
#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_DeathComponent::VisitFields(Record& record, Fields& fields) {
    fields(record.m_deadLevel, record.m_HP_Target, record.m_maxHP, record.m_revivalPoints,
           record.m_revivalPointsMultiplier);
}
void SaveData_DeathComponent::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_DeathComponent::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

// Has no format number of its own: only that of the cell around it can tell one layout from
// another.
void SaveData_Cell::Keyhole::Write(QLBinaryWriter& w) const {
    w.Write(isUnlocked);
    w.Write(keyedFogGroupIdName);
    w.Write(keyObjectPrefabName);
}
void SaveData_Cell::Keyhole::Read(QLBinaryReader& r) {
    isUnlocked = r.Read<bool>();
    keyedFogGroupIdName = r.Read<std::string>();
    keyObjectPrefabName = r.Read<std::string>();
}

template <typename Record, typename Fields>
void SaveData_Cell::VisitFields(Record& record, Fields& fields) {
    fields(record.m_xIndex, record.m_yIndex, record.m_deathSaveData);
    // Cells of format 1 end before the keyhole. Reading it there would take bytes of whatever
    // follows the cell.
    if (fields.Format() >= 2) fields(record.m_keyhole);
}
void SaveData_Cell::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Cell::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

void SaveData_FogMap::Write(QLBinaryWriter& w) const {
    w.Write(Format);
    w.Write(static_cast<std::int32_t>(m_fogGroupIDMap.size()));
    // The height is taken from the first column, so the others must match it. An empty map is
    // stored as 0 by 0.
    w.Write(static_cast<std::int32_t>(m_fogGroupIDMap.empty() ? 0 : m_fogGroupIDMap.front().size()));
    w.Write(GetStringListOfFogMapIDs());
}
void SaveData_FogMap::Read(QLBinaryReader& r) {
    if (r.Read<std::int32_t>() < 1) return;
    const auto width = r.Read<std::int32_t>();
    const auto height = r.Read<std::int32_t>();
    CreateFogMapFromIDList(r.ReadList<std::string>(), width, height);
}

std::vector<std::string> SaveData_FogMap::GetStringListOfFogMapIDs() const {
    std::vector<std::string> names;
    for (const std::vector<FogGroupID>& column : m_fogGroupIDMap) {
        for (const FogGroupID group : column) names.push_back(EnumText::Of(group));
    }
    return names;
}

void SaveData_FogMap::CreateFogMapFromIDList(const std::vector<std::string>& names, std::int32_t width,
                                             std::int32_t height) {
    // The loop below takes one name per cell without a check, so sizes that need more names than
    // there are must stop here. The product is taken in 64 bits, as 65536 by 65536 doesn't fit
    // into 32. A single zero is refused too: 5 by 0 needs no names, yet would make five empty
    // columns. Names left over are ignored.
    if (width < 0 || height < 0 || (height == 0) != (width == 0) ||
        std::int64_t{width} * height > static_cast<std::int64_t>(names.size())) {
        throw std::runtime_error("A fog map of " + std::to_string(width) + " by " + std::to_string(height) +
                                 " cells has only " + std::to_string(names.size()) + " groups");
    }
    // For 2 by 3, the first three names fill column 0 and the next three column 1, as
    // GetStringListOfFogMapIDs wrote them.
    m_fogGroupIDMap.assign(width, std::vector<FogGroupID>(height));
    auto name = names.begin();
    for (std::vector<FogGroupID>& column : m_fogGroupIDMap) {
        for (FogGroupID& group : column) group = Globals::GetEnumValue<FogGroupID>(*name++);
    }
}

template <typename Record, typename Fields>
void SaveData_Board::VisitFields(Record& record, Fields& fields) {
    fields(record.m_cellsData, record.m_fogMapData);
}
void SaveData_Board::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Board::Read(QLBinaryReader& r) {
    ReadRecord(*this, r, "SaveData_Board");
}

}  // namespace Quorlan::Velmora
