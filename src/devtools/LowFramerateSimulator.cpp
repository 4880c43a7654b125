/*
 * Slows the game towards a target frame rate by a feedback loop. OnUpdate measures the last frame,
 * changes the number of wasted loops by one step, runs them and shows the result; the time they
 * take is part of the next measurement.
 */
#include "devtools/LowFramerateSimulator.h"

#include <algorithm>
#include <numeric>

#include "devtools/ConsoleClass.h"
#include "engine/core/Time.h"
#include "foundation/Globals.h"
#include "foundation/Numbers.h"

namespace Quorlan::Velmora {

void LowFramerateSimulator::Describe(Engine::TypeDescriber<LowFramerateSimulator>& type) {
    type.Field("m_targetFPS", &LowFramerateSimulator::m_targetFPS);
    // ShowLabels uses the labels without checking them, so they are required.
    type.Required("m_labelTarget", &LowFramerateSimulator::m_labelTarget);
    type.Required("m_labelFPSAvg", &LowFramerateSimulator::m_labelFPSAvg);
    type.Required("m_labelTimeWasterLoops", &LowFramerateSimulator::m_labelTimeWasterLoops);
}

void LowFramerateSimulator::TellConsole(ConsoleClass& console) {
    console.Value("m_targetFPS", &LowFramerateSimulator::m_targetFPS);
}

void LowFramerateSimulator::OnUpdate() {
    // The game's own time may stand still.
    const float seconds = Engine::Time::UnscaledDelta();
    // A frame without time would mean a division by zero in MeasureFrame. The loops still run with
    // their last number.
    if (seconds > 0) {
        MeasureFrame(seconds);
        AdjustEffort();
    }
    for (std::int32_t i = 0; i < m_numWasterLoops; ++i) {
        Globals::RandomFloat();
        Globals::RandomFloat();
    }
    ShowLabels();
}

void LowFramerateSimulator::MeasureFrame(float seconds) {
    if (m_recentFrameTimes.size() == K_LIST_SIZE) m_recentFrameTimes.pop_front();
    m_recentFrameTimes.push_back(seconds);
    m_currentFrameRate = 1 / seconds;
    // Frames divided by their total time: 0.1 and 0.3 seconds give 2 / 0.4 = 5, not the mean of 10
    // and 3.3.
    m_averageFrameRate = static_cast<float>(m_recentFrameTimes.size()) /
                         std::accumulate(m_recentFrameTimes.begin(), m_recentFrameTimes.end(), 0.0f);
}

void LowFramerateSimulator::AdjustEffort() {
    // At a target of 5, rates from about 4.85 to 5.15 change nothing, so the number of loops can
    // settle.
    if (std::abs(1 - m_currentFrameRate / m_targetFPS) <= K_ALLOWED_VARIANCE) return;
    const std::int32_t delta = m_currentFrameRate > m_targetFPS ? K_LOOP_DELTA : -K_LOOP_DELTA;
    m_numWasterLoops = std::max(0, m_numWasterLoops + delta);
}

void LowFramerateSimulator::ShowLabels() const {
    m_labelTarget->SetText(Numbers::ToText(m_targetFPS));
    m_labelFPSAvg->SetText(Globals::TruncateFloatString(Numbers::ToText(m_averageFrameRate), 1));
    m_labelTimeWasterLoops->SetText(std::to_string(m_numWasterLoops));
}

}  // namespace Quorlan::Velmora
