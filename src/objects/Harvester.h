#pragma once

#include <cstdint>
#include <string>

namespace Quorlan::Velmora {

class DrawnObject;

enum class AutonomyLevelID : std::int32_t {
    /// The creature chose its work itself.
    Autonomous,
    /// The player sent it.
    UserDirected,
};

/// A creature that harvests, builds and works, as the board objects see it: dragons derive from this too.
class Harvester {
  public:
    virtual ~Harvester() = default;

    virtual DrawnObject& Creature() = 0;
    /// Were you sent by the player?
    virtual bool WasSentByPlayer() const = 0;
    /// Will you stop? Stopping gives back what it has reserved; what it carries it keeps.
    virtual bool TryStopWork() = 0;
    /// What it works on; null when that is gone.
    virtual DrawnObject* WorkTarget() const = 0;

    // --- the beats of its work, called by name from its animations ---
    /// After each swing; the first, third, fifth… shows on what it harvests.
    void TweenRotateByOnCompleteCallback(std::string animation);
    /// After each move; the second, fourth… shows on what it builds.
    void TweenBuildOnUpdateCallback(std::string animation);
    /// The next move counts as the first.
    void RestartBuildBeat() { m_buildMoveShows = false; }

  private:
    bool m_swingShows = false;
    bool m_buildMoveShows = false;
};

}  // namespace Quorlan::Velmora
