#include <algorithm>
#include <array>
#include <set>

#include "board/Board.h"
#include "board/Cell.h"
#include "engine/scene/World.h"
#include "engine/text/TextMesh.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/Label.h"
#include "game/CameraManager.h"
#include "levels/Level.h"
#include "levels/LootOrb.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/DiscoveryChain.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "tests/ui/Languages.h"
#include "text/LanguageManager.h"
#include "ui/books/DiscoveryRules.h"
#include "ui/books/HUD_Button_Discovery.h"
#include "ui/books/Menu_ItemsDiscovered.h"
#include "ui/onboard/FloatingText.h"
#include "ui/shops/Component_NGUI_ShopMenu.h"
#include "ui/shops/Component_NGUI_UberShop.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

using State = DiscoveryItemStateID;

class DiscoveryBookTest : public WholeGameTest {
  protected:
    static constexpr const char* k_thing = "Fruit_Tree_4";

    static MatchObjectDefinition& Kind() { return *MatchObjectDefinition::Find(k_thing); }
    static void Create() {
        Kind().CreateInMetaCell(Board::Instance()->GetEmptyMetaCellNear({}));
        Run(2);
    }
    static void Discover() {
        ASSERT_EQ(Kind().m_discoveryState, State::Undiscovered);
        Create();
    }
    static void Tap(const char* object) {
        const auto place = Engine::InterfaceInput::FindTapPlace(object);
        ASSERT_EQ(place.problem, "");
        Engine::Input::Press(1, place.position);
        Run(2);
        Engine::Input::Release(1, place.position);
        Run(30);
    }
    static ScrollItem_ItemDiscovered* CardOf(const MatchObjectDefinition& kind) {
        for (auto* card : Engine::World::FindAll<ScrollItem_ItemDiscovered>()) {
            if (&card->Kind() == &kind) return card;
        }
        return nullptr;
    }
};

TEST_F(DiscoveryBookTest, ANewKindWaitsInTheBookUntilItIsTapped) {
    Start(k_levelID);
    EXPECT_FALSE(InterfaceParts::IsShowing<HUD_Button_Discovery>());
    Discover();
    EXPECT_EQ(Kind().m_discoveryState, State::JustDiscoveredAndUnlockable);
    Create();
    EXPECT_EQ(std::ranges::count(Menu_ItemsDiscovered::NewDiscoveryList, &Kind()), 1);
    SaveSet::SaveNow();

    Start(k_levelID);
    ASSERT_TRUE(InterfaceParts::IsShowing<HUD_Button_Discovery>());
    Menu_ItemsDiscovered::NewDiscoveryList = {&Kind()};
    Tap("Discovery");
    ScrollItem_ItemDiscovered* card = CardOf(Kind());
    ASSERT_TRUE(card);
    EXPECT_EQ(Level::TimeUntilCanReplayDiscoverySound, std::nullopt);
    card->Event_Clicked();
    EXPECT_EQ(Kind().m_discoveryState, State::Discovered);
    EXPECT_TRUE(Level::TimeUntilCanReplayDiscoverySound->Going());
    EXPECT_FALSE(InterfaceParts::IsShowing<HUD_Button_Discovery>());

    Game::TEST_SimulateAndroidBackButtonPress = true;
    Run(30);
    EXPECT_FALSE(InterfaceParts::IsShowing<Menu_ItemsDiscovered>());
    EXPECT_FALSE(CardOf(Kind()));
    EXPECT_FALSE(Game::TEST_SimulateAndroidBackButtonPress);
}

TEST_F(DiscoveryBookTest, AfterTheLastNewKindOfAChainComesTheNextChain) {
    Start(k_levelID);
    const std::array kinds = {"Fruit_Tree_3", "Fruit_Tree_4", "Stone_Brick_4"};
    Menu_ItemsDiscovered::NewDiscoveryList.clear();
    for (const char* name : kinds) {
        MatchObjectDefinition& kind = *MatchObjectDefinition::Find(name);
        kind.m_discoveryState = State::JustDiscoveredAndUnlockable;
        Menu_ItemsDiscovered::NewDiscoveryList.push_back(&kind);
    }
    HUD_Button_Discovery::ListChanged();
    Tap("Discovery");
    const auto reveal = [](const char* name) {
        ScrollItem_ItemDiscovered* card = CardOf(*MatchObjectDefinition::Find(name));
        ASSERT_TRUE(card) << name;
        card->Event_Clicked();
        Run(270);
    };
    for (const char* name : kinds) reveal(name);
    EXPECT_TRUE(Menu_ItemsDiscovered::NewDiscoveryList.empty());
    EXPECT_TRUE(CardOf(*MatchObjectDefinition::Find(kinds.back()))) << "nothing new is left to turn to";
}

TEST_F(DiscoveryBookTest, ItDoesNotTurnUnderThePlayersHand) {
    Start(k_levelID);
    Kind().m_discoveryState = State::JustDiscoveredAndUnlockable;
    Menu_ItemsDiscovered::NewDiscoveryList = {&Kind(), MatchObjectDefinition::Find("Stone_Brick_4")};
    InterfaceParts::Find<Menu_ItemsDiscovered>()->ShowFor(Kind(), DiscoveryMenuTypeID::Discovery);
    Run(30);
    CardOf(Kind())->Event_Clicked();
    Run(180);
    Engine::Input::Press(1, {640, 300});
    Run(180);
    Engine::Input::Release(1, {640, 300});
    Run(180);
    EXPECT_TRUE(CardOf(Kind()));
    Engine::Input::Scroll(1);
    Run(180);
    EXPECT_TRUE(CardOf(Kind()));
    Run(90);
    EXPECT_FALSE(CardOf(Kind()));
}

