#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// Below a chest: its own picture takes the place of the chest's.
class LockedChestTestGraphicSwap : public Engine::Component {
  public:
    void OnStart() override;
    void OnUpdate() override;
    void SetChestGraphic() const;

  private:
    int m_updatedFrames = 0;
};

}  // namespace Quorlan::Velmora
