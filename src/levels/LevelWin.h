#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Component.h"
#include "foundation/Timer.h"
#include "levels/ILevelDisplay.h"

namespace Quorlan::Velmora {

class Cell;
class DrawnObject;
class Level;
class LootTable;
class Monster;

/// In the order in which they run.
enum class LevelCompleteStateID : std::int32_t {
    NONE,
    PauseBeforeHealDeadLand,
    HealDeadLand,
    BringDeadThingsToLife,
    CreateLifeOnEmptyTiles,
    UnSummon,
    LevelWinBanner,
    PauseBeforeLevelStatsScreen,
    StarTally,
    PointsTally,
    BringHomeMenu,
    ReturnToWorldMap,
};
enum class PointsTallyStateID : std::int32_t {
    NONE,
    PlayerScoreTickUp,
    PlayerScoreQualityStamp,
    NewHighScoreRecord,
    WaitForContinueTap,
};

/// What happens after a level is won: all land comes to life, visiting dragons go home, stars and points are
/// counted, the player takes something home, and all that was achieved is saved.
class LevelWin {
  public:
    static constexpr float k_win_pauseBeforeHealDeadLand = 2;
    static constexpr float k_win_pauseBetweenHeals = 0.2f;
    static constexpr float k_win_unsummonDelay = 1;
    static constexpr float k_win_pauseBeforeLevelCompleteBanner = 2.5f;
    static constexpr float k_win_displayLevelBannerFor = 1.5f;
    static constexpr float k_win_delayBeforeEachStar = 0.6f;
    static constexpr float k_win_pauseBeforeScore = 0.2f;
    static constexpr float k_win_scoreTickUp = 0.5f;
    static constexpr float k_win_qualityStampDelay = 0.15f;
    static constexpr float k_win_newRecordStampDelay = 0.2f;
    static constexpr std::int32_t k_winSpawn_minEmptyTilesToLeave = 5;
    static constexpr std::int32_t k_soundSkipFrameCount = 20;

    explicit LevelWin(Level& level) : m_level(level) {}

    void Start();
    /// The level was won on an earlier visit, which ended too soon.
    void Resume();
    void Update();

    LevelCompleteStateID State() const { return m_completedState; }
    void BringHomeMenuDone() { m_completedState = LevelCompleteStateID::ReturnToWorldMap; }

  private:
    // --- the land ---
    void StartHealingDeadLand();
    void HealDeadLand();
    void SetValidDecayedObjects();
    void BringDeadThingsToLife();
    void SetToSpawnLifeOnEmptyTilesState();
    void CreateLifeOnEmptyTiles();
    void SetToUnsummonDelayState();
    void UnSummon();
    void ShowBanner();

    // --- the tally: LevelWin_Tally.cpp ---
    void StartStarTally();
    void TallyStar();
    void StarSlam(std::int32_t number) const;
    void TallyPoints();
    void TickUpScore();
    void PlayTickUpSound();
    void ShowQualityStamp();
    void CheckHighScore();
    void ContinueAfterTap();

    // --- what remains of it: LevelWin_Results.cpp ---
    /// The world map shows what this win opens.
    void TellWorldMap() const;
    void ReturnToWorldMap();
    void LockInAccomplishedGoals();
    void LockInLevelStats();

    void SetState(LevelCompleteStateID state, float delay);

    Level& m_level;
    LevelCompleteStateID m_completedState = LevelCompleteStateID::NONE;
    PointsTallyStateID m_pointsTallyState = PointsTallyStateID::NONE;
    Timer m_stateDelay;

    std::vector<Engine::Handle<Cell>> m_deadCells;
    std::vector<Engine::Handle<DrawnObject>> m_decayedObjects;
    std::vector<Engine::Handle<Monster>> m_monstersToUnSummon;
    LootTable* m_winSpawnTable = nullptr;
    std::int32_t m_winSpawnLifeOnEmptyTilesUntilThisManyRemain = 0;
    std::int32_t m_spawnsWithoutPlace = 0;

    /// That comes next; the first is 1.
    std::int32_t m_star = 0;
    Timer m_uiTickUpTime{k_win_scoreTickUp};
    WinStampTierID m_scoreStamp = WinStampTierID::NONE;
    /// The first frame of the count is heard.
    std::int32_t soundSkipper = k_soundSkipFrameCount;
};

}  // namespace Quorlan::Velmora
