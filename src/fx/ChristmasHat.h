#pragma once

#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

/// Shows its object in December only.
class ChristmasHat : public Engine::Component {
  public:
    static constexpr unsigned DECEMBER = 12;

    void OnStart() override;
    void OnDestroy() override;
};

}  // namespace Quorlan::Velmora
