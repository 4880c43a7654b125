#pragma once

#include <memory>

#include "creatures/DragonHome.h"
#include "creatures/MonsterAction.h"

/// The actions that have a file of their own.
namespace Quorlan::Velmora {

using NewAction = std::unique_ptr<MonsterAction>;

/// Waits a while, and then finds something to do.
NewAction NewIdleAction(Monster& dragon);
NewAction NewAttackAction(Monster& dragon);
NewAction NewHarvestAction(Monster& dragon);
NewAction NewBuildAction(Monster& dragon);
NewAction NewWorkOnAction(Monster& dragon);
/// Goes into its action target, which is a home, and is there until that lets it out.
NewAction NewRestAction(Monster& dragon, HomeEnterReasonID reason);

}  // namespace Quorlan::Velmora
