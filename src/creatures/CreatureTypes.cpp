#include "creatures/CreatureTypes.h"

#include "creatures/Component_RotatesWithMovement.h"
#include "creatures/Monster.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterCreatureTypes() {
    ComponentType::Register<Component_RotatesWithMovement>("Component_RotatesWithMovement");
    ComponentType::Register<Monster>("Monster");
}

}  // namespace Quorlan::Velmora
