#include <cmath>
#include <vector>

#include "backend/QLServices.h"
#include "economy/Currencies.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/text/TextMesh.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/Label.h"
#include "events/VictoryChestManager.h"
#include "foundation/Globals.h"
#include "game/AndroidBackPathItem.h"
#include "game/CameraManager.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Stats.h"
#include "save/SaveSet.h"
#include "social/ISocialModuleFriendService.h"
#include "tests/start/WholeGameTest.h"
#include "tests/ui/Languages.h"
#include "text/LanguageManager.h"
#include "text/ScriptTerms.h"
#include "ui/friends/Component_NGUI_FriendNode.h"
#include "ui/levels/Component_NGUI_ModalLevelOptions.h"
#include "ui/map/Component_NGUI_LevelInfoPanel.h"
#include "ui/map/GameObjectTouchScale.h"
#include "ui/map/WorldMapManager.h"
#include "ui/map/WorldMap_UIEventHandler.h"
#include "ui/quests/Component_NGUI_ModalVictoryChestRoom.h"
#include "ui/quests/Component_NGUI_VictoryChestsEntryButton.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

constexpr const char* k_first = "Level_Start_1";
constexpr const char* k_second = "Level_Start_2";
constexpr const char* k_secret = "Level_Grasslands_3";
constexpr const char* k_last = "Level_Isles_8";

/// Begins on the map, as a new player does.
class WorldMapTest : public WholeGameTest {
  protected:
    WorldMapTest() { Start(); }

    static LevelData& Data(const char* levelID) { return *LevelDataManager::GetLevelData(levelID); }
    static WorldMapLocation& Place(const char* levelID) {
        return *WorldMapManager::Instance()->GetLocationForLevelID(levelID);
    }
    static bool IsShown(const char* levelID) { return Place(levelID).Object().IsActive(); }
    static bool PanelShows(const char* levelID) {
        return WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript->IsShowingFor(levelID);
    }
    static void RunUntilPlaying() {
        Run(1);
        for (int frame = 0; frame < 60 && !IsPlaying(); ++frame) Run(1);
    }
    static void ComeBackToMap() {
        Game::Instance->Request_LoadWorldMap();
        RunUntilPlaying();
    }
    static void Win(const char* levelID) {
        Data(levelID).TimesWon = 1;
        Game::Instance->m_levelJustWon = Game::Instance->m_levelIDJustCompletedForFirstTime = levelID;
        ComeBackToMap();
    }
    /// In the part of the screen that the level's panel leaves free.
    static void ExpectBesidePanel(const char* levelID) {
        const Engine::Vec2 window = Engine::Input::ScreenSize();
        SCOPED_TRACE(window.x);
        ASSERT_TRUE(PanelShows(levelID));
        const CameraManager& camera = *CameraManager::Instance();
        const float left = camera.ScreenToWorld({}).x;
        const float panel = GuiManager::GuiPixelsToScreenPixels(
            static_cast<std::int32_t>(WorldMap_UIEventHandler::Instance()
                                          ->LevelInfoPanelScript->CameraScreenOffsetWidthMarker->Width()));
        const float right = camera.ScreenToWorld({window.x - panel, 0}).x;
        constexpr float k_room = 0.6f;
        EXPECT_GT(Place(levelID).Object().Position().x, left + k_room);
        EXPECT_LT(Place(levelID).Object().Position().x, right - k_room);
    }
    static bool Enter(const char* levelID) {
        return WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(levelID, true, nullptr, nullptr);
    }
    static std::int32_t Energy() { return Currencies::GetCurrencyAmount(CurrencyID::Energy); }
    static void SetEnergy(std::int32_t amount) {
        Currencies::SetCurrencyAmount(CurrencyID::Energy, amount, true);
    }
    static void Click(const char* widget, int framesHeld = 1) {
        const auto place = Engine::InterfaceInput::FindTapPlace(widget);
        ASSERT_EQ(place.problem, "");
        Engine::Input::Press(1, place.position);
        Run(framesHeld);
        Engine::Input::Release(1, place.position);
        Run(1);
    }
};

