#include "engine/text/TextLayout.h"

#include <algorithm>

#include "engine/core/Utf8.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Font.h"
#include "engine/text/TextMarkup.h"

namespace Quorlan::Engine {

namespace {

/// Distance fields hold half their range on the letter's edge.
constexpr float k_edge = 128;

bool IsSpace(char32_t code) {
    return code == ' ' || code == '\t' || code == 0x3000;
}

/// Scripts written without spaces; their lines may break at every letter.
bool IsUnspaced(char32_t code) {
    return (code >= 0x2e80 && code < 0xa000) || (code >= 0xf900 && code < 0xfb00) ||
           (code >= 0xff00 && code < 0xffe0);
}

/// Marks that never begin a line.
bool ClosesLine(char32_t code) {
    constexpr std::u32string_view k_marks =
        U",.!?:;)]}%、。，．！？：；）」』】〉》・ーぁぃぅぇぉっゃゅょァィゥェォッャュョ";
    return k_marks.find(code) != std::u32string_view::npos;
}

/// Marks that never end one.
bool OpensLine(char32_t code) {
    constexpr std::u32string_view k_marks = U"([{（「『【〈《";
    return k_marks.find(code) != std::u32string_view::npos;
}

bool IsHiragana(char32_t code) {
    return code >= 0x3040 && code < 0x30a0;
}
bool IsKana(char32_t code) {
    return code >= 0x3040 && code < 0x3100;
}

/// Japanese words end in hiragana, and the next one mostly begins with another kind of letter. Only the polite
/// お and ご belong to what follows.
bool BeginsJapaneseWord(char32_t before, char32_t code) {
    constexpr std::u32string_view k_ends = U"、。，．！？：；）」』】〉》を";
    if (k_ends.find(before) != std::u32string_view::npos || OpensLine(code)) return true;
    return IsHiragana(before) && !IsHiragana(code) && before != U'お' && before != U'ご';
}

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextStyle& style)
    : m_style(style), m_font(&Font::Find(style.font)) {
    Read(text);
    FitToBox();
}

void TextLayout::FitToBox() {
    if (Arrange(m_style.size) || m_style.overflow != TextOverflow::Shrink) return;
    ShrinkToBox();
    constexpr float k_smallerForWholeWords = 0.85f;
    if (!m_keepsJapaneseWords || m_letterSize >= k_smallerForWholeWords * m_style.size) return;
    m_keepsJapaneseWords = false;
    if (!Arrange(m_style.size)) ShrinkToBox();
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
        if (IsKana(letter.code)) m_keepsJapaneseWords = true;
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
    m_letterSize = letterSize;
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

bool TextLayout::BreakLines(float width) {
    m_lines.clear();
    bool cutsWord = false;
    std::size_t first = 0;
    for (std::size_t end = 0; end < m_letters.size(); ++end) {
        if (m_letters[end].code != '\n' && end + 1 < m_letters.size()) continue;
        AddParagraph(first, end, EvenWidth(first, end, width), cutsWord);
        first = end + 1;
    }
    return !cutsWord;
}

void TextLayout::AddParagraph(std::size_t first, std::size_t last, float width, bool& cutsWord) {
    while (true) {
        const std::size_t end = EndOfLine(first, last, width, cutsWord);
        AddLine(first, end);
        if (end >= last) return;
        first = NextLine(end);
    }
}

/// The narrowest column in which a paragraph needs no more lines than in this one. Its lines become about
/// equally long, and none ends the text with a single word.
float TextLayout::EvenWidth(std::size_t first, std::size_t last, float width) const {
    const std::size_t lines = CountLines(first, last, width);
    if (lines < 2) return width;
    constexpr int k_steps = 7;
    float tooNarrow = width / 2;
    for (int i = 0; i < k_steps; ++i) {
        const float middle = (tooNarrow + width) / 2;
        (CountLines(first, last, middle) == lines ? width : tooNarrow) = middle;
    }
    return width;
}

/// 0 when a word would be cut.
std::size_t TextLayout::CountLines(std::size_t first, std::size_t last, float width) const {
    bool cutsWord = false;
    std::size_t lines = 0;
    while (!cutsWord) {
        const std::size_t end = EndOfLine(first, last, width, cutsWord);
        ++lines;
        if (end >= last) break;
        first = NextLine(end);
    }
    return cutsWord ? 0 : lines;
}

std::size_t TextLayout::NextLine(std::size_t end) const {
    return IsSpace(m_letters[end].code) ? end + 1 : end;
}

bool TextLayout::MayBreakBefore(std::size_t letter) const {
    const char32_t code = m_letters[letter].code;
    if (IsSpace(code)) return true;
    if (letter == 0 || ClosesLine(code)) return false;
    const char32_t before = m_letters[letter - 1].code;
    if (OpensLine(before) || (!IsUnspaced(code) && !IsUnspaced(before))) return false;
    return !m_keepsJapaneseWords || BeginsJapaneseWord(before, code);
}

/// The index behind the last letter of the line: a space that is swallowed, or the next line's first letter.
std::size_t TextLayout::EndOfLine(std::size_t first, std::size_t last, float width, bool& cutsWord) const {
    std::size_t breakAt = first;
    float x = 0;
    for (std::size_t i = first; i < last; ++i) {
        if (MayBreakBefore(i)) breakAt = i;
        x += m_letters[i].advance;
        if (x <= width || IsSpace(m_letters[i].code)) continue;
        if (breakAt > first) return breakAt;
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
