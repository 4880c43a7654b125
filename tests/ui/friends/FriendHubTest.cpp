#include <nlohmann/json.hpp>

#include "engine/core/StoredSettings.h"
#include "engine/input/Input.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InterfaceInput.h"
#include "levels/LevelDataManager.h"
#include "tests/objects/BoardObjectTest.h"
#include "tests/social/FriendsTest.h"
#include "tests/ui/CoveredTexts.h"
#include "tests/ui/Screens.h"
#include "text/ScriptTerms.h"
#include "ui/dialogs/Component_NGUI_ModalDialog1ButtonPlain.h"
#include "ui/friends/Component_NGUI_EditCampProfile.h"
#include "ui/friends/Component_NGUI_FriendHub.h"
#include "ui/friends/Component_NGUI_FriendNode.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

using Row = Component_NGUI_FriendScrollItem;

/// The friends' window over a camp. Birka has sent grapes, Tamsel a coin.
class FriendHubTest : public BoardObjectTest {
  protected:
    static constexpr const char* k_grapes = "Fruit_Grapes";
    static constexpr const char* k_coin = "Magic_Coin_2_Root";

    FriendHubTest() {
        MakeBoard(6, 6, true);
        Currencies::SetNewGameData();
        // Gifts shake it.
        Engine::Templates::LoadText(R"({"Eye": {
            "components": {"Camera": {}, "CameraManager": {"m_shakeHandler": "Shake"}},
            "children": {"Shake": {"components": {"Component_ShakeWatcher": {}}}}}})",
                                    "eye");
        Engine::Templates::Create("Eye");
        Engine::Templates::Create("Interface");
        Engine::SceneObject::Create("Managers").AddComponent<GuiManager>();
        Engine::StoredSettings::Reload();
        SlowAdapter::SignIn();
        hub = ShowScreen("UI_FriendHub")->GetComponent<Component_NGUI_FriendHub>();
        hub->Refresh();
        Frame(30);
    }
    ~FriendHubTest() override {
        SlowAdapter::s_waiting.clear();
        Engine::World::Clear();
    }

    /// Null when the tab that is showing has no such player.
    static Row* Player(const std::string& name) {
        const Engine::SceneObject* object = Engine::World::FindObject("Player " + name);
        return object ? object->GetComponent<Row>() : nullptr;
    }
    template <class T>
    T& Tab() const {
        return *hub->Object().GetComponentBelow<T>();
    }
    std::string Text(const char* path) const {
        return hub->Object().FindByPath(path)->GetComponent<Engine::Label>()->Text();
    }
    bool IsShown(const char* path) const { return hub->Object().FindByPath(path)->IsActive(); }

    Component_NGUI_FriendHub* hub = nullptr;
};

TEST_F(FriendHubTest, AGiftIsCollectedOnceHoweverOftenItIsTapped) {
    hub->OnInboxTabClicked();
    SlowAdapter::s_answers = Answers::Later;
    Player("Birka")->OnCollectGiftClicked();
    Player("Birka")->OnCollectGiftClicked();
    Player("Birka")->OnGiftDeclined();
    // One of them is just being answered, so the other is asked for alone.
    Tab<Component_NGUI_InboxTab>().OnCollectAllClicked();
    SlowAdapter::AnswerAll();
    Player("Birka")->OnCollectGiftClicked();
    Frame(60);
    SlowAdapter::AnswerAll();
    EXPECT_EQ(Count(k_grapes), 1);
    EXPECT_EQ(Count(k_coin), 1);
    EXPECT_FALSE(Player("Birka"));
    EXPECT_EQ(Text("Inbox/Count"), "0/10");
    EXPECT_EQ(Text("Inbox Tab/Pip/Count"), "1") << "Marlow still waits";
}

TEST_F(FriendHubTest, AGiftIsSeenBeforeItIsTaken) {
    hub->OnInboxTabClicked();
    const auto shown = [](const char* friendName) {
        return Player(friendName)
            ->Object()
            .GetComponentBelow<Component_NGUI_DrawnObjectIcon>()
            ->PrefabNameOfDrawnObject();
    };
    EXPECT_EQ(shown("Birka"), k_grapes);
    EXPECT_EQ(shown("Tamsel"), k_coin);
}

