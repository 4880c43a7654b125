#include "save/SaveData_Values.h"

#include <string>

#include "engine/core/DeveloperErrors.h"
#include "save/QLBinaryReader.h"
#include "save/QLBinaryWriter.h"

namespace Quorlan::Velmora {

namespace {

bool ReadFormat(QLBinaryReader& r, const char* record) {
    const auto format = r.Read<std::int32_t>();
    if (format >= 1) return true;
    Engine::DeveloperErrors::Report("Unsupported save format (" + std::to_string(format) +
                                    ") when loading: " + record);
    return false;
}

}  // namespace

void SaveData_RangeF::Write(QLBinaryWriter& w) const {
    w.Write(Format);
    w.Write(m_min);
    w.Write(m_max);
}

void SaveData_RangeF::Read(QLBinaryReader& r) {
    if (!ReadFormat(r, "SaveData_RangeF")) return;
    m_min = r.Read<float>();
    m_max = r.Read<float>();
}

void SaveData_RangeI::Write(QLBinaryWriter& w) const {
    w.Write(Format);
    w.Write(m_min);
    w.Write(m_max);
}

void SaveData_RangeI::Read(QLBinaryReader& r) {
    if (!ReadFormat(r, "SaveData_RangeI")) return;
    m_min = r.Read<std::int32_t>();
    m_max = r.Read<std::int32_t>();
}

void SaveData_Timer::Write(QLBinaryWriter& w) const {
    w.Write(Format);
    w.Write(m_timeLeft);
    w.Write(m_originalTime);
    w.Write(m_timeRange.has_value());
    if (m_timeRange) m_timeRange->Write(w);
}

void SaveData_Timer::Read(QLBinaryReader& r) {
    if (!ReadFormat(r, "SaveData_Timer")) return;
    m_timeLeft = r.Read<float>();
    m_originalTime = r.Read<float>();
    if (r.Read<bool>()) m_timeRange.emplace().Read(r);
}

void SaveData_TimeStamp::Write(QLBinaryWriter& w) const {
    w.Write(Format);
    w.Write(m_timestamp);
}

void SaveData_TimeStamp::Read(QLBinaryReader& r) {
    if (r.Read<std::int32_t>() >= 1) m_timestamp = r.Read<std::uint64_t>();
}

}  // namespace Quorlan::Velmora
