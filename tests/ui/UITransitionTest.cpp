#include "tests/ui/InterfaceTest.h"
#include "ui/toolkit/Component_NGUI_IsModal.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

class UITransitionTest : public InterfaceTest {
  protected:
    /// A panel of 400 x 400 points in the middle of the screen.
    Component_NGUI_UITransition& Create(const std::string& fields, bool closes = false) {
        Engine::Templates::LoadText(
            R"({"Tested": {"components": {"Widget": {"size": [400, 400], "takesTouches": true},
                "Component_NGUI_UITransition": )" +
                fields + (closes ? R"(, "Component_NGUI_CloseWithExternalTap": {})" : "") + "}}}",
            "test.json");
        panel = Engine::Templates::CreateChild("Tested", *root);
        return *panel->GetComponent<Component_NGUI_UITransition>();
    }
    float Opacity() const { return panel->GetComponent<Engine::Widget>()->Alpha(); }

    Engine::SceneObject* panel = nullptr;
};

constexpr const char* k_halfSecond = R"({"m_transInSeconds": 0.5, "m_transOutSeconds": 0.5})";

}  // namespace

TEST_F(UITransitionTest, AFadeTurnsAroundWhereItIs) {
    Component_NGUI_UITransition& transition = Create(k_halfSecond);
    EXPECT_EQ(Opacity(), 1) << "untouched before its first call";
    transition.Show();
    EXPECT_EQ(Opacity(), 0);
    Frame(12);
    EXPECT_NEAR(Opacity(), 0.4, 0.01);
    transition.Hide();
    EXPECT_FALSE(transition.IsShowing());
    Frame(6);
    EXPECT_NEAR(Opacity(), 0.2, 0.01);
    transition.Show();
    Frame(6);
    EXPECT_NEAR(Opacity(), 0.4, 0.01);
    transition.Hide();
    Frame(11);
    EXPECT_TRUE(panel->IsActive());
    Frame(2);
    EXPECT_FALSE(panel->IsActive());
}

TEST_F(UITransitionTest, DelaysCanBeCalledOff) {
    Component_NGUI_UITransition& transition =
        Create(R"({"m_delayTransInBySeconds": 0.5, "m_delayTransOutBySeconds": 0.5})");
    transition.Show();
    Frame(10);
    transition.Hide();
    Frame(60);
    EXPECT_EQ(Opacity(), 0);
    EXPECT_TRUE(panel->IsActive());
    transition.Show();
    Frame(40);
    EXPECT_EQ(Opacity(), 1);
    transition.Hide();
    transition.Show();
    Frame(60);
    EXPECT_EQ(Opacity(), 1);
    transition.Hide();
    transition.HideImmediate();
    Frame(6);
    EXPECT_FALSE(panel->IsActive());
}

TEST_F(UITransitionTest, ItCanCloseByItself) {
    Create(R"({"m_triggerTransOutAfterTransIn": true})").Show();
    Frame(12);
    EXPECT_FALSE(panel->IsActive());
}

TEST_F(UITransitionTest, ATapOutsideClosesAfterAMoment) {
    Create(k_halfSecond, true).Show();
    Frame(6);
    Tap({20, 20});
    Frame(8);
    EXPECT_EQ(Game::NumAndroidBackButtonHandlersShowing, 1);
    EXPECT_TRUE(panel->GetComponent<Component_NGUI_UITransition>()->IsShowing()) << "too early";
    Tap({640, 360});
    EXPECT_TRUE(panel->GetComponent<Component_NGUI_UITransition>()->IsShowing()) << "on the panel itself";
    Tap({20, 20});
    EXPECT_FALSE(panel->GetComponent<Component_NGUI_UITransition>()->IsShowing());
    Frame(60);
    EXPECT_EQ(Game::NumAndroidBackButtonHandlersShowing, 0);
}

TEST_F(UITransitionTest, ADoubleClickOnWhatOpensItLeavesItOpen) {
    Component_NGUI_UITransition& transition = Create("{}", true);
    panel->AddComponent<Component_NGUI_IsModal>();
    panel->SetActive(false);
    Engine::Templates::LoadText(
        R"({"Opener": {"position": [-700, 300], "components": {"Widget": {}, "Button": {}}}})",
        "opener.json");
    Engine::Templates::CreateChild("Opener", *root)->GetComponent<Engine::Button>()->onClick.Add([&] {
        transition.IsShowing() ? transition.Hide() : transition.Show();
    });
    for (const int framesBetween : {3, 14}) {
        for (int click = 0; click < 2; ++click) {
            Tap("Opener");
            Frame(framesBetween);
        }
        EXPECT_TRUE(transition.IsShowing()) << framesBetween;
        transition.Hide();
        Frame(60);
    }
}

