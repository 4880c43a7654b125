/*
 * Computes single notes and adds them to a buffer of samples. In PlayNote one or two Oscillators
 * make the wave, two Filters shape it, and the envelope, tremolo and volume scale it. Pitch and
 * cutoffs are worked out anew every 32 samples, the rest for each sample. ReadVoice and ParseNote
 * supply the values for this from recipes and text. Strings and noise draw on the caller's Noise,
 * so each such note changes what later ones get.
 */
#include "Voice.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <numeric>

namespace {

constexpr float k_turn = 2 * std::numbers::pi_v<float>;

float Mix(std::pair<float, float> range, float share) {
    return range.first + (range.second - range.first) * share;
}

// A two-pole filter that stays stable while its cutoff moves.
class Filter {
  public:
    // Must run before the first Push, as a pull of 0 lets nothing through to `low`. The clamp
    // keeps the tangent away from its pole at half the sample rate.
    void Tune(float hertz, float resonance) {
        m_pull = std::tan(k_turn / 2 * std::clamp(hertz, 10.f, 0.45f * k_sampleRate) / k_sampleRate);
        m_damping = 1 / resonance;
        m_scale = 1 / (1 + m_pull * (m_pull + m_damping));
    }
    // Solves for `high` from the input and the stored state, then derives the band from it and
    // `low` from the band, so the order is fixed. Each state is moved on by the same step twice,
    // which carries it to the next sample. Both outputs are ready after each call.
    void Push(float input) {
        high = (input - (m_damping + m_pull) * m_band - m_low) * m_scale;
        const float band = m_pull * high + m_band;
        low = m_pull * band + m_low;
        m_band = band + m_pull * high;
        m_low = low + m_pull * band;
    }
    float low = 0;
    float high = 0;

  private:
    float m_pull = 0, m_damping = 1, m_scale = 1;
    float m_band = 0, m_low = 0;
};

// A plucked string: a burst of noise runs round a delay line and loses its edge on every round.
class PluckedString {
  public:
    PluckedString(float hertz, Noise& noise)
        : m_line(static_cast<std::size_t>(k_sampleRate / hertz * 2) + 4) {
        // Only the last period is filled. Writing starts at 0 and the line is a ring, so the end
        // lies just behind the write position, where Next reads first.
        const auto round = m_line.end() - static_cast<std::ptrdiff_t>(k_sampleRate / hertz);
        float soft = 0;
        std::generate(round, m_line.end(), [&] { return soft += (noise.Next() - soft) * 0.35f; });
        // The line never loses a constant part, so it mustn't start with one.
        const float middle = std::accumulate(round, m_line.end(), 0.f) / (m_line.end() - round);
        std::for_each(round, m_line.end(), [&](float& sample) { sample -= middle; });
    }
    float Next(float hertz) {
        // Half a sample is taken off because the averaging below delays by that much. The cap
        // keeps the read within the line, so the pitch can't fall any further.
        const float delay = std::min(k_sampleRate / hertz - 0.5f, m_line.size() - 2.f);
        // Adding the size keeps the place from going negative. It mostly falls between two
        // samples, which are mixed by `share` so that the pitch isn't tied to whole samples.
        const float place = std::fmod(m_write + m_line.size() - delay, static_cast<float>(m_line.size()));
        const auto index = static_cast<std::size_t>(place);
        const float share = place - index;
        const float sample = m_line[index] * (1 - share) + m_line[(index + 1) % m_line.size()] * share;
        // The mean of two neighbours times 0.996: averaging dulls the string on each round, and
        // the factor makes it die away.
        m_line[m_write] = 0.498f * (sample + m_last);
        m_write = (m_write + 1) % m_line.size();
        m_last = sample;
        return sample * 2;
    }

