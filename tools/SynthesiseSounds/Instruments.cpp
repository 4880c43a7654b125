/*
 * Reads the named voices once and hands out copies of them, changed by the recipe that asks.
 */
#include "Instruments.h"

Instruments::Instruments(const nlohmann::json& file, const std::string& fileName) {
    Recipe all(file, fileName);
    for (const std::string& name : all.FieldNames()) {
        Recipe recipe = all.Child(name);
        m_voices[name] = ReadVoice(recipe, {});
        recipe.Finish();
    }
}

Voice Instruments::Choose(Recipe& recipe) const {
    if (!recipe.Has("instrument")) return ReadVoice(recipe, {});
    const std::string name = recipe.RequiredText("instrument");
    const auto voice = m_voices.find(name);
    if (voice == m_voices.end()) recipe.Fail("doesn't know the instrument \"" + name + "\"");
    // The named voice serves as the default for whatever the recipe leaves out.
    return ReadVoice(recipe, voice->second);
}
