#include "engine/widgets/Button.h"
#include "engine/widgets/TextEntry.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace Quorlan::Engine;

namespace {

class TouchTest : public WidgetTest {
  protected:
    /// Counts the clicks of the button on an object of this name.
    std::shared_ptr<int> CountClicks(const std::string& name) {
        auto clicks = std::make_shared<int>(0);
        World::FindObject(name, Search::InactiveToo)->GetComponent<Button>()->onClick.Add([clicks] {
            ++*clicks;
        });
        return clicks;
    }
};

constexpr const char* k_twoButtons = R"({ "children": {
    "Below": { "components": { "Widget": { "size": [200, 100] }, "Button": {} } },
    "Above": { "position": [100, 0], "components": { "Widget": { "size": [100, 100] }, "Button": {} } } } })";

}  // namespace

TEST_F(TouchTest, AClickIsPressAndReleaseOnTheSameWidget) {
    Build(k_twoButtons);
    const auto below = CountClicks("Below");
    const auto above = CountClicks("Above");
    Tap({0, 0});
    EXPECT_EQ(*below, 1);
    Press({0, 0});
    Release({100, 0});
    EXPECT_EQ(*below + *above, 1) << "it slid onto another";
    Press({0, 0});
    Input::Release(1, Pixel({0, 0}), true);
    Frame();
    EXPECT_EQ(*below, 1) << "the platform took the touch away";
}

TEST_F(TouchTest, TheForemostTakesTheTouchUnlessItCannotBeSeen) {
    Build(k_twoButtons);
    const auto below = CountClicks("Below");
    const auto above = CountClicks("Above");
    SceneObject* object = World::FindObject("Above");
    Tap({75, 0});
    EXPECT_EQ(*above, 1);
    object->GetComponent<Button>()->SetEnabled(false);
    Tap({75, 0});
    EXPECT_EQ(*above + *below, 1) << "a disabled button still covers";
    EXPECT_THAT(InterfaceInput::FindTapPlace("Above").problem, testing::IsEmpty());
    object->GetComponent<Widget>()->SetAlpha(0);
    Tap({75, 0});
    EXPECT_EQ(*below, 1);
    World::FindObject("Below")->GetComponent<Widget>()->SetOrder(1);
    object->GetComponent<Widget>()->SetAlpha(1);
    Tap({75, 0});
    EXPECT_EQ(*below, 2) << "the order decides, not the tree";
    root->GetComponent<Widget>()->SetAlpha(0);
    Tap({75, 0});
    EXPECT_EQ(*below, 2) << "alpha multiplies down";
}

TEST_F(TouchTest, ATouchBelongsToWhereItBegan) {
    Build(k_twoButtons);
    Press({0, 0});
    EXPECT_EQ(InterfaceInput::TouchedObject()->Name(), "Below");
    EXPECT_EQ(InterfaceInput::ActiveTouchCount(), 1);
    MoveTo({600, 600});
    EXPECT_TRUE(InterfaceInput::IsInterfaceHit()) << "off the button the board must not react";
    Release({600, 600});
    EXPECT_TRUE(InterfaceInput::TouchedObject()) << "the ended touch can still be read";
    Frame();
    EXPECT_FALSE(InterfaceInput::IsInterfaceHit());
    Press({600, 600});
    MoveTo({0, 0});
    EXPECT_FALSE(InterfaceInput::IsInterfaceHit()) << "what is dragged over the board passes";
}

TEST_F(TouchTest, TheSecondOfTwoQuickClicksDoesNotFallThroughToTheBoard) {
    Build(k_twoButtons);
    World::FindObject("Below")->GetComponent<Button>()->onClick.Add(
        [] { World::FindObject("Below")->Destroy(); });
    Tap({0, 0});
    Press({0, 0});
    EXPECT_TRUE(InterfaceInput::IsInterfaceHit());
    Release({0, 0});
    Press({-200, 0});
    EXPECT_FALSE(InterfaceInput::IsInterfaceHit()) << "elsewhere it is no double click";
    Release({-200, 0});
    Frame(20);
    Press({0, 0});
    EXPECT_FALSE(InterfaceInput::IsInterfaceHit()) << "nor is it one later";
    InterfaceInput::DropClicks();
    Release({0, 0});
    Press({0, 0});
    EXPECT_TRUE(InterfaceInput::IsInterfaceHit()) << "the first one has closed a dialog beside it";
    Release({0, 0});
    Press({0, 0});
    EXPECT_FALSE(InterfaceInput::IsInterfaceHit()) << "a third one is meant";
}

