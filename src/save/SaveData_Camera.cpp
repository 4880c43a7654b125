/*
 * Stores a camera's position and then its size behind a format number. Reading a format below 1 is
 * reported and changes neither.
 */
#include "save/SaveData_Camera.h"

#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_Camera::VisitFields(Record& record, Fields& fields) {
    fields(record.m_position, record.m_orthographicSize);
}
void SaveData_Camera::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Camera::Read(QLBinaryReader& r) {
    ReadRecord(*this, r, "SaveData_Camera");
}

}  // namespace Quorlan::Velmora
