#pragma once

#include <string>
#include <vector>

#include "creatures/MonsterDefinition.h"
#include "save/SaveData_OwnedMonsters.h"

namespace Quorlan::Velmora {

class Monster;

/// The dragons that belong to a camp, wherever they are: their records follow them from level to level, and
/// are no part of any level's file.
class OwnedMonsterManager {
  public:
    static constexpr float k_unSummonTime = 5;

    static UberDictionary<std::uint64_t, SaveData_DrawnObject> OwnedMonsters;

    static void Init(SaveData_OwnedMonsters data);
    static SaveData_OwnedMonsters GetSaveData();

    /// Its record is here, and not in the file of the level that it is in.
    static bool MonsterBelongsInOwnedList(const Monster& dragon);
    /// As the dragon is now. One that has no camp gets no record.
    static void UpdateMonsterData(const Monster& dragon);
    /// Before each save of a level.
    static void UpdateAllOwnedMonsterDataFromCurrentLevel();
    static void TryRemoveMonster(const Monster& dragon);

    /// Those that are in the level now, whether they live there or visit.
    static std::vector<SaveData_DrawnObject> GetMonstersWithCurrentLevel(const std::string& currentLevelID);
    /// A level that starts afresh has no visitors: they are at home.
    static void SendVisitorsHome(const std::string& levelID);
    /// Nobody stays where the player can't come to fetch him: in a level without a save, or after its event.
    static void SendTheStrandedHome();

    /// Anyone of that type who is at home, and not on this board already. Null when nobody is.
    static const SaveData_DrawnObject* GetMonsterOfTypeFromHomeArea(
        MonsterTypeID type, bool allowMonstersThatAreCarryingSomething);
    /// It vanishes from here, and is in its camp the next time that is entered.
    static void UnSummon(Monster& dragon);
};

}  // namespace Quorlan::Velmora
