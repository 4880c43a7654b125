#include <nlohmann/json.hpp>

#include "engine/text/TextLayout.h"

namespace Quorlan::Engine {

void ReadField(TextStyle& style, const Json& json, FieldReader& reader) {
    if (!json.is_object()) throw FieldError("a text style is a map, not " + json.dump());
    for (const auto& [name, value] : json.items()) {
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
