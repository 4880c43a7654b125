#pragma once

#include <optional>
#include <string>

#include "engine/draw/Image.h"

/// The window and all that shows in it. A game without one runs the same: nothing here needs to be called.
namespace Quorlan::Engine::Window {

/// False, with a report, if there is no screen or the machine can't draw on it. With the environment's
/// SDL_VIDEODRIVER=offscreen it draws out of sight.
bool Open(int width, int height, const std::string& title);
void Close();
/// The same for screenshots alone: frames aren't drawn, which without a graphics card would take most of the
/// time.
bool OpenForScreenshots(int width, int height);
bool IsOpen();
/// Somebody may be looking.
bool ShowsFrames();

/// Passes what the player did on to Input. False when the window was asked to close.
bool PollEvents();
/// Draws what all cameras see, and shows it; waits for the screen if it has one.
void DrawFrame();
/// What shows now, in the size that Input tells; none without a window.
std::optional<Image> Screenshot();

/// Waits until the player has read it. No window has to be open.
void ShowMessage(const std::string& title, const std::string& text);
/// Opens a page or a letter in the program that the machine has for it.
void OpenUrl(const std::string& url);

}  // namespace Quorlan::Engine::Window
