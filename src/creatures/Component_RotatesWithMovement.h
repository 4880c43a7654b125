#pragma once

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"
#include "fx/SideFlip.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// Turns a creature to where it goes, or to whom it fights.
class Component_RotatesWithMovement : public Engine::Component {
  public:
    FacingDirectionID Facing() const { return m_flip.Facing(); }
    bool InTheMiddleOfAFlip() const { return m_flip.InTheMiddleOfAFlip(); }

    /// Otherwise no new flip begins; one under way ends.
    bool Enabled = true;
    /// Without one the movement decides.
    Engine::Handle<DrawnObject> FlipTarget;

    void OnStart() override;
    void OnLateUpdate() override;

  private:
    void FlipIfNeeded();
    void ContinueFlip();

    Engine::Handle<DrawnObject> m_drawnObject;
    float m_previousX = 0;
    Engine::Vec3 m_unflippedRotation;
    SideFlip m_flip;
};

}  // namespace Quorlan::Velmora
