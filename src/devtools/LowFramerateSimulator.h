#pragma once

#include <cstdint>
#include <deque>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

class ConsoleClass;

/// Wastes time until the game runs as slowly as on a weak device, and shows how it does. Developers put the
/// template of this name into a scene.
class LowFramerateSimulator : public Engine::Component {
  public:
    static constexpr std::size_t K_LIST_SIZE = 10;
    static constexpr std::int32_t K_LOOP_DELTA = 10000;
    static constexpr float K_ALLOWED_VARIANCE = 0.03f;

    static void Describe(Engine::TypeDescriber<LowFramerateSimulator>& type);
    static void TellConsole(ConsoleClass& console);
    void OnUpdate() override;

    std::int32_t NumWasterLoops() const { return m_numWasterLoops; }

  private:
    void MeasureFrame(float seconds);
    void AdjustEffort();
    void ShowLabels() const;

    float m_targetFPS = 5;
    Engine::Handle<Engine::Label> m_labelTarget;
    Engine::Handle<Engine::Label> m_labelFPSAvg;
    Engine::Handle<Engine::Label> m_labelTimeWasterLoops;

    std::deque<float> m_recentFrameTimes;
    float m_currentFrameRate = 60;
    float m_averageFrameRate = 60;
    std::int32_t m_numWasterLoops = 0;
};

}  // namespace Quorlan::Velmora
