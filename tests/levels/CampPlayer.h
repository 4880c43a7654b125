#pragma once

#include <cstdint>
#include <set>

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
    bool Merge();
    bool TapSomething();
    bool SendADragon();
    bool Build();
    bool Buy();
    bool SellSomething();

    Style m_style;
    LevelPlayer m_hands{LevelPlayer::Style::Plan};
    /// Things that did nothing when they were tapped.
    std::set<std::uint64_t> m_idleThings;
};

}  // namespace Quorlan::Velmora
