#include <cmath>
#include <vector>

#include "analytics/LevelUtils.h"
#include "engine/scene/World.h"
#include "engine/widgets/Label.h"
#include "fx/ParallaxLayer.h"
#include "game/CameraManager.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "tests/start/WholeGameTest.h"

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

TEST_F(GameScenesTest, TheLoadingScreenTellsSomethingFromTheStart) {
    Load();
    Restart();
    Engine::RegisterEngineTypes();
    Engine::Templates::Load();
    StartGame("");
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
    Engine::Input::SetScreen({2400, 1080}, 0);
    CameraManager* camera = CameraManager::Instance();
    camera->SetZoom(CameraManager::k_zoomWidest_InLevel);
    Run(2);
    const float edge = camera->ScreenSizeInWorldCoords().x / 2;
    const auto& clouds = Engine::World::Find<ParallaxLayer>()->Object().Children();
    int rounds = 0;
    for (float x = camera->bounds.Min().x; x < camera->bounds.Max().x; ++x) {
        std::vector<float> before;
        for (const Engine::SceneObject* cloud : clouds) before.push_back(cloud->Position().x - camera->X());
        camera->CenterAt(x, camera->Y());
        Run(1);
        for (std::size_t i = 0; i < clouds.size(); ++i) {
            const float now = clouds[i]->Position().x - camera->X();
            if (std::abs(now - before[i]) < edge) continue;
            ++rounds;
            EXPECT_GT(std::abs(before[i]), edge) << clouds[i]->Name();
            EXPECT_GT(std::abs(now), edge) << clouds[i]->Name();
        }
    }
    EXPECT_GT(rounds, 0);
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
