#include "creatures/Buildings.h"

#include <algorithm>

#include "creatures/Monster.h"
#include "foundation/RandomExtensions.h"

namespace Quorlan::Velmora {

bool Buildings::BuildingAvailableForWork() {
    return std::ranges::any_of(DrawnObject::Buildables, &DrawnObject::Build_IsAvailable);
}

bool Buildings::TryReserveABuildTarget(Monster& dragon, AutonomyLevelID autonomy) {
    DrawnObject* site = QLRandomExtensions::FindInRandomOrder(
        DrawnObject::Buildables, [&](DrawnObject& each) { return each.TryReserveForBuild(dragon); });
    if (site) dragon.InitiateBuildOnReservedObject(*site, autonomy);
    return site != nullptr;
}

}  // namespace Quorlan::Velmora