TEST_F(TouchTest, TheSecondClickMayMeanWhatTheFirstHasMovedAway) {
    Build(k_twoButtons);
    const auto below = CountClicks("Below");
    const auto above = CountClicks("Above");
    World::FindObject("Below")->GetComponent<Button>()->onClick.Add([] {
        World::FindObject("Below")->SetPosition({-500, 0, 0});
        InterfaceInput::RepeatWhenClickedAgain(0.5);
    });
    const auto clickAndClickAgainAfter = [&](int frames, Vec2 releasedAt) {
        *below = *above = 0;
        World::FindObject("Below")->SetPosition({});
        Frame(60);
        Tap({0, 0});
        World::FindObject("Above")->SetPosition({});
        Frame(frames);
        Press({0, 0});
        Release(releasedAt);
        World::FindObject("Above")->SetPosition({500, 0, 0});
    };
    clickAndClickAgainAfter(25, {0, 0});
    EXPECT_EQ(*below, 2);
    EXPECT_EQ(*above, 0);
    clickAndClickAgainAfter(25, {-400, 0});
    EXPECT_EQ(*below, 1) << "the finger has left it";
    clickAndClickAgainAfter(40, {0, 0});
    EXPECT_EQ(*below, 1) << "this is no double click";
    EXPECT_EQ(*above, 1);
}

TEST_F(TouchTest, OnlyAMouseHovers) {
    Build(k_twoButtons);
    Input::MovePointer(Pixel({0, 0}));
    Frame();
    EXPECT_EQ(InterfaceInput::HoveredObject()->Name(), "Below");
    Press({0, 0});
    Release({0, 0});
    Frame();
    EXPECT_FALSE(InterfaceInput::HoveredObject());
    EXPECT_FALSE(InterfaceInput::IsMouseScheme());
}

TEST_F(TouchTest, AMousePressOnTheBoardEndsThere) {
    Build(k_twoButtons);
    Input::Press(Input::k_mouseTouch, Pixel({600, 600}));
    Frame();
    Input::Release(Input::k_mouseTouch, Pixel({0, 0}));
    Frame();
    EXPECT_FALSE(InterfaceInput::HoveredObject()) << "the board must see the mouse let go";
    Frame();
    EXPECT_TRUE(InterfaceInput::HoveredObject());
}

TEST_F(TouchTest, WidgetsInTheWorldAreTouchedThroughTheirOwnCamera) {
    World::FindObject("Camera")->GetComponent<Camera>()->SetCullingMask(1u << 5);
    root->SetLayerOnAll(5);
    SceneObject& eye = SceneObject::Create("Eye");
    eye.AddComponent<Camera>().SetSize(4);
    eye.GetComponent<Camera>()->SetDepth(-1);
    eye.GetComponent<Camera>()->SetCullingMask(1);
    SceneObject& sign = SceneObject::Create("Sign");
    sign.SetLocalScale({1 / 240.0f, 1 / 240.0f, 1});
    sign.SetPosition({2, 0, 0});
    sign.AddComponent<Widget>().SetSize({240, 120});
    sign.AddComponent<Button>();
    const auto clicks = CountClicks("Sign");
    const InterfaceInput::TapPlace place = InterfaceInput::FindTapPlace("Sign");
    EXPECT_EQ(place.problem, "");
    EXPECT_NEAR(place.position.x, 640 + 2 * 90, 0.01);
    Tap((place.position - Vec2{640, 360}) * 2);
    EXPECT_EQ(*clicks, 1);
}

