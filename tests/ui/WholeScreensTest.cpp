#include <cstdlib>
#include <string>
#include <vector>

#include "engine/draw/Camera.h"
#include "engine/draw/Window.h"
#include "engine/text/TextMesh.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "foundation/Globals.h"
#include "levels/LevelDataManager.h"
#include "tests/start/WholeGameTest.h"
#include "ui/events/EventHud.h"
#include "ui/toolkit/FreeView.h"

namespace Quorlan::Velmora {
namespace {

using Engine::Vec2;
using Engine::Widget;

/// What a player sees while he plays, with nothing in front: a finger reaches each button, and no text hides
/// behind anything or leaves the screen. To look at it, set SCREEN_PICTURES to a folder for pictures.
class WholeScreensTest : public WholeGameTest {
  protected:
    static constexpr const char* k_camp = "Level_Home";

    /// Dialogs that greet the player are answered with the back button. No level is the world map.
    static void StartWithNothingInFront(const std::string& levelID) {
        Start(levelID);
        Game::TutorialOn = false;
        if (isOldPlayer) WinAllLevels();
        if (levelID.empty()) {
            Game::Instance->Request_LoadWorldMap();
            Run(120);
        }
        constexpr int k_mostDialogs = 20;
        for (int i = 0; i < k_mostDialogs && !EventHud::HasPlayersAttention(); ++i) {
            SkipTip();
            Game::TEST_SimulateAndroidBackButtonPress = true;
            Run(40);
        }
        Game::TEST_SimulateAndroidBackButtonPress = false;
        ASSERT_TRUE(EventHud::HasPlayersAttention()) << levelID;
        constexpr int k_untilTheNameHasGone = 240;
        Run(k_untilTheNameHasGone);
    }
    static inline bool isOldPlayer = false;
    ~WholeScreensTest() override { isOldPlayer = false; }

    static void WinAllLevels() {
        for (const auto& [id, level] : LevelDataManager::LevelData) {
            level->TimesWon = 3;
            level->MaxStarsAchieved = level->MaxStars();
        }
    }

    static void ExpectAllReachableAndReadableAtEachSize(const std::string& place) {
        constexpr int k_untilSignsHaveGlided = 60;
        for (const Vec2 size : {Vec2{1024, 768}, Vec2{1280, 720}, Vec2{2400, 1080}}) {
            Engine::Input::SetScreen(size, 0);
            Run(k_untilSignsHaveGlided);
            const std::string name = place + " " + std::to_string(static_cast<int>(size.x));
            SCOPED_TRACE(name);
            TakePicture(name);
            ExpectButtonsWithinReach();
            ExpectTextsInView();
            ExpectSignsInView();
        }
        Engine::Input::SetScreen({1280, 720}, 0);
    }

    static void ExpectButtonsWithinReach() {
        for (const auto* button : Interface().GetComponentsBelow<Engine::Button>()) {
            const auto* widget = button->Object().GetComponent<Widget>();
            if (widget->TotalAlpha() <= 0 || !widget->TakesTouches()) continue;
            const Widget* hit = WidgetAt(*widget, {0.5f, 0.5f});
            EXPECT_EQ(hit, widget) << PathOf(*widget) << " lies behind "
                                   << (hit ? PathOf(*hit) : "the board");
        }
    }
    static void ExpectTextsInView() {
        std::vector<const Engine::Label*> labels;
        for (const auto* label : Interface().GetComponentsBelow<Engine::Label>()) {
            if (label->IsLive() && !label->Text().empty() && label->TotalAlpha() > 0) labels.push_back(label);
        }
        for (const auto* label : labels) {
            const Engine::Rect area = OnScreen(*label);
            const std::string name = PathOf(*label) + " \"" + label->Text() + "\"";
            const Vec2 screen = Engine::Input::ScreenSize();
            EXPECT_TRUE(area.x >= 0 && area.y >= 0 && area.Right() <= screen.x && area.Top() <= screen.y)
                << name << " leaves the screen";
            for (const auto* other : labels) {
                if (other == label) break;
                EXPECT_FALSE(Overlap(area, OnScreen(*other)))
                    << name << " and " << PathOf(*other) << " stand in each other";
            }
            const Widget* above =
                Engine::InterfaceInput::WidgetAt({area.x + area.width / 2, area.y + area.height / 2});
            EXPECT_FALSE(above && label->Key().IsBelow(above->Key()) &&
                         !above->Object().IsBelow(label->Object()))
                << name << " lies behind " << PathOf(*above);
        }
    }
    /// A sign goes off the screen with its fog; till then all of it can be read.
    static void ExpectSignsInView() {
        const Engine::Camera* camera = Engine::Camera::Main();
        const Engine::Rect view = camera->WorldRect();
        for (const auto* sign : Engine::World::FindAll<StaysReadable>()) {
            const Engine::Bounds shown = Globals::GetTotalBounds(sign->Object());
            if (shown.Max().x <= view.x || shown.Min().x >= view.Right() || shown.Max().y <= view.y ||
                shown.Min().y >= view.Top())
                continue;
            const auto* text = sign->Object().GetComponentBelow<Engine::TextMesh>();
            const std::string name = "the sign \"" + (text ? text->Text() : "") + "\"";
            EXPECT_TRUE(view.Contains(shown.Min().XY()) && view.Contains(shown.Max().XY()))
                << name << " leaves the screen";
            const Vec2 from = camera->WorldToScreen(shown.Min()).XY();
            const Vec2 to = camera->WorldToScreen(shown.Max()).XY();
            const Engine::Rect area{from.x, from.y, to.x - from.x, to.y - from.y};
            for (const auto* button : Interface().GetComponentsBelow<Engine::Button>()) {
                const auto* widget = button->Object().GetComponent<Widget>();
                if (widget->TotalAlpha() <= 0 || !widget->TakesTouches()) continue;
                EXPECT_FALSE(Overlap(area, OnScreen(*widget))) << name << " lies under " << PathOf(*widget);
            }
        }
    }

