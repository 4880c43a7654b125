#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>
#include "tests/TestPaths.h"

namespace Quorlan::Velmora {

namespace {

using Texts = std::map<std::string, std::string>;

const std::filesystem::path k_folder = TestPaths::Source() + "/content/texts";

nlohmann::json Read(const std::filesystem::path& file) {
    std::ifstream stream(file);
    return nlohmann::json::parse(stream);
}

Texts TextsOf(const std::string& code) {
    Texts texts;
    for (const auto& file : std::filesystem::directory_iterator(k_folder)) {
        const std::string name = file.path().stem().string();
        if (name == code || name.ends_with("." + code)) texts.merge(Read(file).get<Texts>());
    }
    return texts;
}

/// "{0}", "{AMOUNT}", "{#}" and the like, each as often as it stands in the text.
std::multiset<std::string> PlaceholdersIn(const std::string& text) {
    static const std::regex placeholder("\\{[^}]*\\}");
    std::multiset<std::string> found;
    for (std::sregex_iterator match(text.begin(), text.end(), placeholder), end; match != end; ++match) {
        found.insert(match->str());
    }
    return found;
}

}  // namespace

TEST(TextsTest, EveryTermIsWrittenInEveryLanguageWithTheSamePlaceholders) {
    const Texts english = TextsOf("en");
    for (const nlohmann::json& language : Read(k_folder / "languages.json")) {
        const std::string code = language["code"];
        const Texts texts = TextsOf(code);
        for (const auto& [key, text] : texts) {
            EXPECT_FALSE(text.empty()) << code << ": " << key;
            EXPECT_TRUE(english.contains(key)) << code << " has a term that English lacks: " << key;
        }
        for (const auto& [key, text] : english) {
            const auto translated = texts.find(key);
            if (translated == texts.end()) {
                ADD_FAILURE() << code << " lacks " << key;
            } else {
                EXPECT_EQ(PlaceholdersIn(translated->second), PlaceholdersIn(text)) << code << ": " << key;
            }
        }
    }
}

TEST(TextsTest, NoFogsSignSetsTwoNumbersSideBySide) {
    // What has been reached follows right behind it: "3 / 10".
    for (const nlohmann::json& language : Read(k_folder / "languages.json")) {
        const std::string code = language["code"];
        EXPECT_FALSE(TextsOf(code).at("Goals/Power").ends_with("{#}")) << code;
    }
}

TEST(TextsTest, NoDragonSpeaksOfItsPrice) {
    // It is met in levels, where nothing is sold.
    for (const auto& [key, text] : TextsOf("en")) {
        EXPECT_FALSE(key.starts_with("Object/Dragon_") && text.find("price") != std::string::npos) << key;
    }
}

TEST(TextsTest, WhatIsCountedIsNamedInThePlural) {
    for (const auto& [key, text] : TextsOf("en")) {
        const std::multiset<std::string> places = PlaceholdersIn(text);
        EXPECT_FALSE(places.contains("{#}") && places.contains("{NAME}")) << key;
    }
}

TEST(TextsTest, NoFrenchLineBeginsWithAMark) {
    // French sets a space before these marks, and a plain one would let the line break there.
    static const std::regex breakable(" [!?:;]");
    for (const auto& [key, text] : TextsOf("fr")) EXPECT_FALSE(std::regex_search(text, breakable)) << key;
}

TEST(TextsTest, DotsFollowTheirWordInOneWayInEachLanguage) {
    for (const nlohmann::json& language : Read(k_folder / "languages.json")) {
        std::map<bool, std::string> firstKey;
        for (const auto& [key, text] : TextsOf(language["code"])) {
            const std::size_t dots = text.find("...");
            if (dots != std::string::npos && dots > 0) firstKey.emplace(text[dots - 1] == ' ', key);
        }
        EXPECT_LE(firstKey.size(), 1u)
            << language["code"] << ": " << firstKey[true] << ", " << firstKey[false];
    }
}

TEST(TextsTest, TheNumberedFamiliesAreWhole) {
    std::vector<std::string> keys;
    for (int i = 0; i < 24; ++i) keys.push_back("LoadText/Load_" + std::to_string(i));
    for (int i = 0; i < 280; ++i) keys.push_back("DragonName/Name_" + std::to_string(i));
    for (int row = 0; row <= 8; ++row) {
        for (const char column : {'A', 'B', 'C'})
            keys.push_back("Misc/Combo_" + std::to_string(row) + column);
    }
    const Texts english = TextsOf("en");
    for (const std::string& key : keys) EXPECT_TRUE(english.contains(key)) << key;
}

}  // namespace Quorlan::Velmora