TEST_F(UITransitionTest, ATapBesideTwoClosesTheForemostAndOneOnADialogNone) {
    Create(k_halfSecond, true).Show();
    Engine::Templates::LoadText(R"({"Dialog": {
        "components": {"Widget": {"size": [100, 100]}, "Component_NGUI_UITransition": {},
                       "Component_NGUI_CloseWithExternalTap": {}, "Component_NGUI_IsModal": {}},
        "children": {"Buttons": {"position": [500, 0], "children": {"Deep": {"components": {"Widget": {}, "Button": {}}}}}}},
        "Beside": {"position": [-700, 300], "components": {"Widget": {}, "Button": {}}}})",
                                "dialog.json");
    auto& shop = *panel->GetComponent<Component_NGUI_UITransition>();
    auto& dialog =
        *Engine::Templates::CreateChild("Dialog", *root)->GetComponent<Component_NGUI_UITransition>();
    int clicks = 0;
    Engine::Templates::CreateChild("Beside", *root)->GetComponent<Engine::Button>()->onClick.Add([&clicks] {
        ++clicks;
    });
    dialog.Show();
    Frame(40);
    Tap("Deep");
    EXPECT_TRUE(shop.IsShowing());
    EXPECT_TRUE(dialog.IsShowing());
    Tap("Beside");
    EXPECT_TRUE(shop.IsShowing());
    EXPECT_FALSE(dialog.IsShowing());
    EXPECT_EQ(clicks, 0) << "it only closed the dialog";
    Frame(20);
    Tap("Beside");
    EXPECT_FALSE(shop.IsShowing());
    EXPECT_EQ(clicks, 1);
}

TEST_F(UITransitionTest, ATapBesideAMessagePressesNothingOnTheDialogBehindIt) {
    Engine::Templates::LoadText(R"({"Dialog": {"components": {
            "Widget": {"size": [100, 100]}, "Component_NGUI_UITransition": {},
            "Component_NGUI_CloseWithExternalTap": {}, "Component_NGUI_IsModal": {}}},
        "Book": {"extends": "Dialog", "children": {
            "Page": {"position": [500, 0], "components": {"Widget": {}, "Button": {}}}}},
        "Goals": {"position": [-700, 300], "components": {
            "Widget": {}, "Component_NGUI_CloseWithExternalTap": {"staysOnTaps": true}}}})",
                                "dialog.json");
    const auto open = [this](const char* name) {
        auto* opened = Engine::Templates::CreateChild(name, *root);
        if (auto* transition = opened->GetComponent<Component_NGUI_UITransition>()) transition->Show();
        return Engine::Handle<Engine::SceneObject>(opened);
    };
    const auto book = open("Book");
    const auto message = open("Dialog");
    open("Goals");
    int clicks = 0;
    book->GetComponentBelow<Engine::Button>()->onClick.Add([&clicks] { ++clicks; });
    Frame(20);
    Tap("Page");
    Frame(20);
    EXPECT_FALSE(message->IsActive()) << "beside the goals the player goes on as if they weren't there";
    EXPECT_TRUE(book->IsActive());
    EXPECT_EQ(clicks, 0);
    Tap("Page");
    EXPECT_EQ(clicks, 1);
}

TEST_F(UITransitionTest, TheBackButtonClosesTheForemost) {
    Create("{}", true).Show();
    Engine::SceneObject* dialog = Engine::Templates::CreateChild("Tested", *root);
    dialog->GetComponent<Component_NGUI_UITransition>()->Show();
    Frame(20);
    const auto goBack = [this] {
        Engine::Input::PressKey("Escape");
        Frame();
        Engine::Input::ReleaseKey("Escape");
        Frame(10);
    };
    goBack();
    EXPECT_FALSE(dialog->IsActive());
    EXPECT_TRUE(panel->IsActive());
    goBack();
    EXPECT_FALSE(panel->IsActive());
}
