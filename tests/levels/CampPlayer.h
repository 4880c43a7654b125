#pragma once

#include <cstdint>
#include <set>
#include <vector>

#include "tests/economy/CoinWishes.h"
#include "tests/levels/LevelPlayer.h"

namespace Quorlan::Velmora {

/// Looks after the camp as a person would: merges, taps, sends dragons, opens land, buys, builds and sells.
/// He never pays with gems.
class CampPlayer {
  public:
    enum class Style {
        /// Merges fives, and saves for three of the dearest egg.
        Plan,
        /// Does what catches the eye.
        NoPlan,
        /// Merges what lies there, buys the cheapest egg, and sends nobody.
        Impatient
    };

    explicit CampPlayer(Style style) : m_style(style) {}
    /// One sensible thing, in the time that a person needs for it. False when there is none now.
    bool Move();

  private:
    /// Of each chain that has just earned a star.
    bool TakeTheNextGoal();
    /// What is gone with its last tap: chests, orbs, coins.
    bool OpenSomething();
    bool Merge();
    bool TapSomething();
    bool SendADragon();
    bool Build();
    bool Buy();
    bool SellFruit();
    /// Sells what isn't missed.
    bool MakeRoom();

    template <class Wants>
    bool TapWhat(Wants wants);
    /// All who are free, now and then.
    bool WorkOnTheMonument();
    /// What he buys or saves for; null for nothing.
    const CoinWish* Choose(std::vector<CoinWish>& wishes) const;

    Style m_style;
    LevelPlayer m_hands{LevelPlayer::Style::Plan};
    /// Things that did nothing when they were tapped.
    std::set<std::uint64_t> m_idleThings;
    /// Whose turn it is, so that no deed keeps him from the others.
    std::size_t m_turn = 0;
    int m_dragonsSent = 0;
    int m_purchases = 0;
    bool m_lacksStone = false;
};

}  // namespace Quorlan::Velmora
