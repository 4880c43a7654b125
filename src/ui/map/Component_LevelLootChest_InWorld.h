#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// The chest of the level rewards, which the larger map shows until its towers are gone.
class Component_LevelLootChest_InWorld : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_LevelLootChest_InWorld>& type) {
        type.Field("fx", &Component_LevelLootChest_InWorld::fx);
    }

    /// Its glow.
    Engine::Handle<Engine::SceneObject> fx;
};

}  // namespace Quorlan::Velmora