  private:
    Samples m_line;
    std::size_t m_write = 0;
    float m_last = 0;
};

// Rounds off the jump of a saw or square wave; without it high notes whistle.
float JumpCorrection(float phase, float step) {
    // Only the samples within one step of the jump are changed, from nearly 1 before it to -1
    // after it. With a phase of 0.01 and a step of 0.04, t is 0.25 and the result -0.5625, which
    // turns a saw's -0.98 into about -0.42.
    if (phase < step) {
        const float t = phase / step;
        return t + t - t * t - 1;
    }
    if (phase > 1 - step) {
        const float t = (phase - 1) / step;
        return t * t + t + t + 1;
    }
    return 0;
}

class Oscillator {
  public:
    Oscillator(const Voice& voice, float hertz, Noise& noise) : m_voice(voice), m_noise(noise) {
        if (voice.wave == Wave::String) m_string.emplace(hertz, noise);
    }
    float Next(float hertz, float envelope) {
        const float step = hertz / k_sampleRate;
        // The phase is summed up rather than computed from the time, so a change of pitch doesn't
        // tear the wave.
        m_phase = std::fmod(m_phase + step, 1.f);
        switch (m_voice.wave) {
            case Wave::Sine:
                // The bend fades with the envelope, so the tone grows purer as it dies away.
                return std::sin(k_turn * m_phase + Bend(step) * envelope);
            case Wave::Triangle:
                return 4 * std::abs(m_phase - 0.5f) - 1;
            case Wave::Saw:
                return 2 * m_phase - 1 - JumpCorrection(m_phase, step);
            case Wave::Square:
                // A square jumps up at 0 and down at 0.5, so the second correction is shifted by
                // half a turn and subtracted.
                return (m_phase < 0.5f ? 1 : -1) + JumpCorrection(m_phase, step) -
                       JumpCorrection(std::fmod(m_phase + 0.5f, 1.f), step);
            case Wave::String:
                return m_string->Next(hertz);
            case Wave::Noise:
                return m_noise.Next();
        }
        return 0;
    }

  private:
    float Bend(float step) {
        if (m_voice.modulation.second == 0) return 0;
        m_bendPhase = std::fmod(m_bendPhase + step * m_voice.modulation.first, 1.f);
        return m_voice.modulation.second * std::sin(k_turn * m_bendPhase);
    }

    // Only referred to, as is the noise: both must outlive the oscillator.
    const Voice& m_voice;
    Noise& m_noise;
    std::optional<PluckedString> m_string;
    float m_phase = 0;
    float m_bendPhase = 0;
};

float Envelope(const Voice& voice, float time, float seconds) {
    float level =
        time < voice.attack
            ? time / voice.attack
            : voice.sustain + (1 - voice.sustain) * std::exp(-4.6f * (time - voice.attack) / voice.decay);
    // Scales whatever level the note has by then, so letting go early makes no jump. Halfway
    // through the release the factor is 0.25, and it reaches 0 where PlayNote stops.
    if (time > seconds) level *= std::pow(1 - (time - seconds) / voice.release, 2.f);
    return level;
}

float Hertz(float note) {
    // Note 69 is the A at 440 hertz, and 12 notes double the frequency.
    return 440 * std::exp2((note - 69) / 12);
}

}  // namespace

Noise::Noise(const std::string& seed) : m_state(2166136261u) {
    for (const unsigned char letter : seed) m_state = (m_state ^ letter) * 16777619u;
    // The shifts in Next turn 0 into 0 again, so the noise would stand still.
    if (m_state == 0) m_state = 1;
}

float Noise::Next() {
    m_state ^= m_state << 13;
    m_state ^= m_state >> 17;
    m_state ^= m_state << 5;
    // Maps the 32 bits of the state to -1 to 1; the middle value 2147483648 gives 0.
    return static_cast<float>(m_state) / 2147483648.f - 1;
}

Voice ReadVoice(Recipe& recipe, const Voice& basis) {
    static const std::map<std::string, Wave> waves = {{"sine", Wave::Sine},     {"triangle", Wave::Triangle},
                                                      {"saw", Wave::Saw},       {"square", Wave::Square},
                                                      {"string", Wave::String}, {"noise", Wave::Noise}};
    Voice voice = basis;
    if (recipe.Has("wave")) {
        const auto wave = waves.find(recipe.RequiredText("wave"));
        if (wave == waves.end()) recipe.Fail("doesn't know the wave \"" + recipe.RequiredText("wave") + "\"");
        voice.wave = wave->second;
    }
    voice.volume = recipe.Number("volume", basis.volume, 0, 4);
    voice.attack = recipe.Number("attack", basis.attack, 0.0005f, 20);
    // The lower bounds of decay, release and resonance lie above 0 because Envelope and
    // Filter::Tune divide by them.
    voice.decay = recipe.Number("decay", basis.decay, 0.001f, 20);
    voice.sustain = recipe.Number("sustain", basis.sustain, 0, 1);
    voice.release = recipe.Number("release", basis.release, 0.001f, 20);
    voice.slide = recipe.Number("slide", basis.slide, -60, 60);
    voice.detune = recipe.Number("detune", basis.detune, 0, 12);
    voice.vibrato = recipe.Range("vibrato", basis.vibrato);
    voice.tremolo = recipe.Range("tremolo", basis.tremolo);
    voice.modulation = recipe.Range("modulation", basis.modulation);
    voice.lowpass = recipe.Range("lowpass", basis.lowpass);
    voice.highpass = recipe.Range("highpass", basis.highpass);
    voice.resonance = recipe.Number("resonance", basis.resonance, 0.3f, 20);
    return voice;
}

