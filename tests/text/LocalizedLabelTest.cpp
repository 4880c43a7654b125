/*
 * Follows one label through language changes, while its LocalizedLabel is active, while its object
 * is inactive, and after the component is disabled.
 */
#include "text/LocalizedLabel.h"

#include "engine/scene/Templates.h"
#include "engine/widgets/Label.h"
#include "tests/text/LanguageTest.h"

using namespace Quorlan::Engine;
using namespace Quorlan::Velmora;

using LocalizedLabelTest = LanguageTest;

TEST_F(LocalizedLabelTest, SpeaksThePlayersLanguageUntilItIsSwitchedOff) {
    ComponentType::Register<Label>("Label");
    ComponentType::Register<LocalizedLabel>("LocalizedLabel");
    Templates::LoadText(R"json({
        "Okay": {"components": {"Label": {}, "LocalizedLabel": {"term": "Script/Button_Okay"}}}
    })json",
                        "test");
    SceneObject& button = *Templates::Create("Okay");
    Label& label = *button.GetComponent<Label>();
    EXPECT_EQ(label.Text(), "Okay");
    LanguageManager::CurrentLangaugeCode("pt-BR");
    EXPECT_EQ(label.Text(), "Certo");

    // The language changes while the button is inactive, so the label has to catch up when it is
    // active again.
    button.SetActive(false);
    LanguageManager::CurrentLangaugeCode("en");
    button.SetActive(true);
    EXPECT_EQ(label.Text(), "Okay");

    // Once disabled, the component no longer writes its term, so the "12" set by hand outlasts the
    // next change.
    button.GetComponent<LocalizedLabel>()->SetEnabled(false);
    label.SetText("12");
    LanguageManager::CurrentLangaugeCode("pt-BR");
    EXPECT_EQ(label.Text(), "12");
}
