#include "analytics/QLAnalyticsHelper.h"

#include "creatures/Monster.h"
#include "economy/Currencies.h"
#include "levels/LevelDataManager.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/analytics/RecordedAnalytics.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using Helper = QLAnalyticsHelper;
using testing::ElementsAre;
using testing::Pair;

class QLAnalyticsHelperTest : public GameTest {
  protected:
    QLAnalyticsHelperTest() {
        auto camp = std::make_unique<LevelData>();
        camp->HomeStats.m_dragonPower = 12;
        camp->HomeStats.m_starsEarned = 3;
        LevelDataManager::LevelData.Add("Level_Home", std::move(camp));
        auto level = std::make_unique<LevelData>();
        level->MaxStarsAchieved = 2;
        LevelDataManager::LevelData.Add("Level_1", std::move(level));
        Currencies::Init();
        Currencies::CurrencyAmounts.Item(CurrencyID::Energy, 7);
        Currencies::CurrencyAmounts.Item(CurrencyID::Premium, 200);
        LevelDataManager::TotalHomeStarsEarned = 3;
        LevelDataManager::TotalLevelStarsEarned = 2;
        egg.EnglishName = "Egg of Two Words";
        egg.EnglishChainName = "Eggs in a Row";
        egg.PrefabName = "Egg_2";
        egg.ItemLevel = 4;
        egg.ChainPosition = 2;
        kind.WorkCapacityLegacy = 9;
        auto& dragon = Engine::SceneObject::Create("Dragon").AddComponent<Monster>();
        dragon.Definition = &kind;
        Monster::Monsters.push_back(&dragon);
        dragon.RefreshWorkCapacity(0);
        dragon.ForceSleep();
        TakeErrors();  // there is no bed
    }

    MatchObjectDefinition egg;
    MonsterDefinition kind;
};