TEST_F(DiscoveryBookTest, WhoClosesItBeforeItTurnsHasClosedIt) {
    Start(k_levelID);
    Kind().m_discoveryState = State::JustDiscoveredAndUnlockable;
    Menu_ItemsDiscovered::NewDiscoveryList = {&Kind(), MatchObjectDefinition::Find("Stone_Brick_4")};
    auto* book = InterfaceParts::Find<Menu_ItemsDiscovered>();
    book->ShowFor(Kind(), DiscoveryMenuTypeID::Discovery);
    Run(30);
    CardOf(Kind())->Event_Clicked();
    constexpr int k_justBeforeItTurns = 238;
    Run(k_justBeforeItTurns);
    book->CloseAndClear();
    Run(60);
    EXPECT_FALSE(InterfaceParts::IsShowing<Menu_ItemsDiscovered>());
}

TEST_F(DiscoveryBookTest, AGiftIsDiscoveredWhereItComesOutOfItsOrb) {
    Start(k_levelID);
    DrawnObject& orb = *LootOrb::Create({DrawnObject::Create_SaveData(Kind())});
    orb.SetRootPosition(Board::Instance()->EmptyLivingCells.back()->Center());
    Run(1);
    EXPECT_EQ(Kind().m_discoveryState, State::Undiscovered);
    orb.TriggerTapBehavior();
    EXPECT_EQ(Kind().m_discoveryState, State::JustDiscoveredAndUnlockable);
    const Engine::Vec2 words = Engine::World::Find<FloatingText>()->Object().Position().XY();
    EXPECT_LT(Engine::Distance(words, orb.Position2D()), 2);
}

TEST_F(DiscoveryBookTest, WhatIsDiscoveredBehindTheShopIsToldOnceThatCloses) {
    StartWithoutTips("Level_Home");
    CameraManager::Instance()->isLocked = true;
    auto& shop = *InterfaceParts::Find<Component_NGUI_UberShop>();
    shop.Show();
    shop.OnTabClicked(Component_NGUI_UberShop::EggTab);
    Run(30);
    shop.Object().GetComponentBelow<Component_NGUI_ShopMenu_Scroll_Item>()->Event_Pressed();
    Run(2);
    EXPECT_FALSE(Engine::World::Find<FloatingText>());
    shop.CloseShopClicked();
    const auto texts = Engine::World::FindAll<FloatingText>();
    ASSERT_EQ(texts.size(), 1u);
    EXPECT_EQ(texts.front()->Object().GetComponentBelow<Engine::TextMesh>()->Text(),
              "Discovered: Crimson Egg");
}

TEST_F(DiscoveryBookTest, AfterTheWinNothingIsDiscovered) {
    Start(k_levelID);
    Game::LevelCompleted();
    Create();
    EXPECT_EQ(Kind().m_discoveryState, State::Undiscovered);
}

TEST_F(DiscoveryBookTest, EachCardHasRoomInEachLanguage) {
    Start(k_levelID);
    auto* book = InterfaceParts::Find<Menu_ItemsDiscovered>();
    constexpr float k_leastLetters = 40;
    for (const char* language : k_languages) {
        SCOPED_TRACE(language);
        LanguageManager::CurrentLangaugeCode(language);
        for (const auto& [name, chain] : DiscoveryChain::DiscoveryChains) {
            const MatchObjectDefinition* shown = nullptr;
            for (MatchObjectDefinition* kind : chain->Chain) {
                if (!kind) continue;
                kind->m_discoveryState = State::Discovered;
                shown = kind;
            }
            book->ShowFor(*shown, DiscoveryMenuTypeID::ChainInfo);
            Run(1);
            for (const auto* card : book->Object().GetComponentsBelow<ScrollItem_ItemDiscovered>()) {
                for (const auto* label : card->Object().GetComponentsBelow<Engine::Label>()) {
                    EXPECT_GE(label->Layout().LetterSize(), k_leastLetters) << label->Text();
                    EXPECT_LE(label->TextSize().y, label->Height() + 1) << label->Text();
                }
            }
        }
    }
}

TEST_F(DiscoveryBookTest, DescriptionsRunAheadOfThePlayerByTwo) {
    Start(k_levelID);
    const std::vector<MatchObjectDefinition*> chain = DiscoveryRules::KindsOfChain(Kind());
    ASSERT_GT(chain.size(), 5u);
    const auto described = [&chain](std::set<int> discovered) {
        std::string shown;
        for (MatchObjectDefinition* kind : chain) {
            kind->m_discoveryState =
                discovered.contains(kind->ChainPosition) ? State::Discovered : State::Undiscovered;
        }
        for (int i = 0; i < 5; ++i) {
            shown += DiscoveryRules::ShouldShowDescriptionBasedOnChainPosition(*chain[i]) ? 'x' : '-';
        }
        return shown;
    };
    EXPECT_EQ(described({}), "xxx--");
    EXPECT_EQ(described({1}), "xxx--");
    EXPECT_EQ(described({2}), "xxxx-");
    EXPECT_EQ(described({3}), "xxxxx");
    chain[3]->VisibleLevel = 0;
    chain[4]->VisibleLevel = 0;
    EXPECT_EQ(described({3}), "xxxx-") << "the fifth is a wonder now";
}

}  // namespace
}  // namespace Quorlan::Velmora
