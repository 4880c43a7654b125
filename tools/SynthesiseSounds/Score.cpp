/*
 * Turns a score into a stereo loop. RenderScore builds a Performance, which reads the players, and
 * has it play the sections in the order of the form. Each player's notes are added to a mono
 * buffer of its own, while m_time marks where the next section starts. Mix comes last: it adds the
 * room for each side, pans, and folds the tails over the start. All notes draw on the same
 * m_noise, so the order of playing is part of the result.
 */
#include "Score.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "Room.h"

namespace {

struct Player {
    Voice voice;
    int lowest = 48;
    float pan = 0;
    float room = 0.3f;
    Samples sound;
};

struct Chord {
    // A pitch without its octave, 0 to 11, like the tones.
    int bass = 0;
    std::vector<int> tones;  // 0 to 11
};

using Bar = std::vector<std::string>;

std::vector<Bar> SplitBars(const std::string& text) {
    std::vector<Bar> bars;
    for (const std::string& bar : SplitText(text, '|')) bars.push_back(SplitText(bar, ' '));
    return bars;
}

// Splits the text into root, kind and an optional bass: "F#m7/C#" has the root 6, the tones 6, 9,
// 1 and 4, and the bass 1. Without a slash the root is the bass.
Chord ParseChord(const Recipe& place, const std::string& text) {
    static const std::map<std::string, std::vector<int>> kinds = {
        {"", {0, 4, 7}},          {"m", {0, 3, 7}},        {"7", {0, 4, 7, 10}},
        {"maj7", {0, 4, 7, 11}},  {"m7", {0, 3, 7, 10}},   {"6", {0, 4, 7, 9}},
        {"m6", {0, 3, 7, 9}},     {"sus2", {0, 2, 7}},     {"sus4", {0, 5, 7}},
        {"add9", {0, 2, 4, 7}},   {"madd9", {0, 2, 3, 7}}, {"maj9", {0, 2, 4, 7, 11}},
        {"m9", {0, 2, 3, 7, 10}}, {"7sus4", {0, 5, 7, 10}}};
    const auto slash = text.find('/');
    const std::string name = text.substr(0, slash);
    const std::size_t rootLength = name.size() > 1 && (name[1] == '#' || name[1] == 'b') ? 2 : 1;
    // ParseNote wants an octave, so one is added and later dropped by the remainder. Even "Cb0"
    // gives 11, so the remainder is never negative.
    const auto root = ParseNote(name.substr(0, rootLength) + "0");
    // An empty name would make substr start beyond the end; "?" is no known kind and leads to the
    // failure below.
    const auto kind = kinds.find(name.size() < rootLength ? "?" : name.substr(rootLength));
    const auto bass = slash == std::string::npos ? root : ParseNote(text.substr(slash + 1) + "0");
    if (!root || !bass || kind == kinds.end()) place.Fail("doesn't know the chord \"" + text + "\"");
    Chord chord{*bass % 12, {}};
    for (const int tone : kind->second) chord.tones.push_back((*root + tone) % 12);
    return chord;
}

// Finds the chord's notes from `lowest` upwards. For C major and a lowest note of 50 the steps 10,
// 2 and 5 are sorted to 2, 5 and 10, so 1, 2 and 3 give 52, 55 and 60, and 4 starts over an octave
// higher at 64. The bass for 0 is also placed within the octave above `lowest`.
int ChordNote(const Chord& chord, int lowest, int count) {
    if (count == 0) return lowest + (chord.bass - lowest % 12 + 12) % 12;
    std::vector<int> steps;
    for (const int tone : chord.tones) steps.push_back((tone - lowest % 12 + 12) % 12);
    std::sort(steps.begin(), steps.end());
    const int size = static_cast<int>(steps.size());
    return lowest + steps[(count - 1) % size] + 12 * ((count - 1) / size);
}

class Performance {
  public:
    Performance(Recipe& score, const Instruments& instruments, const std::string& seed)
        : m_beat(60 / score.Number("tempo", 80, 20, 300)),
          m_beats(score.Number("beats", 4, 1, 16)),
          m_noise(seed) {
        Recipe players = score.Child("players");
        for (const std::string& name : players.FieldNames()) {
            Recipe recipe = players.Child(name);
            Player player;
            player.voice = instruments.Choose(recipe);
            const std::string lowest = recipe.Text("lowest", "C3");
            if (!ParseNote(lowest)) recipe.Fail("\"" + lowest + "\" is no note");
            player.lowest = *ParseNote(lowest);
            player.pan = recipe.Number("pan", player.pan, -1, 1);
            player.room = recipe.Number("room", player.room, 0, 1);
            recipe.Finish();
            m_players[name] = std::move(player);
        }
    }

