#include "tests/ui/InterfaceTest.h"
#include "text/TextFormat.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;
using testing::ElementsAre;

namespace {

class UINumbersTest : public InterfaceTest {
  protected:
    UINumbersTest() {
        Engine::SceneObject& object = Engine::SceneObject::Create("Number", root);
        label = &object.AddComponent<Engine::Label>();
    }
    std::vector<std::string> Count(const std::string& from, std::int32_t to, int steps, bool fastDecreases) {
        std::vector<std::string> shown;
        label->SetText(from);
        for (int i = 0; i < steps; ++i) {
            EXPECT_TRUE(GuiManager::UpdateUINumberIncrementally(*label, to, "Coins", fastDecreases));
            shown.push_back(label->Text());
        }
        return shown;
    }

    Engine::Label* label = nullptr;
};

}  // namespace

TEST_F(UINumbersTest, NumbersCountTowardTheirTarget) {
    EXPECT_THAT(Count("1,000", 1100, 4, false), ElementsAre("1,004", "1,007", "1,010", "1,013"));
    EXPECT_THAT(Count("5,000", 0, 5, true), ElementsAre("2,500", "1,250", "625", "313", "157"));
    label->SetText("7");
    EXPECT_FALSE(GuiManager::UpdateUINumberIncrementally(*label, 7, "Coins"));
    label->SetText("many");
    EXPECT_FALSE(GuiManager::UpdateUINumberIncrementally(*label, 7, "Coins"));
    EXPECT_THAT(TakeErrors(), ElementsAre("Error trying to convert Coins number label to an int: many"));
}

TEST_F(UINumbersTest, TheyGoOnCountingInEveryLanguage) {
    LanguageManager::CurrentLangaugeCode("de");
    EXPECT_THAT(Count("999", 1100, 3, false), ElementsAre("1.003", "1.006", "1.009"));
    EXPECT_EQ(TextFormat::Grouped(-1234567), "-1.234.567");
    EXPECT_EQ(TextFormat::Grouped(-100), "-100");
}

TEST_F(UINumbersTest, WhatPlayersTypeKeepsItsBrackets) {
    label->SetText("[ff0000]" + TextFormat::Escaped("[s]Sir[-] [00ff00]") + "[-]!");
    EXPECT_EQ(label->Layout().ShownText(), "[s]Sir[-] [00ff00]!");
}
