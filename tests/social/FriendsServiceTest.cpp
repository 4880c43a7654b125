#include <cmath>

#include "backend/LocalBackend.h"
#include "backend/VLSocialGBSModuleConsts.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "foundation/Ticks.h"
#include "game/Game.h"
#include "social/QLGiftManager.h"
#include "social/QLSocialFriendsService.h"
#include "tests/social/FriendsTest.h"

using testing::IsEmpty;
using testing::SizeIs;

namespace Quorlan::Velmora {
namespace {

using namespace VLSocialGBSModuleConsts;

constexpr double k_day = 86400;

class GiftsTest : public FriendsTest, public testing::WithParamInterface<Answers> {};

TEST_P(GiftsTest, FiveADayAndTheSixthIsNotEvenAskedFor) {
    double now = 1.8e9;
    Engine::Time::SetWallClock(now);
    const Users friends = Friends();
    ASSERT_GE(friends.size(), 6u);
    GiftsOf(false);
    EXPECT_EQ(Service().GetNumberOfGiftsLeftToSend(), 5);
    SlowAdapter::s_answers = GetParam();

    int sent = 0;
    const auto give = [&](const QLUserModel& to) {
        Service().SendGiftToUser(to, {to.PlayerID, "Fruit_Grapes"}, Count(sent), [] { FAIL(); });
        SlowAdapter::AnswerAll();
    };
    give(friends[0]);
    give(friends[0]);
    EXPECT_EQ(sent, 1) << "one for each friend";
    for (std::size_t i = 1; i < 6; ++i) give(friends[i]);
    EXPECT_EQ(sent, 5);
    EXPECT_EQ(SlowAdapter::s_giftsAskedFor, 5);
    EXPECT_TRUE(Service().IsGiftingInCooldown());
    EXPECT_EQ(Game::player.giftResetTime, Ticks::UtcNow() + std::llround(k_day) * Ticks::k_perSecond);

    const QLPlayer saved = Game::player;
    StartProcess();
    Game::player = saved;
    now += k_day - 1;
    Engine::Time::SetWallClock(now);
    GiftsOf(false);
    EXPECT_EQ(Service().GetNumberOfGiftsLeftToSend(), 0);
    EXPECT_TRUE(Service().HasUserBeenSentGiftAndInCooldown(friends[0]));

    Engine::Time::SetWallClock(now + 1);
    EXPECT_EQ(Service().GetNumberOfGiftsLeftToSend(), 5);
    EXPECT_EQ(QLServices::GetDB().GetString(""), "[]");
    GiftsOf(false);
    SlowAdapter::s_answers = Answers::AtOnce;
    give(friends[0]);
    EXPECT_EQ(sent, 6) << "friends have taken their gifts by the next day";
}
INSTANTIATE_TEST_SUITE_P(AnswerComes, GiftsTest, testing::Values(Answers::AtOnce, Answers::Later));

TEST_F(FriendsTest, EveryQuestionGetsOneAnswerOrWaitsForIt) {
    int found = 0, failed = 0;
    const auto search = [&](const std::string& tag) {
        Service().GetUserByTag(
            tag, [&](const QLUserModel&) { ++found; }, Count(failed));
    };
    search("BIRKA");
    search("NOBODY");
    EXPECT_EQ(found, 1);
    EXPECT_EQ(failed, 1) << "a search that finds nobody ends, too";
    SlowAdapter::s_answers = Answers::Never;
    search("BIRKA");
    SlowAdapter::s_answers = Answers::Later;
    search("BIRKA");
    EXPECT_EQ(found, 1);
    SlowAdapter::AnswerAll();
    EXPECT_EQ(found, 2);
    Service().GetUserByTag("", nullptr, nullptr);
    Service().SetProfileInfo("A camp", "", nullptr, Count(failed));
    EXPECT_EQ(failed, 2) << "an incomplete request is an error";
}

TEST_F(FriendsTest, AVisitThatFailsLeavesThePlayerWhereHeIs) {
    int failed = 0;
    const QLUserModel friendOfMine = Friends().front();
    const auto visit = [&](const QLUserModel& user) {
        Service().VisitCamp(
            user, [] { FAIL(); }, Count(failed));
    };
    visit({"friend-of-nobody"});
    EXPECT_EQ(failed, 1);
    SlowAdapter::s_answers = Answers::Never;
    visit(friendOfMine);
    SlowAdapter::s_answers = Answers::Later;
    visit(friendOfMine);
    Game::IsChangingScenes = true;
    SlowAdapter::AnswerAll();
    EXPECT_EQ(failed, 2) << "he went elsewhere while the camp was on its way";
    Game::IsChangingScenes = false;
    Game::NumModalsShowingOnWorldMap = 1;
    visit(friendOfMine);
    Game::NumModalsShowingOnWorldMap = 0;
    SlowAdapter::AnswerAll();
    EXPECT_EQ(failed, 3) << "he closed the window and plays on";
}

TEST_F(FriendsTest, WhatWasAnsweredStaysAnswered) {
    ASSERT_TRUE(Service().GetMyUserModel());
    EXPECT_FALSE(Service().HasCampProfileBeenSet());
    EXPECT_THAT(Service().GetMyUserModel()->PlayerTag, testing::MatchesRegex("[A-Z]{8}"));
    Service().SetProfileInfo("Emberfall", "Profile_picture_3", nullptr, nullptr);
    Service().SetUserStats(30, 4, 900, 2, "Level_Start_2");

    using Requests = std::vector<QLFriendRequestModel>;
    const auto requests = [] {
        Requests all;
        Service().GetFriendsRequestsList([&](const Requests& list) { all = list; }, nullptr);
        return all;
    };
    const std::size_t numFriends = Friends().size();
    ASSERT_FALSE(requests().empty());
    Service().RespondFriendRequest(requests().front(), FriendRequestResponseType::ACCEPT, nullptr, nullptr);

    const Gifts gifts = GiftsOf(true);
    ASSERT_FALSE(gifts.empty());
    const QLGiftModel gift{gifts[0].From->PlayerID, gifts[0].GiftID, gifts[0].RequestKey};
    std::string answered;
    Service().RespondGiftRequest(
        gift, GiftRequestStatus::CONSUMED,
        [&](const std::string& key, const std::int32_t&) { answered = key; }, nullptr);
    EXPECT_EQ(answered, gift.GiftRequestKey);

    StartProcess();
    EXPECT_EQ(Service().GetMyUserModel()->CampName, "Emberfall");
    EXPECT_EQ(Service().GetMyUserModel()->DragonPower, 30);
    EXPECT_THAT(Friends(), SizeIs(numFriends + 1));
    EXPECT_THAT(requests(), IsEmpty());
    EXPECT_THAT(GiftsOf(true), SizeIs(gifts.size() - 1));
    std::vector<std::string> all;
    Service().RespondGiftRequestBulk(
        GiftRequestStatus::CONSUMED,
        [&](const std::vector<std::string>& keys, const std::int32_t&) { all = keys; }, nullptr);
    EXPECT_THAT(all, SizeIs(gifts.size() - 1));
    EXPECT_THAT(GiftsOf(true), IsEmpty());
}

TEST_F(FriendsTest, SuggestionsAreTheSameForADayAndLoseWhoWasAsked) {
    const auto suggestions = [] {
        std::vector<std::string> ids;
        Service().GetFindFriendsList(
            3,
            [&](const Users& users) {
                for (const QLUserModel& user : users) ids.push_back(user.PlayerID);
            },
            nullptr);
        return ids;
    };
    const std::vector<std::string> first = suggestions();
    ASSERT_THAT(first, SizeIs(3));
    EXPECT_EQ(suggestions(), first);
    int asked = 0;
    Service().InviteFriend(
        {first[1]}, FriendSources::IN_GAME,
        [&](const std::optional<QLFriendRequestModel>& request) {
            asked += request && request->To->PlayerID == first[1];
        },
        nullptr);
    EXPECT_EQ(asked, 1);
    EXPECT_THAT(suggestions(), testing::ElementsAre(first[0], first[2]));
}

TEST_F(FriendsTest, WhoIsAskedWhileTheListIsOnItsWayStaysAsked) {
    QLUserModel stranger;
    Service().GetUserByTag(
        "FENNA", [&](const QLUserModel& user) { stranger = user; }, nullptr);
    SlowAdapter::s_answers = Answers::Later;
    Service().GetFriendsRequestsList(nullptr, nullptr);
    Service().InviteFriend(stranger, FriendSources::IN_GAME, nullptr, nullptr);
    SlowAdapter::AnswerAll();
    EXPECT_TRUE(Service().HasInviteBeenSent(stranger));
}

TEST_F(FriendsTest, FourInvitationsOfFourDaysEarnADragon) {
    double now = 1.8e9;
    for (int day = 0; day < 4; ++day, now += 23 * 3600) {
        EXPECT_FALSE(Service().TryClaimSocialDragon());
        Engine::Time::SetWallClock(now);
        Service().SocialInviteSent();
        Service().SocialInviteSent();
        EXPECT_EQ(Service().GetSocialInvitesSent(), day + 1);
    }
    EXPECT_TRUE(Service().TryClaimSocialDragon());
    EXPECT_FALSE(Service().TryClaimSocialDragon());
}

TEST_F(FriendsTest, AfterAClockThatWasAheadNothingIsFurtherOffThanItsLength) {
    constexpr double k_now = 1.8e9;
    LocalBackend::HasFriends = true;
    Engine::Time::SetWallClock(k_now + 40 * k_day);
    Service().SocialInviteSent();
    Game::player.giftResetTime = Game::player.findFriendsResetTime = Game::player.inviteResetTime;
    Engine::Time::SetWallClock(k_now);
    QLSocialFriendsService::LimitWaits();
    EXPECT_TRUE(Service().IsSocialInviteInCooldown()) << "putting it back gives nothing";
    EXPECT_TRUE(Service().IsGiftingInCooldown());
    Engine::Time::SetWallClock(k_now + k_day);
    EXPECT_FALSE(Service().IsSocialInviteInCooldown());
    EXPECT_FALSE(Service().IsGiftingInCooldown());
}

TEST_F(FriendsTest, TheGateSaysWhatIsWrongWithARequest) {
    std::string error;
    const auto keep = [&](const GameBackendServiceException& exception) { error = exception.what(); };
    VLSocialGBSModule& module = *GameBackend::VLSocialModule();
    module.SendGift({{[](const SendGiftResponse&) { FAIL(); }, keep}, "friend-birka", ""});
    EXPECT_EQ(error, "Request cannot be valdiated. [module:VLSocialGBSModule][request:SendGiftRequest]");
    module.Destroy();
    module.BlockPlayer({{nullptr, keep}, "friend-birka"});
    EXPECT_EQ(error, "Adapter is not set on module. [module:VLSocialGBSModule][request:BlockPlayerRequest]");
}

/// What the game ships with: it answers everything and knows nobody.
TEST_F(ServiceTest, WithoutABackendTheScreensStayEmpty) {
    QLServices::Init();
    ISocialModuleFriendService& service = QLServices::GetFriendService();
    EXPECT_FALSE(service.IsSocialModuleEnabled());
    GameBackend::AuthenticationModule()->Authenticate([] {}, [](const GameBackendServiceException&) {});
    EXPECT_TRUE(service.IsSocialModuleEnabled());
    EXPECT_FALSE(service.GetMyUserModel());
    EXPECT_FALSE(service.HasCampProfileBeenSet());
    int empty = 0;
    service.GetFindFriendsList(
        5, [&](const auto& users) { empty += users.empty(); }, nullptr);
    service.GetFindFriendsList(
        5, [&](const auto& users) { empty += users.empty(); }, nullptr);
    EXPECT_EQ(empty, 2);
}

TEST_F(EngineTest, GiftsAreDrawnByTheirWeight) {
    std::map<std::string, int> drawn;
    for (int i = 0; i < 4000; ++i) ++drawn[QLGiftManager::GetRandomGift().rewardId];
    EXPECT_NEAR(drawn["Magic_Coin_1_Root"], 2000, 150);
    EXPECT_FALSE(drawn.contains("Fruit_Pear"));
}

}  // namespace
}  // namespace Quorlan::Velmora
