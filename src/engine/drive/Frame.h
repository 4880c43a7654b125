#pragma once

namespace Quorlan::Engine {

/// One frame, always in the same order: input, interface, starts, updates, tasks, tweens, late updates,
/// layout, drawing if there is a window, removals.
void RunFrame(float seconds);

}  // namespace Quorlan::Engine
