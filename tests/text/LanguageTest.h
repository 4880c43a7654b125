#pragma once

#include <filesystem>
#include <fstream>
#include <string>

#include "engine/core/Files.h"
#include "engine/core/StoredSettings.h"
#include "engine/resources/Resources.h"
#include "tests/engine/EngineTest.h"
#include "text/LanguageManager.h"

/// A game that speaks English, Portuguese and Hebrew, played in English for the first time.
class LanguageTest : public EngineTest {
  protected:
    LanguageTest() {
        std::filesystem::remove_all(m_folder);
        Write("languages", R"json([{"name": "English", "code": "en"},
                                   {"name": "Portuguese (Brazil)", "code": "pt-BR"},
                                   {"name": "Hebrew", "code": "he", "rightToLeft": true}])json");
        Write("en", R"json({"Script/Button_Okay": "Okay", "Script/Time Limit": "Time limit"})json");
        Write("things.en", R"json({"Objects/Egg": "Egg", "Objects/Count": "{#} eggs"})json");
        Write("pt-BR", R"json({"Script/Button_Okay": "Certo", "Script/Time Limit": "Limite de tempo",
                               "Objects/Count": "{#} ovos"})json");
        Write("he", R"json({"Script/Button_Okay": "שלום", "Script/Time Limit": "עוד {0} דקות (Okay)"})json");
        Quorlan::Engine::Files::SetDataFolder(m_folder + "/data");
        Quorlan::Engine::Resources::SetRoot(m_folder);
        StartGame();
        Quorlan::Velmora::LanguageManager::CurrentLangaugeCode("en");
    }

    static void StartGame() {
        Quorlan::Engine::StoredSettings::Reload();
        Quorlan::Velmora::LanguageManager::Initialize();
    }

  private:
    void Write(const std::string& name, const char* content) {
        std::filesystem::create_directories(m_folder + "/texts");
        std::ofstream(m_folder + "/texts/" + name + ".json") << content;
    }

    const std::string m_folder = testing::TempDir() + "languages";
};
