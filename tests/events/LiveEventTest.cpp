#include "backend/LocalBackend.h"
#include "economy/Currencies.h"
#include "engine/core/Time.h"
#include "events/QLEventManager.h"
#include "foundation/Globals.h"
#include "game/CameraManager.h"
#include "levels/Level.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "ui/dialogs/Component_NGUI_ModalDialog1ButtonPlain.h"
#include "ui/dialogs/Component_NGUI_ModalDialog2ButtonPlain.h"
#include "ui/events/CompetitionEventButton.h"
#include "ui/events/Component_NGUI_ModalLiveEvent.h"
#include "ui/events/Component_NGUI_ModalLiveEvent_DoubleItems.h"
#include "ui/events/Component_NGUI_ModalLiveEvent_EventOver.h"
#include "ui/events/EventButton.h"
#include "ui/events/EventHud.h"
#include "ui/events/Modal_EventEntry.h"
#include "ui/map/WorldMap_UIEventHandler.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

using EventOver = Component_NGUI_ModalLiveEvent_EventOver;
using DoubleItems = Component_NGUI_ModalLiveEvent_DoubleItems;

class LiveEventTest : public WholeGameTest {
  protected:
    static std::int32_t Gems() { return Currencies::GetCurrencyAmount(CurrencyID::Premium); }
    static std::vector<std::string> RewardsOnTheirWay() {
        std::vector<std::string> names;
        const SaveData_BringHome rewards = QLSaveLoad::LoadBringHomeData().value_or(SaveData_BringHome());
        for (const SaveData_DrawnObject& reward : rewards.m_drawnObjectsData)
            names.push_back(reward.m_prefabName);
        return names;
    }
    /// It ended a minute ago; each tier has its own reward.
    static void AddEndedEvent(std::int32_t points) {
        SaveData_Event& record = QLEventManager::userEventData.emplace_back();
        record.m_eventId = "Level_Event_Old_" + std::to_string(QLEventManager::userEventData.size());
        record.m_eventName = "Old";
        record.m_eventProgress = points;
        record.m_timeOfEventEnd = static_cast<std::int64_t>(Engine::Time::Utc()) - 60;
        record.m_rewardIds = {"Dreamflower_1", "Dreamflower_2", "Dreamflower_3", "Dreamflower_4",
                              "Dreamflower_5"};
        record.m_rewardProgressThresholds = {10, 30, 60, 100, 150};
    }
};

TEST_F(LiveEventTest, TheMissedRewardIsSoldOnce) {
    Start("Level_Home");
    AddEndedEvent(120);
    Currencies::Credit(CurrencyID::Premium, 1000);
    const std::int32_t before = Gems();
    Run(90);
    ASSERT_TRUE(InterfaceParts::IsShowing<EventOver>());
    EXPECT_FALSE(InterfaceParts::IsShowing<DoubleItems>()) << "one offer after the other";
    auto* offer = InterfaceParts::Find<EventOver>();
    offer->OnPurchaseClicked();
    offer->OnPurchaseClicked();
    EXPECT_EQ(Gems(), before - 5);
    EXPECT_EQ(QLEventManager::userEventData.back().m_eventProgress, 151);
    EXPECT_EQ(RewardsOnTheirWay(), std::vector<std::string>{"Dreamflower_5"});

    // Killed before the player has read what he got.
    Start();
    EXPECT_EQ(Gems(), before - 5);
    EXPECT_FALSE(InterfaceParts::IsShowing<EventOver>());
    Run(90);
    EXPECT_TRUE(InterfaceParts::IsShowing<DoubleItems>()) << "the second offer waited";
}

TEST_F(LiveEventTest, AnOfferStandsUntilItIsAnswered) {
    constexpr const char* k_camp = "Level_Home";
    const auto refuse = [](auto* offer) {
        offer->OnCloseClicked();
        Run(30);
        Engine::World::Find<Component_NGUI_ModalDialog2ButtonPlain>()->MainButtonPressed();
        Run(90);
    };
    StartWithoutTips(k_camp);
    AddEndedEvent(120);
    SaveSet::SaveNow();
    Run(90);
    EXPECT_TRUE(InterfaceParts::IsShowing<EventOver>());
    StartWithoutTips(k_camp);
    ASSERT_TRUE(InterfaceParts::IsShowing<EventOver>()) << "the game was killed meanwhile";
    refuse(InterfaceParts::Find<EventOver>());
    EXPECT_TRUE(InterfaceParts::IsShowing<DoubleItems>());
    StartWithoutTips(k_camp);
    ASSERT_TRUE(InterfaceParts::IsShowing<DoubleItems>()) << "here, too";
    refuse(InterfaceParts::Find<DoubleItems>());
    StartWithoutTips(k_camp);
    EXPECT_FALSE(InterfaceParts::IsShowing<EventOver>() || InterfaceParts::IsShowing<DoubleItems>());
}

