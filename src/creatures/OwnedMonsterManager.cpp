#include "creatures/OwnedMonsterManager.h"

#include "engine/core/StaticState.h"

namespace Quorlan::Velmora {

UberDictionary<std::uint64_t, SaveData_DrawnObject> OwnedMonsterManager::OwnedMonsters("Owned Monsters",
                                                                                       "OwnedMonsterManager");

namespace {

const Engine::StaticState::Registration s_reset(Engine::StaticState::Lifetime::Player, "owned dragons",
                                                [] { OwnedMonsterManager::OwnedMonsters.Clear(); });

}  // namespace

void OwnedMonsterManager::Init(SaveData_OwnedMonsters data) {
    OwnedMonsters = std::move(data.OwnedMonsters);
}

SaveData_OwnedMonsters OwnedMonsterManager::GetSaveData() {
    SaveData_OwnedMonsters data;
    data.OwnedMonsters = OwnedMonsters;
    return data;
}

std::vector<SaveData_DrawnObject> OwnedMonsterManager::GetMonstersWithCurrentLevel(
    const std::string& currentLevelID) {
    std::vector<SaveData_DrawnObject> records;
    for (const auto& [guid, record] : OwnedMonsters) {
        if (record.m_monsterData->m_currentLevelID == currentLevelID) records.push_back(record);
    }
    return records;
}

}  // namespace Quorlan::Velmora
