#include "objects/ObjectTypes.h"

#include "engine/scene/ComponentType.h"
#include "levels/LootOrb.h"
#include "objects/Component_BurstToTarget.h"
#include "objects/Component_Constructible.h"
#include "objects/Component_LifeParticle.h"
#include "objects/Component_NeighborHealer.h"
#include "objects/DrawnObject.h"
#include "objects/WorkableOn.h"
#include "objects/ZozedaviMonument.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterObjectTypes() {
    ComponentType::Register<Component_BurstToTarget>("Component_BurstToTarget");
    ComponentType::Register<Component_Constructible>("Component_Constructible");
    ComponentType::Register<Component_LifeParticle>("Component_LifeParticle");
    ComponentType::Register<Component_NeighborHealer>("Component_NeighborHealer");
    ComponentType::Register<DrawnObject>("DrawnObject");
    ComponentType::Register<LootOrb>("LootOrb");
    ComponentType::Register<WorkableOn>("WorkableOn");
    ComponentType::Register<ZozedaviMonument>("ZozedaviMonument");
}

}  // namespace Quorlan::Velmora