  private:
    static const Engine::SceneObject& Interface() {
        return Engine::World::Find<Engine::InterfaceRoot>()->Object();
    }
    static Vec2 ToScreen(const Widget& widget, Engine::Vec3 point) {
        return Engine::Camera::ForLayer(widget.Object().Layer())->WorldToScreen(point).XY();
    }
    static const Widget* WidgetAt(const Widget& widget, Vec2 part) {
        return Engine::InterfaceInput::WidgetAt(ToScreen(widget, widget.WorldPoint(part)));
    }
    /// Of a label its letters alone.
    static Engine::Rect OnScreen(const Widget& widget) {
        const Engine::Bounds shown = widget.WorldBounds();
        const Vec2 from = ToScreen(widget, shown.Min());
        const Vec2 to = ToScreen(widget, shown.Max());
        return {from.x, from.y, to.x - from.x, to.y - from.y};
    }
    static bool Overlap(const Engine::Rect& one, const Engine::Rect& other) {
        constexpr float k_slack = 2;
        return one.x + k_slack < other.Right() && other.x + k_slack < one.Right() &&
               one.y + k_slack < other.Top() && other.y + k_slack < one.Top();
    }
    static std::string PathOf(const Widget& widget) {
        std::string path = widget.Object().Name();
        const Engine::SceneObject* above = widget.Object().Parent();
        for (int i = 0; i < 2 && above; ++i, above = above->Parent()) path = above->Name() + "/" + path;
        return path;
    }
    static void TakePicture(const std::string& name) {
        const char* folder = std::getenv("SCREEN_PICTURES");
        if (!folder) return;
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        const Vec2 size = Engine::Input::ScreenSize();
        ASSERT_TRUE(Engine::Window::Open(static_cast<int>(size.x), static_cast<int>(size.y), "screens"));
        EXPECT_TRUE(Engine::Window::Screenshot()->WritePng(std::string(folder) + "/" + name + ".png"));
        Engine::Window::Close();
    }
};

TEST_F(WholeScreensTest, ANewPlayerReachesAndReadsAll) {
    for (const char* place : {"", k_levelID, k_camp}) {
        StartWithNothingInFront(place);
        ExpectAllReachableAndReadableAtEachSize(std::string("early ") + place);
    }
}

TEST_F(WholeScreensTest, SoDoesAnOldOneInEachSeason) {
    isOldPlayer = true;
    for (const char* running : {"", "lantern_festival", "ancient_games"}) {
        season = running;
        for (const char* place : {"", "Level_Grasslands_8", k_camp}) {
            StartWithNothingInFront(place);
            ExpectAllReachableAndReadableAtEachSize(std::string("late ") + running + " " + place);
        }
    }
}

// The offers come from outside: nobody knows how many there are at a time.
TEST_F(WholeScreensTest, AllButtonsOfAllSeasonsHaveRoomTogether) {
    for (const char* place : {"", k_camp}) {
        StartWithNothingInFront(place);
        for (const char* corner : {"Seasons", "Top Right"}) {
            const Engine::SceneObject* buttons = Engine::World::FindObject(corner);
            if (!buttons) continue;
            for (Engine::SceneObject* button : buttons->Children()) button->SetActive(true);
        }
        Run(1);
        ExpectAllReachableAndReadableAtEachSize(std::string("all seasons ") + place);
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