TEST_F(WorldMapTest, AFirstWinRevealsWhatItOpensAndLeadsThere) {
    Data(k_secret).IsSecret = true;
    Data(k_first).Children.insert(Data(k_first).Children.begin(), &Data(k_secret));
    Data(k_secret).Parents.push_back(&Data(k_first));
    Win(k_first);
    Run(80);
    EXPECT_FALSE(IsShown(k_second));

    // Leaving before it begins only puts it off.
    ComeBackToMap();
    Run(85);
    EXPECT_FALSE(IsShown(k_second));
    Run(10);
    ASSERT_TRUE(IsShown(k_second));
    EXPECT_LT(Place(k_second).Object().Position().x, Place(k_second).m_originalPosition.x);
    Run(45);
    EXPECT_EQ(Place(k_second).Object().Position(), Place(k_second).m_originalPosition);
    EXPECT_TRUE(WorldMapManager::Instance()->IsPawnAtLocation(Place(k_second)));
    EXPECT_TRUE(PanelShows(k_second));
    EXPECT_FALSE(IsShown(k_secret));

    ComeBackToMap();
    Run(5);
    EXPECT_TRUE(IsShown(k_second));
    EXPECT_FALSE(PanelShows(k_second));
}

TEST_F(WorldMapTest, WhoHasChosenAPlaceStaysThereWhenAWinOpensAnother) {
    // Well before it opens, and with the finger still down then.
    for (const int pressedAt : {60, 85}) {
        SCOPED_TRACE(pressedAt);
        Start();
        Win(k_first);
        Run(pressedAt);
        Click(k_first, 15);
        Run(90);
        EXPECT_TRUE(IsShown(k_second));
        EXPECT_TRUE(PanelShows(k_first));
    }
}

TEST_F(WorldMapTest, TheCampIsOpenFromTheWinOnThatOpensIt) {
    const auto hasArrow = [] { return WorldMap_UIEventHandler::Instance()->CampLevelArrow->IsActive(); };
    Win("Level_Grasslands_2");
    Run(120);
    EXPECT_TRUE(hasArrow());

    Win("Level_Grasslands_2");
    Run(10);
    WorldMap_UIEventHandler::Instance()->CampButtonClicked();
    EXPECT_TRUE(PanelShows("Level_Home"));
    Run(120);
    EXPECT_TRUE(PanelShows("Level_Home"));
    EXPECT_TRUE(IsShown("Level_Home"));
    EXPECT_FALSE(hasArrow()) << "the camp is chosen already";
}

TEST_F(WorldMapTest, TheEndIsToldToWhoWantsNoTipsToo) {
    Game::TutorialOn = false;
    Win(k_first);
    Run(150);
    EXPECT_FALSE(InterfaceParts::IsShowing<NGUI_TomeTipDialog>());
    Win(k_last);
    Run(150);
    EXPECT_TRUE(InterfaceParts::IsShowing<NGUI_TomeTipDialog>());
}

TEST_F(WorldMapTest, TheEndSaysSomethingElseToWhoHasAllStars) {
    const auto read = [] {
        Run(150);
        SkipTip();
        std::vector<std::string> tips;
        for (const char* tip : {TomeTip::k_endID, TomeTip::k_allStarsID}) {
            if (TomeTip::Tips.Item(tip).EverViewed) tips.push_back(tip);
        }
        TomeTip::ResetAllProgress();
        return tips;
    };
    Win(k_last);
    EXPECT_EQ(read(), std::vector<std::string>{TomeTip::k_endID});
    for (const auto& [id, level] : LevelDataManager::LevelData) {
        if (level->IsAHomeArea) continue;
        level->TimesWon = 3;
        level->MaxStarsAchieved = level->MaxStars();
    }
    LevelDataManager::ReTallyNumStarsEarned(false);
    EXPECT_EQ(LevelDataManager::TotalLevelStarsEarned, LevelDataManager::TotalLevelStarsPossible);
    Win(k_last);
    EXPECT_EQ(read(), std::vector<std::string>{TomeTip::k_allStarsID});
    // The last star may come long after the last level.
    ComeBackToMap();
    EXPECT_EQ(read(), std::vector<std::string>{TomeTip::k_allStarsID});
}

