#include "save/SaveData_Tutorial.h"

#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_Tutorial::VisitFields(Record& record, Fields& fields) {
    fields(record.m_tipsShownBefore);
}
void SaveData_Tutorial::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Tutorial::Read(QLBinaryReader& r) {
    ReadRecord(*this, r, "SaveData_Tutorial");
}

}  // namespace Quorlan::Velmora
