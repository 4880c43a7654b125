#include "creatures/CreatureTypes.h"

#include "creatures/Component_MonsterHome.h"
#include "creatures/Component_Projectile.h"
#include "creatures/Component_ProjectileLauncher.h"
#include "creatures/Component_RotatesWithMovement.h"
#include "creatures/Enemy.h"
#include "creatures/EnemyDirector.h"
#include "creatures/EnemySpawnNexus.h"
#include "creatures/Monster.h"
#include "creatures/QLDragonSleepingController.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterCreatureTypes() {
    ComponentType::Register<Component_MonsterHome>("Component_MonsterHome");
    ComponentType::Register<Component_Projectile>("Component_Projectile");
    ComponentType::Register<Component_ProjectileLauncher>("Component_ProjectileLauncher");
    ComponentType::Register<Component_RotatesWithMovement>("Component_RotatesWithMovement");
    ComponentType::Register<Enemy>("Enemy");
    ComponentType::Register<EnemyDirector>("EnemyDirector");
    ComponentType::Register<EnemySpawnNexus>("EnemySpawnNexus");
    ComponentType::Register<Monster>("Monster");
    ComponentType::Register<QLDragonSleepingController>("QLDragonSleepingController");
}

}  // namespace Quorlan::Velmora