TEST_F(LiveEventTest, WhatAMissedRewardCosts) {
    const std::map<std::int32_t, std::int32_t> prices{{30, 5}, {100, 16}, {200, 31}, {1000, 150}};
    for (const auto& [points, gems] : prices) EXPECT_EQ(EventOver::PriceOf(points), gems) << points;
}

TEST_F(LiveEventTest, OnlyWhoCameFarGetsOffers) {
    Start("Level_Home");
    AddEndedEvent(99);
    Run(90);
    EXPECT_FALSE(InterfaceParts::IsShowing<EventOver>());
    EXPECT_TRUE(QLEventManager::userEventData.back().m_hasUserSeenEventOverPopup) << "asked once";
    AddEndedEvent(150);
    Run(90);
    EXPECT_TRUE(InterfaceParts::IsShowing<DoubleItems>()) << "nothing is missing, so only the second offer";
}

TEST_F(LiveEventTest, ThreeRewardsComeTwiceThoughTheGameIsKilled) {
    Start("Level_Home");
    AddEndedEvent(150);
    Currencies::Credit(CurrencyID::Premium, 1000);
    const std::int32_t before = Gems();
    Run(90);
    auto* offer = InterfaceParts::Find<DoubleItems>();
    offer->OnPurchaseClicked();
    offer->OnPurchaseClicked();
    EXPECT_EQ(Gems(), before - 170) << "the wheels still turn";
    EXPECT_EQ(RewardsOnTheirWay().size(), 3u);
    Run(240);
    offer->OnPurchaseClicked();
    EXPECT_EQ(Gems(), before - 190);
    const std::vector<std::string> prize = RewardsOnTheirWay();
    EXPECT_EQ(prize.size(), 3u) << "another spin takes the place of the first";
    Start("Level_Start_1");
    EXPECT_EQ(RewardsOnTheirWay(), prize);
    EXPECT_EQ(Gems(), before - 190);
}

TEST_F(LiveEventTest, WhatTheWheelsGiveFallsIntoTheCampOnceItHasBeenRead) {
    Start("Level_Home");
    AddEndedEvent(150);
    Currencies::Credit(CurrencyID::Premium, 1000);
    Run(90);
    InterfaceParts::Find<DoubleItems>()->OnPurchaseClicked();
    Run(240);
    InterfaceParts::Find<DoubleItems>()->OnCollectClicked();
    for (int prize = 0; prize < 3; ++prize) {
        Run(40);
        EXPECT_EQ(RewardsOnTheirWay().size(), 3u);
        Engine::World::Find<Component_NGUI_ModalDialog1ButtonPlain>()->MainButtonPressed();
    }
    Run(60);
    EXPECT_TRUE(RewardsOnTheirWay().empty());
    const auto isSeenWithAll = [](DrawnObject* object) {
        return object->HasCategory(CategoryID::LootOrbs) && object->CustomLootBundle().Count() == 3 &&
               CameraManager::Instance()->Shows(object->Position2D());
    };
    EXPECT_EQ(std::ranges::count_if(DrawnObject::GetAllDrawnObjects(), isSeenWithAll), 1);
}

TEST_F(LiveEventTest, TheBackButtonLeavesAnOfferOnlyAfterAQuestion) {
    Start("Level_Home");
    AddEndedEvent(150);
    Currencies::Credit(CurrencyID::Premium, 1000);
    Run(90);
    const auto isAsked = [] {
        return Engine::World::Find<Component_NGUI_ModalDialog2ButtonPlain>() != nullptr;
    };
    const auto goBack = [] {
        Engine::Input::PressKey("Escape");
        Engine::Input::ReleaseKey("Escape");
        Run(60);
    };
    InterfaceParts::Find<DoubleItems>()->OnPurchaseClicked();
    goBack();
    EXPECT_TRUE(InterfaceParts::IsShowing<DoubleItems>()) << "the wheels still turn";
    EXPECT_FALSE(isAsked());
    Run(240);
    goBack();
    EXPECT_TRUE(isAsked());
    EXPECT_TRUE(InterfaceParts::IsShowing<DoubleItems>());
    goBack();
    EXPECT_FALSE(isAsked());
    EXPECT_TRUE(InterfaceParts::IsShowing<DoubleItems>()) << "that closed the question";
}

/// On the island of the content's own event.
class RunningEventTest : public LiveEventTest {
  protected:
    RunningEventTest() { season = "lantern_festival"; }

