#pragma once

#include <optional>

#include "engine/scene/ComponentType.h"
#include "foundation/UberBounds.h"

namespace Quorlan::Velmora {

class Component_BaseAnimTween;
class DrawnObject;

/// Keeps a board object that stands in the interface as a picture within the reach of its idle motion.
class Component_LocalPositionFixer : public Engine::Component {
  public:
    void OnStart() override;
    void OnUpdate() override;

  private:
    /// Until the idle motion knows its reach.
    static constexpr int k_framesToWait = 5;

    Engine::Handle<DrawnObject> m_owner;
    Engine::Handle<Component_BaseAnimTween> m_baseTween;
    int m_frameDelay = k_framesToWait;
    std::optional<UberBounds> m_allowedTweenMovementBounds;
};

}  // namespace Quorlan::Velmora
