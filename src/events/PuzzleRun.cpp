#include "events/PuzzleRun.h"

#include <algorithm>
#include <optional>

#include "events/QLCompetitionDefinition.h"
#include "events/QLEventManager.h"
#include "events/QLLeaderboardController.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveData_Level.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"

namespace Quorlan::Velmora {

void PuzzleRun::End(LevelData& level, std::int32_t points, bool isWon) {
    QLEventManager::EndRun();
    ++(isWon ? level.TimesWon : level.TimesLost);
    level.HighScore = std::max(level.HighScore, points);
    QLSaveLoad::SaveLevelStats(level.GetSaveDataObject(), level.LevelID);
}

void PuzzleRun::SettleLeftOpen() {
    const SaveData_Event_Challenge* competition = QLEventManager::GetCompetitionOfRunLeftOpen();
    if (!competition || Game::InAnEventArea_Type2_ScorePuzzle()) return;
    QLEventCustomData2 data(competition->m_rawJson);
    if (!LevelDataManager::HasLevel(data.level_name)) return;
    QLCompetitionDefinitionUtils::DropUnknownThings(data);
    // Without a save the player had only just paid for it.
    const std::optional<SaveData_Level> board = QLSaveLoad::LoadLevelData(data.level_name);
    const std::int32_t points = board ? board->m_currentPoints : 0;
    End(*LevelDataManager::GetLevelData(data.level_name), points, true);
    Level::DeleteSaveFileAndBackup(data.level_name);
    SaveLoad::AddItemToSavedBringHomeRewards(QLCompetitionDefinitionUtils::PrizeWithoutSpin(data, points));
    QLLeaderboardController::SetScore(data.leaderboard_key, data.live_event_id, points);
    SaveSet::SaveNow();
}

}  // namespace Quorlan::Velmora