    void PlaySection(Recipe section) {
        const std::vector<Bar> chords = SplitBars(section.RequiredText("chords"));
        for (const std::string& name : section.FieldNames()) {
            // Every other field has to be the name of a player. A player without a field rests for
            // this section.
            if (name == "chords") continue;
            const auto player = m_players.find(name);
            if (player == m_players.end()) section.Fail("has no player \"" + name + "\"");
            const std::vector<Bar> line = SplitBars(section.RequiredText(name));
            // A line of 2 bars is played four times over 8 bars of chords; one of 3 bars is
            // refused. The check for an empty line must come first, as the remainder would divide
            // by zero.
            if (line.empty() || chords.size() % line.size() != 0) {
                section.Fail("the line of \"" + name + "\" has " + std::to_string(line.size()) +
                             " bars, which doesn't fit " + std::to_string(chords.size()) + " bars of chords");
            }
            for (std::size_t bar = 0; bar < chords.size(); ++bar) {
                PlayBar(section, player->second, chords[bar], line[bar % line.size()],
                        m_time + bar * m_beats * m_beat);
            }
        }
        // Moves on only after the last player, so that all lines of a section start together.
        m_time += chords.size() * m_beats * m_beat;
    }

    // To be called once, after the last section: each call would lengthen the players' buffers
    // again.
    StereoSound Mix() {
        StereoSound mix;
        const auto length = static_cast<std::size_t>(m_time * k_sampleRate);
        for (auto& [name, player] : m_players) {
            // Four seconds of silence give the last notes room to ring; FoldToLoop then lays them
            // over the start.
            player.sound.resize(std::max(player.sound.size(), length) + 4 * k_sampleRate);
            // Panning only weakens the far side: 0.5 gives 0.5 on the left and 1 on the right, and
            // 0 leaves both at 1. The small width on the right makes its delays differ from those
            // on the left.
            AddSide(player, 1 - std::max(player.pan, 0.f), 0, mix.left);
            AddSide(player, 1 + std::min(player.pan, 0.f), 0.0007f, mix.right);
        }
        FoldToLoop(mix.left, length);
        FoldToLoop(mix.right, length);
        return mix;
    }

  private:
    struct Event {
        std::string notes;
        // Counted in beats from the start of the bar; PlayBar turns it into seconds.
        float start;
        float beats;
    };

    // Needs two passes, because the shared length is known only when all given lengths are summed.
    // In a bar of 4 beats "E5:2 G5 -" leaves 2 beats for two words, so the events start at 0, 2
    // and 3.
    std::vector<Event> TimeBar(const Recipe& place, const Bar& bar) const {
        float given = 0;
        std::size_t sharing = 0;
        for (const std::string& word : bar) {
            const float beats = GivenBeats(place, word);
            given += beats;
            // A length of 0 stands for none given, so a written ":0" takes a share too.
            sharing += beats == 0;
        }
        const float left = m_beats - given;
        // The tolerance allows for lengths such as 0.333 that don't add up exactly. Where words
        // share, something must be left for them.
        const bool fits = sharing > 0 ? left > 0.001f : std::abs(left) < 0.001f;
        if (!fits) place.Fail("the beats of the bar \"" + Joined(bar) + "\" don't add up");
        std::vector<Event> events;
        float start = 0;
        for (const std::string& word : bar) {
            float beats = GivenBeats(place, word);
            if (beats == 0) beats = left / sharing;
            const std::string notes = word.substr(0, word.find(':'));
            // A "~" at the start of a bar has no event to lengthen and stays one itself, which
            // NoteFor then refuses as no note. So nothing can be held across the bar line.
            if (notes == "~" && !events.empty()) {
                events.back().beats += beats;
            } else {
                events.push_back({notes, start, beats});
            }
            start += beats;
        }
        return events;
    }

