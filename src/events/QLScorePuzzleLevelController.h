#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "events/ScorePuzzleBoard.h"
#include "foundation/Singleton.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class Cell;
class MatchObjectDefinition;
class QLScorePuzzleBannerView;

/// A run of a competition's puzzle, from its first thing to its last move: whether any move is left, and how
/// the run ends. It stands in the interface, and is active in score puzzles only.
class QLScorePuzzleLevelController : public Singleton<QLScorePuzzleLevelController> {
  public:
    static constexpr const char* EventLevelID = "Level_Event_ScorePuzzle_1";
    static constexpr const char* GeneratorPrefabID = "ScorePuzzle_Generator";
    static constexpr const char* BackgroundPrefabID = "GreekStadiumBackground";
    static constexpr std::int32_t LifeCostPerPlay = 1;
    enum class PuzzleStateID : std::int32_t { Playing, NoMoves, GameOver };

    static void Describe(Engine::TypeDescriber<QLScorePuzzleLevelController>& type);

    /// Once the level has been loaded: a run begins, or goes on.
    void Init();
    void OnUpdate() override;

    PuzzleStateID PuzzleState() const { return m_state; }
    /// No move is left, or the run is over: the board stands still.
    static bool IsWaitingForPlayer() { return Exists() && !Instance()->InPlayingState(); }
    bool InPlayingState() const { return m_state == PuzzleStateID::Playing; }
    bool FinishedTheLevel() const { return m_state == PuzzleStateID::GameOver; }
    bool IsPlayAreaFree() const;
    /// Nothing moves, and the player holds nothing.
    static bool IsBoardSettled();
    /// Boosters count as moves, and so does whatever still happens on the board.
    bool AnyMovesPossible();
    /// What the bomb does.
    void DestroyItemsInPlayArea();

    /// The player counts the points.
    void Event_NoMoves_FinishButtonPressed() { SetToGameOverState(); }
    /// After the reward: back to the world map.
    void CompleteLevel();
    /// The player leaves in the middle of a run: it is given up, and counts as lost.
    void SaveStatsBeforeAbort();

  private:
    void SetToGameOverState();
    /// Its win, its points and a prize are the player's from here on, and it can't come back.
    void SettleRun();
    void ShowNoMoves(bool isShown);
    /// To the leaderboard.
    static void SetScore();
    void ShowEndBanner();
    void SendScoreAttackEndGameEvent() const;
    /// The three best of each merge chain.
    static std::vector<const MatchObjectDefinition*> GetTopItemsOnBoard();
    ScorePuzzleBoard LookAtBoard() const;
    bool IsInPlayArea(const Cell& cell) const;

    Engine::Handle<Component_NGUI_UITransition> HUD_NoMovesBannerAndButton_Transitioner;
    /// It has the same place as that banner, and gives way to it.
    Engine::Handle<Engine::SceneObject> ObjectInfoBar;
    /// Only score puzzles have it.
    std::vector<Engine::Handle<Engine::SceneObject>> PuzzleUI;
    /// They point at the boosters.
    std::vector<Engine::Handle<Engine::SceneObject>> BoostArrows;
    Engine::Handle<QLScorePuzzleBannerView> ScorePuzzleOverBanner;

    PuzzleStateID m_state = PuzzleStateID::Playing;
    /// Fixed for the run.
    std::vector<const Cell*> m_playAreaCells;
    bool m_isBoardSettled = false;
    /// The search for moves is only worth its time when something has changed.
    ScorePuzzleBoard m_judgedBoard;
    bool m_hasMoves = true;
};

}  // namespace Quorlan::Velmora