TEST_F(WorldMapTest, SomeWinsAreFollowedByAPage) {
    const auto isRead = [](const char* levelID, const char* tip) {
        Win(levelID);
        Run(150);
        if (Game::NumModalsShowingOnWorldMap > 0 && !InterfaceParts::IsShowing<NGUI_TomeTipDialog>()) {
            // The map asked something first.
            Game::TEST_SimulateAndroidBackButtonPress = true;
            Run(30);
        }
        const bool isShowing = InterfaceParts::IsShowing<NGUI_TomeTipDialog>();
        SkipTip();
        return isShowing && TomeTip::Tips.Item(tip).EverViewed;
    };
    EXPECT_TRUE(isRead("Level_Isles_8", "Tip_JourneysEnd")) << "though it opens nothing";
    EXPECT_FALSE(isRead(k_secret, TomeTip::k_visitorsID)) << "nobody can come";
    EXPECT_TRUE(PanelShows("Level_Grasslands_4"));
    season = "lantern_festival";
    Start();
    EXPECT_TRUE(isRead(k_secret, TomeTip::k_visitorsID));
    QLServices::GetFriendService().SetProfileInfo("Emberfall", "", nullptr, nullptr);
    EXPECT_FALSE(isRead(k_secret, TomeTip::k_visitorsID)) << "the camp has a name";
}

TEST_F(WorldMapTest, APageWaitsForWhoClosedTheGameBeforeIt) {
    for (const char* won : {k_last, k_secret}) {
        Data(won).TimesWon = 1;
        QLSaveLoad::SaveLevelStats(Data(won).GetSaveDataObject(), won);
    }
    season = "lantern_festival";
    SaveSet::SaveNow();
    const auto pagesOnOneVisit = [] {
        Load();
        int pages = 0;
        for (int second = 0; second < 10; ++second) {
            Run(60);
            pages += InterfaceParts::IsShowing<NGUI_TomeTipDialog>();
            SkipTip();
            Game::TEST_SimulateAndroidBackButtonPress = Game::NumModalsShowingOnWorldMap > 0;
        }
        SaveSet::SaveNow();
        return pages;
    };
    EXPECT_EQ(pagesOnOneVisit(), 1);
    EXPECT_EQ(pagesOnOneVisit(), 1);
    EXPECT_EQ(pagesOnOneVisit(), 0);
}

TEST_F(WorldMapTest, APlaceOpensByAnyOfItsParents) {
    EXPECT_TRUE(IsShown(k_first));
    EXPECT_FALSE(IsShown(k_second));
    Data(k_second).Parents.push_back(&Data(k_last));
    Data(k_last).TimesWon = 1;
    ComeBackToMap();
    EXPECT_TRUE(IsShown(k_second));
    EXPECT_EQ(WorldMapManager::Instance()->GetHighestUnlockedLevel()->m_levelID, k_last);
    EXPECT_TRUE(WorldMapManager::Instance()->HasCompletedLevelPath());
}

TEST_F(WorldMapTest, TheMapMovesThoughADragBeginsOnALevel) {
    const auto place = Engine::InterfaceInput::FindTapPlace(k_first);
    ASSERT_EQ(place.problem, "");
    const CameraManager& camera = *CameraManager::Instance();
    const float under = camera.ScreenToWorld(place.position).x;
    Engine::Input::Press(1, place.position);
    Run(1);
    const Engine::Vec2 end = place.position - Engine::Vec2{200, 0};
    for (const float part : {0.5f, 1.0f}) {
        Engine::Input::Move(1, Engine::Lerp(place.position, end, part));
        Run(1);
    }
    EXPECT_NEAR(camera.ScreenToWorld(end).x, under, 0.01f) << "the land stays below the finger";
    Engine::Input::Press(2, {900, 600});
    Engine::Input::Release(1, end);
    Run(3);
    EXPECT_FALSE(PanelShows(k_first));
    EXPECT_NEAR(camera.ScreenToWorld(end).x, under, 0.01f) << "it doesn't leap to the other finger";
}

