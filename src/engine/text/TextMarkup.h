#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Vectors.h"

namespace Quorlan::Engine {

/// Follows the tags of a text: `[RRGGBB]` until `[-]`, `[s]` until `[/s]`. Anything else in brackets is text.
class TextMarkup {
  public:
    explicit TextMarkup(Color color) : m_colors{color} {}

    /// Takes a tag off the front; false when there is none.
    bool TryRead(std::string_view& text);
    Color CurrentColor() const { return m_colors.back(); }
    bool IsStruck() const { return m_isStruck; }

  private:
    bool TryReadColor(std::string_view tag);

    std::vector<Color> m_colors;
    bool m_isStruck = false;
};

}  // namespace Quorlan::Engine
