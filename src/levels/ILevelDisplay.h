#pragma once

#include <cstdint>
#include <string>

namespace Quorlan::Velmora {

/// How good a score is.
enum class WinStampTierID : std::int32_t { NONE, Good, Great, Epic };

/// What shows how a level ends, and tells whether something covers it. The level keeps the time and the
/// sounds; each call is one thing that the player then sees. A level without a screen plays all the same.
///
/// It is Level::Display from the moment it comes until it goes.
class ILevelDisplay {
  public:
    virtual ~ILevelDisplay() = default;

    // --- a win, in this order ---
    /// Only what belongs to the win stays; rays shine behind the star to win.
    virtual void won() {}
    virtual void completeBanner() {}
    /// Without star goals there is no place for stars either.
    virtual void starTallyBegins(bool /*hasStarGoals*/) {}
    /// The first is number 1.
    virtual void starSlams(std::int32_t /*number*/, bool /*isEarned*/) {}
    /// With the best score so far, and none yet of this time.
    virtual void scorePanel(std::int32_t /*highScore*/) {}
    virtual void scoreCountsUp(std::int32_t /*points*/) {}
    virtual void qualityStamp(WinStampTierID /*tier*/) {}
    virtual void newHighScore() {}
    /// The player has seen it all.
    virtual void tallyEnds() {}
    /// Whoever lets the player choose what to take home answers true and calls Level::BringHomeMenuDone
    /// later.
    virtual bool bringHomeMenu() { return false; }

    // --- a defeat ---
    virtual void defeated() {}

    /// True when it opened, or will once the level's name has gone. Level::TomeTipFinishedShowing is to be
    /// called once it is read.
    virtual bool levelStartTip(const std::string& /*tipID*/) { return false; }

    // --- what makes the board stand still; asked often in each frame ---
    virtual bool isAnyShopShowing() const { return false; }
    virtual bool isTipShowing() const { return false; }
};

}  // namespace Quorlan::Velmora
