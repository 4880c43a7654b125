#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/FieldReader.h"

namespace Quorlan::Engine {

class Mesh;
class Font;

enum class TextAlign { Left, Center, Right };
inline const char* const (&EnumNames(TextAlign))[3] {
    static constexpr const char* k_names[] = {"Left", "Center", "Right"};
    return k_names;
}
enum class TextEffect { None, Shadow, Outline };
inline const char* const (&EnumNames(TextEffect))[3] {
    static constexpr const char* k_names[] = {"None", "Shadow", "Outline"};
    return k_names;
}
/// What happens to text wider or higher than its box.
enum class TextOverflow {
    Flow,    // it goes on beyond the edges
    Wrap,    // lines break at the width
    Shrink,  // lines break, and all becomes smaller until it fits
};
inline const char* const (&EnumNames(TextOverflow))[3] {
    static constexpr const char* k_names[] = {"Flow", "Wrap", "Shrink"};
    return k_names;
}

struct TextStyle {
    /// A name from fonts.json.
    std::string font = "Text";
    /// Height of the letters' box, in the units of whoever draws them.
    float size = 24;
    Color color;
    TextAlign align = TextAlign::Center;
    TextEffect effect = TextEffect::None;
    Color effectColor{0, 0, 0, 1};
    /// Width of the outline or length of the shadow, as a part of the size; 0.12 is the widest.
    float effectWidth = 0.08f;
    /// From line to line, as a part of the font's own.
    float lineSpacing = 1;
    TextOverflow overflow = TextOverflow::Flow;
    /// The box; 0 is without limit.
    Vec2 box;
    /// `[RRGGBB]..[-]` colours and `[s]..[/s]` strikes through. Off for what players typed.
    bool markup = true;
};

/// The name of a style (see TextStyles), or a map of the fields above; what isn't named stays.
void ReadField(TextStyle& style, const Json& json, FieldReader& reader);

/// Text broken into lines and measured; no window needed.
class TextLayout {
  public:
    TextLayout() = default;
    TextLayout(std::string_view text, const TextStyle& style);

    /// Of all lines together.
    Vec2 Size() const { return m_size; }
    std::size_t LineCount() const { return m_lines.size(); }
    /// The size after shrinking.
    float LetterSize() const { return m_letterSize; }
    /// What is read on the screen: without markup, with a line feed wherever a line ends.
    std::string ShownText() const;

    /// Where the caret stands before this byte of the text: the middle of its line, from the top left of the
    /// text's rectangle, y upward.
    Vec2 CaretAt(std::size_t byte) const;

    /// Adds the letters so that the pivot of the text's rectangle ((0, 0) bottom left, (1, 1) top right) lies
    /// on the point.
    void AddTo(Mesh& mesh, Vec2 point, Vec2 pivot) const;

  private:
    struct Letter {
        char32_t code = 0;
        std::size_t byte = 0;
        Color color;
        bool struck = false;
        /// From its line's start, and on to the next letter; parts of the letter size.
        float x = 0;
        float advance = 0;
    };
    struct Line {
        std::size_t first = 0;
        std::size_t end = 0;
        float width = 0;
    };
    /// How letters are drawn in one pass: the colour is each letter's own without one given.
    struct Pass {
        Vec2 offset;
        float grow = 0;
        float blur = 0;
        const Color* color = nullptr;
    };

    void Read(std::string_view text);
    /// False when a word was too long for its line and had to be cut.
    bool BreakLines(float width);
    std::size_t EndOfLine(std::size_t first, float width, bool& cutsWord) const;
    void AddLine(std::size_t first, std::size_t end);
    /// Breaks the lines for this letter size; true when all fits the box.
    bool Arrange(float letterSize);
    bool Arrange(float letterSize, bool keepsJapaneseWords);
    void ShrinkToBox();
    Vec2 LineStart(const Line& line) const;
    void AddLetters(Mesh& mesh, Vec2 topLeft, const Pass& pass) const;
    void AddStrikes(Mesh& mesh, Vec2 topLeft) const;

    TextStyle m_style;
    const Font* m_font = nullptr;
    bool m_isJapanese = false;
    bool m_keepsJapaneseWords = false;
    std::vector<Letter> m_letters;
    std::vector<Line> m_lines;
    Vec2 m_size;
    float m_letterSize = 0;
};

}  // namespace Quorlan::Engine