TEST_F(FriendHubTest, AGiftIsCollectedOnceAlsoByWhoOpensTheWindowAgainMeanwhile) {
    hub->OnInboxTabClicked();
    SlowAdapter::s_answers = Answers::Later;
    Player("Birka")->OnCollectGiftClicked();
    // The backend still has it when it is asked for the list.
    SlowAdapter::s_answers = Answers::AtOnce;
    const auto openAgain = [&] {
        hub->Refresh();
        hub->OnInboxTabClicked();
        Frame();
    };
    openAgain();
    EXPECT_FALSE(Player("Birka"));
    EXPECT_TRUE(Player("Tamsel"));
    SlowAdapter::AnswerAll();
    openAgain();
    EXPECT_FALSE(Player("Birka"));
    EXPECT_EQ(Count(k_grapes), 1);
}

TEST_F(FriendHubTest, WhoWaitsForNewGiftsCanGiveThemToTheSameFriends) {
    for (const char* name : {"Tamsel", "Ruvo", "Birka", "Oswin", "Kettil"}) Player(name)->OnSendGiftClicked();
    Engine::Time::SetWallClock(Engine::Time::Utc() + 86401);
    Frame(70);
    Player("Tamsel")->OnSendGiftClicked();
    EXPECT_EQ(SlowAdapter::s_giftsAskedFor, 6);
}

TEST_F(FriendHubTest, AllGiftsAreCollectedAtOnce) {
    hub->OnInboxTabClicked();
    Tab<Component_NGUI_InboxTab>().OnCollectAllClicked();
    Tab<Component_NGUI_InboxTab>().OnCollectAllClicked();
    Frame(60);
    EXPECT_EQ(Count(k_grapes), 1);
    EXPECT_EQ(Count(k_coin), 1);
}

TEST_F(FriendHubTest, AGiftThatCameAfterTheListIsntUsedUp) {
    hub->OnInboxTabClicked();
    constexpr const char* k_memory = LocalVLSocialRemoteAdapter::k_storeKey;
    const auto recall = [] { return nlohmann::json::parse(QLServices::GetDB().GetString(k_memory)); };
    nlohmann::json memory = recall();
    memory["players"]["friend-oswin"]["giftReceived"] = k_grapes;
    QLServices::GetDB().SetString(k_memory, memory.dump());
    Tab<Component_NGUI_InboxTab>().OnCollectAllClicked();
    EXPECT_EQ(recall()["players"]["friend-birka"]["giftReceived"], "");
    EXPECT_EQ(recall()["players"]["friend-oswin"]["giftReceived"], k_grapes);
}

TEST_F(FriendHubTest, WhenAllGiftsFailThePlayerIsToldOnce) {
    hub->OnInboxTabClicked();
    const QLGiftRequestModel gift{{Player("Birka")->User(), std::nullopt, "forgotten"}, k_grapes};
    Tab<Component_NGUI_InboxTab>().Init({gift, gift, gift}, {});
    Frame();
    Tab<Component_NGUI_InboxTab>().OnCollectAllClicked();
    EXPECT_EQ(GuiManager::ModalDialogs.size(), 1u);
    EXPECT_FALSE(Player("Birka")->IsBusy()) << "he may try again";
    EXPECT_EQ(Count(k_grapes), 0);
}

TEST_F(FriendHubTest, NothingChangesPlacesBelowAMouseThatAnswers) {
    hub->OnInboxTabClicked();
    Frame(2);
    const auto height = [] { return Player("Marlow")->Object().Position().y; };
    const float before = height();
    const auto collect = Engine::InterfaceInput::FindTapPlace("Collect");
    ASSERT_EQ(collect.problem, "");
    Engine::Input::MovePointer(collect.position);
    Frame(2);
    for (const char* name : {"Birka", "Tamsel"}) Player(name)->OnCollectGiftClicked();
    Frame(60);
    EXPECT_EQ(Text("Inbox Tab/Pip/Count"), "1");
    EXPECT_EQ(height(), before) << "the next click there would decline a friend";
    Engine::Input::MovePointer({1, 1});
    Frame(60);
    EXPECT_GT(height(), before);
}

