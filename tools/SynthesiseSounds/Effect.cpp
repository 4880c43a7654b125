/*
 * Reads the recipe of a short sound and renders it to samples. ReadEffect checks the fields and
 * fills an Effect, ReadSeries gives the transpositions for a family of clips, and RenderEffect
 * plays the layers over each other and then adds echo, room, loop and loudness in that order.
 */
#include "Effect.h"

#include "Room.h"

namespace {

std::vector<std::vector<int>> ReadBeats(Recipe& recipe) {
    std::vector<std::vector<int>> beats;
    for (const std::string& beat : SplitText(recipe.Text("notes", "C4"), ' ')) {
        beats.emplace_back();
        // A rest stays in the list as an empty beat, so that time moves on: "C4+E4 - G4" makes
        // three beats of two, no and one notes.
        if (beat == "-") continue;
        for (const std::string& name : SplitText(beat, '+')) {
            const auto note = ParseNote(name);
            if (!note) recipe.Fail("\"" + name + "\" is no note");
            beats.back().push_back(*note);
        }
    }
    return beats;
}

}  // namespace

Effect ReadEffect(Recipe& recipe, const Instruments& instruments) {
    Effect effect;
    effect.loudness = recipe.Number("loudness", effect.loudness, 0.001f, 0.7f);
    effect.room = recipe.Number("room", effect.room, 0, 1);
    effect.echo = recipe.Range("echo", effect.echo);
    effect.loop = recipe.Number("loop", effect.loop, 0.1f, 30);
    for (Recipe& part : recipe.List("layers")) {
        Effect::Layer layer;
        layer.voice = instruments.Choose(part);
        layer.beats = ReadBeats(part);
        layer.start = part.Number("start", layer.start, 0, 10);
        layer.step = part.Number("step", layer.step, 0.001f, 10);
        layer.length = part.Number("length", layer.length, 0.001f, 30);
        // Only now have the voice and the layer both read their fields; any earlier, Finish would
        // complain about good ones.
        part.Finish();
        effect.layers.push_back(std::move(layer));
    }
    recipe.Finish();
    return effect;
}

std::vector<float> ReadSeries(Recipe& recipe) {
    std::vector<float> steps;
    for (const std::string& step : SplitText(recipe.Text("series", ""), ' ')) {
        try {
            steps.push_back(std::stof(step));
        } catch (const std::exception&) {
            recipe.Fail("\"series\" should list semitones, not \"" + step + "\"");
        }
    }
    return steps;
}

Samples RenderEffect(const Effect& effect, float transpose, const std::string& seed) {
    Noise noise(seed);
    Samples sound;
    for (const Effect::Layer& layer : effect.layers) {
        float time = layer.start;
        for (const auto& notes : layer.beats) {
            for (const int note : notes) {
                PlayNote(layer.voice, note + transpose, time, layer.length, 1, noise, sound);
            }
            // The step doesn't depend on the length, so notes longer than it overlap.
            time += layer.step;
        }
    }
    if (effect.echo.second > 0) {
        // Makes room for the echoes to die away: a first value of 0.2 adds 0.6 seconds.
        sound.resize(sound.size() + static_cast<std::size_t>(3 * effect.echo.first * k_sampleRate));
        AddEcho(sound, effect.echo.first, effect.echo.second);
    }
    if (effect.room > 0) {
        sound.resize(sound.size() + 2 * k_sampleRate);
        AddRoom(sound, effect.room, 0);
    }
    // Follows echo and room, so that their tails are folded in as well.
    if (effect.loop > 0) FoldToLoop(sound, static_cast<std::size_t>(effect.loop * k_sampleRate));
    // Measured last, because each step before it changes how loud the sound is.
    const float gain = GainFor(sound, effect.loudness);
    for (float& sample : sound) sample *= gain;
    // A loop must keep its exact length.
    if (effect.loop == 0) TrimEnd(sound);
    return sound;
}
