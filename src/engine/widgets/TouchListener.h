#pragma once

#include "engine/core/Vectors.h"

namespace Quorlan::Engine {

/// For components that want to know what pointers do to the widget on their object. Disabled ones hear
/// nothing. Points are in the world.
class TouchListener {
  public:
    virtual ~TouchListener() = default;

    /// Only a mouse hovers.
    virtual void OnHover(bool /*over*/) {}
    virtual void OnPress(Vec2 /*point*/) {}
    /// The press is over, wherever that happened.
    virtual void OnRelease() {}
    /// Pressed and released on this widget, and nothing was dragged.
    virtual void OnClick() {}
    /// Whether a click on it makes a sound.
    virtual bool IsHeard() const { return false; }

    /// Drags that begin here, or on something below that doesn't want them, come to this object.
    virtual bool WantsDrags() const { return false; }
    virtual void OnDragStart() {}
    virtual void OnDrag(Vec2 /*from*/, Vec2 /*to*/) {}
    virtual void OnDragEnd() {}
    /// The mouse wheel over this or something below; 0.1 a notch, positive is away from the player.
    virtual bool OnScroll(float /*amount*/) { return false; }
};

}  // namespace Quorlan::Engine
