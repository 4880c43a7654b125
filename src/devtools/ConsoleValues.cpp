/*
 * Turns words of a console line into values and values back into text. Split and Words cut text
 * apart; the Read overloads each fill one type and tell by a Reading how it went; the Text
 * overloads write the same types. Types made of several numbers share ReadParts and PartsText, so
 * a new one only has to list its members in order.
 */
#include "devtools/ConsoleValues.h"

#include <initializer_list>
#include <optional>

#include "foundation/Numbers.h"
#include "framework/StringUtils.h"

namespace Quorlan::Velmora::ConsoleValues {

namespace {

Reading ReadFloat(std::string_view word, float& value) {
    const std::optional<float> number = Numbers::ParseFloat(word);
    // A word that is no number leaves the value as it was.
    value = number.value_or(value);
    return number ? Reading::Done : Reading::Failed;
}

Reading ReadParts(std::string_view word, std::initializer_list<float*> values) {
    const std::vector<std::string> parts = Split(word, ',');
    // The number of parts is checked before anything is written: "1,2,3" for a Vec2 has three
    // parts for two members, so it is skipped and the point stays unchanged.
    if (parts.size() != values.size()) return Reading::Skipped;
    auto part = parts.begin();
    for (float* value : values) {
        // Parts are written as they are read, so when a later one fails, those before it have
        // already been changed.
        if (ReadFloat(*part++, *value) != Reading::Done) return Reading::Failed;
    }
    return Reading::Done;
}

std::string PartsText(std::initializer_list<float> parts) {
    std::string text;
    // The first part gets the opening bracket and the others a comma, told apart by the text still
    // being empty.
    for (const float part : parts) text += (text.empty() ? "(" : ", ") + Numbers::ToText(part);
    return text + ")";
}

}  // namespace

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> parts;
    for (std::size_t start = 0;;) {
        const std::size_t end = text.find(separator, start);
        // At the last part end is npos, and substr cuts the oversized length down to what is left.
        // Empty parts are kept: "a,,b" gives three, and an empty text gives one.
        parts.emplace_back(text.substr(start, end - start));
        if (end == std::string_view::npos) return parts;
        start = end + 1;
    }
}

std::vector<std::string> Words(std::string_view text) {
    std::vector<std::string> words;
    std::string word;
    bool isQuoted = false;
    const auto endWord = [&] {
        // Several spaces in a row, or a pair of quotes with nothing between, make no word.
        if (!word.empty()) words.push_back(std::move(word));
        // A string that was moved from may hold anything, so it is cleared before the next word is
        // gathered.
        word.clear();
    };
    for (const char c : text) {
        if (c == '"') {
            // Only a closing quote ends the word. An opening one continues what stands before it:
            // say "big red" now gives three words, while ab"c d" gives the single word abc d. A
            // quote that is never closed reaches to the end of the text.
            if (isQuoted) endWord();
            isQuoted = !isQuoted;
        } else if (c == ' ' && !isQuoted) {
            endWord();
        } else {
            word += c;
        }
    }
    // The last word has no space after it to end it.
    endWord();
    return words;
}

Reading Read(std::string_view word, int& value) {
    const std::optional<int> number = Numbers::ParseInt(word);
    value = number.value_or(value);
    return number ? Reading::Done : Reading::Failed;
}
Reading Read(std::string_view word, float& value) {
    return ReadFloat(word, value);
}

Reading Read(std::string_view word, bool& value) {
    const std::string lower = Framework::StringUtils::ToLower(std::string(word));
    const std::optional<int> number = Numbers::ParseInt(word);
    if (!number && lower != "true" && lower != "false") return Reading::Failed;
    // A number wins over the words: 0 is false and any other, such as 2 or -1, is true.
    value = number ? *number != 0 : lower == "true";
    return Reading::Done;
}

Reading Read(std::string_view word, std::string& value) {
    // Any text will do, so this one cannot fail.
    value = word;
    return Reading::Done;
}
Reading Read(std::string_view word, Engine::Vec2& value) {
    return ReadParts(word, {&value.x, &value.y});
}
Reading Read(std::string_view word, Engine::Vec3& value) {
    return ReadParts(word, {&value.x, &value.y, &value.z});
}
Reading Read(std::string_view word, Engine::Rotation& value) {
    // The order of the members is the order in which they are typed, here with w last.
    return ReadParts(word, {&value.x, &value.y, &value.z, &value.w});
}
Reading Read(std::string_view word, Engine::Color& value) {
    return ReadParts(word, {&value.r, &value.g, &value.b, &value.a});
}
Reading Read(std::string_view word, Engine::Rect& value) {
    return ReadParts(word, {&value.x, &value.y, &value.width, &value.height});
}

std::string Text(int value) {
    return std::to_string(value);
}
std::string Text(float value) {
    return Numbers::ToText(value);
}
std::string Text(bool value) {
    // Reading ignores the case, so this text can be typed back in.
    return value ? "True" : "False";
}
std::string Text(Engine::Vec2 value) {
    return PartsText({value.x, value.y});
}
std::string Text(Engine::Vec3 value) {
    return PartsText({value.x, value.y, value.z});
}
std::string Text(Engine::Rotation value) {
    return PartsText({value.x, value.y, value.z, value.w});
}
std::string Text(Engine::Color value) {
    return PartsText({value.r, value.g, value.b, value.a});
}
std::string Text(Engine::Rect value) {
    return PartsText({value.x, value.y, value.width, value.height});
}

}  // namespace Quorlan::Velmora::ConsoleValues
