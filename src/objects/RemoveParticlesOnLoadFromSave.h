#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// The effect of a thing's creation plays only for new things.
class RemoveParticlesOnLoadFromSave : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<RemoveParticlesOnLoadFromSave>& type) {
        type.Required("ParticlesToRemove", &RemoveParticlesOnLoadFromSave::ParticlesToRemove);
        type.Required("Owner", &RemoveParticlesOnLoadFromSave::Owner);
    }

    void OnUpdate() override;

  private:
    Engine::Handle<Engine::SceneObject> ParticlesToRemove;
    Engine::Handle<DrawnObject> Owner;
};

}  // namespace Quorlan::Velmora
