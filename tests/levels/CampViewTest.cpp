#include "engine/scene/World.h"
#include "game/CameraManager.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "levels/LootOrb.h"
#include "levels/RewardsOrb.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

/// What the player sees as he comes to his camp.
class CampViewTest : public WholeGameTest {
  protected:
    static constexpr const char* k_camp = "Level_Home";
};

TEST_F(CampViewTest, WhoLeftWithTheSkyInViewComesBackToHisLand) {
    const auto leaveAndComeBack = [](Engine::Vec2 view) {
        CameraManager::Instance()->Object().SetPosition(Engine::Vec3(view, -10));
        SaveSet::SaveNow();
        Load(k_camp);
        return CameraManager::Instance()->Position2D();
    };
    StartWithoutTips(k_camp);
    const Engine::Vec2 start = LevelDataManager::GetLevelData(k_camp)->StartCameraPosition;
    const Engine::Vec2 beside = start + Engine::Vec2{1, 1};
    EXPECT_LT(Engine::Distance(leaveAndComeBack(beside), beside), 0.1f);
    EXPECT_LT(Engine::Distance(leaveAndComeBack(start + Engine::Vec2{0, 15}), start), 0.1f);
}

TEST_F(CampViewTest, WinningsDoNotLandOnThoseThatLieThere) {
    StartWithoutTips(k_camp);
    const std::vector records{DrawnObject::Create_SaveData(*MatchObjectDefinition::Find("Dreamflower_1"))};
    const auto drop = [&records] {
        DropRewardsOrb(records);
        Run(200);
        return Engine::World::FindAll<LootOrb>().back()->Object().Position().XY();
    };
    const Engine::Vec2 first = drop();
    EXPECT_LT(Engine::Distance(first, CameraManager::Instance()->Position2D()), 1);
    EXPECT_GT(Engine::Distance(drop(), first), 1);
}

}  // namespace
}  // namespace Quorlan::Velmora
