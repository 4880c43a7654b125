#pragma once

#include <string_view>

namespace Quorlan::Framework {

enum class Language { NONE, DE, EN, ES, FR, IT, PT_BR, RU, TR };

namespace LanguageExtensions {

/// As its speakers write it; "English" for NONE.
constexpr const char* GetName(Language language) {
    switch (language) {
        case Language::DE:
            return "Deutsch";
        case Language::ES:
            return "Español";
        case Language::FR:
            return "Français";
        case Language::IT:
            return "Italiano";
        case Language::PT_BR:
            return "Português (BR)";
        case Language::RU:
            return "русский язык";
        case Language::TR:
            return "Türkçe";
        default:
            return "English";
    }
}

/// For the system's language as a locale name, such as "de_AT.UTF-8"; English for one we don't speak.
constexpr Language ToLanguage(std::string_view systemLanguage) {
    const std::string_view code = systemLanguage.substr(0, systemLanguage.find_first_of("_-."));
    if (code == "de") return Language::DE;
    if (code == "es") return Language::ES;
    if (code == "fr") return Language::FR;
    if (code == "it") return Language::IT;
    if (code == "pt") return Language::PT_BR;
    if (code == "ru") return Language::RU;
    if (code == "tr") return Language::TR;
    return Language::EN;
}

}  // namespace LanguageExtensions

}  // namespace Quorlan::Framework
