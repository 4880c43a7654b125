#include "creatures/OwnedMonsterManager.h"

#include "creatures/Monster.h"
#include "engine/core/StaticState.h"
#include "events/QLEventManager.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "save/QLSaveLoad.h"
#include "text/ScriptTerms.h"
#include "ui/onboard/FloatingText.h"

namespace Quorlan::Velmora {

UberDictionary<std::uint64_t, SaveData_DrawnObject> OwnedMonsterManager::OwnedMonsters("Owned Monsters",
                                                                                       "OwnedMonsterManager");

namespace {

const StaticState::Registration s_resetOwnedDragons(StaticState::Lifetime::Player, "owned dragons",
                                                    [] { OwnedMonsterManager::OwnedMonsters.Clear(); });

}  // namespace

void OwnedMonsterManager::Init(SaveData_OwnedMonsters data) {
    OwnedMonsters = std::move(data.OwnedMonsters);
    // Where the player's own file is lost, numbers begin anew: none may be that of a dragon here.
    for (const auto& [guid, record] : OwnedMonsters) DrawnObject::ReserveGuidsOf({record});
}

SaveData_OwnedMonsters OwnedMonsterManager::GetSaveData() {
    SaveData_OwnedMonsters data;
    data.OwnedMonsters = OwnedMonsters;
    return data;
}

bool OwnedMonsterManager::MonsterBelongsInOwnedList(const Monster& dragon) {
    return dragon.ShouldSave() && dragon.HasAHome();
}

void OwnedMonsterManager::UpdateMonsterData(const Monster& dragon) {
    // Who is on the way home has its record already. Others that end are gone at once, as the price of a sold
    // one is in the purse.
    if (dragon.IsGoingHome()) return;
    if (MonsterBelongsInOwnedList(dragon)) {
        OwnedMonsters.Item(dragon.GUID(), dragon.GetSaveDataObject());
    } else {
        TryRemoveMonster(dragon);
    }
}

void OwnedMonsterManager::UpdateAllOwnedMonsterDataFromCurrentLevel() {
    for (const Monster* dragon : Monster::Monsters) UpdateMonsterData(*dragon);
}

void OwnedMonsterManager::TryRemoveMonster(const Monster& dragon) {
    OwnedMonsters.Remove(dragon.GUID());
}

std::vector<SaveData_DrawnObject> OwnedMonsterManager::GetMonstersWithCurrentLevel(
    const std::string& currentLevelID) {
    std::vector<SaveData_DrawnObject> records;
    for (const auto& [guid, record] : OwnedMonsters) {
        if (record.m_monsterData->m_currentLevelID == currentLevelID) records.push_back(record);
    }
    return records;
}

namespace {

void SendHome(SaveData_Monster& dragon) {
    dragon.m_currentLevelID = dragon.m_homeLevelID;
    // What it found there stays there.
    dragon.m_carryObject.reset();
}

}  // namespace

void OwnedMonsterManager::SendVisitorsHome(const std::string& levelID) {
    for (auto& [guid, record] : OwnedMonsters) {
        SaveData_Monster& dragon = *record.m_monsterData;
        if (!dragon.IsAtHome() && dragon.m_currentLevelID == levelID) SendHome(dragon);
    }
}

void OwnedMonsterManager::SendTheStrandedHome() {
    const auto isLost = [](const std::string& levelID) {
        return !QLSaveLoad::HasLevelData(levelID) || QLEventManager::HasEventEnded(levelID);
    };
    for (auto& [guid, record] : OwnedMonsters) {
        SaveData_Monster& dragon = *record.m_monsterData;
        if (!dragon.IsAtHome() && isLost(dragon.m_currentLevelID)) SendHome(dragon);
    }
}

namespace {

bool IsOfType(const SaveData_DrawnObject& record, MonsterTypeID type) {
    if (type == MonsterTypeID::RANDOM) return true;
    const auto* kind = dynamic_cast<const MonsterDefinition*>(record.GetDefIfValid());
    return kind && kind->MonsterType == type;
}

}  // namespace

const SaveData_DrawnObject* OwnedMonsterManager::GetMonsterOfTypeFromHomeArea(
    MonsterTypeID type, bool allowMonstersThatAreCarryingSomething) {
    std::vector<const SaveData_DrawnObject*> all;
    for (const auto& [guid, record] : OwnedMonsters) all.push_back(&record);
    if (all.empty()) return nullptr;
    const auto maySummon = [&](const SaveData_DrawnObject& record) {
        const SaveData_Monster& dragon = *record.m_monsterData;
        return dragon.IsAtHome() && !DrawnObject::GuidMap.ContainsKey(record.m_guid) &&
               (allowMonstersThatAreCarryingSomething || !dragon.m_carryObject) && IsOfType(record, type);
    };
    // From anywhere on, and then round to there.
    const auto count = static_cast<std::int32_t>(all.size());
    const std::int32_t start = Globals::RandomInt(0, count - 1);
    for (std::int32_t i = 0; i < count; ++i) {
        const SaveData_DrawnObject& record = *all[static_cast<std::size_t>((start + i) % count)];
        if (maySummon(record)) return &record;
    }
    return nullptr;
}

void OwnedMonsterManager::UnSummon(Monster& dragon) {
    // What it found here stays here.
    dragon.TryForceDropCarriedItem(true);
    dragon.m_currentLevelID = dragon.m_homeLevelID;
    UpdateMonsterData(dragon);
    Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_ParticlesUnSummon, dragon.Position());
    Sounds::PlayAt(&AudioManager::SFX_UnSummonDragon, dragon.Position());
    FloatingText::CreateInfoText(ScriptLocalization::Script::Info_ReturningToCamp(), InfoTextColorID::Green,
                                 dragon);
    DrawnObject::CreateMatchParticlesFor(dragon);
    if (!dragon.TrySetToSetToDying(DeathReasonID::UnSummoned, false, k_unSummonTime)) {
        dragon.DestroyDrawnObject(DeathReasonID::UnSummoned);
    }
}

}  // namespace Quorlan::Velmora
