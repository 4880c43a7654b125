/*
 * Changes finished sounds in place: adds reflections or echoes, folds a tail over the start, trims
 * the end. AddRoom sends each sample through six delay lines side by side and then through two in
 * a row. GainFor only measures; the caller does the scaling.
 */
#include "Room.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

constexpr float k_fullScale = 0.95f;

// One wall: the sound comes back after a while, duller and weaker.
class Wall {
  public:
    explicit Wall(float seconds) : m_line(static_cast<std::size_t>(seconds * k_sampleRate)) {}
    // The line is a ring: the slot that is read is then overwritten, so a sample comes back after
    // m_line.size() calls. The factor 0.82 makes each round weaker, and the smoothing by m_dull
    // takes away treble.
    float Reflect(float sample) {
        const float back = m_line[m_place];
        m_dull += (back - m_dull) * 0.55f;
        m_line[m_place] = sample + m_dull * 0.82f;
        m_place = (m_place + 1) % m_line.size();
        return back;
    }

  private:
    Samples m_line;
    std::size_t m_place = 0;
    float m_dull = 0;
};

// Smears the reflections in time without colouring them.
class Scatter {
  public:
    explicit Scatter(float seconds) : m_line(static_cast<std::size_t>(seconds * k_sampleRate)) {}
    float Pass(float sample) {
        const float late = m_line[m_place];
        const float early = sample + late * 0.5f;
        m_line[m_place] = early;
        m_place = (m_place + 1) % m_line.size();
        return late - early * 0.5f;
    }

  private:
    Samples m_line;
    std::size_t m_place = 0;
};

}  // namespace

void AddRoom(Samples& sound, float share, float width) {
    std::array walls = {Wall(0.0297f + width), Wall(0.0371f + width), Wall(0.0411f + width),
                        Wall(0.0437f + width), Wall(0.0533f + width), Wall(0.0619f + width)};
    std::array scatters = {Scatter(0.0050f + width), Scatter(0.0017f + width)};
    for (float& sample : sound) {
        float wet = 0;
        for (Wall& wall : walls) wet += wall.Reflect(sample);
        for (Scatter& scatter : scatters) wet = scatter.Pass(wet);
        // The sound isn't lengthened here, so a caller who wants the ring after the last note must
        // append silence first.
        sample += wet * share / 2;
    }
}

void AddEcho(Samples& sound, float seconds, float share) {
    const auto delay = static_cast<std::size_t>(seconds * k_sampleRate);
    // Running forwards lets echoes echo again: with a share of 0.5 a click of 1 returns as 0.5,
    // then 0.25.
    for (std::size_t i = delay; i < sound.size(); ++i) sound[i] += sound[i - delay] * share;
}

void FoldToLoop(Samples& sound, std::size_t length) {
    // With a length of 100, sample 250 is added to sample 50.
    for (std::size_t i = length; i < sound.size(); ++i) sound[i % length] += sound[i];
    sound.resize(length);
}

void TrimEnd(Samples& sound) {
    constexpr float k_silence = 0.002f;
    constexpr std::size_t k_fade = k_sampleRate / 50;
    while (!sound.empty() && std::abs(sound.back()) < k_silence) sound.pop_back();
    // At most 882 samples; a shorter sound is faded as a whole. The last sample becomes 0.
    const std::size_t fade = std::min(k_fade, sound.size());
    for (std::size_t i = 0; i < fade; ++i) sound[sound.size() - 1 - i] *= static_cast<float>(i) / fade;
}

float GainFor(const Samples& sound, float loudness) {
    constexpr std::size_t k_window = k_sampleRate / 20;
    float peak = 0, strongest = 0;
    for (std::size_t start = 0; start < sound.size(); start += k_window) {
        float power = 0;
        for (std::size_t i = start; i < std::min(start + k_window, sound.size()); ++i) {
            peak = std::max(peak, std::abs(sound[i]));
            power += sound[i] * sound[i];
        }
        // A last window that is cut short is still divided by the full length, so a brief
        // remainder counts as quieter.
        strongest = std::max(strongest, std::sqrt(power / k_window));
    }
    // Silence would otherwise divide by zero.
    return peak == 0 ? 0 : std::min(loudness / strongest, k_fullScale / peak);
}
