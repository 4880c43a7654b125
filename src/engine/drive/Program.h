#pragma once

#include <functional>
#include <string>

#include "engine/drive/Options.h"

namespace Quorlan::Engine {

/// Runs the program to its end: opens the window if there is one, calls `start` once and then frame after
/// frame. Returns the exit code: not 0 after a failed script, or a developer error in a debug build. While
/// another process runs on the same data folder it says so, with the given text, and ends.
int RunProgram(const Options& options, const std::function<void()>& start,
               const std::function<std::string()>& textForSecondStart = nullptr);

/// How many frames a second the window shows, as far as the machine keeps up; 60 at the start.
void SetTargetFrameRate(int framesPerSecond);
int TargetFrameRate();

/// Ends the program after this frame.
void QuitProgram();

}  // namespace Quorlan::Engine
