#pragma once

#include "creatures/MonsterAction.h"
#include "engine/scene/Handle.h"

namespace Quorlan::Velmora {

class MatchObjectDefinition;

/// What the player last sent a dragon to do. In its camp it goes on with things of that kind by itself.
struct DragonIntent {
    Engine::Handle<DrawnObject> Target;
    /// Known for longer than the target stands.
    const MatchObjectDefinition* TargetDef = nullptr;
    MonsterStateID ActionType = MonsterStateID::Idle;

    void Set(DrawnObject& target, MonsterStateID actionType);
    /// It tells the dragon what to do now.
    bool ItemsAvailableForIntent(MonsterStateID actionType) const;
};

}  // namespace Quorlan::Velmora
