#include "engine/text/TextLayout.h"

#include <algorithm>

#include "engine/core/Utf8.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Font.h"
#include "engine/text/LineBreaks.h"
#include "engine/text/TextMarkup.h"

namespace Quorlan::Engine {

namespace {

/// Distance fields hold half their range on the letter's edge.
constexpr float k_edge = 128;

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextStyle& style)
    : m_style(style), m_font(&Font::Find(style.font)) {
    Read(text);
    if (Arrange(style.size) || style.overflow != TextOverflow::Shrink) return;
    ShrinkToBox();
}

void TextLayout::Read(std::string_view text) {
    TextMarkup markup(m_style.color);
    const std::size_t length = text.size();
    while (!text.empty()) {
        if (m_style.markup && markup.TryRead(text)) continue;
        Letter letter;
        letter.byte = length - text.size();
        letter.code = Utf8::Next(text);
        letter.color = markup.CurrentColor();
        letter.struck = markup.IsStruck();
        if (letter.code == '\r') continue;
        m_isJapanese = m_isJapanese || LineBreaks::IsKana(letter.code);
        if (letter.code != '\n') letter.advance = m_font->Advance(letter.code);
        if (!m_letters.empty() && letter.code != '\n')
            m_letters.back().advance += m_font->Kerning(m_letters.back().code, letter.code);
        m_letters.push_back(letter);
    }
    // The end has a place too, for the caret.
    Letter end;
    end.byte = length;
    m_letters.push_back(end);
}

bool TextLayout::Arrange(float letterSize) {
    return (m_isJapanese && Arrange(letterSize, true)) || Arrange(letterSize, false);
}

bool TextLayout::Arrange(float letterSize, bool keepsJapaneseWords) {
    m_letterSize = letterSize;
    m_keepsJapaneseWords = keepsJapaneseWords;
    const bool breaks = m_style.overflow != TextOverflow::Flow && m_style.box.x > 0;
    const bool wordsAreWhole = BreakLines(breaks ? m_style.box.x / letterSize : 1e9f);
    m_size = {};
    for (const Line& line : m_lines) m_size.x = std::max(m_size.x, line.width * letterSize);
    const float lineHeight = m_font->LineHeight() * letterSize;
    m_size.y = lineHeight * (1 + float(m_lines.size() - 1) * m_style.lineSpacing);
    constexpr float k_tolerance = 1.001f;
    return wordsAreWhole && (m_style.box.x <= 0 || m_size.x <= m_style.box.x * k_tolerance) &&
           (m_style.box.y <= 0 || m_size.y <= m_style.box.y * k_tolerance);
}

/// The largest size that fits, found by halving.
void TextLayout::ShrinkToBox() {
    constexpr int k_steps = 8;
    float fits = 0;
    float tooLarge = m_style.size;
    for (int i = 0; i < k_steps; ++i) {
        const float middle = (fits + tooLarge) / 2;
        (Arrange(middle) ? fits : tooLarge) = middle;
    }
    Arrange(fits > 0 ? fits : tooLarge);
}

/// Each paragraph gets the narrowest column that takes no more lines than the box: they become about equally
/// long, and none ends the text with a single word.
bool TextLayout::BreakLines(float width) {
    struct Column {
        std::vector<Line> lines;
        bool cutsWord = false;
    };
    const auto fill = [this](std::size_t first, float columnWidth) {
        Column column;
        while (true) {
            const std::size_t end = EndOfLine(first, columnWidth, column.cutsWord);
            column.lines.push_back({first, end});
            if (end + 1 >= m_letters.size() || m_letters[end].code == '\n') return column;
            first = LineBreaks::IsSpace(m_letters[end].code) ? end + 1 : end;
        }
    };
    m_lines.clear();
    bool cutsWord = false;
    for (std::size_t first = 0; first < m_letters.size(); first = m_lines.back().end + 1) {
        Column column = fill(first, width);
        float tooNarrow = width / 2;
        float narrow = width;
        constexpr int k_steps = 7;
        for (int i = 0; i < k_steps && column.lines.size() > 1 && !column.cutsWord; ++i) {
            const float middle = (tooNarrow + narrow) / 2;
            Column tried = fill(first, middle);
            const bool fits = !tried.cutsWord && tried.lines.size() == column.lines.size();
            if (fits) column = std::move(tried);
            (fits ? narrow : tooNarrow) = middle;
        }
        for (const Line& line : column.lines) AddLine(line.first, line.end);
        cutsWord = cutsWord || column.cutsWord;
    }
    return !cutsWord;
}

/// The index behind the last letter of the line: a space or line feed that is swallowed, or the next line's
/// first letter.
std::size_t TextLayout::EndOfLine(std::size_t first, float width, bool& cutsWord) const {
    const std::size_t last = m_letters.size() - 1;
    std::size_t breakAt = first;
    // A line isn't left half empty for the sake of a whole word.
    constexpr float k_leastForWords = 0.6f;
    const float leastFilled = m_keepsJapaneseWords ? 0 : k_leastForWords * width;
    std::size_t betweenWords = first;
    float x = 0;
    for (std::size_t i = first; i < last; ++i) {
        const char32_t code = m_letters[i].code;
        if (code == '\n') return i;
        if (i > first && LineBreaks::IsAllowed(m_letters[i - 1].code, code)) {
            breakAt = i;
            const char32_t second = i > first + 1 ? m_letters[i - 2].code : 0;
            if (m_isJapanese && x >= leastFilled &&
                LineBreaks::BeginsJapaneseWord(second, m_letters[i - 1].code, code))
                betweenWords = i;
        }
        x += m_letters[i].advance;
        if (x <= width || LineBreaks::IsSpace(code)) continue;
        if (betweenWords > first) return betweenWords;
        if (breakAt > first && !m_keepsJapaneseWords) return breakAt;
        cutsWord = true;
        return std::max(i, first + 1);
    }
    return last;
}

void TextLayout::AddLine(std::size_t first, std::size_t end) {
    float x = 0;
    for (std::size_t i = first; i < end; ++i) {
        m_letters[i].x = x;
        x += m_letters[i].advance;
    }
    m_letters[end].x = x;
    m_lines.push_back({first, end, x});
}

std::string TextLayout::ShownText() const {
    std::u32string text;
    for (const Line& line : m_lines) {
        if (line.first != 0) text += '\n';
        for (std::size_t i = line.first; i < line.end; ++i) text += m_letters[i].code;
    }
    return Utf8::Encode(text);
}

/// The top left of a line, from the top left of the text.
Vec2 TextLayout::LineStart(const Line& line) const {
    const float free = m_size.x - line.width * m_letterSize;
    const float part = m_style.align == TextAlign::Left ? 0 : m_style.align == TextAlign::Center ? 0.5f : 1;
    const float row = float(&line - m_lines.data());
    return {free * part, -row * m_font->LineHeight() * m_letterSize * m_style.lineSpacing};
}

Vec2 TextLayout::CaretAt(std::size_t byte) const {
    if (m_lines.empty()) return {};
    const auto letter = std::ranges::lower_bound(m_letters, byte, {}, &Letter::byte);
    const std::size_t index = std::size_t(std::min(letter, m_letters.end() - 1) - m_letters.begin());
    const auto after = std::ranges::upper_bound(m_lines, index, {}, &Line::first);
    const Line& line = *(after - 1);
    return LineStart(line) + Vec2{m_letters[index].x, -m_font->LineHeight() / 2} * m_letterSize;
}

void TextLayout::AddTo(Mesh& mesh, Vec2 point, Vec2 pivot) const {
    if (m_lines.empty()) return;
    const Vec2 topLeft{point.x - pivot.x * m_size.x, point.y + (1 - pivot.y) * m_size.y};
    const float width = m_style.effectWidth;
    if (m_style.effect == TextEffect::Outline)
        AddLetters(mesh, topLeft, {{}, width, 0, &m_style.effectColor});
    if (m_style.effect == TextEffect::Shadow)
        AddLetters(mesh, topLeft, {{width / 2, -width}, 0, width / 2, &m_style.effectColor});
    AddLetters(mesh, topLeft, {});
    AddStrikes(mesh, topLeft);
}

void TextLayout::AddLetters(Mesh& mesh, Vec2 topLeft, const Pass& pass) const {
    constexpr float k_unitsPerSize = k_edge / Font::k_reach;
    const std::uint8_t edge = std::uint8_t(std::clamp(k_edge - pass.grow * k_unitsPerSize, 16.0f, k_edge));
    const std::uint8_t softness = std::uint8_t(std::min(pass.blur * k_unitsPerSize, k_edge));
    for (const Line& line : m_lines) {
        const Vec2 start = topLeft + LineStart(line) - Vec2{0, m_font->Ascent() * m_letterSize};
        for (std::size_t i = line.first; i < line.end; ++i) {
            const Letter& letter = m_letters[i];
            const Font::Picture* picture = m_font->PictureOf(letter.code);
            if (!picture) continue;
            const Rect& area = picture->area;
            const Vec2 place = start + (Vec2{letter.x + area.x, area.y} + pass.offset) * m_letterSize;
            const Color color =
                pass.color ? pass.color->WithAlpha(pass.color->a * letter.color.a) : letter.color;
            mesh.AddLetter(picture->texture,
                           {place.x, place.y, area.width * m_letterSize, area.height * m_letterSize},
                           picture->uv, color, edge, softness);
        }
    }
}

/// One bar for each run of struck letters of one colour.
void TextLayout::AddStrikes(Mesh& mesh, Vec2 topLeft) const {
    constexpr float k_height = 0.3f;
    constexpr float k_thickness = 0.07f;
    for (const Line& line : m_lines) {
        const Vec2 start = topLeft + LineStart(line) - Vec2{0, m_font->Ascent() * m_letterSize};
        for (std::size_t i = line.first; i < line.end;) {
            const Letter& first = m_letters[i];
            float end = first.x;
            for (; i < line.end && m_letters[i].struck && m_letters[i].color == first.color; ++i)
                end = m_letters[i].x + m_letters[i].advance;
            if (end == first.x) {
                ++i;
                continue;
            }
            const Rect bar{start.x + first.x * m_letterSize, start.y + k_height * m_letterSize,
                           (end - first.x) * m_letterSize, k_thickness * m_letterSize};
            mesh.AddQuad(Sprite::White()->texture, bar, {0.25f, 0.25f, 0.5f, 0.5f}, first.color);
        }
    }
}

}  // namespace Quorlan::Engine
