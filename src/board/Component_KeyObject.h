#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

class Component_KeyIndicator;
class DrawnObject;

/// Makes a board object the shadow that stands in a locked keyhole, with an indicator above it.
class Component_KeyObject : public Engine::Component {
  public:
    void MakeDead();
    void MakeAlive();
    /// The key rests in the keyhole, but the player hasn't let go of it.
    void ValidUnlockPending();
    void ValidUnlockPending_Ended();
    void DestroySilhouette();

    void OnCreate() override;
    void OnDestroy() override;

  private:
    void CreateIndicator();

    Engine::Handle<DrawnObject> drawnObject;
    Engine::Handle<Component_KeyIndicator> keyIndicator;
};

}  // namespace Quorlan::Velmora
