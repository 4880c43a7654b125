#pragma once

#include <cstdint>
#include <span>

#include "foundation/SheetInSteps.h"
#include "start/LoadScript.h"

namespace Quorlan::Velmora {

/// A step of the data load: one a frame, so that the loading screen keeps moving. A step that isn't done yet
/// runs again in the next frame.
struct DataLoadStep {
    const char* label;
    LoadScriptID reportsAs;
    /// None while the part of the game that it loads doesn't exist: it is done at once.
    LoadProgress (*run)();
};

/// In the order in which they depend on each other: tuning values come first, recipes before the objects that
/// take them over, levels before their goals.
std::span<const DataLoadStep> DataLoadSteps();

/// What follows once all sheets are read, one a frame too: what the player has.
struct PlayerLoadStep {
    LoadScriptID reportsAs;
    void (*run)();
};
std::span<const PlayerLoadStep> PlayerLoadSteps();

}  // namespace Quorlan::Velmora
