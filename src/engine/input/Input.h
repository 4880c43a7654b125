#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Vectors.h"

namespace Quorlan::Engine {

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

/// A finger on the screen, or the mouse while its main button is down.
struct Touch {
    std::int64_t id = 0;
    /// In pixels, from the bottom left.
    Vec2 position;
    TouchPhase phase = TouchPhase::Began;
    bool isMouse = false;
};

/// What the player does, as it stands in this frame. Windows and scripts feed it alike.
namespace Input {

inline constexpr std::int64_t k_mouseTouch = -1;

/// An ended touch stays for exactly one frame.
const std::vector<Touch>& Touches();
/// Where the mouse, or the last finger, is.
Vec2 PointerPosition();
/// The pointer is a mouse: it hovers while nothing is pressed.
bool PointerIsMouse();

/// Keys and buttons by name: "Escape", "Return", "Backspace", "Left", "A", "Backquote" (before the digits),
/// "MainAction" (the main mouse button or any touch), "Spacebar"...
bool IsHeld(std::string_view button);
bool WasPressed(std::string_view button);
/// Pressed, or held so long that it counts again, as letters do.
bool WasTyped(std::string_view key);
bool WasReleased(std::string_view button);
/// "MouseX", "MouseY" in pixels, "MouseScrollWheel" (0.1 a notch); an unknown axis is 0.
float Axis(std::string_view axis);
/// The text typed in this frame.
const std::string& TypedText();

/// Somebody writes into this part of the screen: until it is hidden, text comes in, and a device without keys
/// shows some.
void ShowKeyboard(Rect writtenAt);
void HideKeyboard();
/// None while nobody writes.
const std::optional<Rect>& KeyboardPlace();

Vec2 ScreenSize();
/// Never 0.
float DotsPerInch();
/// The game's window is the one that the player uses.
bool HasFocus();

// --- for whoever feeds it ---
void SetScreen(Vec2 size, float dotsPerInch);
void SetFocus(bool hasFocus);
void Press(std::int64_t touch, Vec2 position);
void Move(std::int64_t touch, Vec2 position);
void Release(std::int64_t touch, Vec2 position, bool canceled = false);
void MovePointer(Vec2 position);
void Scroll(float notches);
void PressKey(std::string_view key);
void ReleaseKey(std::string_view key);
void Type(std::string_view text);

/// Turns what was fed since the last frame into this frame's state. A press and its release always fall
/// into different frames, however quick they were.
void BeginFrame();
void Reset();

}  // namespace Input

}  // namespace Quorlan::Engine
