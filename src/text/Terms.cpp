/*
 * Keeps the list of languages, the index of the current one and, for each language, a table from
 * key to text. Load fills the list from a JSON file and picks the current language; a table is
 * read only when Find first needs it, from all files of that language together. Before Load, and
 * when there are no languages, the index is -1 and lookups in the current language give nothing.
 * Pointers from Find and the reference to a language's code last only until the next Load or reset
 * clears the list.
 */
#include "text/Terms.h"

#include <functional>
#include <nlohmann/json.hpp>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/JsonText.h"
#include "engine/core/StaticState.h"
#include "engine/core/StoredSettings.h"
#include "engine/native/DeviceLanguages.h"
#include "engine/resources/Resources.h"

namespace Quorlan::Velmora::Terms {

namespace {

using Json = nlohmann::json;

constexpr const char* k_folder = "texts";
constexpr const char* k_settingsKey = "language";

// Lets Find look up a string_view without copying it into a string.
struct KeyHash : std::hash<std::string_view> {
    using is_transparent = void;
};
using Texts = std::unordered_map<std::string, std::string, KeyHash, std::equal_to<>>;

struct Language {
    std::string name;
    std::string code;
    bool rightToLeft = false;
    /// Read when the language is first needed.
    std::optional<Texts> texts;
};

std::vector<Language> s_languages;
int s_current = -1;
const std::string s_noCode;

const StaticState::Registration s_resetTerms(StaticState::Lifetime::Process, "Terms", [] {
    s_languages.clear();
    s_current = -1;
});

/// Empty, with a report, when the file is missing or broken.
Json ReadFile(const std::string& name) {
    const std::optional<std::string> text = Engine::Resources::ReadText(k_folder, name);
    if (!text) {
        Engine::DeveloperErrors::Report("There are no texts \"" + name + "\"");
        return Json::object();
    }
    try {
        return Engine::ReadJson<Json>(*text);
    } catch (const Json::parse_error& error) {
        Engine::DeveloperErrors::Report("The texts \"" + name + "\" cannot be read: " + error.what());
        return Json::object();
    }
}

void AddTexts(Texts& texts, const std::string& file) {
    const Json content = ReadFile(file);
    for (const auto& [key, text] : content.items()) {
        if (!text.is_string()) {
            Engine::DeveloperErrors::Report("In the texts \"" + file + "\", \"" + key + "\" is no text");
        } else if (!texts.emplace(key, text.get<std::string>()).second) {
            // The first file to bring a key keeps it; the text of a later one is dropped.
            Engine::DeveloperErrors::Report("The texts \"" + file + "\" hold \"" + key +
                                            "\", which another file holds too");
        }
    }
}

const Texts& TextsOf(Language& language) {
    if (language.texts) return *language.texts;
    // The table is set before any file is read, so a language without files is not searched for
    // again at every lookup.
    Texts& texts = language.texts.emplace();
    const std::string ending = "." + language.code;
    for (const std::string& file : Engine::Resources::Names(k_folder)) {
        // For the code "en" this takes "en" and "shop.en"; the dot keeps "garden" out.
        if (file == language.code || file.ends_with(ending)) AddTexts(texts, file);
    }
    return texts;
}

int IndexOfCode(std::string_view code) {
    for (std::size_t i = 0; i < s_languages.size(); ++i) {
        if (s_languages[i].code == code) return static_cast<int>(i);
    }
    return -1;
}

std::string_view UpTo(std::string_view text, std::string_view end) {
    // When `end` does not occur, find gives npos and the whole text comes back: "pt-BR" and "pt"
    // both give "pt".
    return text.substr(0, text.find(end));
}

/// "pt-PT" is served by "pt-BR", when there is nothing nearer.
int IndexForDeviceLanguage(std::string_view code) {
    if (const int exact = IndexOfCode(code); exact >= 0) return exact;
    for (std::size_t i = 0; i < s_languages.size(); ++i) {
        if (UpTo(s_languages[i].code, "-") == UpTo(code, "-")) return static_cast<int>(i);
    }
    return -1;
}

int FirstLanguage() {
    // A stored code that the list does not hold is passed over.
    const int chosen = IndexOfCode(Engine::StoredSettings::GetString(k_settingsKey));
    if (chosen >= 0) return chosen;
    // Each device language is tried both ways before the next: for a device with "pt-PT" and "en"
    // and a list of "en" and "pt-BR", the choice is "pt-BR".
    for (const std::string& code : Engine::Native::DeviceLanguages()) {
        if (const int index = IndexForDeviceLanguage(code); index >= 0) return index;
    }
    return s_languages.empty() ? -1 : 0;
}

}  // namespace

void Load() {
    s_languages.clear();
    const Json languages = ReadFile("languages");
    for (const Json& language : languages) {
        s_languages.push_back({language.value("name", ""), language.value("code", ""),
                               language.value("rightToLeft", false), std::nullopt});
    }
    // Needs the filled list, as the choice is an index into it.
    s_current = FirstLanguage();
}

const std::string& CurrentCode() {
    // A reference is returned, so the case without a language needs a string that outlives the
    // call.
    return s_current < 0 ? s_noCode : s_languages[s_current].code;
}

bool Knows(std::string_view code) {
    return IndexOfCode(code) >= 0;
}

bool SetCurrentCode(std::string_view code) {
    const int index = IndexOfCode(code);
    if (index < 0 || index == s_current) return false;
    s_current = index;
    Engine::StoredSettings::SetString(k_settingsKey, code);
    Engine::StoredSettings::Save();
    return true;
}

bool IsRightToLeft() {
    return s_current >= 0 && s_languages[s_current].rightToLeft;
}

int IndexOfLanguage(std::string_view name) {
    for (std::size_t i = 0; i < s_languages.size(); ++i) {
        if (s_languages[i].name == name) return static_cast<int>(i);
    }
    // Comes only after the whole list has shown no exact match, so "English (Canada)" is not taken
    // by an earlier "English".
    for (std::size_t i = 0; i < s_languages.size(); ++i) {
        if (UpTo(s_languages[i].name, " (") == UpTo(name, " (")) return static_cast<int>(i);
    }
    return -1;
}

const std::string* Find(std::string_view key) {
    return Find(key, s_current);
}

const std::string* Find(std::string_view key, int language) {
    // Also catches the -1 that IndexOfLanguage gives for an unknown name.
    if (language < 0 || language >= static_cast<int>(s_languages.size())) return nullptr;
    const Texts& texts = TextsOf(s_languages[language]);
    const auto found = texts.find(key);
    return found == texts.end() ? nullptr : &found->second;
}

}  // namespace Quorlan::Velmora::Terms
