#include "save/SaveData_Values.h"

#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_RangeF::VisitFields(Record& record, Fields& fields) {
    fields(record.m_min, record.m_max);
}
void SaveData_RangeF::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_RangeF::Read(QLBinaryReader& r) {
    ReadRecord(*this, r, "SaveData_RangeF");
}

template <typename Record, typename Fields>
void SaveData_RangeI::VisitFields(Record& record, Fields& fields) {
    fields(record.m_min, record.m_max);
}
void SaveData_RangeI::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_RangeI::Read(QLBinaryReader& r) {
    ReadRecord(*this, r, "SaveData_RangeI");
}

template <typename Record, typename Fields>
void SaveData_Timer::VisitFields(Record& record, Fields& fields) {
    fields(record.m_timeLeft, record.m_originalTime, record.m_timeRange);
}
void SaveData_Timer::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Timer::Read(QLBinaryReader& r) {
    ReadRecord(*this, r, "SaveData_Timer");
}

template <typename Record, typename Fields>
void SaveData_TimeStamp::VisitFields(Record& record, Fields& fields) {
    fields(record.m_timestamp);
}
void SaveData_TimeStamp::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_TimeStamp::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

}  // namespace Quorlan::Velmora
