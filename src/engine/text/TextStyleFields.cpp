/*
 * Reads a text style from JSON, either as the bare name of a known style or as a map of fields. A
 * map may build on a named style through "like", and what it leaves out keeps the value the style
 * already had. Wrong types, unknown names and unknown fields throw FieldError.
 */
#include <nlohmann/json.hpp>

#include "engine/text/TextStyles.h"

namespace Quorlan::Engine {

namespace {

/// The named style takes the place of all fields; those beside its name come over it.
void StartFrom(TextStyle& style, const Json& name, FieldReader& reader) {
    std::string text;
    ReadField(text, name, reader);
    const TextStyle* found = TextStyles::Find(text);
    if (!found) throw FieldError("there is no text style \"" + text + "\"");
    style = *found;
}

}  // namespace

void ReadField(TextStyle& style, const Json& json, FieldReader& reader) {
    if (json.is_string()) return StartFrom(style, json, reader);
    if (!json.is_object()) throw FieldError("a text style is a map, not " + json.dump());
    // Read ahead of the loop because it overwrites the whole style. So {"size": 50, "like":
    // "Title"} ends with size 50, wherever "like" stands in the map.
    if (const Json* like = MapItem(json, "like")) StartFrom(style, *like, reader);
    for (const auto& [name, value] : json.items()) {
        // Already applied above; without this skip it would be refused as an unknown field.
        if (name == "like") continue;
        if (name == "font")
            ReadField(style.font, value, reader);
        else if (name == "size")
            ReadField(style.size, value, reader);
        else if (name == "color")
            ReadField(style.color, value, reader);
        else if (name == "align")
            ReadField(style.align, value, reader);
        else if (name == "effect")
            ReadField(style.effect, value, reader);
        else if (name == "effectColor")
            ReadField(style.effectColor, value, reader);
        else if (name == "effectWidth")
            ReadField(style.effectWidth, value, reader);
        else if (name == "lineSpacing")
            ReadField(style.lineSpacing, value, reader);
        else if (name == "overflow")
            ReadField(style.overflow, value, reader);
        else if (name == "box")
            ReadField(style.box, value, reader);
        else if (name == "markup")
            ReadField(style.markup, value, reader);
        else
            throw FieldError("a text style has no \"" + name + "\"");
    }
}

}  // namespace Quorlan::Engine
