#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "Recipe.h"

constexpr int k_sampleRate = 44100;
using Samples = std::vector<float>;

// The same seed gives the same hiss, so that a build can be repeated.
class Noise {
  public:
    explicit Noise(const std::string& seed);
    float Next();  // from -1 to 1

  private:
    std::uint32_t m_state;
};

enum class Wave { Sine, Triangle, Saw, Square, String, Noise };

// How one note sounds. Times are seconds, pitches semitones, cutoffs hertz from the note's start to its end.
struct Voice {
    Wave wave = Wave::Sine;
    float volume = 1;
    float attack = 0.003f;
    float decay = 0.3f;                        // until a hundredth is left above the sustained part
    float sustain = 0;                         // share that stays while the note is held
    float release = 0.05f;                     // fade after the note is let go
    float slide = 0;                           // how far the pitch wanders while the note is held
    float detune = 0;                          // a second wave this far beside the first
    std::pair<float, float> vibrato = {0, 5};  // depth, hertz
    std::pair<float, float> tremolo = {0, 5};  // share, hertz
    std::pair<float, float> modulation = {1,
                                          0};  // a second wave bends the first: ratio, depth; bells and wood
    std::pair<float, float> lowpass = {20000, 20000};
    std::pair<float, float> highpass = {0, 0};
    float resonance = 0.7f;
};

// What the recipe doesn't say stays as in `basis`.
Voice ReadVoice(Recipe& recipe, const Voice& basis);

// "C4" is 60; none when the text is no note.
std::optional<int> ParseNote(const std::string& text);

// Mixes a note into `out`, which grows as needed.
void PlayNote(const Voice& voice, float note, float start, float seconds, float loudness, Noise& noise,
              Samples& out);