    static void StartInEvent() {
        Start("Level_Start_1");
        constexpr double k_untilItBegins = 600;
        Engine::Time::SetWallClock(Engine::Time::Utc() + k_untilItBegins);
        Start("Level_Event_Lantern_1");
    }
    static void AskToLeaveALevelForIt() {
        StartInEvent();
        Start("Level_Isles_7");
        InterfaceParts::Find<EventHud>()->EventButtonClicked();
        Run(30);
        InterfaceParts::Find<Component_NGUI_ModalLiveEvent>()->OnAffirmativeButtonClick();
        Run(30);
    }
    static std::int32_t Points() { return QLEventManager::GetCurrentEventCurrency(); }
};

TEST_F(RunningEventTest, TheTimedOfferIsGivenOnceWithAllThatItShows) {
    StartInEvent();
    const std::int32_t gems = Gems();
    const std::int32_t coins = Currencies::GetCurrencyAmount(CurrencyID::Emblems);
    QLEventManager::GrantEventOffer();
    QLEventManager::GrantEventOffer();
    EXPECT_EQ(Points(), 3000);
    EXPECT_EQ(Gems(), gems + 60);
    EXPECT_GT(Currencies::GetCurrencyAmount(CurrencyID::Emblems), coins);
    const std::vector<std::string> rewards = RewardsOnTheirWay();
    EXPECT_EQ(std::ranges::count(rewards, "Treasure_Gem_1"), 2);
    Start();
    EXPECT_EQ(Points(), 3000);
    EXPECT_TRUE(QLEventManager::IsTimedOfferTaken());
    EXPECT_EQ(RewardsOnTheirWay(), rewards);
}

TEST_F(RunningEventTest, TokensBecomePointsAndTiersRewards) {
    StartInEvent();
    ASSERT_EQ(Game::CurrentLevel->ID(), "Level_Event_Lantern_1");
    DrawnObject* token = DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Event_Token_5_Root"), {});
    Run(60);
    token->TriggerTapBehavior();
    token->TriggerTapBehavior();
    EXPECT_EQ(Points(), 200);
    EXPECT_EQ(RewardsOnTheirWay(), std::vector<std::string>{"Life_Orb_3_Root"});
    Run(2);
    Start();
    EXPECT_EQ(Game::CurrentLevel->ID(), "Level_Event_Lantern_1") << "the player comes back to the island";
    EXPECT_EQ(Points(), 200);
    EXPECT_EQ(RewardsOnTheirWay().size(), 1u);
}

TEST_F(RunningEventTest, APrizeThatBecameCheaperComesOnce) {
    StartInEvent();
    SaveData_Event& record = *QLEventManager::GetEventSaveDataForCurrentEvent();
    record.m_eventProgress = 250;
    record.m_rewardProgressThresholds.front() = 300;
    SaveSet::SaveNow();
    for (int start = 0; start < 2; ++start) {
        Start();
        Run(2);
        EXPECT_EQ(RewardsOnTheirWay(), std::vector<std::string>{"Life_Orb_3_Root"});
    }
}

TEST_F(RunningEventTest, InTheCampTheOfferComesInAnOrb) {
    StartInEvent();
    Start("Level_Home");
    QLEventManager::GrantEventOffer();
    EXPECT_TRUE(RewardsOnTheirWay().empty());
    const auto holds = [](DrawnObject* object) {
        return object->HasCategory(CategoryID::LootOrbs) && object->CustomLootBundle().Count() == 1 + 2;
    };
    EXPECT_EQ(std::ranges::count_if(DrawnObject::GetAllDrawnObjects(), holds), 1)
        << "a tier's reward, two gems";
}

// The law of event currency: whatever is tapped, and whenever the game is killed, each token is either there
// or counted.
TEST_F(RunningEventTest, EveryTokenCountsOnce) {
    StartInEvent();
    for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) object->DestroyDrawnObject();
    Run(2);
    for (int i = 0; i < 8; ++i)
        DrawnObject::CreateInFreeCell(
            PrefabDB::GetPrefab(i % 2 ? "Event_Token_1_Root" : "Event_Token_3_Root"), {});
    Run(60);
    const auto tokens = [] {
        DrawnObject::List list;
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (object->Definition->PrefabName.starts_with("Event_Token") && !object->IsDying())
                list.push_back(object);
        }
        return list;
    };
    const auto worth = [&] {
        std::int32_t sum = Points();
        for (const DrawnObject* token : tokens()) sum += static_cast<std::int32_t>(token->Strength());
        return sum;
    };
    const std::int32_t all = worth();
    SaveSet::SaveNow();
    for (int round = 0; round < 8 && !tokens().empty(); ++round) {
        tokens().front()->TriggerTapBehavior();
        Run(Globals::RandomInt(0, 40));
        Start();
        EXPECT_EQ(worth(), all) << "round " << round;
    }
}

