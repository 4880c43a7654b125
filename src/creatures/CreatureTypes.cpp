#include "creatures/CreatureTypes.h"

#include "creatures/Component_MonsterHome.h"
#include "creatures/Component_RotatesWithMovement.h"
#include "creatures/Monster.h"
#include "creatures/QLDragonSleepingController.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterCreatureTypes() {
    ComponentType::Register<Component_MonsterHome>("Component_MonsterHome");
    ComponentType::Register<Component_RotatesWithMovement>("Component_RotatesWithMovement");
    ComponentType::Register<Monster>("Monster");
    ComponentType::Register<QLDragonSleepingController>("QLDragonSleepingController");
}

}  // namespace Quorlan::Velmora
