#pragma once

#include <functional>
#include <string>

/// Web pages, store pages and letters that open outside the game.
namespace Quorlan::Engine::Links {

void Open(const std::string& url);

/// What opens them. Until the window sets one they are only logged, so that a game without a player leaves
/// the machine alone.
void SetOpener(std::function<void(const std::string& url)> opener);

}  // namespace Quorlan::Engine::Links
