#pragma once

#include "objects/Harvester.h"

namespace Quorlan::Velmora {

class Monster;

/// The building sites of the board, as builders see them.
struct Buildings {
    static bool BuildingAvailableForWork();
    /// Sends the dragon to any site that takes it.
    static bool TryReserveABuildTarget(Monster& dragon, AutonomyLevelID autonomy);
};

}  // namespace Quorlan::Velmora
