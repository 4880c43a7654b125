#include "engine/scene/Templates.h"
#include "tests/text/LanguageTest.h"
#include "text/Localization_ObjectHiderShower.h"

using namespace Quorlan::Engine;
using namespace Quorlan::Velmora;

class LocalizationTogglerTest : public LanguageTest {
  protected:
    LocalizationTogglerTest() {
        ComponentType::Register<Localization_ObjectHiderShower>("Localization_ObjectHiderShower");
        Templates::LoadText(R"json({
            "Foreign": {"components": {"Localization_ObjectHiderShower": {"m_pollForLanguageUpdate": true}}}
        })json",
                            "test");
    }
};

TEST_F(LocalizationTogglerTest, AnObjectHiddenForItsLanguageComesBackWithAnother) {
    SceneObject& foreign = *Templates::Create("Foreign");
    EXPECT_FALSE(foreign.IsActive());
    LanguageManager::CurrentLangaugeCode("pt-BR");
    EXPECT_TRUE(foreign.IsActive());

    LanguageManager::CurrentLangaugeCode("en");
    Step(21);
    EXPECT_FALSE(foreign.IsActive());
}

TEST_F(LocalizationTogglerTest, WhatOthersHideStaysHidden) {
    LanguageManager::CurrentLangaugeCode("pt-BR");
    SceneObject& foreign = *Templates::Create("Foreign");
    foreign.SetActive(false);
    LanguageManager::CurrentLangaugeCode("en");
    LanguageManager::CurrentLangaugeCode("pt-BR");
    EXPECT_FALSE(foreign.IsActive());
}
