#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Vectors.h"

namespace Quorlan::Engine {

class SceneObject;
class Widget;

/// Gives the pointers to the foremost widget under them, and tells the game which ones the interface has
/// taken. A touch belongs to where it began until it ends: a finger that slides off a button doesn't grab the
/// board, and one that drags something over the board isn't stopped by a button in its way.
namespace InterfaceInput {

/// The frame loop calls it after the input was polled and before anything is updated.
void Update();

/// What the mouse is over; none when that isn't the interface, or when fingers play.
SceneObject* HoveredObject();
/// The mouse is over this object or something below it.
bool IsHovered(const SceneObject& object);
/// What the first touch that the interface holds began on, up to and including the frame in which it ends.
SceneObject* TouchedObject();
/// Whether a pointer, pressed or hovering, is on the interface in this frame.
bool IsInterfaceHit();
bool IsMouseScheme();
/// Touches that the interface holds.
int ActiveTouchCount();
/// One bit for each layer whose widgets get touches.
unsigned EventLayerMask();
/// In the frame in which a touch begins: whether it began neither on this object nor below it.
bool PressedOutside(const SceneObject& object);
/// What is pressed now won't be clicked: the press meant something that lies in front.
void DropClicks();
/// For a click after which something else lies there: the second of two quick ones doesn't mean that.
void DropSecondClick();
/// For a click that moves what it meant, or covers it: whoever clicks there again within this time means the
/// same.
void RepeatWhenClickedAgain(double seconds);

/// By Time::UnscaledNow: when anything was touched last, on the board or on the interface.
double LastPressTime();
/// What is pressed now is the second of two quick clicks: it means what lay there at the first.
bool IsSecondClick();

/// Called after each click on a button or the like.
void SetClickSound(std::function<void()> play);

/// The widget that would take a touch there; none if it would go to the board.
Widget* WidgetAt(Vec2 screenPoint);

/// Where to touch an object of this name so that its widget gets it.
struct TapPlace {
    Vec2 position;
    /// Why there is no such place; empty if there is.
    std::string problem;
};
TapPlace FindTapPlace(std::string_view objectName);

}  // namespace InterfaceInput

}  // namespace Quorlan::Engine
