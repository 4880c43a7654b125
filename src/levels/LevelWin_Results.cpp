#include <algorithm>

#include "game/AndroidBackPathItem.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "levels/LevelWin.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveLoad.h"

namespace Quorlan::Velmora {

void LevelWin::TellWorldMap() const {
    Game& game = *Game::Instance;
    if (m_level.Data().TimesWon < 1) game.m_levelIDJustCompletedForFirstTime = m_level.ID();
    game.m_levelJustWon = m_level.ID();
}

void LevelWin::ReturnToWorldMap() {
    // The banner was long ago when the game was closed meanwhile.
    TellWorldMap();
    LockInAccomplishedGoals();
    LockInLevelStats();
    LevelDataManager::ReTallyNumStarsEarned(true);
    AndroidBackPathItem::LevelJustWonOrLost(m_level.ID());
    // The change of scene saves the statistics, the progress reward and the end of the level as one moment.
    Game::Instance->DeleteCurrentLevel = true;
    Game::Instance->Request_LoadWorldMap();
}

void LevelWin::LockInAccomplishedGoals() {
    LevelData& data = m_level.Data();
    data.MaxStarsAchieved =
        std::max(data.MaxStarsAchieved, LevelData::CountCompleteGoalsInList(data.ActiveStarGoals));
}

void LevelWin::LockInLevelStats() {
    LevelData& data = m_level.Data();
    data.RewardPrefabNameEarned = data.CountWinTowardReward();
    if (!data.RewardPrefabNameEarned.empty()) {
        SaveLoad::AddItemToSavedBringHomeRewards(data.RewardPrefabNameEarned);
    }
    ++data.TimesWon;
    data.HighScore = std::max(data.HighScore, m_level.Points);
    if (data.BestTime <= 0 || m_level.PlayerTime() < data.BestTime) data.BestTime = m_level.PlayerTime();
}

}  // namespace Quorlan::Velmora