    static float GivenBeats(const Recipe& place, const std::string& word) {
        const auto colon = word.find(':');
        if (colon == std::string::npos) return 0;
        try {
            return std::stof(word.substr(colon + 1));
        } catch (const std::exception&) {
            place.Fail("\"" + word + "\" has no length that can be read");
        }
    }

    static std::string Joined(const Bar& bar) {
        std::string text;
        for (const std::string& word : bar) text += (text.empty() ? "" : " ") + word;
        return text;
    }

    void PlayBar(const Recipe& place, Player& player, const Bar& chords, const Bar& bar, float time) {
        for (const Event& event : TimeBar(place, bar)) {
            if (event.notes == "-") continue;
            // The chords of a bar share it evenly: with two chords in 4 beats, an event at beat 3
            // gives 1.5 and takes the second. A note keeps the chord it started with.
            const auto chordIndex = static_cast<std::size_t>(event.start / m_beats * chords.size());
            const Chord chord = ParseChord(place, chords.at(chordIndex));
            // Hands are never quite even, and the first beat weighs a little more.
            const float loudness = (event.start == 0 ? 1.f : 0.88f) * (1 + 0.08f * m_noise.Next());
            // The noise is lifted to 0 to 2, so a note comes up to 12 milliseconds late but never
            // early. A start below zero couldn't be turned into a sample index by PlayNote.
            float start = time + event.start * m_beat + 0.006f * (1 + m_noise.Next());
            for (const std::string& word : SplitText(event.notes, '+')) {
                const float note = NoteFor(place, player, chord, word);
                PlayNote(player.voice, note, start, event.beats * m_beat, loudness, m_noise, player.sound);
                // The notes of one event follow each other like a quick strum, in the order
                // written.
                start += 0.012f;
            }
        }
    }

    static int NoteFor(const Recipe& place, const Player& player, const Chord& chord,
                       const std::string& word) {
        // One or two digits count notes of the chord; anything else must be a note name, which
        // ignores the chord and the player's lowest note.
        if (word.find_first_not_of("0123456789") == std::string::npos && word.size() < 3) {
            return ChordNote(chord, player.lowest, std::stoi(word));
        }
        const auto note = ParseNote(word);
        if (!note) place.Fail("\"" + word + "\" is no note");
        return *note;
    }

    static void AddSide(const Player& player, float share, float width, Samples& side) {
        // A copy, since AddRoom works in place and the other side needs the dry sound as well.
        Samples sound = player.sound;
        AddRoom(sound, player.room, width);
        if (side.size() < sound.size()) side.resize(sound.size());
        for (std::size_t i = 0; i < sound.size(); ++i) side[i] += sound[i] * share;
    }

    float m_beat;   // seconds
    float m_beats;  // in a bar
    float m_time = 0;
    Noise m_noise;
    std::map<std::string, Player> m_players;
};

}  // namespace

StereoSound RenderScore(Recipe& recipe, const Instruments& instruments, const std::string& seed) {
    Performance performance(recipe, instruments, seed);
    const float loudness = recipe.Number("loudness", 0.12f, 0.01f, 0.5f);
    Recipe sections = recipe.Child("sections");
    for (const std::string& name : SplitText(recipe.RequiredText("form"), ' ')) {
        performance.PlaySection(sections.Child(name));
    }
    recipe.Finish();
    sections.Finish();
    StereoSound mix = performance.Mix();
    // The smaller gain serves both sides, which keeps the balance between them and holds both
    // below full scale.
    const float gain = std::min(GainFor(mix.left, loudness), GainFor(mix.right, loudness));
    for (float& sample : mix.left) sample *= gain;
    for (float& sample : mix.right) sample *= gain;
    return mix;
}
