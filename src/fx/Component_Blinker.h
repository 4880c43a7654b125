#pragma once

#include "engine/draw/Renderer.h"
#include "foundation/ChanceBag.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

/// Shows its sprite for a blink at random times, like a creature's closing eyelids, and hides it in between.
class Component_Blinker : public Engine::Component {
  public:
    static constexpr RangeF k_blinkTimeShort{0.1f, 0.2f};
    static constexpr RangeF k_blinkTimeMedium{3, 5};
    static constexpr RangeF k_blinkTimeLong{10, 12};
    static const ChanceBag<RangeF> k_blinkChances;

    /// A step of the countdown to the first hiding; until then the sprite looks as its template says.
    void TryFirstUnblink();

    void OnStart() override;
    void OnUpdate() override;

  private:
    void Blink();
    void Unblink();

    /// A sprite in the world or in the interface.
    Engine::Handle<Engine::Renderer> m_renderer;
    Timer m_blinkDelay;
    Timer m_blinkDuration{0.2f};
    bool m_blinking = false;
    std::int32_t m_updatesToFirstUnblink = 3;
    bool m_firstUnblinkHappened = false;
};

}  // namespace Quorlan::Velmora
