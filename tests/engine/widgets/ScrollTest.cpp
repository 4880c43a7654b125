#include "engine/widgets/Button.h"
#include "engine/widgets/CenterOnChild.h"
#include "engine/widgets/ScrollView.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace Quorlan::Engine;

namespace {

/// A window of 200 x 300 points over a column of ten rows, each 100 high.
class ScrollTest : public WidgetTest {
  protected:
    ScrollTest() {
        Templates::LoadText(
            R"({ "Row": { "components": { "Widget": { "size": [200, 100] }, "Button": {} } } })", "row.json");
        SceneObject& object = Build(R"({
            "components": { "Panel": { "size": [200, 300], "clips": true }, "ScrollView": { "content": "Rows" } },
            "children": { "Rows": { "components": {
                "Grid": { "cellSize": [200, 100], "perLine": 1, "pivot": [0.5, 1] } } } } })");
        view = object.GetComponent<ScrollView>();
        for (int i = 0; i < 10; ++i) {
            SceneObject* row = Templates::CreateChild("Row", *view->Content());
            row->SetName(std::to_string(i));
            row->GetComponent<Button>()->onClick.Add([this, i] { clicked.push_back(i); });
        }
        Frame();
    }

    /// The row in the middle of the window.
    static std::string Middle() { return InterfaceInput::WidgetAt(Pixel({0, 0}))->Object().Name(); }

    ScrollView* view = nullptr;
    std::vector<int> clicked;
};

}  // namespace

TEST_F(ScrollTest, TheListBeginsAtItsFirstRow) {
    EXPECT_EQ(Middle(), "1");
    view->SetDragPosition({0, 1});
    EXPECT_EQ(Middle(), "8");
    view->ResetPosition();
    EXPECT_EQ(Middle(), "1");
}

TEST_F(ScrollTest, ListsThatOpenFromNothingKeepTheirPlace) {
    for (const bool wasMoved : {false, true}) {
        if (wasMoved) view->MoveBy({0, 400});
        const Vec2 before = view->ClipOffset();
        view->Object().SetLocalScale({0, 0, 1});
        view->ContentChanged();
        Frame(2);
        view->Object().SetLocalScale({1, 1, 1});
        Frame(2);
        EXPECT_EQ(view->ClipOffset(), before);
        EXPECT_EQ(Middle(), wasMoved ? "5" : "1");
    }
}

TEST_F(ScrollTest, DraggingARowMovesTheListAndIsNoClick) {
    Press({0, 0});
    MoveTo({0, 100});
    MoveTo({0, 140});
    EXPECT_NEAR(view->ClipOffset().y, -140, 1);
    Release({0, 140});
    EXPECT_TRUE(clicked.empty());
    Frame(200);
    Tap({0, 0});
    EXPECT_EQ(clicked.size(), 1u) << "a tap after it is one again";
}

TEST_F(ScrollTest, ItGlidesOnAndComesToRestWithinItsLimits) {
    Press({0, -140});
    for (int y = -100; y <= 100; y += 40) MoveTo({0, static_cast<float>(y)});
    const float released = view->ClipOffset().y;
    Release({0, 100});
    Frame(10);
    EXPECT_LT(view->ClipOffset().y, released - 20) << "inertia";
    Frame(300);
    const float rest = view->ClipOffset().y;
    Frame(10);
    EXPECT_EQ(view->ClipOffset().y, rest);
    Press({0, 100});
    for (int y = 50; y >= -1000; y -= 150) MoveTo({0, static_cast<float>(y)});
    Release({0, -1000});
    Frame(300);
    EXPECT_EQ(Middle(), "1") << "pulled beyond its start, it springs back";
}

TEST_F(ScrollTest, RowsOutsideTheWindowAreNotTouched) {
    Tap({0, -200});
    EXPECT_TRUE(clicked.empty());
    EXPECT_FALSE(InterfaceInput::WidgetAt(Pixel({0, -200})));
}

TEST_F(ScrollTest, SomeButtonsAreOnlyPressedInFullView) {
    Templates::LoadText(
        R"({ "Shy": { "extends": "Row", "components": { "Button": { "needsFullView": true } } } })",
        "shy.json");
    SceneObject& row = *Templates::CreateChild("Shy", *view->Content());
    int presses = 0;
    row.GetComponent<Button>()->onClick.Add([&] { ++presses; });
    Frame();
    view->SetDragPosition({0, 1});
    const float end = view->ClipOffset().y;
    view->MoveBy({0, -60});
    Tap({0, -140});
    EXPECT_EQ(presses, 0);
    Frame(200);
    EXPECT_NEAR(view->ClipOffset().y, end, 0.5f);
    Tap({0, -140});
    EXPECT_EQ(presses, 1);
    EXPECT_TRUE(clicked.empty());
}

TEST_F(ScrollTest, AChildCanBeBroughtToTheMiddle) {
    auto& center = view->Content()->AddComponent<CenterOnChild>();
    center.CenterOn(*view->Content()->FindByPath("5"));
    Frame(200);
    EXPECT_EQ(Middle(), "5");
    Press({0, 0});
    MoveTo({0, 130});
    Release({0, 130});
    Frame(200);
    EXPECT_EQ(Middle(), "6");
    EXPECT_EQ(center.CenteredChild()->Name(), "6");
    const SceneObject& row = *view->Content()->FindByPath("6");
    EXPECT_NEAR(row.Position().y, 0, 0.001);
}

TEST_F(ScrollTest, TheBarShowsWhereOneIsAndMovesTheList) {
    SceneObject& object = Build(R"({ "children": {
        "View": { "components": { "Panel": { "size": [200, 300], "clips": true },
                                  "ScrollView": { "content": "Rows", "bar": "../Bar", "moreAfter": "../More" } },
                  "children": { "Rows": { "components": { "Widget": { "size": [200, 900], "pivot": [0.5, 1] } } } } },
        "Bar": { "position": [300, 0], "components": { "Widget": { "size": [40, 300] }, "ScrollBar": { "thumb": "Thumb" } },
                 "children": { "Thumb": { "components": { "Widget": {} } } } },
        "More": {} } })");
    ScrollView& list = *object.FindByPath("View")->GetComponent<ScrollView>();
    const Widget& thumb = *object.FindByPath("Bar/Thumb")->GetComponent<Widget>();
    EXPECT_TRUE(object.FindByPath("More")->IsActive());
    EXPECT_EQ(thumb.RectInParent().Top(), 150);
    Press({300, 140});
    MoveTo({300, 100});
    MoveTo({300, -200});
    EXPECT_NEAR(list.ClipOffset().y, -600, 1) << "at its end";
    EXPECT_EQ(thumb.RectInParent().y, -150);
    EXPECT_FALSE(object.FindByPath("More")->IsActive());
    Release({300, -200});
    Tap({300, 140});
    EXPECT_NEAR(list.ClipOffset().y, 0, 1) << "a tap beside the thumb brings it there";
    object.FindByPath("View/Rows")->GetComponent<Widget>()->SetHeight(200);
    list.ContentChanged();
    Frame(2);
    EXPECT_FALSE(object.FindByPath("Bar")->IsActive()) << "all is in view";
}
