/*
 * Registers twenty component types, each under a name that is spelled like its class. The calls
 * don't use one another's results and nothing is kept here, so the function is just a list. A new
 * component gets a line of its own, and its class has to be declared by one of the includes.
 */
#include "objects/ObjectTypes.h"

#include "engine/scene/ComponentType.h"
#include "levels/LootOrb.h"
#include "objects/Component_Constructible.h"
#include "objects/Component_LifeParticle.h"
#include "objects/Component_NeighborHealer.h"
#include "objects/Component_Nest.h"
#include "objects/Component_ObjectContainer.h"
#include "objects/DrawnObject.h"
#include "objects/RemoveParticlesOnLoadFromSave.h"
#include "objects/SpawnVisualizer.h"
#include "objects/WorkableOn.h"
#include "objects/ZozedaviMonument.h"
#include "objects/motion/Component_BurstToTarget.h"
#include "objects/taps/CurrencyPickups.h"
#include "objects/taps/LockedChestTestGraphicSwap.h"
#include "objects/taps/ProgressionDupe.h"
#include "objects/taps/TapsLeft_Visualizer.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

// Type and name are given separately in each call. The compiler checks the type but not the
// string, so a misspelled name still builds, and renaming a class leaves its string as it was.
// Whoever changes one has to decide about the other by hand. Some types, such as Component_Energy
// and Component_Stone, have no include named after them; they come in through a header that bears
// another name.
void RegisterObjectTypes() {
    ComponentType::Register<ProgressionDupe>("ProgressionDupe");
    ComponentType::Register<Component_BurstToTarget>("Component_BurstToTarget");
    ComponentType::Register<Component_Constructible>("Component_Constructible");
    ComponentType::Register<Component_Energy>("Component_Energy");
    ComponentType::Register<Component_LifeParticle>("Component_LifeParticle");
    ComponentType::Register<Component_MagicEmblem>("Component_MagicEmblem");
    ComponentType::Register<Component_NeighborHealer>("Component_NeighborHealer");
    ComponentType::Register<Component_Nest>("Component_Nest");
    ComponentType::Register<Component_ObjectContainer>("Component_ObjectContainer");
    ComponentType::Register<Component_PointsObject>("Component_PointsObject");
    ComponentType::Register<Component_PremiumCurrency>("Component_PremiumCurrency");
    ComponentType::Register<Component_Stone>("Component_Stone");
    ComponentType::Register<DrawnObject>("DrawnObject");
    ComponentType::Register<LockedChestTestGraphicSwap>("LockedChestTestGraphicSwap");
    ComponentType::Register<LootOrb>("LootOrb");
    ComponentType::Register<RemoveParticlesOnLoadFromSave>("RemoveParticlesOnLoadFromSave");
    ComponentType::Register<SpawnVisualizer>("SpawnVisualizer");
    ComponentType::Register<TapsLeft_Visualizer>("TapsLeft_Visualizer");
    ComponentType::Register<WorkableOn>("WorkableOn");
    ComponentType::Register<ZozedaviMonument>("ZozedaviMonument");
}

}  // namespace Quorlan::Velmora
