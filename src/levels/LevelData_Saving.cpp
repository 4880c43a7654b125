#include "levels/LevelData.h"
#include "save/QLSaveLoad.h"

namespace Quorlan::Velmora {

void LevelData::LoadSaveFileData() {
    const SaveData_LevelStats stats = QLSaveLoad::LoadLevelStats(LevelID).value_or(SaveData_LevelStats());
    TimesWon = stats.m_timesWon;
    TimesLost = stats.m_timesLost;
    MaxStarsAchieved = stats.m_maxStarsAchieved;
    HighScore = stats.m_highScore;
    BestTime = stats.m_bestTime;
    TimesWonSinceLastReward = stats.m_timesWonSinceLastReward;
    NumProgressRewardsCollected = stats.m_numProgressRewardsCollected;
    TimesExitedWithoutEnd = stats.m_timesExitedWithoutEnd;
    if (IsAHomeArea) HomeStats = QLSaveLoad::LoadHomeStats(LevelID).value_or(SaveData_HomeStats());
}

SaveData_LevelStats LevelData::GetSaveDataObject() const {
    SaveData_LevelStats stats;
    stats.m_timesWon = TimesWon;
    stats.m_timesLost = TimesLost;
    stats.m_maxStarsAchieved = MaxStarsAchieved;
    stats.m_highScore = HighScore;
    stats.m_bestTime = BestTime;
    stats.m_timesWonSinceLastReward = TimesWonSinceLastReward;
    stats.m_numProgressRewardsCollected = NumProgressRewardsCollected;
    stats.m_timesExitedWithoutEnd = TimesExitedWithoutEnd;
    return stats;
}

}  // namespace Quorlan::Velmora
