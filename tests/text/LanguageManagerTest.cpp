#include "text/LanguageManager.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Files.h"
#include "engine/core/StoredSettings.h"
#include "engine/resources/Resources.h"
#include "text/ScriptLocalization.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

namespace {

using Engine::DeveloperErrors::Take;
using testing::TempDir;

/// A game that speaks English, Portuguese and Hebrew, and a player who plays it for the first time.
class LanguageManagerTest : public testing::Test {
  protected:
    void SetUp() override {
        m_folder = TempDir() + "languages";
        std::filesystem::remove_all(m_folder);
        Write("languages", R"json([{"name": "English", "code": "en"},
                               {"name": "Portuguese (Brazil)", "code": "pt-BR"
    },
                               {"name": "Hebrew", "code": "he", "rightToLeft": true}])json");
        Write("en", R"json({"Script/Button_Okay": "Okay", "Script/Time Limit": "Time limit"})json");
        Write("things.en", R"json({"Objects/Egg": "Egg"})json");
        Write("pt-BR", R"json({"Script/Button_Okay": "Certo", "Script/Time Limit": "Limite de tempo"})json");
        Write("he", R"json({"Script/Button_Okay": "שלום", "Script/Time Limit": "עוד {0} דקות (Okay)"})json");
        Engine::Files::SetDataFolder(m_folder + "/data");
        Engine::Resources::SetRoot(m_folder);
        StartGame();
    }
    void TearDown() override { EXPECT_EQ(Take(), std::vector<std::string>{}); }

    void Write(const std::string& name, const char* content) {
        std::filesystem::create_directories(m_folder + "/texts");
        std::ofstream(m_folder + "/texts/" + name + ".json") << content;
    }
    void StartGame() {
        Engine::StoredSettings::Reload();
        LanguageManager::Initialize();
    }

    std::string m_folder;
};

}  // namespace

TEST_F(LanguageManagerTest, TheChosenLanguageIsSpokenAtOnceAndAfterARestart) {
    LanguageManager::CurrentLangaugeCode("en");
    EXPECT_EQ(ScriptLocalization::Script::Button_Okay(), "Okay");

    LanguageManager::PlayerSelectedNewLanguage("Português\r");
    EXPECT_EQ(LanguageManager::CurrentLangaugeCode(), "pt-BR");
    EXPECT_FALSE(LanguageManager::CurrentLanguageIsEnglish());
    EXPECT_EQ(ScriptLocalization::Script::Button_Okay(), "Certo");
    EXPECT_EQ(ScriptLocalization::Script::Time_Limit(), "Limite de tempo");
    EXPECT_EQ(LanguageManager::GetEnglish("Script/Button_Okay"), "Okay");

    StartGame();
    EXPECT_EQ(LanguageManager::CurrentLangaugeCode(), "pt-BR");
}

TEST_F(LanguageManagerTest, ALanguageThatCannotBeSpokenLeavesTheCurrentOne) {
    LanguageManager::CurrentLangaugeCode("en");
    LanguageManager::PlayerSelectedNewLanguage("...");
    LanguageManager::PlayerSelectedNewLanguage("Türkçe");
    EXPECT_EQ(Take(), std::vector<std::string>{});

    LanguageManager::PlayerSelectedNewLanguage("Klingon");
    EXPECT_EQ(Take(),
              std::vector<std::string>{"Player was able to choose language: Klingon but it isn't in the "
                                       "LocalizedLanguageNameToCode dictionary in LanguageManager."});
    EXPECT_TRUE(LanguageManager::CurrentLanguageIsEnglish());
}

TEST_F(LanguageManagerTest, AMissingTermIsSilentlyEmptyButReportedWhenItsEnglishIsNeeded) {
    EXPECT_EQ(ScriptLocalization::Get("Script/Nowhere"), "");
    EXPECT_EQ(ScriptLocalization::Get(""), "");
    EXPECT_EQ(Take(), std::vector<std::string>{});

    EXPECT_EQ(LanguageManager::GetEnglish("Objects/Egg"), "Egg");
    EXPECT_EQ(LanguageManager::GetEnglish("Script/Nowhere"), "KEY NOT FOUND");
    EXPECT_EQ(LanguageManager::GetEnglish(""), "");
    EXPECT_EQ(Take(),
              (std::vector<std::string>{
                  "Localization KEY NOT FOUND: Script/Nowhere",
                  "Trying to get English for an empty localization key in LanguageManager::GetEnglish()"}));
}

TEST_F(LanguageManagerTest, ALanguageIsFoundByNameWithOrWithoutItsRegion) {
    EXPECT_EQ(LanguageManager::GetLanguageIndex("English (Canada)"), 0);
    EXPECT_EQ(LanguageManager::GetLanguageIndex("Portuguese"), 1);
    EXPECT_EQ(LanguageManager::GetLanguageIndex("Danish"), -1);
}

TEST_F(LanguageManagerTest, RightToLeftTextComesInDrawingOrder) {
    LanguageManager::CurrentLangaugeCode("he");
    EXPECT_EQ(ScriptLocalization::Script::Button_Okay(), "םולש");
    EXPECT_EQ(ScriptLocalization::Script::Time_Limit(), "(Okay) תוקד {0} דוע");
    EXPECT_EQ(ScriptLocalization::Get("Script/Time Limit", true, 8), "{0} דוע\nתוקד\n(Okay)");
    EXPECT_EQ(ScriptLocalization::Get("Script/Button_Okay", false), "שלום");
}

}  // namespace Quorlan::Velmora