TEST_F(QLAnalyticsHelperTest, EventsTellTheirFieldsInOrder) {
    RecordedAnalytics& analytics = RecordedAnalytics::Boot();
    const std::string item = "[item EggofTwoWords,4,EggsinaRow,77,Egg_2,2]";
    const std::string none = "[item ,-1,,-1,,-1]";
    const std::array<std::int32_t, 3> shown{4, 5, 6};
    const struct {
        std::function<void()> send;
        std::string event;
    } cases[] = {
        // --- purses ---
        {[&] {
             Helper::SendEconSpendEvent(CurrencyID::Premium, EnumEconSpendType::BUY_BUNDLE, "L", &egg, 77,
                                        30);
         },
         "econ_spend currency=gem type= level=L amount=30 [common] " + item},
        {[&] {
             Helper::SendEconSpendEvent(CurrencyID::Booster_Bomb, EnumEconSpendType::RESPIN, "L", nullptr, 77,
                                        -3);
         },
         "econ_spend currency= type=respin level=L amount=-3 [common] " + none},
        {[&] {
             Helper::SendEconEarnEvent(CurrencyID::Stone, EnumEconEarnType::BUY_STONE, "", nullptr, -1, 5);
         },
         "econ_earn currency=stone type=stone level= amount=5 [common] " + none},
        {[&] {
             Helper::SendEconEarnEvent(CurrencyID::Emblems, EnumEconEarnType::CRM_CODE_REDEEM, "L", &egg, 77,
                                       5, "CODE");
         },
         "econ_earn currency=coin type=redeemed_code redeemed_code=CODE amount=5 [common]"},
        {[&] { Helper::SendCRMGiftRedeemEconEarnEvent(CurrencyID::Life, 1, "G"); },
         "econ_earn currency=hearts type=redeemed_code redeemed_gift_id=G amount=1 [common]"},
        // --- shops and offers ---
        {[&] { Helper::SendStoreFunnelEvent("shop", "storeOpen", nullptr, -1, "map"); },
         "store_funnel store_type=shop type=storeOpen screen=map [common] " + none},
        {[&] { Helper::SendTimedBundleEvent("timed_bundle", "click", "Bundle_A", 12.5); },
         "offers offer_type=timed_bundle step=click chest_id=bundle_a chest_cooldown=12.5 [common]"},
        {[&] { Helper::SendLevelRewardEvent("L", &egg, 77, true, CurrencyID::Premium, 8); },
         "level_reward level=L taken=True currency=gem price=8 [common] " + item},
        {[&] { Helper::SendProgressionDupeEvent("click", &egg, 77, 1.0 / 3, -1); },
         "progression_dupe_funnel step=click cooldown=0.333333333333333 [common] " + item + " amount=-1"},
        {[&] { Helper::SendRewardChestEvent("victory", "received", "Chest_1", 2, -1); },
         "reward_chests chest_type=victory step=received chest_id=Chest_1 chest_slot=2 chest_cooldown=-1 "
         "[common]"},
        // --- things on the board ---
        {[&] { Helper::SendChestEvent("get", "L", &egg, 77); }, "chest type=get level=L [common] " + item},
        {[&] { Helper::SendDiscoverEvent("L", &egg, 77); }, "discover level=L [common] " + item},
        {[&] { Helper::SendDestroyItemEvent("L", &egg, 77); }, "destroy level=L [common] " + item},
        {[&] { Helper::SendUseEvent("L", &egg, 77, true); },
         "use level=L [common] " + item + " stamina_total=9 stamina_left=0"},
        {[&] { Helper::SendMergeEvent("L", &egg, 77, 3, 1, false); },
         "merge level=L count=3 combo=1 [common] " + item},
        // --- levels ---
        {[&] { Helper::SendStartLevelEvent(false, true, "L", 1, 3, -1, 10, 20, 30, false, true); },
         "start type=newg level=L level_index=1 game_index=-1 coin=10 gem=20 stone=30 secret=False "
         "challenge=True [common]"},
        {[&] {
             Helper::SendEndLevelEvent({.status = EnumLevelEndStatus::CAMP,
                                        .levelID = "L",
                                        .timesPlayed = 3,
                                        .duration = 61.25f,
                                        .score = 100,
                                        .merges = 1,
                                        .moves = 2,
                                        .orders = 3,
                                        .combos = 4,
                                        .quests = {true, false, true},
                                        .coinsEarned = 5,
                                        .gemsEarned = 6,
                                        .stonesEarned = 7,
                                        .healedByMerge = 8,
                                        .healedByHearts = 9,
                                        .healedByBoosts = 10,
                                        .healedAtEnd = 11,
                                        .isInHomeArea = true});
         },
         "endgame type=camp level=L level_index=3 game_index=-1 duration=61.25 score=100 merge_count=1 "
         "moves_count=2 order_count=3 combo_count=4 quest_1=True quest_2=False quest_3=True coin_earned=5 "
         "gem_earned=6 stone_earned=7 lh_merge=8 lh_heart=9 lh_boost=10 lh_end=11 allHealed=False "
         "secret=False "
         "stamina_total=9 stamina_left=0 challenge=False [common]"},
        {[&] { Helper::SendLoadFailedEvent("L"); }, "load_failed level=L [common]"},
        // --- screens and first steps ---
        {[&] { Helper::SendUIEvent("HUD", "Ad"); }, "ui type=Ad screen=HUD [common]"},
        {[&] { Helper::SendTutorialEvent("World Map", "Tip", 2); },
         "tutorial_funnel level=World Map item=Tip step=2 [common]"},
        {[&] { Helper::SendFirstStepsEvent("L", "first_merge", "1"); },
         "first_steps level=L tutorial_id=first_merge step_number=1 [common]"},
        {[&] { Helper::SendAlarmFunnelEvent("get", "A", "12"); },
         "alarm_funnel type=get alarm_id=A alarm_index=12 [common]"},
        {[&] { Helper::SendRewardedFunnelEvent("wake_up", "cancel"); },
         "rewarded_funnel rewarded_type=wake_up step=cancel [common]"},
        {[&] { Helper::SendCloudSaveEvent("open", "map"); }, "fb_cloud_funnel type=open screen=map [common]"},
        {[&] { Helper::SendDailyQuestEvent("Q", "click"); }, "daily_quest quest_id=Q step=click"},
        // --- live events and competitions ---
        {[&] { Helper::SendEventFunnelEvent("E", "over"); }, "event_funnel event_name=E step=over [common]"},
        {[&] { Helper::SendEventRewardEvent("E", "2", nullptr); },
         "event_reward event_name=E tier_id=2 [common] " + none},
        {[&] { Helper::SendEventOverPopupEvent("True", &egg, 77, "50", "9"); },
         "event_over_popup taken=True fraction_of_tier_complete=50 amount=9 [common] " + item},
        {[&] { Helper::SendEventOverDoubleEvent("respin", shown, 8, 1, "9"); },
         "event_double_popup step=respin spin_number=1 amount=9 total_objects=8 [common] object_1=4 "
         "object_2=5 "
         "object_3=6"},
        {[&] { Helper::SendEventOverDoubleEvent("reject", std::nullopt, 8, 0, "9"); },
         "event_double_popup step=reject spin_number=0 amount=9 total_objects=8 [common]"},
        {[&] { Helper::SendChallengeFunnelEvent("L", "stuck", 0.1f); },
         "challenge_funnel level=L step=stuck cooldown=0.1 [common]"},
        {[&] { Helper::SendScoreAttackEndgameEvent("L", 1, 2, 3, 4, 5, 6); },
         "score_attack_endgame level=L level_index=1 score=2 duration=3 shovels_used=4 bombs_used=5 "
         "swappers_used=6 [common]"},
        {[&] { Helper::SendScoreAttackObjects("L", 1, &egg, 77); },
         "score_attack_object level=L level_index=1 [common] " + item},
        // --- friends ---
        {[&] { Helper::SendFriendsEvent("get_social_dragon", std::nullopt); },
         "friends type=get_social_dragon halcyx_id=(none) add_friend_type=(none) [common]"},
        {[&] { Helper::SendFriendInviteEvent("native_message", std::nullopt); },
         "friends_invite type=native_message invited_user_fb_id=(none) [common]"},
        {[&] {
             Helper::SendFriendInviteEvent("m", std::vector<std::string>{"1", "2"});
         },
         "friends_invite type=m invited_user_fb_id=1, 2 [common]"},
        {[&] { Helper::SendProfileEvent("N"); }, "profile name=N [common]"},
        {[&] { Helper::SendNicknameEvent("N"); }, "nickname nickname=N [common]"},
        {[&] { Helper::SendCloudMigrateEvent("D", "P"); },
         "cloud_migrate device_id=D facebook_id=P [common]"},
        {[&] { Helper::SendFacebookProfileEvent("P"); }, "fb_profile fb_profile=P [common]"},
    };
    for (const auto& [send, event] : cases) {
        send();
        EXPECT_THAT(analytics.Take(), ElementsAre(event));
    }
    Helper::SendFacebookProfileEvent("");
    EXPECT_THAT(analytics.Take(), testing::IsEmpty());
}

TEST_F(QLAnalyticsHelperTest, AllEventsTellHowFarThePlayerIs) {
    Framework::AnalyticsParameters fields;
    Helper::addCommonFields(fields);
    EXPECT_THAT(fields, ElementsAre(Pair("d_power", "12"), Pair("q_stars", "3"), Pair("total_stars", "5"),
                                    Pair("ms_timestamp", "639159120000000000"), Pair("fps", ""),
                                    Pair("chalice_amount", "7"), Pair("gem_amount", "200")));
}

TEST_F(QLAnalyticsHelperTest, WithoutAServiceNothingIsGathered) {
    LevelDataManager::LevelData.Clear();
    Helper::SendUIEvent("HUD", "Ad");
    EXPECT_THAT(TakeErrors(), testing::IsEmpty()) << "the camp's statistics weren't even looked for";
}

}  // namespace
}  // namespace Quorlan::Velmora
