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
bool IsKatakana(char32_t code) {
    return code >= 0x30a0 && code < 0x3100;
}
bool IsKanji(char32_t code) {
    return code >= 0x4e00 && code < 0xa000;
}

/// A particle ends a word, and the next one may be written in hiragana, too: ドラゴンが|もらえる. Behind
/// kanji it can also be a verb's ending (上がる, 落とす), and some particles come in pairs (には, でも).
bool IsParticleBetween(char32_t first, char32_t particle, char32_t code) {
    const bool endsWord = IsKanji(first) || IsKatakana(first);
    if (!endsWord || !IsOneOf(particle, U"がのにはもとで")) return false;
    if (IsOneOf(code, U"はがもをのへ")) return false;
    if (particle == U'で') return !IsOneOf(code, U"すきしる");
    return !IsKanji(first) || !IsOneOf(particle, U"がと") || !IsOneOf(code, U"らりるれろっさしすせそ");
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
bool LineBreaks::BeginsJapaneseWord(char32_t first, char32_t before, char32_t code) {
    if (IsSpace(code) || OpensLine(code) || IsOneOf(before, U"、。，．！？：；）」』】〉》を")) return true;
    if (IsHiragana(code)) return IsParticleBetween(first, before, code);
    // 17か所 is counted.
    if (before == U'か' && code == U'所') return false;
    if (IsHiragana(before)) return before != U'お' && before != U'ご';
    return IsKanji(before) && IsKatakana(code);
}

}  // namespace Quorlan::Engine