TEST_F(WorldMapTest, TheWholePatchOfLightTakesAClick) {
    const auto pixelBeside = [](const char* levelID, Engine::Vec2 way) {
        const Engine::Vec3 point(Place(levelID).Object().Position().XY() + way);
        return Engine::Camera::Main()->WorldToScreen(point).XY();
    };
    Engine::Templates::Create("MapFriends", &Place(k_first).Object())
        ->GetComponent<Component_NGUI_FriendNode>()
        ->Init({""});
    const auto* above = Engine::InterfaceInput::WidgetAt(pixelBeside(k_first, {0.5f, -0.35f}));
    ASSERT_TRUE(above);
    EXPECT_EQ(above->Object().Name(), "Next") << "above a friend's picture, too";
    const Engine::Vec2 edge = pixelBeside(k_first, {0.85f, 0.3f});
    Engine::Input::Press(1, edge);
    Run(1);
    Engine::Input::Release(1, edge);
    Run(30);
    EXPECT_TRUE(PanelShows(k_first));

    Win(k_first);
    Run(150);
    const auto* neighbour = Engine::InterfaceInput::WidgetAt(pixelBeside(k_first, {0.35f, 0.1f}));
    ASSERT_TRUE(neighbour);
    EXPECT_TRUE(neighbour->Object().IsBelow(Place(k_first).Object())) << "what stands in it keeps its own";
}

TEST_F(WorldMapTest, WhoComesFromTheCampSeesTheNextLevelBesideItsPanel) {
    for (const Engine::Vec2 window : {Engine::Vec2{640, 960}, Engine::Vec2{1280, 720}}) {
        Engine::Input::SetScreen(window, 0);
        Enter("Level_Home");
        RunUntilPlaying();
        ComeBackToMap();
        Run(200);
        ExpectBesidePanel(k_first);
    }
}

TEST_F(WorldMapTest, BothEndsStayInViewHoweverTheWindowIsTurned) {
    constexpr Engine::Vec2 k_windows[] = {{1280, 720}, {720, 1280}, {1024, 768}, {450, 1000}, {2400, 1080}};
    for (const char* end : {k_first, k_last}) {
        WorldMapManager::Instance()->LevelClicked(end);
        for (const Engine::Vec2 window : k_windows) {
            Engine::Input::SetScreen(window, 0);
            Run(100);
            ExpectBesidePanel(end);
        }
        // Also for who drags the map as far as it goes, and has closed the panel.
        WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript->Hide();
        const float beyond = end == k_first ? -100.0f : 100.0f;
        for (const Engine::Vec2 window : k_windows) {
            Engine::Input::SetScreen(window, 0);
            CameraManager::Instance()->Object().SetPosition({beyond, 0, -10});
            Run(60);
            EXPECT_TRUE(CameraManager::Instance()->Shows(Place(end).Object().Position().XY())) << window.x;
        }
    }
}

TEST_F(WorldMapTest, ANewPlayerSeesWhereToBeginHoweverNarrowTheWindow) {
    for (const Engine::Vec2 window : {Engine::Vec2{450, 900}, Engine::Vec2{1280, 720}}) {
        SCOPED_TRACE(window.x);
        Engine::Input::SetScreen(window, 0);
        Start();
        Run(60);
        const Engine::Vec2 place = Place(k_first).Object().Position().XY();
        constexpr float k_halfAPlace = 0.8f;
        EXPECT_TRUE(CameraManager::Instance()->Shows(place - Engine::Vec2{k_halfAPlace, 0}));
        EXPECT_TRUE(CameraManager::Instance()->Shows(place + Engine::Vec2{k_halfAPlace, 0}));
    }
}

