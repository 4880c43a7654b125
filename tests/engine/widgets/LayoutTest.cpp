#include "engine/widgets/EdgeAnchors.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Slider.h"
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
