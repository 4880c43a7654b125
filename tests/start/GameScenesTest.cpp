#include <cmath>
#include <vector>

#include "analytics/LevelUtils.h"
#include "board/MasterObjectMover.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/Label.h"
#include "fx/ParallaxLayer.h"
#include "game/CameraManager.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "tests/start/WholeGameTest.h"
#include "text/ScriptTerms.h"
#include "ui/toolkit/LoadTransitionScreen.h"

namespace Quorlan::Velmora {
namespace {

class GameScenesTest : public WholeGameTest {
  protected:
    static void WaitForScene() {
        constexpr int k_longestChange = 60;
        for (int frame = 0; frame < k_longestChange && !IsPlaying(); ++frame) Run(1);
        ASSERT_TRUE(IsPlaying());
        Run(2);
    }
};

TEST_F(GameScenesTest, GoingBackAndForthLeavesNothingBehind) {
    Start(k_levelID);
    std::size_t objectsOnMap = 0;
    for (int round = 0; round < 5; ++round) {
        LevelUtils::levelStats.mergeCount = 7;
        Game::Instance->Request_LoadWorldMap();
        WaitForScene();
        ASSERT_TRUE(Game::InWorld());
        EXPECT_FALSE(Game::CurrentLevel);
        EXPECT_TRUE(DrawnObject::GetAllDrawnObjects().empty());
        EXPECT_EQ(LevelUtils::levelStats.mergeCount, 0);
        if (round == 0) objectsOnMap = Engine::World::ObjectCount();
        EXPECT_EQ(Engine::World::ObjectCount(), objectsOnMap) << "round " << round;

        Game::Instance->LoadLevel(k_levelID);
        WaitForScene();
        ASSERT_TRUE(Game::CurrentLevel);
        EXPECT_FALSE(DrawnObject::GetAllDrawnObjects().empty());
    }
}

TEST_F(GameScenesTest, ADoubleClickThatLeadsToTheMapPressesNothingThere) {
    Start("Level_Home");
    const auto wayOut = Engine::InterfaceInput::FindTapPlace("Leave Camp");
    ASSERT_EQ(wayOut.problem, "");
    for (int click = 0; click < 2; ++click) {
        Engine::Input::Press(1, wayOut.position);
        Run(2);
        Engine::Input::Release(1, wayOut.position);
        WaitForScene();
        Run(4);
    }
    ASSERT_TRUE(Game::InWorld());
    Run(10);
    EXPECT_EQ(Game::NumModalsShowingOnWorldMap, 0) << "the button to the camp lies there";
}

TEST_F(GameScenesTest, CloudsClearFromANewPlaceAndSayUntilThenWhereItIs) {
    Start(k_levelID);
    Game::Instance->Request_LoadWorldMap();
    WaitForScene();
    const auto* text = Engine::World::FindObject("Load Transition")->GetComponentBelow<Engine::Label>();
    EXPECT_EQ(text->Text(), Script::Load_FlyingToWorldMap());
    Run(30);
    EXPECT_FALSE(InterfaceParts::IsShowing<LoadTransitionScreen>());
}

TEST_F(GameScenesTest, WhatIsTappedWhileAPlaceLoadsDoesNothingThere) {
    StartWithoutTips(k_levelID);
    const auto selected = [] { return MasterObjectMover::Instance().ActiveObject(); };
    Do("tap Dreamflower_1");
    ASSERT_TRUE(selected());
    const Engine::Vec2 place = CameraManager::Camera()->WorldToScreen(selected()->Object().Position()).XY();
    Game::Instance->LoadLevel(k_levelID);
    Run(1);
    // The load takes no frame, so all that is touched meanwhile comes in the first one.
    Engine::Input::Press(1, place);
    Engine::Input::Release(1, place);
    WaitForScene();
    Run(30);
    EXPECT_FALSE(selected());
}

TEST_F(GameScenesTest, NoButtonIsPressedBeforeItHasFoundItsPlace) {
    Start(k_levelID);
    const Engine::Vec2 middle = Engine::Input::ScreenSize() / 2;
    Game::Instance->Request_LoadWorldMap();
    Run(1);
    // Until the first layout, those of the corners lie here.
    Engine::Input::Press(1, middle);
    Run(1);
    EXPECT_FALSE(Engine::InterfaceInput::TouchedObject());
    EXPECT_TRUE(Engine::InterfaceInput::IsInterfaceHit()) << "nor does it mean the map";
    Engine::Input::Release(1, middle);
}

TEST_F(GameScenesTest, TheLoadingScreenTellsSomethingFromTheStart) {
    BeginLoad();
    Run(3);
    const Engine::SceneObject* text = Engine::World::FindObject("Loading Text");
    ASSERT_TRUE(text);
    EXPECT_NE(text->GetComponent<Engine::Label>()->Text(), "");
}

TEST_F(GameScenesTest, OfTwoRequestsInOneFrameTheFirstCounts) {
    Start(k_levelID);
    Game::Instance->Request_LoadWorldMap();
    Game::Instance->LoadLevel(k_levelID);
    WaitForScene();
    EXPECT_TRUE(Game::InWorld());
}

TEST_F(GameScenesTest, AsMuchOfALevelIsInViewHoweverItsWindowIsTurned) {
    constexpr Engine::Vec2 k_wide{1280, 720};
    constexpr Engine::Vec2 k_upright{720, 1280};
    const auto widthIn = [](Engine::Vec2 window) {
        Engine::Input::SetScreen(window, 0);
        Run(2);
        return CameraManager::Instance()->ScreenSizeInWorldCoords().x;
    };
    Start(k_levelID);
    const float wide = widthIn(k_wide);
    const float upright = widthIn(k_upright);
    EXPECT_GT(upright, wide * 0.9f);
    EXPECT_FLOAT_EQ(widthIn(k_wide), wide);

    Game::Instance->Request_LoadWorldMap();
    WaitForScene();
    Engine::Input::SetScreen(k_upright, 0);
    Game::Instance->LoadLevel(k_levelID);
    WaitForScene();
    EXPECT_FLOAT_EQ(widthIn(k_upright), upright) << "turned between two visits";

    CameraManager::Instance()->SetZoom(2);
    const float nearer = widthIn(k_upright);
    EXPECT_NEAR(widthIn(k_wide) / nearer, wide / upright, 1e-3f) << "also as the player has zoomed";
}

TEST_F(GameScenesTest, CloudsComeRoundWhereNobodySeesThem) {
    StartWithoutTips("Level_Home");
    CameraManager* camera = CameraManager::Instance();
    const auto& clouds = Engine::World::Find<ParallaxLayer>()->Object().Children();
    const auto placesFromMiddle = [&] {
        std::vector<Engine::Vec2> places;
        for (const auto* cloud : clouds) places.push_back(cloud->Position().XY() - camera->Position2D());
        return places;
    };
    for (const Engine::Vec2 size : {Engine::Vec2{3440, 1440}, {800, 940}}) {
        Engine::Input::SetScreen(size, 0);
        camera->SetZoom(CameraManager::k_zoomWidest_InLevel);
        const auto goTo = [&](float share) {
            const Engine::Vec3 from = camera->bounds.Min();
            const Engine::Vec3 place = from + (camera->bounds.Max() - from) * share;
            camera->CenterAt(place.x, place.y);
            Run(1);
        };
        goTo(0);
        constexpr Engine::Vec2 k_halfACloud{1.5f, 0.9f};
        const Engine::Vec2 edge = camera->ScreenSizeInWorldCoords().XY() / 2 + k_halfACloud;
        const auto isInView = [&](Engine::Vec2 place) {
            return std::abs(place.x) < edge.x && std::abs(place.y) < edge.y;
        };
        int rounds = 0;
        for (float share = 0; share < 1; share += 0.02f) {
            const std::vector<Engine::Vec2> before = placesFromMiddle();
            goTo(share);
            const std::vector<Engine::Vec2> now = placesFromMiddle();
            for (std::size_t i = 0; i < now.size(); ++i) {
                if ((now[i] - before[i]).Length() < edge.x) continue;
                ++rounds;
                EXPECT_FALSE(isInView(before[i]) || isInView(now[i])) << clouds[i]->Name() << ", " << size.x;
            }
        }
        EXPECT_GT(rounds, 0);
    }
}

TEST_F(GameScenesTest, ALevelWithoutAMapLeadsBackToTheWorld) {
    Start(k_levelID);
    Game::Instance->LoadLevel("Level_Nowhere");
    WaitForScene();
    WaitForScene();
    EXPECT_TRUE(Game::InWorld());
    EXPECT_FALSE(Game::IsChangingScenes);
    EXPECT_THAT(Engine::DeveloperErrors::Take(),
                testing::Contains(testing::HasSubstr("Error when loading level: Level_Nowhere")));
}

}  // namespace
}  // namespace Quorlan::Velmora
