/*
 * Sets up a small game with texts in three languages for the tests to switch between. The
 * constructor provides the files before StartGame() reads them, then sets English. Tests call
 * StartGame() again to play a restart, after changing a file or choosing a language.
 */
#pragma once

#include "engine/core/StoredSettings.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {

/// A game that speaks English, Portuguese and Hebrew, played in English for the first time.
class LanguageTest : public GameTest {
  protected:
    LanguageTest() {
        ProvideFile("texts", "languages.json", R"json([{"name": "English", "code": "en"},
            {"name": "Portuguese (Brazil)", "code": "pt-BR"},
            {"name": "Hebrew", "code": "he", "rightToLeft": true}])json");
        ProvideFile("texts", "en.json",
                    R"json({"Script/Button_Okay": "Okay", "Script/Time Limit": "Time limit"})json");
        // English is spread over two files. "Objects/Egg" has no translation.
        ProvideFile("texts", "things.en.json",
                    R"json({"Objects/Egg": "Egg", "Objects/Count": "{#} eggs"})json");
        ProvideFile("texts", "pt-BR.json", R"json({"Script/Button_Okay": "Certo",
            "Script/Time Limit": "Limite de tempo", "Objects/Count": "{#} ovos"})json");
        ProvideFile("texts", "he.json", R"json({"Script/Button_Okay": "שלום",
            "Script/Time Limit": "עוד {0} דקות (Okay)"})json");
        StartGame();
        LanguageManager::CurrentLangaugeCode("en");
    }

    static void StartGame() {
        // Settings come first, since Initialize() takes the stored language from them.
        Engine::StoredSettings::Reload();
        LanguageManager::Initialize();
    }
};

}  // namespace Quorlan::Velmora
