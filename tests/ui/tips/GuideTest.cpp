#include "engine/widgets/Label.h"
#include "levels/LevelData.h"
#include "tests/objects/BoardObjectTest.h"
#include "tests/ui/Screens.h"
#include "ui/tips/QLRiruHud.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

using Expression = QLRiruHud::Expression;

class GuideTest : public BoardObjectTest {
  protected:
    void MeetGuide(bool inCamp) {
        MakeBoard(3, 3, inCamp);
        data.LevelCompletion_PrefabName = "Dreamflower_3";
        Engine::Templates::Create("Interface");
        Engine::SceneObject::Create("Managers").AddComponent<GuiManager>();
        guide = ShowScreen("UI_Guide")->GetComponent<QLRiruHud>();
        Frame();
    }
    ~GuideTest() override { Engine::World::Clear(); }

    std::string Face() const {
        const auto* face = guide->Object().GetComponent<Engine::SpriteWidget>();
        return face->SpriteName();
    }
    Engine::SceneObject* Part(const char* path) const { return guide->Object().FindByPath(path); }

    QLRiruHud* guide = nullptr;
};

TEST_F(GuideTest, PullsOneFaceAtATime) {
    MeetGuide(false);
    guide->SetExpression(Expression::Worried);
    guide->SetExpression(Expression::Happy);
    EXPECT_EQ(Face(), "worried");
    EXPECT_FALSE(Part("Eyelids")->IsActive());
    Frame(60);
    EXPECT_EQ(Face(), "worried");
    Frame(250);
    EXPECT_EQ(Face(), "normal");

    int worried = 0;
    constexpr int k_tries = 200;
    for (int i = 0; i < k_tries; ++i) {
        guide->SetExpression(Expression::Worried, 0.2f);
        worried += Face() == "worried";
        guide->Object().SetActive(false);
        guide->Object().SetActive(true);
    }
    EXPECT_NEAR(worried, k_tries / 5, 25);
}

TEST_F(GuideTest, OnlySpeaksInACamp) {
    MeetGuide(true);
    guide->SetExpression(Expression::Impressed, 1);
    EXPECT_EQ(Face(), "normal");
    guide->ShowGoalBubble("Nothing", 2);
    EXPECT_FALSE(Part("Goal")->IsActive());
    // It always tells the level's own goal.
    guide->ShowGoalBubble("Mushroom_1", 2);
    EXPECT_EQ(Part("Goal/Icon")->GetComponent<Component_NGUI_DrawnObjectIcon>()->PrefabNameOfDrawnObject(),
              "Dreamflower_3");
    guide->ShowGenericBubble("Icon_Map", "The map", "");
    EXPECT_FALSE(Part("Speech/Info")->IsActive());
    Frame(290);
    EXPECT_TRUE(Part("Goal")->IsActive());
    Frame(20);
    EXPECT_FALSE(Part("Goal")->IsActive());
    EXPECT_FALSE(Part("Speech")->IsActive());
}

const Screen s_guide("guide", [] {
    Engine::SceneObject* guide = ShowScreen("UI_Guide");
    guide->GetComponent<QLRiruHud>()->ShowGenericBubble("Icon_Map", "Unlocks your camp", "2/3");
    return guide;
});

}  // namespace
}  // namespace Quorlan::Velmora
