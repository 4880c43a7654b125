#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

/// Measures how many frames the game draws in a second of game time.
class FPSCounterMB : public Engine::Component {
  public:
    int nbDecimal = 1;
    /// Seconds between samples.
    float frequency = 0.5f;

    /// The last sample; empty before the first.
    const std::string& FramePerSecond() const { return sFPS; }

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

  private:
    Engine::Task Sample();

    float accum = 0;
    int frames = 0;
    std::string sFPS;
};

}  // namespace Quorlan::Velmora
