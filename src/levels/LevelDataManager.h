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
    static constexpr const char* LevelIDThatRewardsUnlockOn = "Level_Grasslands_3";

    /// By id, in the order of the sheet. They live as long as the game.
    static UberDictionary<std::string, std::unique_ptr<Velmora::LevelData>> LevelData;
    /// In the order of the sheet.
    static std::vector<Velmora::LevelData*> LevelsThatDestroyDazurevTowers;

    // --- stars ---
    static inline int TotalLevelStarsEarned = 0;
    static inline int TotalHomeStarsEarned = 0;
    static inline int TotalLevelStarsPossible = 0;
    static inline int TotalHomeStarsPossible = 0;
    static int TotalStarsEarned() { return TotalLevelStarsEarned + TotalHomeStarsEarned; }
    static int TotalStarsPossible() { return TotalLevelStarsPossible + TotalHomeStarsPossible; }
    /// Whenever a level or camp was saved, or has just changed its stars.
    /// With the check, new stars that raise the mastery of dragons wake the camp and are celebrated.
    static void ReTallyNumStarsEarned(bool checkForMasteryUpgrade);
    static void SaveFileJustUpdated() { ReTallyNumStarsEarned(true); }
    /// A level of mastery was reached away from the camp; the world map celebrates it.
    static inline bool AwaitingMasteryUpgradePopup = false;

    static void LoadLevelData();
    /// What the player has done in each level.
    static void ReloadFromSave();

    static bool HasLevel(std::string_view levelID) { return LevelData.ContainsKey(levelID); }
    /// An unknown id is reported and gives null.
    static Velmora::LevelData* GetLevelData(std::string_view levelID);
    static int GetNumLevelsWon();
    /// Counting from 0; null when there are fewer.
    static Velmora::LevelData* GetLevelThatDestroysDazurevTowerOfTypeAtIndex(std::string_view towerType,
                                                                             int indexOfTowerType);
    static int GetTotalDragonPowerInAllCamps();
    /// The template of the home that shortens the dragons' sleep most: on this board, or as last saved.
    static std::string GetIdOfBestHome();
    /// In percent.
    static int GetBestHomeDiscount();
    /// Of all levels but the first, which are for learning the game.
    static bool UnlockedRewardsYet();
    /// How much may be chosen after a win: the more stars, the more.
    static int GetNumPickAndChooseRewardsAllowed();

  private:
    static void CountStars();
};

}  // namespace Quorlan::Velmora
