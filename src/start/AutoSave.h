#pragma once

namespace Quorlan::Velmora {

/// Saves without being asked: about once a minute, when the player turns to another window, and whatever
/// waits in the save set. A save ends merges, so it waits for a moment in which nobody would see that.
class AutoSave {
  public:
    static constexpr float k_secondsBetween = 60;
    /// Then it saves all the same.
    static constexpr float k_longestWait = 10;

    /// Once a frame, at its end.
    static void Update();
};

}  // namespace Quorlan::Velmora
