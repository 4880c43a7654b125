/*
 * Saves and loads the world map's camera and the most recent level's ID, two fields that are
 * visited without any format check.
 */
#include "save/SaveData_Map_World.h"

#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_Map_World::VisitFields(Record& record, Fields& fields) {
    fields(record.m_cameraData, record.m_mostRecentLevelID);
}
void SaveData_Map_World::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Map_World::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

}  // namespace Quorlan::Velmora
