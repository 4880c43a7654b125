#include "engine/drive/Frame.h"
#include "engine/resources/Resources.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/EdgeAnchors.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "tests/TestPaths.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace Quorlan::Engine;

namespace {

class LayoutTest : public WidgetTest {};

}  // namespace

TEST_F(LayoutTest, EdgesFollowTheScreen) {
    SceneObject& object = Build(R"({ "components": { "Widget": { "size": [50, 40] }, "EdgeAnchors": {
        "left": [0, 10], "right": [0.5, -10], "top": [1, 0] } } })");
    const Widget& widget = *object.GetComponent<Widget>();
    EXPECT_EQ(widget.RectInParent(), (Rect{-1270, 680, 1260, 40})) << "one edge alone only moves";
    Input::SetScreen({960, 720}, 160);
    Frame();
    EXPECT_NEAR(widget.RectInParent().x, -950, 0.01);
    EXPECT_NEAR(widget.RectInParent().Right(), -10, 0.01);
    object.GetComponent<EdgeAnchors>()->Stretch(*root->GetComponent<Widget>(), 5);
    EXPECT_NEAR(widget.Width(), 1930, 0.01);
    EXPECT_NEAR(widget.Height(), 1450, 0.01);
}

TEST_F(LayoutTest, AWindowBesideAnotherOneShowsTheWholeWidth) {
    const Widget& picture =
        *Build(R"({ "components": { "Widget": { "size": [3000, 1500] }, "CoverAll": {} } })")
             .GetComponent<Widget>();
    EXPECT_EQ(picture.Size(), Vec2(3000, 1500));
    Input::SetScreen({800, 940}, 160);
    Frame();
    const Widget& frame = *root->GetComponent<Widget>();
    EXPECT_EQ(frame.Size(), Vec2(1920, 2256));
    EXPECT_EQ(picture.Size(), Vec2(4512, 2256));
    const Camera& camera = *root->GetComponentBelow<Camera>();
    EXPECT_LT(Distance(camera.WorldToScreen(frame.WorldPoint({0, 0})).XY(), {0, 0}), 0.1f);
    EXPECT_LT(Distance(camera.WorldToScreen(frame.WorldPoint({1, 1})).XY(), {800, 940}), 0.1f);
}

TEST_F(LayoutTest, AnEdgeCanFollowAnotherWidget) {
    Build(R"({ "children": {
        "Frame": { "position": [100, 0], "components": { "Widget": { "size": [200, 100] } } },
        "Note": { "components": { "Widget": { "size": [10, 10] }, "EdgeAnchors": {
            "left": { "to": "../Frame", "at": 1, "offset": 3 } } } } } })");
    EXPECT_NEAR(World::FindObject("Note")->GetComponent<Widget>()->RectInParent().x, 203, 0.01);
}

TEST_F(LayoutTest, AGridArrangesItsActiveChildren) {
    SceneObject& grid = Build(R"({ "components": { "Grid": { "cellSize": [100, 50], "perLine": 2 } },
        "children": { "A": {}, "B": {}, "Hidden": { "active": false }, "C": {} } })");
    EXPECT_EQ(grid.FindByPath("A")->LocalPosition(), Vec3(50, -25));
    EXPECT_EQ(grid.FindByPath("B")->LocalPosition(), Vec3(150, -25));
    EXPECT_EQ(grid.FindByPath("C")->LocalPosition(), Vec3(50, -75));
    grid.FindByPath("A")->Destroy();
    Frame();
    EXPECT_EQ(grid.FindByPath("C")->LocalPosition(), Vec3(150, -25)) << "it closes gaps by itself";
}

TEST_F(LayoutTest, ASliderShowsItsValueAtOnceAndFollowsItsWidth) {
    SceneObject& bar = Build(R"({
        "components": { "Widget": { "size": [220, 40] }, "Slider": { "fill": "Fill", "padding": 10, "interactive": true } },
        "children": { "Fill": { "components": { "Widget": {} } } } })");
    Slider& slider = *bar.GetComponent<Slider>();
    const Widget& fill = *bar.FindByPath("Fill")->GetComponent<Widget>();
    slider.SetValue(0.25f);
    EXPECT_EQ(fill.RectInParent(), (Rect{-100, -10, 50, 20}));
    bar.GetComponent<Widget>()->SetWidth(420);
    Frame();
    EXPECT_EQ(fill.Width(), 100);
    Press({0, 0});
    EXPECT_NEAR(slider.Value(), 0.5, 1e-4);
    MoveTo({900, 0});
    EXPECT_EQ(slider.Value(), 1);
}