TEST_F(FriendHubTest, AGiftArrivesAlsoWhenItsWindowIsGone) {
    hub->OnInboxTabClicked();
    SlowAdapter::s_answers = Answers::Later;
    Player("Birka")->OnCollectGiftClicked();
    hub->Object().DestroyNow();
    SlowAdapter::AnswerAll();
    Frame(10);
    EXPECT_EQ(Count(k_grapes), 1);
}

TEST_F(FriendHubTest, WhoWasBlockedIsBlockedAlsoWhenTheWindowIsGone) {
    hub->OnInboxTabClicked();
    SlowAdapter::s_answers = Answers::Later;
    Player("Marlow")->OnBlockFriendClicked();
    hub->Object().DestroyNow();
    SlowAdapter::AnswerAll();
    SlowAdapter::s_answers = Answers::AtOnce;
    using Users = ISocialModuleFriendService::Users;
    QLServices::GetFriendService().GetFriendLists(
        [](const Users&, const Users&, const Users& blocked) { EXPECT_EQ(blocked.size(), 1u); }, nullptr);
}

TEST_F(FriendHubTest, WhatIsAnsweredIsGoneAlsoWhenThePlayerLooksElsewhere) {
    SlowAdapter::s_answers = Answers::Later;
    for (const char* name : {"Birka", "Tamsel"}) {
        hub->OnInboxTabClicked();
        Player(name)->OnCollectGiftClicked();
        hub->OnFriendsTabClicked();
        SlowAdapter::AnswerAll();
        Frame(30);
        SlowAdapter::s_answers = Answers::AtOnce;
    }
    hub->OnInboxTabClicked();
    EXPECT_EQ(Text("Inbox Tab/Pip/Count"), "1");
    const auto& tab = Tab<Component_NGUI_InboxTab>();
    EXPECT_EQ(tab.Object().GetComponentsBelow<Row>(Engine::Search::InactiveToo).size(), 1u);
}

TEST_F(FriendHubTest, AGiftThatNamesNothingIsLeftWhereItIs) {
    hub->OnInboxTabClicked();
    SlowAdapter::s_answers = Answers::Later;
    QLGiftRequestModel gift{{Player("Birka")->User(), std::nullopt, "friend-birka"}, ""};
    for (const char* id : {"No_Such_Thing", "../friends/friends", "UI_FriendHub", ""}) {
        gift.GiftID = id;
        GuiManager::ModalDialogs.clear();
        Tab<Component_NGUI_InboxTab>().Init({gift}, {});
        Frame();
        Player("Birka")->OnCollectGiftClicked();
        EXPECT_TRUE(SlowAdapter::s_waiting.empty()) << id;
        ASSERT_EQ(GuiManager::ModalDialogs.size(), 1u) << "the player is told";
        EXPECT_FALSE(Player("Birka")->IsBusy());
    }
}

TEST_F(FriendHubTest, ARequestThatFailsCanBeSentAgain) {
    hub->OnFindFriendsTabClicked();
    QLUserModel stranger;
    stranger.PlayerID = "gone";
    stranger.PlayerName = "Gone";
    Tab<Component_NGUI_FindFriendsTab>().Init({stranger});
    const auto mark = [&] { return Player("Gone")->Object().FindByPath("Face/Stranger/Added")->IsActive(); };
    SlowAdapter::s_answers = Answers::Later;
    Player("Gone")->OnAddFriendClicked();
    EXPECT_TRUE(mark());
    SlowAdapter::AnswerAll();
    EXPECT_FALSE(mark());
}

TEST_F(FriendHubTest, WhoWasAskedStaysAskedWhenASearchEnds) {
    hub->OnFindFriendsTabClicked();
    auto& tab = Tab<Component_NGUI_FindFriendsTab>();
    Row* stranger = tab.Object().GetComponentBelow<Row>();
    ASSERT_TRUE(stranger);
    stranger->OnAddFriendClicked();
    tab.OnClearClicked();
    EXPECT_TRUE(stranger->Object().FindByPath("Face/Stranger/Added")->IsActive());
}

