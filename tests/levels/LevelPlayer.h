#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Vectors.h"

namespace Quorlan::Velmora {

class Cell;
class DrawnObject;
class MatchObjectDefinition;

/// Plays the level that the game is in as a person would, but without drawing and as fast as it computes.
/// Each move takes the time that a person needs for it, and the next one some thinking.
class LevelPlayer {
  public:
    enum class Style {
        /// Puts like things together as they catch the eye, and taps what can be tapped.
        Chance,
        /// Merges threes wherever they take the fewest moves, and doesn't look at the stars.
        Threes,
        /// Merges fives, heals the land, and wins only when all stars are earned.
        Plan
    };
    struct Result {
        bool isWon = false;
        float seconds = 0;
        int stars = 0;
        std::int32_t points = 0;
        int moves = 0;
        /// By the goals' texts, with how far each came.
        std::vector<std::string> missedStars;
    };

    explicit LevelPlayer(Style style, float thinkingSeconds = 1)
        : m_style(style), m_thinkingSeconds(thinkingSeconds) {}
    /// Until the level is over, or so much time has passed in it.
    Result Play(float longestSeconds);
    static void Wait(float seconds);

    // --- what he can do; false when there is nothing to do ---
    void Drag(DrawnObject& thing, Cell& place);
    /// False when it stays as it was, as a coin does while the purse is full.
    bool Tap(DrawnObject& thing);
    /// It drops onto free land by itself.
    bool CatchWhatTheWindBrings();
    /// With a key, or where a goal has been met.
    bool OpenNewLand();
    /// So many or more at once, of the kinds that he wants.
    using Wants = bool (*)(const MatchObjectDefinition& kind);
    bool MergeSomething(
        std::size_t size, Wants wants = [](const MatchObjectDefinition&) { return true; });

    /// Some thing on the board need only be put in the right place.
    static bool OneDragWins();
    /// The first thing that a merge gives; null if the kind doesn't merge.
    static const MatchObjectDefinition* WhatItMakes(const MatchObjectDefinition& kind);

  private:
    struct Move {
        std::uint64_t thing = 0;
        Cell* place = nullptr;
    };
    struct Merge {
        std::vector<Move> moves;
        /// How many merge with the last of them.
        std::size_t size = 0;
    };

    /// For what flies: over another of its kind.
    void DragOffGrid(DrawnObject& thing, Engine::Vec2 point);

    bool MoveByChance();
    bool MoveByPlan();
    bool TapSomethingUseful();
    /// Whatever catches the eye.
    bool MergeAnything();
    void Do(const Merge& merge);
    bool MergeOffGrid(const DrawnObject& kind);
    /// What leads to a merge of so many or more; no moves if it can't be done, or only where it wins too
    /// soon.
    static Merge PlanMerge(const DrawnObject& kind, std::size_t size, bool mayWin);
    /// He takes what comes.
    bool HasLostPatience() const;
    /// The level's stars are earned, or he doesn't wait for them.
    bool MayWin() const;
    /// It would use up what would be a merge of five, or what another star needs.
    bool IsTooEarly(const DrawnObject& kind, const Merge& merge) const;

    Style m_style;
    float m_thinkingSeconds;
    int m_moves = 0;
    int m_turn = 0;
    float m_idleSeconds = 0;
    /// In the level's time.
    float m_lastMerge = 0;
    /// What was put together there flew apart again.
    bool m_isBadPlace = false;
    /// No tap takes them.
    std::set<std::uint64_t> m_idleThings;
};

}  // namespace Quorlan::Velmora