TEST_F(TouchTest, WhatCannotBeTappedSaysWhy) {
    Build(R"({ "children": {
        "Covered": { "components": { "Widget": {}, "Button": {} } },
        "Cover": { "components": { "Widget": { "takesTouches": true } } },
        "Bare": { "components": { "Widget": {} } } } })");
    using testing::HasSubstr;
    EXPECT_THAT(InterfaceInput::FindTapPlace("Covered").problem, HasSubstr("\"Cover\" lies in front"));
    EXPECT_THAT(InterfaceInput::FindTapPlace("Bare").problem, HasSubstr("no widget that takes touches"));
    EXPECT_THAT(InterfaceInput::FindTapPlace("Nobody").problem, HasSubstr("no active object"));
}

TEST_F(TouchTest, AMouseThatComesFromAButtonAndPressesAtOnceIsOnTheBoard) {
    Build(k_twoButtons);
    Input::MovePointer(Pixel({0, 0}));
    Frame();
    EXPECT_TRUE(InterfaceInput::HoveredObject());
    Input::MovePointer(Pixel({600, 600}));
    Input::Press(Input::k_mouseTouch, Pixel({600, 600}));
    Frame();
    EXPECT_FALSE(InterfaceInput::HoveredObject());
}

TEST_F(TouchTest, TextIsWrittenWithinItsLimit) {
    SceneObject& object = Build(R"({ "components": { "Widget": { "size": [300, 60] },
            "TextEntry": { "label": "Text", "limit": 5, "defaultText": "Name" } },
        "children": { "Text": { "components": { "Label": { "size": [300, 60] } } } } })");
    const TextEntry& entry = *object.GetComponent<TextEntry>();
    const Label& label = *object.GetComponentBelow<Label>();
    EXPECT_EQ(label.Text(), "Name");
    Input::Type("x");
    Frame();
    EXPECT_EQ(entry.Value(), "") << "nobody asked";
    Tap({100, 0});
    Input::Type("[ff\xC3\xB6\xC3\xA4llig");
    Frame();
    EXPECT_EQ(entry.Value(), "[ff\xC3\xB6\xC3\xA4") << "letters count, not bytes";
    EXPECT_EQ(label.Layout().ShownText(), entry.Value()) << "marks that a player types are shown";
    Input::PressKey("Backspace");
    Frame();
    EXPECT_EQ(entry.Value(), "[ff\xC3\xB6");
    Input::PressKey("Backspace");
    Frame();
    EXPECT_EQ(entry.Value(), "[ff") << "it is held";
    Tap({600, 600});
    Input::Type("x");
    Frame();
    EXPECT_EQ(entry.Value(), "[ff") << "it listens no more";
}

TEST_F(TouchTest, TheOnlyTextOfADialogListensAtOnce) {
    SceneObject& object = Build(R"({ "active": false, "components": { "Widget": { "size": [300, 60] },
            "TextEntry": { "label": "Text", "limit": 5, "listensAtOnce": true } },
        "children": { "Text": { "components": { "Label": { "size": [300, 60] } } } } })");
    EXPECT_FALSE(TextEntry::IsAnyFocused());
    object.SetActive(true);
    TextEntry& entry = *object.GetComponent<TextEntry>();
    entry.SetValue("Jade");
    Input::Type("Mi");
    Frame();
    EXPECT_EQ(entry.Value(), "Mi") << "who types means another name";
    Input::Press(Input::k_mouseTouch, Pixel({600, 600}));
    Frame();
    Input::Release(Input::k_mouseTouch, Pixel({600, 600}));
    Input::Type("a");
    Frame();
    EXPECT_EQ(entry.Value(), "Mia") << "who chooses something beside it goes on writing";
    Tap({600, 600});
    EXPECT_FALSE(entry.IsFocused()) << "a finger needs the keys no longer";
    entry.SetValue("");
    entry.SetFocused(true);
    for (const char* letter : {"B", "o"}) {
        Input::Type(letter);
        Frame();
    }
    EXPECT_EQ(entry.Value(), "Bo") << "nothing was there to be replaced";
}

