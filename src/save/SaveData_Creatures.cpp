/*
 * Writes and reads what dragons, dragon homes, enemy nexuses and the enemy director have to
 * remember. Each record names its fields once in VisitFields, and their order there is the stored
 * order for both directions. Reading a format below 1 leaves the record unchanged, and only the
 * dragon home reports it.
 */
#include "save/SaveData_Creatures.h"

#include "foundation/Globals.h"
#include "save/RecordFields.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

namespace {

/// Enumerations are stored by their members' names.
template <typename E>
void VisitName(const E& value, FieldWriter& fields) {
    fields(EnumText::Of(value));
}
// Chosen by the type of fields, so that one call in VisitFields serves both directions. The names
// are part of the file and the numbers are not: Wave is stored by its name, not as 2.
template <typename E>
void VisitName(E& value, FieldReader& fields) {
    std::string name;
    fields(name);
    value = Globals::GetEnumValue<E>(name);
}

}  // namespace

template <typename Record, typename Fields>
void SaveData_Monster::VisitFields(Record& record, Fields& fields) {
    // Reading makes a new object for m_carryObject when its flag is set, which needs the full type
    // from SaveData_DrawnObject.h.
    fields(record.m_homeLevelID, record.m_currentLevelID, record.m_carryObject, record.m_workCapacityLeft);
    // Records of format 1 hold no name, and m_name then keeps the value it had.
    if (fields.Format() >= 2) fields(record.m_name);
}
void SaveData_Monster::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Monster::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

template <typename Record, typename Fields>
void SaveData_MonsterHome::VisitFields(Record& record, Fields& fields) {
    fields(record.m_sleeperGuids, record.m_relaxerGuids, record.m_sleepTimeAppointment);
}
void SaveData_MonsterHome::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_MonsterHome::Read(QLBinaryReader& r) {
    ReadRecord(*this, r, "SaveData_MonsterHome");
}

template <typename Record, typename Fields>
void SaveData_EnemyNexus::VisitFields(Record& record, Fields& fields) {
    fields(record.m_enemyPrefabName, record.m_spawned);
}
void SaveData_EnemyNexus::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_EnemyNexus::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

template <typename Record, typename Fields>
void SaveData_EnemyDirector::VisitFields(Record& record, Fields& fields) {
    // The order of these calls is the layout of the file. A new field belongs behind the last one,
    // under a higher Format and a check of it, or older files would be read out of step.
    VisitName(record.m_spawnState, fields);
    VisitName(record.m_onslaughtState, fields);
    fields(record.m_normalSpawnIntervalSeconds, record.m_numToSpawnThisInterval, record.m_totalSpawned_Normal,
           record.m_numSpawned_thisOnslaught, record.m_numSpawnedThisInterval, record.m_onslaughtWave,
           record.m_numToSpawnThisOnslaught);
    fields(record.m_onslaughtTimeRange, record.m_spawnTimer, record.m_onslaughtTimer,
           record.m_onslaughtRapidSpawnTimer, record.m_initialSpawnPointItemLevelTotal);
}
void SaveData_EnemyDirector::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_EnemyDirector::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

}  // namespace Quorlan::Velmora
