#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <string>
#include <vector>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "board/MasterObjectMover.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Window.h"
#include "engine/scene/Templates.h"
#include "engine/text/TextMesh.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "events/QLGachaManager.h"
#include "foundation/Globals.h"
#include "foundation/LoadedXmlData.h"
#include "game/CameraManager.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "levels/MapData.h"
#include "levels/QLChallengeLevelController.h"
#include "objects/DrawnObject.h"
#include "tests/start/WholeGameTest.h"
#include "tests/ui/CoveredTexts.h"
#include "tests/ui/Languages.h"
#include "text/LanguageManager.h"
#include "ui/events/EventButton.h"
#include "ui/events/EventHud.h"
#include "ui/hud/Component_NGUI_Button_ScrollLock.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/levels/Component_NGUI_ModalChallengeIntro.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/FreeView.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

using Engine::Vec2;
using Engine::Widget;

/// What a player sees while he plays, with nothing in front: the board or the map is in view, a finger
/// reaches each button, and no text hides behind anything or leaves the screen. To look at it, set
/// SCREEN_PICTURES to a folder for pictures.
class WholeScreensTest : public WholeGameTest {
  protected:
    static constexpr const char* k_camp = "Level_Home";
    /// The last is a window beside another one.
    static constexpr Vec2 k_sizes[] = {{1024, 768}, {1280, 720}, {2400, 1080}, {800, 940}};
    static constexpr int k_untilSignsHaveGlided = 60;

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
        for (const Vec2 size : k_sizes) {
            Engine::Input::SetScreen(size, 0);
            Run(k_untilSignsHaveGlided);
            const std::string name = place + " " + std::to_string(static_cast<int>(size.x));
            SCOPED_TRACE(name);
            TakePicture(name);
            ExpectBoardInView();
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
        const Vec2 screen = Engine::Input::ScreenSize();
        for (const auto* label : Interface().GetComponentsBelow<Engine::Label>()) {
            if (label->Text().empty() || label->TotalAlpha() <= 0) continue;
            const Engine::Rect area = OnScreen(*label);
            EXPECT_TRUE(area.x >= 0 && area.y >= 0 && area.Right() <= screen.x && area.Top() <= screen.y)
                << PathOf(*label) << " \"" << label->Text() << "\" leaves the screen";
        }
        for (const std::string& text : CoveredTexts(Interface())) ADD_FAILURE() << text;
    }
    /// Land, or places of the map, on a good part of the screen, and nothing opaque over it.
    static void ExpectBoardInView() {
        const Vec2 screen = Engine::Input::ScreenSize();
        constexpr int k_columns = 16;
        constexpr int k_rows = 9;
        int numSeen = 0;
        for (int i = 0; i < k_columns * k_rows; ++i) {
            const Vec2 part{(0.5f + static_cast<float>(i % k_columns)) / k_columns,
                            (0.5f + static_cast<float>(i / k_columns)) / k_rows};
            const Vec2 point{screen.x * part.x, screen.y * part.y};
            if (IsLandAt(Engine::Camera::Main()->ScreenToWorld(Engine::Vec3(point)).XY()) &&
                !IsCovered(point))
                ++numSeen;
        }
        EXPECT_GE(numSeen, k_columns * k_rows / 6) << "there is hardly anything to see";
    }
    /// A sign goes off the screen with its fog; till then all of it can be read.
    static void ExpectSignsInView() {
        const Engine::Camera* camera = Engine::Camera::Main();
        const Engine::Rect view = camera->WorldRect();
        for (const auto* sign : Engine::World::FindAll<StaysReadable>()) {
            const Engine::Bounds shown = Globals::GetTotalBounds(sign->Object());
            constexpr float k_rounding = 0.001f;
            const Vec2 within{std::min(shown.Max().x - view.x, view.Right() - shown.Min().x),
                              std::min(shown.Max().y - view.y, view.Top() - shown.Min().y)};
            if (within.x <= k_rounding || within.y <= k_rounding) continue;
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

    /// Words over a meter are left out behind each picture of the interface.
    static void ExpectNoHalfWordsOverMeters(const std::string& place) {
        SCOPED_TRACE(place);
        Run(k_untilSignsHaveGlided);
        TakePicture("meters " + place);
        std::vector<std::pair<std::string, Vec2>> pictures;
        for (const auto* picture : Interface().GetComponentsBelow<Engine::SpriteWidget>()) {
            if (picture->TotalAlpha() > 0)
                pictures.emplace_back(PathOf(*picture), OnScreen(*picture).Center());
        }
        Engine::SceneObject& meter = *Engine::Templates::Create("NGUI_InWorld_ProgressMeter_HealLand");
        Board::PutIntoWorldUI(meter);
        auto* words = meter.FindByPath("Label")->GetComponent<Engine::Label>();
        words->SetText("1/2");
        const Engine::Vec3 toWords = words->WorldBounds().center - meter.Position();
        for (const auto& [name, middle] : pictures) {
            meter.SetPosition(Engine::Camera::Main()->ScreenToWorld(Engine::Vec3(middle)) - toWords);
            Run(1);
            EXPECT_EQ(words->Alpha(), 0) << "words lie behind " << name;
        }
        meter.Destroy();
    }

    static void TakePicture(const std::string& name) {
        const char* folder = std::getenv("SCREEN_PICTURES");
        if (!folder) return;
        std::filesystem::create_directories(folder);
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        const Vec2 size = Engine::Input::ScreenSize();
        ASSERT_TRUE(Engine::Window::Open(static_cast<int>(size.x), static_cast<int>(size.y), "screens"));
        EXPECT_TRUE(Engine::Window::Screenshot()->WritePng(std::string(folder) + "/" + name + ".png"));
        Engine::Window::Close();
    }

    /// The middles of its cells, those under fog, too.
    static std::vector<Vec2> LandOf(const std::string& levelID) {
        const MapData map(LoadedXmlData(Level::GetLevelResourceName(levelID)));
        std::vector<Vec2> cells;
        for (int x = 0; x < map.m_widthInCells; ++x) {
            for (int y = 0; y < map.m_heightInCells; ++y) {
                if (!map.Ground.Get({x, y})) continue;
                cells.push_back(
                    Board::MapGridToWorld(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f));
            }
        }
        return cells;
    }
    /// Things at the rim of the screen can't be taken.
    static void ExpectWithinReach(Vec2 pixel) {
        constexpr float k_rim = MasterObjectMover::k_suppressSelectWithinPercentOfScreenEdge;
        const Vec2 size = Engine::Input::ScreenSize();
        const Vec2 part{pixel.x / size.x, pixel.y / size.y};
        EXPECT_TRUE(std::min(part.x, part.y) > k_rim && std::max(part.x, part.y) < 1 - k_rim)
            << "land at " << part.x << ", " << part.y;
        const Widget* above = Engine::InterfaceInput::WidgetAt(pixel);
        EXPECT_FALSE(above) << "land lies under " << PathOf(*above);
    }

  private:
    static std::string PathOf(const Widget& widget) {
        std::string path = widget.Object().Name();
        const Engine::SceneObject* above = widget.Object().Parent();
        for (int i = 0; i < 2 && above; ++i, above = above->Parent()) path = above->Name() + "/" + path;
        return path;
    }
    static bool IsLandAt(Vec2 place) {
        if (!Game::InWorld()) return Board::Instance()->GetCell(place);
        return std::ranges::any_of(Engine::World::FindAll<Engine::SpriteRenderer>(), [&](const auto* sprite) {
            return sprite->GetSprite() && sprite->GetSprite()->name.starts_with("Map_Isl") &&
                   sprite->WorldBounds().Contains(Engine::Vec3(place, sprite->WorldBounds().center.z));
        });
    }
    static bool IsCovered(Vec2 point) {
        constexpr float k_opaque = 0.95f;
        return std::ranges::any_of(
            Interface().GetComponentsBelow<Engine::SpriteWidget>(), [&](const auto* picture) {
                return picture->TotalAlpha() > k_opaque && OnScreen(*picture).Contains(point);
            });
    }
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

TEST_F(WholeScreensTest, TheCampsButtonsAreNamedInEachLanguage) {
    isOldPlayer = true;
    StartWithNothingInFront(k_camp);
    InLevel_UIEventHandler::Instance()->CurrentLevelReady();
    auto* viewLock = Engine::World::Find<Component_NGUI_Button_ScrollLock>();
    ASSERT_TRUE(viewLock);
    for (const std::string language : k_languages) {
        LanguageManager::CurrentLangaugeCode(language);
        for (const bool isLocked : {true, false}) {
            SCOPED_TRACE(language);
            Game::ScrollLock_SavedState = isLocked;
            viewLock->Init_LevelLoaded();
            Run(1);
            TakePicture("names " + language + (isLocked ? " locked" : " free"));
            ExpectTextsInView();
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

TEST_F(WholeScreensTest, TheInfoBarCoversNoButton) {
    const struct {
        const char* running;
        const char* place;
        const char* corner;
        const char* comesLater;
    } cases[] = {{"", k_camp, "Bottom Left", "Friends"},
                 {"ancient_games", "Level_Event_ScorePuzzle_1", "Bottom Right", "Boosters"},
                 {"lantern_festival", "Level_Event_Lantern_1", "Bottom Right", "Event Chests"}};
    for (const auto& [running, place, corner, comesLater] : cases) {
        season = running;
        StartWithNothingInFront(place);
        WinAllLevels();
        InLevel_UIEventHandler::Instance()->CurrentLevelReady();
        EXPECT_NE(Engine::World::FindObject("Bottom Left")->FindByPath("Scroll Lock")->IsActive(),
                  Game::InAnEventArea_Type2_ScorePuzzle())
            << "only the view of a puzzle is fixed for good";
        // A festival sells where land was healed.
        for (const Cell* cell : Board::Cells(Board::Instance()->DeadCells))
            cell->DeathComponent()->InstantHeal(1);
        Engine::World::FindObject(corner)->FindByPath(comesLater)->SetActive(true);
        DrawnObject::GetAllDrawnObjects().front()->Select();
        for (const Vec2 size : k_sizes) {
            Engine::Input::SetScreen(size, 0);
            Run(k_untilSignsHaveGlided);
            const std::string name =
                std::string("selected ") + place + " " + std::to_string(static_cast<int>(size.x));
            SCOPED_TRACE(name);
            TakePicture(name);
            ExpectButtonsWithinReach();
        }
    }
}

TEST_F(WholeScreensTest, NoWordsOverAMeterLieHalfBehindTheInterface) {
    StartWithNothingInFront(k_levelID);
    DrawnObject::GetAllDrawnObjects().front()->Select();
    ExpectNoHalfWordsOverMeters("level");
    InLevel_UIEventHandler::Instance()->ToggleGoalInfoPanel(0);
    ExpectNoHalfWordsOverMeters("goal");
    InLevel_UIEventHandler::Instance()->ToWinGoal_InfoPanelToggle();
    ExpectNoHalfWordsOverMeters("thing that wins");

    Start("Level_Challenge_1");
    InterfaceParts::Find<Component_NGUI_ModalChallengeIntro>()->StartLevel();
    Play(10);
    ExpectNoHalfWordsOverMeters("challenge");

    isOldPlayer = true;
    for (const char* place : {k_camp, "Level_Event_Lantern_1"}) {
        season = place == k_camp ? "" : "lantern_festival";
        StartWithNothingInFront(place);
        InLevel_UIEventHandler::Instance()->CurrentLevelReady();
        ExpectNoHalfWordsOverMeters(place);
    }
}

// Later the shop's button keeps that of the chests off the edge.
TEST_F(WholeScreensTest, TheWaitForAFestivalsNextChestIsInView) {
    season = "lantern_festival";
    StartWithNothingInFront("Level_Event_Lantern_1");
    while (!EventHud::IsGachaUnlocked()) {
        Board::Instance()->DeadCells.front()->TryInstantHeal();
        Run(1);
    }
    QLGachaManager::TryPurchaseGacha(QLGachaManager::GachaLevel::Small, [](bool) {});
    for (const Vec2 size : k_sizes) {
        Engine::Input::SetScreen(size, 0);
        Run(k_untilSignsHaveGlided);
        ExpectTextsInView();
    }
}

TEST_F(WholeScreensTest, AllLandOfALevelIsWithinReachWhileAThingIsSelected) {
    isOldPlayer = true;
    season = "lantern_festival";
    StartWithNothingInFront("Level_Grasslands_8");
    InLevel_UIEventHandler::Instance()->CurrentLevelReady();
    EXPECT_TRUE(InterfaceParts::IsShowing<EventButton>());
    DrawnObject::GetAllDrawnObjects().front()->Select();
    Engine::World::FindObject("Console Button")->SetActive(false);
    for (const Vec2 size : k_sizes) {
        Engine::Input::SetScreen(size, 0);
        Run(k_untilSignsHaveGlided);
        // All levels have the same interface, so each needs only its map and its first view.
        Engine::Camera& camera = *CameraManager::Camera();
        for (const auto& [id, level] : LevelDataManager::LevelData) {
            if (!level->HasStartCameraVars || level->IsAHomeArea || level->IsEventLevel()) continue;
            SCOPED_TRACE(id + " " + std::to_string(static_cast<int>(size.x)));
            camera.SetSize(level->StartZoom(GuiManager::Aspect4x3()));
            camera.Object().SetPosition(Engine::Vec3(level->StartCameraPosition, -10));
            for (const Vec2 cell : LandOf(id)) {
                const Vec2 middleOfAThing = cell + Vec2{0, 0.45f};
                for (const Vec2 place : {cell, middleOfAThing})
                    ExpectWithinReach(camera.WorldToScreen(Engine::Vec3(place)).XY());
            }
        }
    }
}

TEST_F(WholeScreensTest, NoKeyholeLiesBehindTheFogNorABulbBehindItsSign) {
    Start(k_levelID);
    for (const auto& [id, level] : LevelDataManager::LevelData) {
        const MapData map(LoadedXmlData(Level::GetLevelResourceName(id)));
        for (int x = 1; x + 1 < map.m_widthInCells; ++x) {
            for (int y = 0; y + 1 < map.m_heightInCells; ++y) {
                if (!map.Keyholes.Get({x, y})) continue;
                // Clouds hang down over the row before them.
                for (const int besides : {-1, 0, 1})
                    EXPECT_FALSE(map.Fog.Get({x + besides, y + 1}))
                        << id << ", keyhole at " << x << ", " << y;
                // Its sign hangs before the cell that one sees above it.
                const QLIndex behind{x + 1, y + 2};
                EXPECT_TRUE(!map.Entities.Get(behind) || map.Death.Get(behind))
                    << id << ", keyhole at " << x << ", " << y;
            }
        }
    }
}

TEST_F(WholeScreensTest, TheFirstChallengeStaysInViewWhileItShowsTheShop) {
    Start("Level_Challenge_1");
    InterfaceParts::Find<Component_NGUI_ModalChallengeIntro>()->StartLevel();
    for (int second = 0; second < 10; ++second) {
        SkipTip();
        Run(60);
    }
    QLChallengeLevelController::Instance()->SetSavedData(10, 0);
    Run(60);
    ASSERT_TRUE(TomeTip::AnyTutorialShowing());
    SkipTip();
    for (const Vec2 size : k_sizes) {
        Engine::Input::SetScreen(size, 0);
        Run(k_untilSignsHaveGlided);
        TakePicture("shop of the first challenge " + std::to_string(static_cast<int>(size.x)));
        EXPECT_TRUE(QLChallengeLevelController::IsShopTutorialRunning());
        ExpectBoardInView();
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
