#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Quorlan::Velmora {

/// The player's language: which one it is, and how it is chosen.
class LanguageManager {
  public:
    /// The entry of the language list that stands for no choice.
    static constexpr std::string_view k_defaultLanguageShownInDropdown = "...";

    /// Finds the languages. Called once at the start, before any text is read.
    static void Initialize();

    static const std::string& CurrentLangaugeCode();
    /// Does nothing when there are no texts in that language.
    static void CurrentLangaugeCode(std::string_view code);
    static bool CurrentLanguageIsEnglish();

    /// Whether the rich-text label can draw the language.
    static bool LanguageSupportsTextMeshPro(std::string_view languageCode);
    static bool CurrentLanguageSupportsTextMeshPro();

    /// By English name, with or without its region; -1 when there is no such language.
    static int GetLanguageIndex(std::string_view language);
    /// The English text of a term, whatever the current language is.
    static std::string GetEnglish(std::string_view localizationKey);

    // --- the settings' language list, which names each language in that language ---

    /// All that there are texts in.
    static std::vector<std::string> ChoosableLanguages();
    static std::string CurrentLanguageInItself();
    static void PlayerSelectedNewLanguage(std::string_view chosenLanguageWithLocalizedName);
};

}  // namespace Quorlan::Velmora
