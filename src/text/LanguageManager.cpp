#include "text/LanguageManager.h"

#include <algorithm>
#include <utility>

#include "engine/core/DeveloperErrors.h"
#include "engine/scene/World.h"
#include "foundation/Globals.h"
#include "text/LanguageListener.h"
#include "text/Terms.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::pair<std::string_view, std::string_view> k_localizedLanguageNameToCode[] = {
    {"English", "en"},  {"Français", "fr"}, {"Deutsch", "de"},      {"Español", "es"},
    {"日本語", "ja"},   {"한국어", "ko"},   {"Português", "pt-BR"}, {"Русский", "ru"},
    {"Italiano", "it"}, {"中文", "zh-CN"},  {"Nederlands", "nl"},   {"Türkçe", "tr"},
};

constexpr std::string_view k_languageCodesThatSupportTextMeshPro[] = {"en", "de", "fr", "es", "it", "pt-BR"};

}  // namespace

void LanguageManager::Initialize() {
    Terms::Load();
}

const std::string& LanguageManager::CurrentLangaugeCode() {
    return Terms::CurrentCode();
}

void LanguageManager::CurrentLangaugeCode(std::string_view code) {
    if (!Terms::SetCurrentCode(code)) return;
    for (LanguageListener* listener : Engine::World::FindAll<LanguageListener>(Engine::Search::InactiveToo)) {
        listener->OnLanguageChanged();
    }
}

bool LanguageManager::CurrentLanguageIsEnglish() {
    return CurrentLangaugeCode() == "en";
}

bool LanguageManager::LanguageSupportsTextMeshPro(std::string_view languageCode) {
    return std::ranges::find(k_languageCodesThatSupportTextMeshPro, languageCode) !=
           std::end(k_languageCodesThatSupportTextMeshPro);
}

bool LanguageManager::CurrentLanguageSupportsTextMeshPro() {
    return LanguageSupportsTextMeshPro(CurrentLangaugeCode());
}

int LanguageManager::GetLanguageIndex(std::string_view language) {
    return Terms::IndexOfLanguage(language);
}

std::string LanguageManager::GetEnglish(std::string_view localizationKey) {
    if (localizationKey.empty()) {
        Engine::DeveloperErrors::Report(
            "Trying to get English for an empty localization key in LanguageManager::GetEnglish()");
        return "";
    }
    if (const std::string* text = Terms::Find(localizationKey, GetLanguageIndex("English"))) return *text;
    Engine::DeveloperErrors::Report("Localization KEY NOT FOUND: " + std::string(localizationKey));
    return "KEY NOT FOUND";
}

std::vector<std::string> LanguageManager::ChoosableLanguages() {
    std::vector<std::string> names;
    for (const auto& [name, code] : k_localizedLanguageNameToCode) {
        if (Terms::Knows(code)) names.emplace_back(name);
    }
    return names;
}

std::string LanguageManager::CurrentLanguageInItself() {
    for (const auto& [name, code] : k_localizedLanguageNameToCode) {
        if (code == CurrentLangaugeCode()) return std::string(name);
    }
    return std::string(k_defaultLanguageShownInDropdown);
}

void LanguageManager::PlayerSelectedNewLanguage(std::string_view chosenLanguageWithLocalizedName) {
    if (chosenLanguageWithLocalizedName == k_defaultLanguageShownInDropdown) return;

    std::string name(chosenLanguageWithLocalizedName);
    std::erase_if(name, [](char c) { return c == '\r' || c == ' '; });
    const auto language = std::ranges::find(k_localizedLanguageNameToCode, name,
                                            &std::pair<std::string_view, std::string_view>::first);
    if (language == std::end(k_localizedLanguageNameToCode)) {
        Engine::DeveloperErrors::Report("Player was able to choose language: " + name +
                                        " but it isn't in the LocalizedLanguageNameToCode dictionary in "
                                        "LanguageManager.");
        return;
    }
    const std::string code(language->second);
    if (code == CurrentLangaugeCode()) return;
    CurrentLangaugeCode(code);
    if (code != CurrentLangaugeCode()) return;
    Globals::LogDebugMessage("Language changed to: " + name + " (" + code + ")");
}

}  // namespace Quorlan::Velmora