TEST_F(WorldMapTest, AfterAFestivalTheMapIsWhereOneLeftIt) {
    constexpr float k_farAlong = 1.5f;
    CameraManager::Instance()->Object().SetPosition({k_farAlong, 0, -10});
    Enter("Level_Event_Lantern_1");
    RunUntilPlaying();
    ComeBackToMap();
    Run(30);
    EXPECT_NEAR(CameraManager::Instance()->X(), k_farAlong, 0.01f);
}

TEST_F(WorldMapTest, NoPlacesNameLiesOverAnother) {
    for (const auto& [id, level] : LevelDataManager::LevelData) level->TimesWon = 3;
    for (const char* language : k_languages) {
        LanguageManager::CurrentLangaugeCode(language);
        ComeBackToMap();
        Run(2);
        std::vector<const Engine::TextMesh*> names;
        for (Engine::SceneObject* place : Engine::World::FindObject("Places")->Children()) {
            if (const Engine::SceneObject* name = place->FindByPath("Name"); name && name->IsActive())
                names.push_back(name->GetComponentBelow<Engine::TextMesh>());
        }
        EXPECT_GT(names.size(), 30u);
        for (std::size_t i = 0; i < names.size(); ++i) {
            for (std::size_t j = 0; j < i; ++j) {
                const Engine::Bounds one = names[i]->WorldBounds();
                const Engine::Bounds other = names[j]->WorldBounds();
                EXPECT_FALSE(std::abs(one.center.x - other.center.x) < one.extents.x + other.extents.x &&
                             std::abs(one.center.y - other.center.y) < one.extents.y + other.extents.y)
                    << language << ": " << names[i]->Text() << " and " << names[j]->Text();
            }
        }
    }
}

TEST_F(WorldMapTest, ThePlayersDragonStandsBehindTheNamesAroundIt) {
    Win(k_first);
    const float dragon = Engine::World::FindObject("Pawn")->Position().z;
    for (Engine::SceneObject* place : Engine::World::FindObject("Places")->Children()) {
        const Engine::SceneObject* name = place->FindByPath("Name");
        EXPECT_TRUE(!name || name->Position().z < dragon) << place->Name();
    }
}

TEST_F(WorldMapTest, TheButtonOfTheChestRoomCoversNoLevelAndOpensItAlone) {
    for (const auto& [id, level] : LevelDataManager::LevelData) level->TimesWon = 3;
    VictoryChestManager::Slot(0).Fill("Victory_Chest_T1");
    ComeBackToMap();
    const Engine::SceneObject* button = Component_NGUI_VictoryChestsEntryButton::GetChestTransform();
    ASSERT_TRUE(button);
    const float firstThatBringsOne =
        Place(LevelDataManager::LevelIDThatRewardsUnlockOn).Object().Position().x;
    for (const Engine::Vec2 window : {Engine::Vec2{1280, 720}, {1024, 768}, {450, 900}}) {
        Engine::Input::SetScreen(window, 0);
        Run(30);
        float top = 0;
        for (const auto* widget : button->GetComponentsBelow<Engine::Widget>()) {
            const Engine::Vec3 corner = widget->WorldBounds().Max();
            top = std::max(top, Engine::Camera::ForLayer(button->Layer())->WorldToScreen(corner).y);
        }
        // The map moves only from side to side. Where a win leads on, the level just won comes to the left.
        for (const auto* place : Engine::World::FindAll<WorldMapLocation>()) {
            if (place->m_unlocks.empty() || place->Object().Position().x < firstThatBringsOne) continue;
            const Engine::Vec3 corner = Globals::GetTotalBounds(place->Object()).Min();
            EXPECT_GT(Engine::Camera::Main()->WorldToScreen(corner).y, top) << place->m_levelID;
        }
    }
    Play(3);
    WorldMapManager::Instance()->LevelClicked(k_last);
    Run(30);
    ASSERT_TRUE(PanelShows(k_last));
    Click("Victory Chests");
    Run(30);
    EXPECT_TRUE(InterfaceParts::IsShowing<Component_NGUI_ModalVictoryChestRoom>());
    EXPECT_FALSE(PanelShows(k_last));
}