// Takes a capital letter, an optional # or b, and one digit: "Bb3" is 11 - 1 + 12 * 4 = 58.
// Octaves beyond 9 are refused, as is any text after the digit.
std::optional<int> ParseNote(const std::string& text) {
    static const std::map<char, int> letters = {{'C', 0}, {'D', 2}, {'E', 4}, {'F', 5},
                                                {'G', 7}, {'A', 9}, {'B', 11}};
    if (text.size() < 2 || !letters.contains(text[0])) return {};
    int note = letters.at(text[0]);
    if (text[1] == '#') ++note;
    if (text[1] == 'b') --note;
    const std::string octave = text.substr(text[1] == '#' || text[1] == 'b' ? 2 : 1);
    if (octave.size() != 1 || octave[0] < '0' || octave[0] > '9') return {};
    return note + 12 * (octave[0] - '0' + 1);
}

void PlayNote(const Voice& voice, float note, float start, float seconds, float loudness, Noise& noise,
              Samples& out) {
    constexpr int k_retuneEvery = 32;  // the ear doesn't hear finer steps of pitch and cutoff
    const auto first = static_cast<std::size_t>(start * k_sampleRate);
    // The release comes on top of the held time. The buffer only ever grows, so notes may be added
    // in any order.
    const auto count = static_cast<std::size_t>((seconds + voice.release) * k_sampleRate);
    if (out.size() < first + count) out.resize(first + count);

    Oscillator one(voice, Hertz(note), noise);
    // Built even without detune. For a string this draws noise, so skipping it would change the
    // notes that follow.
    Oscillator other(voice, Hertz(note), noise);
    Filter lowpass, highpass;
    float hertz = 0;
    const float beside = std::exp2(voice.detune / 12);
    // The note moves the cutoffs of noise instead: 72 doubles them, 60 leaves them as they are.
    const float tint =
        voice.wave == Wave::Noise ? std::exp2((note - 60) / 12) : 1;  // noise has no other pitch
    for (std::size_t i = 0; i < count; ++i) {
        const float time = static_cast<float>(i) / k_sampleRate;
        // Stays at 1 once the note is let go, so slide and cutoffs rest at their end values during
        // the release.
        const float held = std::min(time / seconds, 1.f);
        if (i % k_retuneEvery == 0) {
            const float wobble = voice.vibrato.first * std::sin(k_turn * voice.vibrato.second * time);
            // The vibrato grows to its full depth over the first quarter of a second.
            hertz = Hertz(note + voice.slide * held + wobble * std::min(time * 4, 1.f));
            lowpass.Tune(Mix(voice.lowpass, held) * tint, voice.resonance);
            highpass.Tune(Mix(voice.highpass, held) * tint, voice.resonance);
        }
        const float envelope = Envelope(voice, time, seconds);
        float sample = one.Next(hertz, envelope);
        if (voice.detune > 0) sample = (sample + other.Next(hertz * beside, envelope)) / 2;
        // A filter whose two cutoffs are at their defaults is left out.
        if (voice.lowpass.first < 20000 || voice.lowpass.second < 20000) {
            lowpass.Push(sample);
            sample = lowpass.low;
        }
        if (voice.highpass.first > 0 || voice.highpass.second > 0) {
            highpass.Push(sample);
            sample = highpass.high;
        }
        // Swings between 1 and 1 minus the tremolo's share, beginning at 1.
        const float trembling =
            1 - voice.tremolo.first * (0.5f - 0.5f * std::cos(k_turn * voice.tremolo.second * time));
        out[first + i] += sample * envelope * trembling * voice.volume * loudness;
    }
}
