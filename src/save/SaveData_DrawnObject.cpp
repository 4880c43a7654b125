/*
 * Saves and loads a board object with the site, label and loot that may belong to it. VisitFields
 * lists a record's fields in file order, and format checks inside it keep older files readable.
 * Objects nest: a loot bundle holds whole objects, whose Read comes back here through the bundle,
 * so a depth counter bounds the recursion.
 */
#include "save/SaveData_DrawnObject.h"

#include <stdexcept>

#include "foundation/Globals.h"
#include "save/RecordFields.h"

namespace Quorlan::Velmora {

namespace {

/// Objects hold objects. A file that nests them without end must not bring the game down.
class Nesting {
  public:
    Nesting() {
        // The check comes before the count: when a constructor throws, its destructor doesn't run,
        // so a refused object must not have been counted. With 50 reads open, the next nested one
        // throws.
        if (s_depth >= k_deepest) throw std::runtime_error("The save record nests objects too deeply");
        ++s_depth;
    }
    ~Nesting() { --s_depth; }

  private:
    static constexpr int k_deepest = 50;
    static inline int s_depth = 0;
};

}  // namespace

template <typename Record, typename Fields>
void SaveData_Constructible::VisitFields(Record& record, Fields& fields) {
    fields(record.m_targetPrefabName, record.m_timeLeft, record.m_speedUpCost);
}
void SaveData_Constructible::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Constructible::Read(QLBinaryReader& r) {
    ReadRecord(*this, r, "SaveData_Constructible");
}

template <typename Record, typename Fields>
void SaveData_ObjectLabelComponent::VisitFields(Record& record, Fields& fields) {
    fields(record.m_labelText);
}
void SaveData_ObjectLabelComponent::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_ObjectLabelComponent::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

template <typename Record, typename Fields>
void SaveData_LootBundle::VisitFields(Record& record, Fields& fields) {
    fields.TextList(record.m_lootPrefabNames);
    // Bundles of format 1 hold names only.
    if (fields.Format() >= 2) fields(record.m_instanceLoot);
}
void SaveData_LootBundle::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_LootBundle::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

// Charges have no format number of their own, so a change of layout has to go by the format of
// SaveData_DrawnObject.
void SaveData_DrawnObject::Charges::Write(QLBinaryWriter& w) const {
    w.Write(left);
    w.Write(starting);
}
void SaveData_DrawnObject::Charges::Read(QLBinaryReader& r) {
    left = r.Read<std::int32_t>();
    starting = r.Read<std::int32_t>();
}

void SaveData_DrawnObject::AlarmBonus::Write(QLBinaryWriter& w) const {
    w.Write(id);
    w.Write(startingTime);
}
void SaveData_DrawnObject::AlarmBonus::Read(QLBinaryReader& r) {
    id = r.Read<std::string>();
    startingTime = r.Read<std::int64_t>();
}

template <typename Record, typename Fields>
void SaveData_DrawnObject::VisitFields(Record& record, Fields& fields) {
    fields(record.m_guid, record.m_prefabName, record.m_position, record.m_taps, record.m_tapRechargeTimer,
           record.m_onTapCostPaid, record.m_harvestCharges, record.m_deathTimerData,
           record.m_constructibleData, record.m_customLootData, record.m_spawnChargesLeft,
           record.m_objectLabelComponent, record.m_monsterData);
    // Up to format 2 a flag and perhaps a list stand here; both are read and dropped so that
    // m_enemyNexus starts at the right place. Format 2 has this flag and m_wasDeadWhenSaved,
    // format 3 only the latter.
    if (fields.Format() <= 2) {
        bool hasRetiredList = false;
        std::vector<std::string> retiredList;
        fields(hasRetiredList);
        if (hasRetiredList) fields.TextList(retiredList);
    }
    fields(record.m_enemyNexus, record.m_hp, record.m_dynamicStrength, record.m_monsterHomeComponent,
           record.m_isBeingCarried);
    if (fields.Format() >= 2) fields(record.m_wasDeadWhenSaved);
    if (fields.Format() >= 4) fields(record.m_alarmBonus);
    if (fields.Format() >= 5) fields(record.m_workProgress);
}
void SaveData_DrawnObject::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_DrawnObject::Read(QLBinaryReader& r) {
    // Lives until Read ends, also by an exception, so the depth goes back down.
    const Nesting nesting;
    ReadRecord(*this, r);
    if (m_position) m_position = Globals::InfinityAndNaNCheck(*m_position);
}

}  // namespace Quorlan::Velmora
