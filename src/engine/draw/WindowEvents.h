#pragma once

struct SDL_Window;

/// What the platform tells the window, in the game's own terms.
namespace Quorlan::Engine::WindowEvents {

/// Hands on all that happened since the last call. False when the window was asked to close.
bool Poll(SDL_Window& window);
/// Tells Input the window's size in pixels and their density.
void TellScreen(SDL_Window& window);

}  // namespace Quorlan::Engine::WindowEvents
