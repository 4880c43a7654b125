/*
 * Stores the list of drawn objects behind a format number. Reading a format below 1 is reported
 * and leaves the list as it was.
 */
#include "save/SaveData_BringHome.h"

#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_BringHome::VisitFields(Record& record, Fields& fields) {
    fields(record.m_drawnObjectsData);
}
void SaveData_BringHome::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_BringHome::Read(QLBinaryReader& r) {
    ReadRecord(*this, r, "SaveData_BringHome");
}

}  // namespace Quorlan::Velmora
