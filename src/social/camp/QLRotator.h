#pragma once

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"
#include "fx/SideFlip.h"

namespace Quorlan::Velmora {

/// Turns a picture to the side to which it moves.
class QLRotator : public Engine::Component {
  public:
    /// Otherwise no new flip begins; one under way ends.
    bool Enabled = true;

    FacingDirectionID Facing() const { return m_flip.Facing(); }

    void OnStart() override;
    void OnLateUpdate() override;

  private:
    SideFlip m_flip;
    float m_previousX = 0;
    Engine::Vec3 m_unflippedRotation;
};

}  // namespace Quorlan::Velmora