TEST_F(FriendHubTest, NoNewSuggestionsArePromisedOnceTheirTimeIsOver) {
    hub->OnFindFriendsTabClicked();
    EXPECT_TRUE(IsShown("Find/Suggestions/Refresh"));
    constexpr double k_twoDays = 2 * 24 * 3600;
    Engine::Time::SetWallClock(Engine::Time::Utc() + k_twoDays);
    Frame(70);
    EXPECT_FALSE(IsShown("Find/Suggestions/Refresh")) << "they come when the window opens next";
    hub->Refresh();
    hub->OnFindFriendsTabClicked();
    EXPECT_TRUE(IsShown("Find/Suggestions/Refresh"));
}

TEST_F(FriendHubTest, ASearchEndsWithItsAnswerOrWithNewSuggestions) {
    hub->OnFindFriendsTabClicked();
    auto& tab = Tab<Component_NGUI_FindFriendsTab>();
    const auto search = [&](const std::string& tag) {
        tab.Object().GetComponentBelow<Engine::TextEntry>()->SetValue(tag);
        tab.OnSearchClicked();
    };
    const std::string ownTag = Text("Find/My Tag");
    search(ownTag);
    Row* own = tab.Object().FindByPath("Result")->GetComponentBelow<Row>();
    ASSERT_TRUE(own);
    EXPECT_TRUE(own->IsOwnProfile());
    search("nobody");
    EXPECT_TRUE(IsShown("Find/Not Found"));
    EXPECT_FALSE(IsShown("Find/Spinner"));
    Frame(90);
    EXPECT_FALSE(IsShown("Find/Come Back")) << "the suggestions are only out of sight";

    SlowAdapter::s_answers = Answers::Later;
    search("fenna");
    EXPECT_TRUE(IsShown("Find/Spinner"));
    tab.Init({});
    SlowAdapter::AnswerAll();
    EXPECT_FALSE(tab.Object().FindByPath("Result")->GetComponentBelow<Row>());
    EXPECT_TRUE(IsShown("Find/Suggestions"));
    EXPECT_TRUE(IsShown("Find/Come Back"));
}

TEST_F(FriendHubTest, AListThatCantBeRefreshedStaysReadableBelowTheError) {
    const auto fail = [&](FriendListTab& tab) {
        Frame(30);
        const std::size_t players = tab.Object().GetComponentsBelow<Row>().size();
        EXPECT_GT(players, 0u);
        tab.ShowErrorMessage();
        Frame(30);
        EXPECT_EQ(tab.Object().GetComponentsBelow<Row>().size(), players);
        for (const std::string& text : CoveredTexts(hub->Object())) ADD_FAILURE() << text;
    };
    for (int opened = 0; opened < 2; ++opened) {
        hub->Refresh();
        fail(Tab<Component_NGUI_FriendsTab>());
        hub->OnInboxTabClicked();
        fail(Tab<Component_NGUI_InboxTab>());
        hub->OnFindFriendsTabClicked();
        fail(Tab<Component_NGUI_FindFriendsTab>());
    }
}

TEST_F(FriendHubTest, TheErrorStaysUntilTheListHasCome) {
    Tab<Component_NGUI_FriendsTab>().ShowErrorMessage();
    hub->FetchFriends();
    EXPECT_FALSE(IsShown("Friends/List/View/Rows/Error"));

    hub->OnFindFriendsTabClicked();
    auto& tab = Tab<Component_NGUI_FindFriendsTab>();
    tab.Init({});
    tab.ShowErrorMessage();
    tab.Object().GetComponentBelow<Engine::TextEntry>()->SetValue("nobody");
    tab.OnSearchClicked();
    tab.OnClearClicked();
    EXPECT_TRUE(IsShown("Find/Suggestions/List/View/Rows/Error"));
    EXPECT_FALSE(IsShown("Find/Come Back")) << "nobody knows whether there are any";
}

