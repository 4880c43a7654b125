#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// Three objects that a template hands to whoever knows what they are for.
class GameObjectContainer : public Engine::Component {
  public:
    Engine::Handle<Engine::SceneObject> GameObject1;
    Engine::Handle<Engine::SceneObject> GameObject2;
    Engine::Handle<Engine::SceneObject> GameObject3;

    static void Describe(Engine::TypeDescriber<GameObjectContainer>& type) {
        type.Field("GameObject1", &GameObjectContainer::GameObject1);
        type.Field("GameObject2", &GameObjectContainer::GameObject2);
        type.Field("GameObject3", &GameObjectContainer::GameObject3);
    }
};

}  // namespace Quorlan::Velmora
