#include "engine/text/LineBreaks.h"

#include <string_view>

namespace Quorlan::Engine {

namespace {

bool IsOneOf(char32_t code, std::u32string_view marks) {
    return marks.find(code) != std::u32string_view::npos;
}

/// Scripts written without spaces; their lines may break at every letter.
bool IsUnspaced(char32_t code) {
    return (code >= 0x2e80 && code < 0xa000) || (code >= 0xf900 && code < 0xfb00) ||
           (code >= 0xff00 && code < 0xffe0);
}

/// Marks that never begin a line.
bool ClosesLine(char32_t code) {
    return IsOneOf(code, U",.!?:;)]}%、。，．！？：；）」』】〉》・ーぁぃぅぇぉっゃゅょァィゥェォッャュョ");
}

/// Marks that never end one.
bool OpensLine(char32_t code) {
    return IsOneOf(code, U"([{（「『【〈《");
}

bool IsHiragana(char32_t code) {
    return code >= 0x3040 && code < 0x30a0;
}

}  // namespace

bool LineBreaks::IsSpace(char32_t code) {
    return code == ' ' || code == '\t' || code == 0x3000;
}

bool LineBreaks::IsAllowed(char32_t before, char32_t code) {
    if (IsSpace(code)) return true;
    if (ClosesLine(code) || OpensLine(before)) return false;
    if (before == '-' && code > '9') return true;
    return IsUnspaced(code) || IsUnspaced(before);
}

bool LineBreaks::IsKana(char32_t code) {
    return code >= 0x3040 && code < 0x3100;
}

/// They end in hiragana, and the next one mostly begins with another kind of letter. Only the polite お and
/// ご belong to what follows.
bool LineBreaks::BeginsJapaneseWord(char32_t before, char32_t code) {
    if (IsSpace(code) || OpensLine(code) || IsOneOf(before, U"、。，．！？：；）」』】〉》を")) return true;
    return IsHiragana(before) && !IsHiragana(code) && before != U'お' && before != U'ご';
}

}  // namespace Quorlan::Engine
