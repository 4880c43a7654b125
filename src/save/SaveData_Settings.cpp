#include "save/SaveData_Settings.h"

#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_Settings::VisitFields(Record& record, Fields& fields) {
    fields(record.m_soundOn, record.m_musicOn, record.m_tutorialOn, record.m_childModeOn);
    if (fields.Format() >= 2) fields(record.m_performanceVsBatteryRatio);
    if (fields.Format() >= 3) fields(record.m_tapConfirmOn);
    if (fields.Format() >= 4) fields(record.m_campAutonomyOn);
    if (fields.Format() >= 5) fields(record.m_playerName);
}
void SaveData_Settings::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Settings::Read(QLBinaryReader& r) {
    // Files from before these settings existed behave as the game did then.
    m_performanceVsBatteryRatio = 1;
    m_campAutonomyOn = true;
    ReadRecord(*this, r);
}

}  // namespace Quorlan::Velmora
