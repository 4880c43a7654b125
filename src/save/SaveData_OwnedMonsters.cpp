/*
 * Saves and loads the player's monsters as object records behind a format number and a count. Read
 * rebuilds the collection, keyed by the m_guid of each record, and leaves out those that
 * IsInvalidMonsterData rejects.
 */
#include "save/SaveData_OwnedMonsters.h"

#include <algorithm>

#include "save/RecordFields.h"

namespace Quorlan::Velmora {

void SaveData_OwnedMonsters::Write(QLBinaryWriter& w) const {
    w.Write(Format);
    w.Write(static_cast<std::int32_t>(OwnedMonsters.Count()));
    // The key isn't written, as Read takes it from the record.
    for (const auto& [guid, record] : OwnedMonsters) record.Write(w);
}

bool SaveData_OwnedMonsters::operator==(const SaveData_OwnedMonsters& other) const {
    // Goes by iteration order: the same monsters in another order count as different.
    return std::ranges::equal(OwnedMonsters, other.OwnedMonsters);
}

void SaveData_OwnedMonsters::Read(QLBinaryReader& r) {
    // Returns before Clear, so the monsters already held stay.
    if (r.Read<std::int32_t>() < 1) return;
    OwnedMonsters.Clear();
    const auto count = r.Read<std::int32_t>();
    std::int32_t numInvalid = 0;
    for (std::int32_t number = 0; number < count; ++number) {
        SaveData_DrawnObject record;
        // A record is read to its end even if it is then dropped, as the next one starts right
        // after it.
        record.Read(r);
        if (IsInvalidMonsterData(record, number))
            ++numInvalid;
        else
            OwnedMonsters.Add(record.m_guid, record);
    }
    if (numInvalid > 0) {
        Engine::DeveloperErrors::Report("Total errors when loading saved monster data: " +
                                        std::to_string(numInvalid));
    }
}

bool SaveData_OwnedMonsters::IsInvalidMonsterData(const SaveData_DrawnObject& record, std::int32_t number) {
    // The name is tested first, so a record with both faults is reported for its empty prefab ID.
    const char* fault = record.m_prefabName.empty() ? "empty prefab ID"
                        : !record.m_monsterData     ? "null monster data in the DrawnObject definition"
                                                    : nullptr;
    if (!fault) return false;
    Engine::DeveloperErrors::Report(std::string("Found invalid monster save data (") + fault +
                                    ") when loading monster number " + std::to_string(number) +
                                    " Other parts of its data may be corrupted as well.");
    return true;
}

}  // namespace Quorlan::Velmora