TEST_F(TouchTest, AClickIntoAProposedNameMeansAllOfItAndALaterOneALetter) {
    SceneObject& object = Build(R"({ "components": { "Widget": { "size": [300, 60] },
            "TextEntry": { "label": "Text", "listensAtOnce": true } },
        "children": { "Text": { "components": { "Label": { "size": [300, 60] } } } } })");
    TextEntry& entry = *object.GetComponent<TextEntry>();
    const auto writeAfterClicks = [&](int clicks, int framesBetween) {
        entry.SetValue("Camp");
        for (int i = 0; i < clicks; ++i) {
            Tap({140, 0});
            Frame(framesBetween);
        }
        Input::Type("s");
        Frame();
        return entry.Value();
    };
    EXPECT_EQ(writeAfterClicks(1, 0), "s");
    EXPECT_EQ(writeAfterClicks(2, 5), "s");
    EXPECT_EQ(writeAfterClicks(2, 40), "Camps");
}

TEST_F(TouchTest, WhoTapsQuicklyAsAPriceComesUpPaysNothing) {
    SceneObject& object = Build(
        R"({ "children": { "Buy": { "components": { "Widget": { "size": [200, 100] }, "Button": { "needsReading": true } } } } })");
    const auto bought = CountClicks("Buy");
    for (int tap = 0; tap < 10; ++tap) {
        Frame(10);
        Tap({0, 0});
    }
    EXPECT_EQ(*bought, 0);
    Frame(30);
    for (int tap = 0; tap < 3; ++tap) Tap({0, 0});
    EXPECT_EQ(*bought, 3) << "by now it was read";
    object.SetActive(false);
    object.SetActive(true);
    Tap({0, 0});
    EXPECT_EQ(*bought, 3);
}

TEST_F(TouchTest, AFingerThatMissesASmallButtonMeansTheNearestThatNothingCovers) {
    Build(R"({ "components": { "Widget": { "size": [1000, 400], "takesTouches": true } }, "children": {
        "Left": { "position": [-50, 0], "components": { "Widget": { "size": [40, 40] }, "Button": {} } },
        "Right": { "position": [50, 0], "components": { "Widget": { "size": [40, 40] }, "Button": {} } },
        "Cover": { "position": [-110, 0], "components": { "Widget": { "size": [40, 40], "takesTouches": true } } } } })");
    const auto left = CountClicks("Left");
    const auto right = CountClicks("Right");
    Tap({-10, 60});
    EXPECT_EQ(*left, 1);
    Tap({10, -60});
    Tap({120, 0});
    EXPECT_EQ(*right, 2);
    Tap({-100, 0});
    Tap({50, 100});
    EXPECT_EQ(*left + *right, 3) << "covered, and too far away";
}

TEST_F(TouchTest, ALongTextMovesSoThatOneSeesWhereOneWrites) {
    SceneObject& object =
        Build(R"({ "components": { "Widget": { "size": [300, 60] }, "TextEntry": { "label": "Text" } },
        "children": { "Text": { "components": { "Label": { "size": [300, 60], "style": { "size": 40, "align": "Left" } } } } } })");
    const Label& label = *object.GetComponentBelow<Label>();
    const auto caretX = [&label](std::size_t byte) {
        return (label.TextTopLeft() + label.Layout().CaretAt(byte)).x + label.Object().LocalPosition().x;
    };
    EXPECT_FALSE(Input::KeyboardPlace());
    Tap({0, 0});
    EXPECT_EQ(Input::KeyboardPlace()->width, 150);
    const std::string text(60, 'm');
    Input::Type(text);
    Frame(2);
    EXPECT_NEAR(caretX(text.size()), 150, 10) << "the end is in view";
    Input::PressKey("Home");
    Frame(2);
    EXPECT_NEAR(caretX(0), -150, 1);
    Tap({600, 600});
    EXPECT_FALSE(Input::KeyboardPlace());
}
