#include "engine/widgets/DropDown.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Tabs.h"
#include "engine/widgets/Toggle.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace Quorlan::Engine;

namespace {

using ChoiceTest = WidgetTest;

}  // namespace

TEST_F(ChoiceTest, AClickTurnsAToggleAndItsMarks) {
    SceneObject& object = Build(R"({ "components": { "Widget": { "size": [100, 100] },
            "Toggle": { "on": true, "onMark": "On", "offMark": "Off" } },
        "children": { "On": {}, "Off": {} } })");
    Toggle& toggle = *object.GetComponent<Toggle>();
    int changes = 0;
    toggle.onChange.Add([&changes] { ++changes; });
    Tap({0, 0});
    EXPECT_FALSE(toggle.IsOn());
    EXPECT_FALSE(object.FindByPath("On")->IsActive());
    EXPECT_TRUE(object.FindByPath("Off")->IsActive());
    toggle.SetOn(false);
    EXPECT_EQ(changes, 1) << "only what changes is told";
}

TEST_F(ChoiceTest, AnInteractiveSliderFollowsTheFingerWithinItsEnds) {
    SceneObject& object =
        Build(R"({ "components": { "Widget": { "size": [200, 50] }, "Slider": { "interactive": true } } })");
    const Slider& slider = *object.GetComponent<Slider>();
    Press({50, 0});
    EXPECT_NEAR(slider.Value(), 0.75f, 1e-3);
    MoveTo({600, 300});
    EXPECT_EQ(slider.Value(), 1);
    Release({-50, 0});
    EXPECT_NEAR(slider.Value(), 0.25f, 1e-3);
}

TEST_F(ChoiceTest, ADropDownShowsItsListUntilAChoiceOrATapBesideIt) {
    Templates::LoadText(R"({ "Row": { "components": { "Label": { "size": [200, 50] }, "Button": {} } } })",
                        "row.json");
    SceneObject& object = Build(R"({ "components": { "Widget": { "size": [200, 50] },
            "DropDown": { "items": ["Red", "Green"], "value": "Red", "label": "Text", "list": "List",
                          "rows": "List/Rows", "rowTemplate": "Row" } },
        "children": {
            "Text": { "components": { "Label": { "size": [200, 50] } } },
            "Behind": { "position": [0, -100], "components": { "Widget": { "size": [200, 100] }, "Toggle": {} } },
            "List": { "position": [0, -100], "components": { "Widget": { "size": [200, 100] } },
                      "children": { "Rows": { "components": { "Grid": { "cellSize": [200, 50], "direction": "Downward" } } } } } } })");
    DropDown& choice = *object.GetComponent<DropDown>();
    Tap({0, 0});
    ASSERT_TRUE(choice.IsOpen());
    Tap({600, 600});
    EXPECT_FALSE(choice.IsOpen());
    Tap({0, 0});
    ASSERT_TRUE(DropDown::IsAnyOpen());
    Input::PressKey("Escape");
    Input::ReleaseKey("Escape");
    Frame(2);
    EXPECT_FALSE(DropDown::IsAnyOpen());
    Tap({0, 0});
    Frame();
    const Vec2 green = object.FindByPath("List/Rows")->Children().back()->Position().XY() * 720;
    Tap(green);
    EXPECT_EQ(choice.Value(), "Green");
    EXPECT_EQ(object.FindByPath("Text")->GetComponent<Label>()->Text(), "Green");
    EXPECT_FALSE(choice.IsOpen());
    const Toggle& behind = *object.FindByPath("Behind")->GetComponent<Toggle>();
    Tap(green);
    EXPECT_FALSE(behind.IsOn()) << "the second of two quick clicks";
    Tap(green);
    EXPECT_TRUE(behind.IsOn());
}

TEST_F(ChoiceTest, TabsShowOnePageAtATime) {
    SceneObject& object = Build(
        R"({ "components": { "Tabs": { "tabs": ["A", "B"], "pages": ["Page A", "Page B"], "selected": 1 } },
        "children": {
            "A": { "components": { "Widget": { "size": [100, 100] }, "Toggle": {} } },
            "B": { "position": [200, 0], "components": { "Widget": { "size": [100, 100] }, "Toggle": {} } },
            "Page A": {}, "Page B": {} } })");
    Tabs& tabs = *object.GetComponent<Tabs>();
    int changes = 0;
    tabs.onChange.Add([&changes] { ++changes; });
    EXPECT_FALSE(object.FindByPath("Page A")->IsActive());
    Tap({0, 0});
    EXPECT_EQ(tabs.Selected(), 0);
    EXPECT_TRUE(object.FindByPath("Page A")->IsActive());
    EXPECT_FALSE(object.FindByPath("Page B")->IsActive());
    Tap({0, 0});
    EXPECT_TRUE(object.FindByPath("A")->GetComponent<Toggle>()->IsOn()) << "a second tap leaves it open";
    EXPECT_EQ(changes, 1);
}