TEST_F(WorldMapTest, APanelTellsOfRoomInTheChestRoomAsSoonAsThereIsSome) {
    const auto text = [] {
        return Engine::World::FindObject("Guaranteed")->GetComponent<Engine::Label>()->Text();
    };
    for (VictoryChestVO& chest : VictoryChestManager::chestsInventory) chest.Fill("Victory_Chest_T1");
    WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript->ShowForLevel(
        LevelDataManager::LevelIDThatRewardsUnlockOn);
    Run(2);
    EXPECT_EQ(text(), Script::Chest_Full());
    VictoryChestManager::chestsInventory.front().SetEmpty();
    Run(2);
    EXPECT_EQ(text(), Script::Chest_Guaranteed());
}

TEST_F(WorldMapTest, APlaceTakesAClickAsSoonAsItIsSeen) {
    Load();
    EXPECT_NE(Engine::InterfaceInput::FindTapPlace(k_first).problem, "") << "the clouds still hide it";
    constexpr int k_untilTheCloudsAreThin = 18;
    Run(k_untilTheCloudsAreThin);
    Click(k_first);
    EXPECT_TRUE(PanelShows(k_first));
}

TEST_F(WorldMapTest, ASecondTapSoonAfterTheFirstEnters) {
    WorldMapManager& map = *WorldMapManager::Instance();
    map.LevelClicked(k_first);
    Run(40);
    map.LevelClicked(k_first);
    EXPECT_FALSE(Game::IsChangingScenes);
    map.LevelClicked("Level_Home");
    map.LevelClicked(k_first);
    Run(30);
    map.LevelClicked(k_first);
    RunUntilPlaying();
    ASSERT_TRUE(Game::CurrentLevel);
    SkipTip();
    Run(30);

    // The pawn waits there, and the back button leads here, by a question.
    Game::TEST_SimulateAndroidBackButtonPress = true;
    Run(30);
    InterfaceParts::Find<Component_NGUI_ModalLevelOptions>()->Event_WorldButtonPressed();
    RunUntilPlaying();
    ASSERT_TRUE(Game::InWorld());
    EXPECT_TRUE(WorldMapManager::Instance()->IsPawnAtLocation(Place(k_first)));
}

TEST_F(WorldMapTest, ADoubleClickEntersAPlaceThatTheCameraCarriesAway) {
    for (const char* levelID : {k_first, k_second, "Level_Start_3", "Level_Start_4"})
        Data(levelID).TimesWon = 1;
    ComeBackToMap();
    CameraManager::Instance()->CenterAt(Place("Level_Start_4").Object().Position().x, 0);
    Run(60);
    const auto place = Engine::InterfaceInput::FindTapPlace("Level_Start_4");
    ASSERT_EQ(place.problem, "");
    for (int click = 0; click < 2; ++click) {
        Engine::Input::Press(1, place.position);
        Run(4);
        Engine::Input::Release(1, place.position);
        Run(10);
    }
    RunUntilPlaying();
    ASSERT_FALSE(Game::InWorld());
    EXPECT_EQ(Game::CurrentLevel->ID(), "Level_Start_4");
}

TEST_F(WorldMapTest, ADoubleClickEntersAPlaceOrClosesThePanelWhereBothLie) {
    WorldMapManager::Instance()->LevelClicked(k_first);
    Run(60);
    const auto close = Engine::InterfaceInput::FindTapPlace("Close");
    ASSERT_EQ(close.problem, "");
    const Engine::Vec3 behind = CameraManager::Instance()->ScreenToWorld(close.position);
    Engine::SceneObject& place = Place(k_first).Object();
    place.SetPosition({behind.x, behind.y, place.Position().z});
    const auto doubleClick = [&close] {
        for (int click = 0; click < 2; ++click) {
            Engine::Input::Press(1, close.position);
            Run(2);
            Engine::Input::Release(1, close.position);
            Run(10);
        }
        Run(60);
    };
    doubleClick();
    EXPECT_FALSE(PanelShows(k_first));
    doubleClick();
    EXPECT_FALSE(Game::InWorld()) << "the box that came up there isn't meant";
}