TEST_F(LayoutTest, AStackGivesEachChildTheRoomItNeedsAndGrowsWithThem) {
    SceneObject& column = Build(R"({
        "components": { "Widget": { "size": [300, 10], "pivot": [0.5, 1] },
                        "Stack": { "gap": 10, "padding": [20, 30], "fills": true } },
        "children": {
            "A": { "components": { "Widget": { "size": [50, 100] } } },
            "Hidden": { "active": false, "components": { "Widget": { "size": [50, 70] } } },
            "Row": { "components": { "Widget": { "size": [50, 60], "pivot": [0, 0] },
                                     "Stack": { "direction": "Rightward", "gap": 5, "align": [1, 0] } },
                     "children": { "Left": { "components": { "Widget": { "size": [40, 20] } } },
                                   "Right": { "components": { "Widget": { "size": [80, 60] } } } } },
            "Corner": { "components": { "Widget": { "size": [500, 500] }, "SideAnchor": { "side": [1, 1] } } } } })");
    const auto rect = [&column](const char* path) {
        return column.FindByPath(path)->GetComponent<Widget>()->RectInParent();
    };
    EXPECT_EQ(column.GetComponent<Widget>()->Height(), 100 + 10 + 60 + 2 * 30);
    EXPECT_EQ(rect("A"), (Rect{-130, -130, 260, 100}));
    EXPECT_EQ(rect("Row"), (Rect{-130, -200, 260, 60})) << "as wide as the column, so it doesn't grow itself";
    column.FindByPath("A")->GetComponent<Widget>()->SetHeight(40);
    column.FindByPath("Hidden")->SetActive(true);
    Frame();
    EXPECT_EQ(rect("Hidden").Top(), -30 - 40 - 10);
    EXPECT_EQ(column.GetComponent<Widget>()->Height(), 40 + 70 + 60 + 2 * 10 + 2 * 30);
}

TEST_F(LayoutTest, WhatSwingsAsItAppearsInAStackPushesNobodyAside) {
    SceneObject& row = Build(R"({
        "components": { "Widget": {}, "Stack": { "direction": "Rightward" } },
        "children": { "New": { "active": false, "components": { "Widget": { "size": [100, 100] } } },
                      "Old": { "components": { "Widget": { "size": [100, 100] } } } } })");
    SceneObject& item = *row.FindByPath("New");
    item.SetActive(true);
    Tweens::Start(item, {.kind = TweenKind::PunchScale, .seconds = 1, .amount = {0.5f, 0.5f}});
    RunFrame(0.1f);
    ASSERT_GT(item.LocalScale().x, 1.1f);
    EXPECT_EQ(row.GetComponent<Widget>()->Size(), Vec2(200, 100));
    EXPECT_EQ(row.FindByPath("Old")->LocalPosition().x, 50);
}

TEST_F(LayoutTest, APanelGrowsWithTheTextInIt) {
    Resources::SetRoot(TestPaths::Build() + "/content");
    SceneObject& panel = Build(R"({
        "components": { "Widget": { "size": [600, 10] }, "Stack": { "padding": [50, 50] } },
        "children": {
            "Text": { "components": { "Label": { "size": [500, 10], "text": "One line", "style": { "size": 40, "overflow": "Wrap" } },
                                      "GrowWithText": {} } },
            "Pill": { "components": { "Widget": {}, "GrowWithText": { "label": "Name", "wide": true, "padding": [30, 10] } },
                      "children": { "Name": { "components": { "Label": { "text": "Ok", "style": { "size": 40 } } } } } } } })");
    Label& text = *panel.FindByPath("Text")->GetComponent<Label>();
    const float before = panel.GetComponent<Widget>()->Height();
    const float line = text.Height();
    text.SetText("Many more words than could ever stand beside each other in so narrow a panel");
    Frame();
    EXPECT_GT(text.Layout().LineCount(), 2u);
    EXPECT_NEAR(panel.GetComponent<Widget>()->Height() - before, text.Height() - line, 0.1);
    EXPECT_LE(text.TextSize().y, text.Height());
    const Label& name = *panel.FindByPath("Pill/Name")->GetComponent<Label>();
    EXPECT_NEAR(panel.FindByPath("Pill")->GetComponent<Widget>()->Width(), name.TextSize().x + 60, 3);
}