TEST_F(RunningEventTest, TheInvitationWaitsForWhatIsOpenOnTheMap) {
    Load();
    Component_NGUI_LevelInfoPanel& panel = *WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript;
    panel.ShowForLevel(k_levelID);
    // That closes the offer with which the map began.
    Do("wait 60\nkey Escape\nwait 120");
    ASSERT_TRUE(panel.IsShowingFor(k_levelID));
    EXPECT_FALSE(InterfaceParts::IsShowing<Modal_EventEntry>()) << "the player is about to click there";
    panel.Hide();
    Run(90);
    EXPECT_TRUE(InterfaceParts::IsShowing<Modal_EventEntry>());
}

TEST_F(RunningEventTest, ItsButtonGoesAsItEnds) {
    const std::pair<const char*, bool (*)()> buttons[] = {
        {"lantern_festival", InterfaceParts::IsShowing<EventButton>},
        {"ancient_games", InterfaceParts::IsShowing<CompetitionEventButton>}};
    for (const auto& [name, isShowing] : buttons) {
        season = name;
        Load();
        ASSERT_TRUE(Game::InWorld());
        EXPECT_TRUE(isShowing()) << name;
        Engine::Time::SetWallClock(Engine::Time::Utc() + 8 * 24 * 3600);
        Run(90);
        EXPECT_FALSE(isShowing()) << name;
    }
}

TEST_F(RunningEventTest, ItsInvitationClosesAsItEnds) {
    StartInEvent();
    Start("Level_Home");
    InterfaceParts::Find<EventHud>()->EventButtonClicked();
    Run(30);
    EXPECT_TRUE(InterfaceParts::IsShowing<Component_NGUI_ModalLiveEvent>());
    Engine::Time::SetWallClock(Engine::Time::Utc() + 8 * 24 * 3600);
    Run(30);
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_ModalLiveEvent>());
}

TEST_F(RunningEventTest, NobodyIsCalledAwayFromALevelThatCostsToComeBackTo) {
    StartInEvent();
    AddEndedEvent(120);
    SaveSet::SaveNow();
    for (const auto& [level, isCalled] : {std::pair("Level_Isles_7", false), {"Level_Home", true}}) {
        Start(level);
        Game::TutorialOn = false;
        EXPECT_TRUE(InterfaceParts::IsShowing<EventButton>()) << level;
        Run(600);
        EXPECT_EQ(InterfaceParts::IsShowing<EventOver>(), isCalled) << level;
    }
}

TEST_F(RunningEventTest, WhoLeavesALevelForItReadsWhatTheWayBackCosts) {
    AskToLeaveALevelForIt();
    auto* question = Engine::World::Find<Component_NGUI_ModalDialog2ButtonPlain>();
    ASSERT_TRUE(question);
    EXPECT_EQ(Game::CurrentLevel->ID(), "Level_Isles_7");
    question->MainButtonPressed();
    Run(300);
    EXPECT_EQ(Game::CurrentLevel->ID(), "Level_Event_Lantern_1");
}

TEST_F(RunningEventTest, NobodyLeavesALevelForAnIslandThatClosesMeanwhile) {
    AskToLeaveALevelForIt();
    Engine::Time::SetWallClock(Engine::Time::Utc() + 8 * 24 * 3600);
    Run(30);
    Engine::World::Find<Component_NGUI_ModalDialog2ButtonPlain>()->MainButtonPressed();
    Run(300);
    EXPECT_EQ(Game::CurrentLevel->ID(), "Level_Isles_7");
}

TEST_F(RunningEventTest, ItsEndTakesNothingOutOfThePlayersHand) {
    StartInEvent();
    Game::TutorialOn = false;
    Engine::Input::Press(1, {});
    Engine::Time::SetWallClock(Engine::Time::Utc() + 8 * 24 * 3600);
    const auto isTold = [] {
        return Engine::World::Find<Component_NGUI_ModalDialog1ButtonPlain>() != nullptr;
    };
    Run(180);
    EXPECT_FALSE(isTold());
    Engine::Input::Release(1, {});
    Run(90);
    EXPECT_TRUE(isTold());
}

TEST_F(RunningEventTest, WhoComesBackAfterTheEndIsOnTheWorldMap) {
    StartInEvent();
    Run(2);
    Engine::Time::SetWallClock(Engine::Time::Utc() + 8 * 24 * 3600);
    Load();
    EXPECT_TRUE(Game::InWorld());
    EXPECT_FALSE(QLEventManager::DoesCurrentAndActiveEventExist());
}

}  // namespace
}  // namespace Quorlan::Velmora