TEST_F(WorldMapTest, TheFirstWinThatBringsSomethingHomePromisesIt) {
    Component_NGUI_LevelInfoPanel& panel = *WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript;
    panel.ShowForLevel("Level_Grasslands_2");
    EXPECT_TRUE(panel.RewardsLocked());
    panel.ShowForLevel(LevelDataManager::LevelIDThatRewardsUnlockOn);
    EXPECT_FALSE(panel.RewardsLocked());
}

TEST_F(WorldMapTest, ItIsAsItWasAfterARestart) {
    Click(k_first);
    Run(60);
    Click("PlayButton");
    RunUntilPlaying();
    ComeBackToMap();
    CameraManager::Instance()->Object().SetPosition({1.5f, 0, -10});
    Game::Instance->OnPause(true);
    Start();
    ASSERT_TRUE(Game::InWorld());
    EXPECT_NEAR(CameraManager::Instance()->X(), 1.5f, 0.01f);
    EXPECT_TRUE(WorldMapManager::Instance()->IsPawnAtLocation(Place(k_first)));
}

/// The law of the gate: who gets in has paid what the panel says, and who doesn't keeps all he has.
TEST_F(WorldMapTest, NobodyPaysForALevelThatHeDoesNotEnter) {
    Currencies::MakeSureCapIsAtLeast(CurrencyID::Energy, 20);
    SetEnergy(4);
    Data(k_first).EnergyCost = 5;
    EXPECT_FALSE(Enter(k_first));
    EXPECT_EQ(Energy(), 4);

    Data(k_first).EnergyCost = 0;
    SetEnergy(0);
    ASSERT_TRUE(Enter(k_first));
    EXPECT_FALSE(Enter(k_first)) << "already on the way";
    RunUntilPlaying();
    ComeBackToMap();
    EXPECT_EQ(Energy(), 0);

    // A level left half-done costs more each time, up to what anyone can have.
    Data(k_first).EnergyCost = 5;
    Data(k_first).TimesExitedWithoutEnd = 3;
    SetEnergy(12);
    ASSERT_TRUE(Enter(k_first));
    EXPECT_EQ(Energy(), 4);
    RunUntilPlaying();
    ComeBackToMap();
    Data(k_first).TimesExitedWithoutEnd = 99;
    SetEnergy(Currencies::CurrencyCaps.Item(CurrencyID::Energy));
    ASSERT_TRUE(Enter(k_first));
    EXPECT_EQ(Energy(), 0);
    RunUntilPlaying();
    ComeBackToMap();

    // An old save makes way for the new map; the next try begins it afresh.
    Data(k_first).MapVersion = 99;
    SetEnergy(12);
    EXPECT_FALSE(Enter(k_first));
    EXPECT_EQ(Energy(), 12);
    EXPECT_FALSE(Level::HasSaveFile(k_first));
    ASSERT_TRUE(Enter(k_first));
    EXPECT_EQ(Energy(), 7);
}

TEST_F(WorldMapTest, AThingSwellsWhileItIsTouched) {
    Engine::SceneObject& thing = Engine::SceneObject::Create("Thing");
    auto& swell = thing.AddComponent<GameObjectTouchScale>();
    const auto touch = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            swell.Pressed();
            Run(1);
        }
    };
    touch(30);
    EXPECT_NEAR(thing.LocalScale().x, 1.35f, 0.001f);
    Run(2);
    EXPECT_NEAR(thing.LocalScale().x, 1.35f, 0.001f);
    Run(15);
    EXPECT_EQ(thing.LocalScale().x, 1);
    EXPECT_FALSE(swell.IsEnabled());
}

}  // namespace
}  // namespace Quorlan::Velmora
