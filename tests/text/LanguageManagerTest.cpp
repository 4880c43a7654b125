/*
 * Switches between the languages that LanguageTest provides and checks which texts come back and
 * which mistakes are reported to developers. ScriptLocalization answers in the current language,
 * GetEnglish() in English whatever is chosen. Take() hands over the errors gathered so far and
 * leaves none behind, so each check sees only what came after the one before.
 */
#include "text/LanguageManager.h"

#include "tests/text/LanguageTest.h"
#include "text/ScriptLocalization.h"
#include "text/ScriptTerms.h"

using namespace Quorlan::Velmora;
using Quorlan::Engine::DeveloperErrors::Take;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

using LanguageManagerTest = LanguageTest;

TEST_F(LanguageManagerTest, TheChosenLanguageIsSpokenAtOnceAndAfterARestart) {
    EXPECT_EQ(ScriptLocalization::Script::Button_Okay(), "Okay");

    // The name comes in its own language and with a carriage return at its end, and must still
    // lead to pt-BR.
    LanguageManager::PlayerSelectedNewLanguage("Português\r");
    EXPECT_EQ(LanguageManager::CurrentLangaugeCode(), "pt-BR");
    EXPECT_FALSE(LanguageManager::CurrentLanguageIsEnglish());
    EXPECT_EQ(ScriptLocalization::Script::Button_Okay(), "Certo");
    EXPECT_EQ(ScriptLocalization::Script::Time_Limit(), "Limite de tempo");
    EXPECT_EQ(LanguageManager::GetEnglish("Script/Button_Okay"), "Okay");

    // Settings are reloaded and the manager is initialized anew, so the choice must have been
    // stored.
    StartGame();
    EXPECT_EQ(LanguageManager::CurrentLangaugeCode(), "pt-BR");
}

TEST_F(LanguageManagerTest, ALanguageThatCannotBeSpokenLeavesTheCurrentOne) {
    // These two are turned down without a report; only "Danish", which the name table lacks, makes
    // one.
    LanguageManager::PlayerSelectedNewLanguage("...");
    LanguageManager::PlayerSelectedNewLanguage("Türkçe");
    EXPECT_THAT(Take(), IsEmpty());

    LanguageManager::PlayerSelectedNewLanguage("Danish");
    EXPECT_EQ(Take(),
              std::vector<std::string>{"Player was able to choose language: Danish but it isn't in the "
                                       "LocalizedLanguageNameToCode dictionary in LanguageManager."});
    EXPECT_TRUE(LanguageManager::CurrentLanguageIsEnglish());
}

TEST_F(LanguageManagerTest, AMissingTermIsSilentlyEmptyButReportedWhenItsEnglishIsNeeded) {
    EXPECT_EQ(ScriptLocalization::Get("Script/Nowhere"), "");
    EXPECT_EQ(ScriptLocalization::Get(""), "");
    EXPECT_THAT(Take(), IsEmpty());

    EXPECT_EQ(LanguageManager::GetEnglish("Objects/Egg"), "Egg");
    // An unknown key gives this marker, an empty one gives an empty text, and both are reported in
    // the order of the calls.
    EXPECT_EQ(LanguageManager::GetEnglish("Script/Nowhere"), "KEY NOT FOUND");
    EXPECT_EQ(LanguageManager::GetEnglish(""), "");
    EXPECT_EQ(Take(),
              (std::vector<std::string>{
                  "Localization KEY NOT FOUND: Script/Nowhere",
                  "Trying to get English for an empty localization key in LanguageManager::GetEnglish()"}));
}

TEST_F(LanguageManagerTest, BrokenTextsAreReportedOnceAndReadAsEmpty) {
    // Only this file is broken, so the terms of en.json still read. A broken languages.json,
    // below, leaves no text at all.
    ProvideFile("texts", "things.en.json", "{");
    StartGame();
    EXPECT_EQ(ScriptLocalization::Script::Button_Okay(), "Okay");
    EXPECT_THAT(Take(), ElementsAre(HasSubstr("\"things.en\" cannot be read")));

    ProvideFile("texts", "languages.json", "[");
    StartGame();
    EXPECT_EQ(ScriptLocalization::Script::Button_Okay(), "");
    EXPECT_THAT(Take(), ElementsAre(HasSubstr("\"languages\" cannot be read")));
}

TEST_F(LanguageManagerTest, ALanguageIsFoundByNameWithOrWithoutItsRegion) {
    // Indexes follow languages.json, and the region may be missing on either side: "English
    // (Canada)" finds "English", "Portuguese" finds "Portuguese (Brazil)".
    EXPECT_EQ(LanguageManager::GetLanguageIndex("English (Canada)"), 0);
    EXPECT_EQ(LanguageManager::GetLanguageIndex("Portuguese"), 1);
    EXPECT_EQ(LanguageManager::GetLanguageIndex("Danish"), -1);
}

TEST_F(LanguageManagerTest, RightToLeftTextComesInDrawingOrder) {
    LanguageManager::CurrentLangaugeCode("he");
    EXPECT_EQ(ScriptLocalization::Script::Button_Okay(), "םולש");
    // The words are turned, but {0} and the Latin word keep their own letter order, so the
    // placeholder can still be filled.
    EXPECT_EQ(ScriptLocalization::Script::Time_Limit(), "(Okay) תוקד {0} דוע");
    // Lines are broken in reading order before they are turned. With at most 8 characters, the
    // first word and {0} take 7, and the next word would make it 12.
    EXPECT_EQ(ScriptLocalization::Get("Script/Time Limit", true, 8), "{0} דוע\nתוקד\n(Okay)");
    EXPECT_EQ(ScriptLocalization::Get("Script/Button_Okay", false), "שלום");
}
