#pragma once

#include <string>
#include <vector>

#include "save/SaveData_OwnedMonsters.h"

namespace Quorlan::Velmora {

/// The dragons that belong to a camp, wherever they are: their records follow them from level to level, and
/// are no part of any level's file.
class OwnedMonsterManager {
  public:
    static UberDictionary<std::uint64_t, SaveData_DrawnObject> OwnedMonsters;

    static void Init(SaveData_OwnedMonsters data);
    static SaveData_OwnedMonsters GetSaveData();

    /// Those that are in the level now, whether they live there or visit.
    static std::vector<SaveData_DrawnObject> GetMonstersWithCurrentLevel(const std::string& currentLevelID);
};

}  // namespace Quorlan::Velmora
