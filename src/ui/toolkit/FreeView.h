#pragma once

#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// The part of the board where things can be read: within the screen, and below the purses.
class FreeView {
  public:
    /// What covers the board for good.
    static std::vector<Engine::Rect> Covered();
    /// The same without the buttons that stand above things of the board.
    static std::vector<Engine::Rect> CoveredByScreen();
    /// What words about the board may not lie on: all that covers it now, and the signs above it.
    static std::vector<Engine::Rect> TakenFromWords();
    /// How far a thing must move to be in the free part, clear of what is covered if there is such a place.
    /// What is larger than the free part stands in its middle.
    static Engine::Vec2 WayToClearPlace(const Engine::Rect& thing, const std::vector<Engine::Rect>& covered);
};

/// On a widget that lies over the board, like a corner full of buttons.
class CoversBoard : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<CoversBoard>& type);
    /// All that are active; signs ask for them in each frame.
    static const std::vector<const CoversBoard*>& Live() { return s_live; }
    bool Passes() const { return m_passes; }
    bool IsHidden() const;
    /// With its margin, in the board's world.
    Engine::Rect AreaOnBoard() const;

    void OnEnable() override { s_live.push_back(this); }
    void OnDisable() override { std::erase(s_live, this); }

  private:
    static inline std::vector<const CoversBoard*> s_live;

    /// In the interface's units.
    float m_margin = 10;
    /// It is soon gone, or can be put away, so no sign moves for it.
    bool m_passes = false;
};

/// On a sign above the board, which stands at its parent's place. While that is on the screen one can read
/// all of the sign: it steps aside for the screen's edges, for what covers the board and for the signs that
/// were there before it. Else none of it shows. A button above the board (it has CoversBoard, too) does so
/// for what hangs on the screen and for older buttons, not for signs, and hides where it would be taken for
/// another thing's. What belongs to a thing that moves steps aside for all signs and the oldest few of its
/// like, and no sign for it.
class StaysReadable : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<StaysReadable>& type);
    static const std::vector<const StaysReadable*>& Live() { return s_live; }
    /// Empty while its fog clears: then all of it is hidden.
    Engine::Rect AreaOnBoard() const;
    /// What lies there lies under a sign as soon as the sign's own place is in view, wherever it is by now.
    static bool AnyBelongsAt(Engine::Vec2 point);
    /// Says whose button it is.
    void BelongTo(Engine::SceneObject& thing) { m_thing = &thing; }

    void OnEnable() override;
    void OnDisable() override { std::erase(s_live, this); }
    void OnLateUpdate() override;

  private:
    /// The later ones step aside for the earlier ones.
    static inline std::vector<const StaysReadable*> s_live;

    void MeasureRoom();
    Engine::Vec2 WantedStep() const;
    Engine::Vec2 StepClearOf(const std::vector<Engine::Rect>& taken) const;
    /// All that it takes once it has stepped that far.
    Engine::Rect AreaAfter(Engine::Vec2 step) const;
    bool IsButton() const;
    /// For a button, the older buttons.
    std::vector<Engine::Rect> OlderSigns() const;
    /// Says the same of another thing in the same place. Both lie on each other and are read as one.
    const StaysReadable* OlderTwin() const;
    /// Near its own thing, and on no other that has a button.
    bool IsSeenToBelong() const;

    /// For what hangs below the sign without being part of it.
    float m_roomBelow = 0;
    /// It is soon gone, so it lies before other signs, and none moves for it. It answers a tap, so it shows
    /// also where only the top of its thing, its place, is outside the screen.
    bool m_passes = false;
    /// It belongs to a thing that moves.
    bool m_moves = false;
    /// Set for buttons alone.
    Engine::Handle<Engine::SceneObject> m_thing;
    bool m_isHidden = false;
    /// Around its own place, and as large as it becomes while it pulses: its neighbours stand still then.
    Engine::Rect m_room;
    Engine::Vec2 m_step;
    /// Where it glides to.
    Engine::Vec2 m_wantedStep;
    bool m_hasStepped = false;
};

}  // namespace Quorlan::Velmora
