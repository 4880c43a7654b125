#pragma once

#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// Keeps its object when the scene changes.
class Component_SurvivesBetweenScenes : public Engine::Component {
  public:
    void OnStart() override { Object().SurviveSceneChanges(); }
};

}  // namespace Quorlan::Velmora
