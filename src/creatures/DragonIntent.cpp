#include "creatures/DragonIntent.h"

#include "game/Game.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

void DragonIntent::Set(DrawnObject& target, MonsterStateID actionType) {
    Target = &target;
    TargetDef = target.Definition;
    ActionType = actionType;
}

bool DragonIntent::ItemsAvailableForIntent(MonsterStateID actionType) const {
    return Game::InAHomeArea() && ActionType == actionType && TargetDef &&
           DrawnObject::DrawnObjectLists.ContainsKey(TargetDef);
}

}  // namespace Quorlan::Velmora
