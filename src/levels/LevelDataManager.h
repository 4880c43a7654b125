#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/UberDictionary.h"
#include "levels/LevelData.h"

namespace Quorlan::Velmora {

/// All levels and camps there are.
class LevelDataManager {
  public:
    static constexpr const char* k_DataResourceFileName = "_Data_Levels";

    /// By id, in the order of the sheet. They live as long as the game.
    static UberDictionary<std::string, std::unique_ptr<Velmora::LevelData>> LevelData;
    /// In the order of the sheet.
    static std::vector<Velmora::LevelData*> LevelsThatDestroyDazurevTowers;

    /// Goals there are, done or not.
    static inline int TotalHomeStarsPossible = 0;
    static inline int TotalLevelStarsPossible = 0;

    static void LoadLevelData();
    /// What the player has done in each level.
    static void ReloadFromSave();

    static bool HasLevel(std::string_view levelID) { return LevelData.ContainsKey(levelID); }
    /// An unknown id is reported and gives null.
    static Velmora::LevelData* GetLevelData(std::string_view levelID);
    static int GetNumLevelsWon();
    static int TotalStarsEarned();
    /// Without those of the camps.
    static int TotalLevelStarsEarned();
    static int GetTotalDragonPowerInAllCamps();
};

}  // namespace Quorlan::Velmora
