/*
 * Checks two components that change scene objects with the language: one hides or shows its whole
 * object, the other writes a term into several text meshes and picks which one shows. The fixture
 * registers the component types and loads templates that name them, and each test creates an
 * object and switches language. Both templates with polling turned on get Step(21) where a change
 * may take some frames to arrive.
 */
#include "engine/scene/Templates.h"
#include "engine/text/TextMesh.h"
#include "tests/text/LanguageTest.h"
#include "text/Localization_ObjectHiderShower.h"
#include "text/Localization_TextObjectToggler.h"

using namespace Quorlan::Engine;
using namespace Quorlan::Velmora;
using testing::ElementsAre;

class LocalizationTogglerTest : public LanguageTest {
  protected:
    LocalizationTogglerTest() {
        ComponentType::Register<Localization_ObjectHiderShower>("Localization_ObjectHiderShower");
        ComponentType::Register<Localization_TextObjectToggler>("Localization_TextObjectToggler");
        ComponentType::Register<TextMesh>("TextMesh");
        Templates::LoadText(R"json({
            "Foreign": {"components": {"Localization_ObjectHiderShower": {"m_pollForLanguageUpdate": true}}},
            "Sign": {
                "components": {"Localization_TextObjectToggler": {
                    "m_textMeshPro": "Rich", "m_engineTextObjs": ["Front", "Back"], "m_pollForLanguageUpdate": true}},
                "children": {"Rich": {"components": {"TextMesh": {}}},
                             "Front": {"active": false, "components": {"TextMesh": {}}},
                             "Back": {"components": {"TextMesh": {}}}}},
            "Sign without text": {"components": {"Localization_TextObjectToggler": {}}}
        })json",
                            "test");
    }
};

TEST_F(LocalizationTogglerTest, AnObjectHiddenForItsLanguageComesBackWithAnother) {
    SceneObject& foreign = *Templates::Create("Foreign");
    EXPECT_FALSE(foreign.IsActive());
    LanguageManager::CurrentLangaugeCode("pt-BR");
    // Coming back is expected at once, while hiding, below, is given Step(21).
    EXPECT_TRUE(foreign.IsActive());

    LanguageManager::CurrentLangaugeCode("en");
    Step(21);
    EXPECT_FALSE(foreign.IsActive());
}

TEST_F(LocalizationTogglerTest, WhatOthersHideStaysHidden) {
    LanguageManager::CurrentLangaugeCode("pt-BR");
    SceneObject& foreign = *Templates::Create("Foreign");
    // The object is hidden here while its language would show it. Going to English and back must
    // not undo that: the component brings back only what it has hidden itself.
    foreign.SetActive(false);
    LanguageManager::CurrentLangaugeCode("en");
    LanguageManager::CurrentLangaugeCode("pt-BR");
    EXPECT_FALSE(foreign.IsActive());
}

TEST_F(LocalizationTogglerTest, ASignFollowsTheLanguageInItsFrame) {
    SceneObject& sign = *Templates::Create("Sign");
    auto& toggler = *sign.GetComponent<Localization_TextObjectToggler>();
    SceneObject& front = *sign.FindByPath("Front");
    // In English the sign picks "Front", although the template has it inactive.
    EXPECT_EQ(toggler.GetActiveTextGameObject(), &front);
    EXPECT_FALSE(toggler.IsTextMeshProActive());

    // "3" goes where the term has {#}, and the two marks are put around the result: "{#} eggs"
    // gives "<3 eggs>".
    toggler.SetText_ByLocKey("Objects/Count", "<", ">", "3");
    EXPECT_EQ(front.GetComponent<TextMesh>()->Text(), "<3 eggs>");
    toggler.SetText("[b]Ovo[/b]", "(", ")");
    EXPECT_EQ(toggler.GetText(), "([b]Ovo[/b])");
    // An empty key leaves the sign as it was.
    toggler.SetText_ByLocKey("");
    EXPECT_EQ(toggler.GetText(), "([b]Ovo[/b])");

    toggler.SetText_ByLocKey("Objects/Count", "<", ">", "3");
    // Raw text doesn't make the sign forget its term. After the language changes, key and number
    // come from the earlier call, but the brackets from this one, hence "(3 ovos)".
    toggler.SetText("raw", "(", ")");
    LanguageManager::CurrentLangaugeCode("pt-BR");
    Step(21);
    // Meshes that don't show are checked too, since each must hold the new text.
    for (const TextMesh* mesh : sign.GetComponentsBelow<TextMesh>(Search::InactiveToo)) {
        EXPECT_EQ(mesh->Text(), "(3 ovos)");
    }
}

TEST_F(LocalizationTogglerTest, ASignWithoutTextIsReportedAndSwitchedOff) {
    EXPECT_FALSE(Templates::Create("Sign without text")->IsActive());
    EXPECT_THAT(DeveloperErrors::Take(), ElementsAre(testing::HasSubstr("has no m_engineTextObjs set")));
}
