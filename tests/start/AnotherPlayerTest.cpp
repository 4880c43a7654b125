#include <map>

#include "analytics/InnerMetrics.h"
#include "backend/QLServices.h"
#include "creatures/OwnedMonsterManager.h"
#include "economy/Currencies.h"
#include "engine/core/Time.h"
#include "fx/AudioManager.h"
#include "fx/MusicManager.h"
#include "levels/Goal.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveSet.h"
#include "social/ISocialModuleFriendService.h"
#include "tests/start/WholeGameTest.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {
namespace {

class AnotherPlayerTest : public WholeGameTest {
  protected:
    /// Loads the save of somebody who never played. Gives back what would now be saved of him.
    static std::map<std::string, std::string> BecomeANewPlayer() {
        Engine::Time::SetWallClock(1.8e9);
        SaveSet::Discard();
        QLSaveLoad::Local().DeleteAll();
        Game::Instance->ReloadFromSave();
        return PlayersRecords();
    }
    static std::map<std::string, std::string> PlayersRecords() {
        DrawnObject::s_guidCounter = 1;  // never falls, whoever plays
        std::map<std::string, std::string> records;
        for (const auto& [name, record] : QLSaveLoad::GetEssentialSaveObjects()) {
            records[name] = *QLSaveLoad::Serialize(*record);
        }
        return records;
    }
};

TEST_F(AnotherPlayerTest, FindsNothingOfTheOneBefore) {
    Start();
    const auto newPlayer = BecomeANewPlayer();
    Run(60);
    ASSERT_TRUE(Game::InWorld());

    Currencies::Charge(CurrencyID::Energy, 3);
    Game::Instance->m_mostRecentHomeID = "Level_Home";
    Game::Instance->NotificationPermissionPromptShown_1 = true;
    Level::UnlockedAnyCamps = true;
    Game::ScrollLock_SavedState = false;
    Game::CampAllowChainReactions = false;
    Game::ChildModeOn = true;
    AudioManager::Instance()->SoundToggled(false);
    MusicManager::Instance()->MusicToggled(false);
    TomeTip::TipsShownBefore.push_back("Tip_Merge");
    MatchObjectDefinition::Find("Dreamflower_2")->m_discoveryState = DiscoveryItemStateID::Discovered;
    InnerMetrics::Data().GemsSpent = 7;
    OwnedMonsterManager::OwnedMonsters.Add(1, {});
    const auto oldPlayer = PlayersRecords();

    const auto nextPlayer = BecomeANewPlayer();
    for (const auto& [name, record] : newPlayer) {
        EXPECT_NE(oldPlayer.at(name), record) << name << ": change something that it holds";
        EXPECT_EQ(nextPlayer.at(name), record) << name;
    }
}

TEST_F(AnotherPlayerTest, ShowsFriendsTheStarsOfTheCampThatIsPlayed) {
    season = "lantern_festival";
    StartWithoutTips("Level_Home");
    ISocialModuleFriendService& friends = QLServices::GetFriendService();
    friends.SetProfileInfo("Emberfall", "Profile_picture_3", nullptr, nullptr);
    for (const std::size_t slot : {0, 1}) {
        GoalManager::StarGoals()[slot]->Skip();
        constexpr int k_untilTheFirstIsCounted = 180;
        Run(k_untilTheFirstIsCounted);
    }
    EXPECT_EQ(friends.GetMyUserModel()->StarCount, 2);
    Game::Instance->Request_LoadWorldMap();
    Run(60);
    BecomeANewPlayer();
    EXPECT_EQ(friends.GetMyUserModel()->StarCount, 0);
}

}  // namespace
}  // namespace Quorlan::Velmora
