#include "board/Board.h"
#include "board/Cell.h"
#include "foundation/Globals.h"
#include "levels/Goal.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveSet.h"
#include "tests/levels/JourneyTest.h"
#include "tests/levels/LevelPlayer.h"
#include "ui/levels/Component_NGUI_ModalChallengeIntro.h"

namespace Quorlan::Velmora {
namespace {

/// What a new player does on his first evening, with the game killed in each phase of it.
class FirstEveningTest : public JourneyTest {
  protected:
    static constexpr float k_longest = 3600;

    static void WinAndGoBack() {
        ASSERT_TRUE(LevelPlayer(LevelPlayer::Style::Plan).Play(k_longest).isWon) << Game::CurrentLevel->ID();
        SaveSet::SaveNow();
        Start();
        ASSERT_NO_FATAL_FAILURE(GoBackToTheMap());
        Start();
    }
    static std::vector<DrawnObject*> All(const std::string& kind) {
        const auto* all = DrawnObject::DrawnObjectLists.Find(MatchObjectDefinition::Find(kind));
        return all ? *all : std::vector<DrawnObject*>();
    }
};

TEST_F(FirstEveningTest, LeadsOverTheMapIntoAChallengeAndHome) {
    Start();
    Game::TutorialOn = false;
    const std::vector<std::string> way = {"Level_Start_1",      "Level_Start_2",      "Level_Start_3",
                                          "Level_Start_4",      "Level_Grasslands_1", "Level_Grasslands_2",
                                          "Level_Grasslands_3", "Level_Grasslands_4"};
    for (std::size_t i = 0; i + 1 < way.size(); ++i) {
        EXPECT_FALSE(IsOpen(way[i + 1]));
        ASSERT_NO_FATAL_FAILURE(Enter(way[i]));
        ASSERT_NO_FATAL_FAILURE(WinAndGoBack());
        EXPECT_TRUE(IsOpen(way[i + 1]));
    }

    ASSERT_NO_FATAL_FAILURE(Enter("Level_Meadow_1"));
    EXPECT_EQ(Game::CurrentLevel->ID(), "Level_Challenge_1");
    InterfaceParts::Find<Component_NGUI_ModalChallengeIntro>()->StartLevel();
    constexpr int k_untilClockRuns = 200;
    Run(k_untilClockRuns);
    ASSERT_NO_FATAL_FAILURE(WinAndGoBack());
    EXPECT_EQ(LevelDataManager::GetLevelData("Level_Challenge_1")->TimesWon, 1);

    ASSERT_NO_FATAL_FAILURE(Enter(Globals::k_homeLevelID));
    std::vector<DrawnObject*> rewards = DrawnObject::GetAllDrawnObjects();
    std::erase_if(rewards, [](auto* thing) { return !thing->HasCategory(CategoryID::LootOrbs); });
    EXPECT_FALSE(rewards.empty());
    // Three eggs are a dragon, the first that the camp asks for.
    const std::vector<DrawnObject*> eggs = All("Dragon_Crimson_0");
    ASSERT_GE(eggs.size(), 3u);
    Cell& nest = eggs[0]->m_metaCell.Anchor();
    LevelPlayer player(LevelPlayer::Style::Plan);
    player.Drag(*eggs[1], nest.Up() ? *nest.Up() : *nest.Down());
    player.Drag(*eggs[2], nest);
    Run(300);
    EXPECT_EQ(All("Dragon_Crimson_1_Root").size(), 1u);
    EXPECT_EQ(Game::CurrentLevel->Data().GetNumStarGoalsComplete(), 1);
}

TEST_F(FirstEveningTest, ALostLevelCanBeWonTheNextTime) {
    Start("Level_Grasslands_3");
    Game::TutorialOn = false;
    constexpr int k_longestStand = 60 * 60 * 20;
    for (int frame = 0; frame < k_longestStand && !Game::InWorld(); ++frame) Run(1);
    ASSERT_EQ(LevelDataManager::GetLevelData("Level_Grasslands_3")->TimesLost, 1);
    Game::Instance->LoadLevel("Level_Grasslands_3");
    Run(5);
    while (!IsPlaying()) Run(1);
    Run(60);
    EXPECT_TRUE(LevelPlayer(LevelPlayer::Style::Plan).Play(k_longest).isWon);
}

}  // namespace
}  // namespace Quorlan::Velmora
