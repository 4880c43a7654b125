#pragma once

#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// The part of the board where things can be read: within the screen, and below the purses.
class FreeView {
  public:
    /// How far a thing must move to be in there; what is larger stands in its middle.
    static Engine::Vec2 WayInto(const Engine::Bounds& thing);
    /// The same, clear of all that covers the board as well, if there is such a place.
    static Engine::Vec2 WayToClearPlace(const Engine::Bounds& thing);
};

/// On a widget that lies over the board for good, like a corner full of buttons.
class CoversBoard : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<CoversBoard>& type);
    /// All that are active; signs ask for them in each frame.
    static const std::vector<const CoversBoard*>& Live() { return s_live; }
    /// With its margin, in the board's world.
    Engine::Rect AreaOnBoard() const;

    void OnEnable() override { s_live.push_back(this); }
    void OnDisable() override { std::erase(s_live, this); }

  private:
    static inline std::vector<const CoversBoard*> s_live;

    /// In the interface's units.
    float m_margin = 10;
};

/// On a sign above the board, which stands at its parent's place. While that is on the screen one can read
/// all of the sign: it steps aside for the screen's edges and for what covers the board. Else none of it
/// shows.
class StaysReadable : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<StaysReadable>& type);
    void OnLateUpdate() override;

  private:
    Engine::Vec2 WantedStep() const;

    /// For what hangs below the sign without being part of it.
    float m_roomBelow = 0;
    Engine::Vec2 m_step;
    bool m_hasStepped = false;
};

}  // namespace Quorlan::Velmora
