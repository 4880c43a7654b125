#include "social/camp/CampTypes.h"

#include "social/camp/QLCamp.h"
#include "social/camp/QLFlying.h"
#include "social/camp/QLRotator.h"
#include "social/camp/QLWanderer.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterFriendCampTypes() {
    ComponentType::Register<QLCamp>("QLCamp");
    ComponentType::Register<QLFlying>("QLFlying");
    ComponentType::Register<QLRotator>("QLRotator");
    ComponentType::Register<QLWanderer>("QLWanderer");
}

}  // namespace Quorlan::Velmora