TEST_F(FriendHubTest, WhoClosesTheWindowBeforeAVisitBeginsPlaysOn) {
    SlowAdapter::s_answers = Answers::Later;
    Player("Tamsel")->OnVisitClicked();
    hub->OnCloseClicked();
    Frame(30);
    SlowAdapter::AnswerAll();
    EXPECT_TRUE(GuiManager::ModalDialogs.empty()) << "and hears nothing of it";
}

TEST_F(FriendHubTest, FourInvitationsEarnOneDragon) {
    Game::player.invitesSent = 3;
    hub->Refresh();
    EXPECT_EQ(Count("Dragon_Friend_0"), 0);
    hub->OnSendInviteClicked();
    Frame(6 * 60);
    EXPECT_EQ(Count("Dragon_Friend_0"), 1);
    EXPECT_EQ(Game::player.socialDragonClaimed, 1);
    EXPECT_EQ(Game::player.invitesSent, 0);
    EXPECT_EQ(Text("Dragon/Prompt"), QLServices::GetFriendService().GetFormattedInviteCooldown());

    Game::player.invitesSent = 4;
    Game::player.socialDragonClaimed = 9;
    hub->Refresh();
    EXPECT_EQ(Count("Dragon_Friend_0"), 1) << "nine are all there are";
    EXPECT_FALSE(IsShown("Dragon"));
}

TEST_F(FriendHubTest, AnInvitationWithoutAStoreEndsBeforeItsAddress) {
    const std::string tag = QLServices::GetFriendService().GetMyUserModel()->PlayerTag;
    EXPECT_THAT(Component_NGUI_FriendHub::InvitationText(), testing::EndsWith(tag + "."));
}

TEST_F(FriendHubTest, ACampGetsATidyName) {
    auto* editor = ShowScreen("UI_EditCampProfile")->GetComponent<Component_NGUI_EditCampProfile>();
    editor->Show(true);
    const auto save = [&](const char* name) {
        editor->Object().GetComponentBelow<Engine::TextEntry>()->SetValue(name);
        editor->OnCampProfileSaveClicked();
    };
    const auto& own = QLServices::GetFriendService().GetMyUserModel();
    LevelDataManager::TotalHomeStarsEarned = 7;
    save("  Moon \n Meadow ");
    EXPECT_EQ(own->CampName, "Moon  Meadow");
    EXPECT_EQ(own->StarCount, 7) << "earned before friends could see them";
    EXPECT_EQ(own->ProfilePicUrl, "Profile_picture_1");
    for (const char* refused : {"   ", "Shit Camp"}) {
        GuiManager::ModalDialogs.clear();
        save(refused);
        EXPECT_EQ(own->CampName, "Moon  Meadow") << refused;
        ASSERT_EQ(GuiManager::ModalDialogs.size(), 1u) << "the player is told";
        EXPECT_EQ(GuiManager::ModalDialogs.front().m_body, Script::String_Not_Valid());
    }
    Engine::Input::PressKey("Return");
    Frame(2);
    EXPECT_TRUE(GuiManager::ModalDialogs.empty()) << "the key means the answer, and saves nothing again";
    Engine::Input::Type("?");
    Frame(30);
    Engine::World::Find<Component_NGUI_ModalDialog1ButtonPlain>()->MainButtonPressed();
    Frame(30);
    Engine::Input::Type("!");
    Frame(1);
    EXPECT_EQ(editor->Object().GetComponentBelow<Engine::TextEntry>()->Value(), "!")
        << "and then the name again";
}

TEST_F(FriendHubTest, FriendsOnTheMapFanOut) {
    auto* node = Engine::Templates::Create("MapFriends")->GetComponent<Component_NGUI_FriendNode>();
    node->Init({"", "", "", "", ""});
    const auto places = [&] {
        std::vector<float> places;
        for (const Engine::SceneObject* picture : node->Object().Children()) {
            places.push_back(picture->LocalPosition().x);
        }
        return places;
    };
    EXPECT_THAT(places(), testing::ElementsAre(0, 8, 16));
    node->Object().Children().back()->GetComponent<Engine::Button>()->onClick.Fire();
    Frame(30);
    EXPECT_THAT(places(), testing::ElementsAre(0, testing::FloatEq(43), testing::FloatEq(86)));
}

}  // namespace
}  // namespace Quorlan::Velmora
