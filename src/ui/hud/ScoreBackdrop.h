#pragma once

#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

/// Darkens the sky behind the score, more so where the score is all that counts.
class ScoreBackdrop : public Engine::Component {
  public:
    void OnUpdate() override;
};

}  // namespace Quorlan::Velmora
