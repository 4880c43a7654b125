#include "creatures/Monster.h"
#include "engine/scene/SceneObject.h"
#include "game/Game.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

SaveData_Monster Monster::GetMonsterSaveDataObject() const {
    SaveData_Monster record;
    record.m_currentLevelID = m_currentLevelID;
    record.m_homeLevelID = m_homeLevelID;
    record.m_name = FirstName;
    record.m_workCapacityLeft = m_workCapacityLeft;
    if (const DrawnObject* carried = CarriedObject()) {
        record.m_carryObject = std::make_shared<SaveData_DrawnObject>(carried->GetSaveDataObject());
    }
    return record;
}

void Monster::WriteTo(SaveData_DrawnObject& record) const {
    record.m_monsterData = GetMonsterSaveDataObject();
    // A new dragon that never came to a board has all its strength.
    if (!m_hasJoined) record.m_monsterData->m_workCapacityLeft = MonsterDef().WorkCapacity();
}

bool Monster::ReadFrom(const SaveData_DrawnObject& record) {
    SaveData_Monster dragon;
    dragon.m_workCapacityLeft = MonsterDef().WorkCapacity();
    InitMonsterFromSaveData(record.m_monsterData.value_or(dragon));
    return true;
}

void Monster::InitMonsterFromSaveData(const SaveData_Monster& record) {
    m_currentLevelID = record.m_currentLevelID;
    m_homeLevelID = record.m_homeLevelID;
    FirstName = record.m_name;
    m_workCapacityLeft = m_workCapacityInitial = record.m_workCapacityLeft;
    ActiveMonsters.push_back(this);
    DrawnObject* carried = record.m_carryObject ? LoadFromSave_Entity(*record.m_carryObject) : nullptr;
    if (carried) {
        CarryAndDrop(*carried);
    } else {
        RestoreHomeStay();
    }
}

void Monster::RestoreHomeStay() {
    if (!Game::InAHomeArea()) return;
    const auto takeFrom = [this](UberDictionary<std::uint64_t, std::uint64_t>& map) {
        std::uint64_t home = k_NO_GUID;
        if (map.TryGetValue(GUID(), home)) map.Remove(GUID());
        return home;
    };
    const std::uint64_t slept = takeFrom(LoadingSleeperToHomeGuidMap);
    const std::uint64_t relaxed = takeFrom(LoadingRelaxerToHomeGuidMap);
    if (slept == k_NO_GUID && relaxed == k_NO_GUID) return;
    DrawnObject* house = TryGetFromGuidMap(slept != k_NO_GUID ? slept : relaxed);
    auto* home = house ? house->Object().GetComponent<DragonHome>() : nullptr;
    if (!home) return;
    const bool isAsleep = slept != k_NO_GUID;
    Begin(isAsleep ? MonsterStateID::Sleep : MonsterStateID::Relax, house);
    BeingSubState_UseObjectState = BeingSubState_UseObjectStateID::UsingObject;
    home->EnterHome(*this, isAsleep ? HomeEnterReasonID::Sleep : HomeEnterReasonID::Relax, isAsleep);
}

}  // namespace Quorlan::Velmora
