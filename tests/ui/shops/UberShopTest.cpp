#include <set>

#include "board/FogMap.h"
#include "creatures/MonsterDefinition.h"
#include "economy/BuildMenu_ItemDefinition.h"
#include "economy/Purchase.h"
#include "economy/ShopSaveManager.h"
#include "economy/ShopStock.h"
#include "engine/core/Time.h"
#include "engine/scene/World.h"
#include "engine/widgets/InterfaceInput.h"
#include "events/DailyQuestManager.h"
#include "levels/LevelDataManager.h"
#include "tests/analytics/RecordedAnalytics.h"
#include "tests/economy/EconomyTest.h"
#include "text/Localization_TextObjectToggler.h"
#include "ui/dialogs/Component_NGUI_ModalConfirmPurchase.h"
#include "ui/dialogs/Component_NGUI_ModalDialog1ButtonPlain.h"
#include "ui/onboard/FloatingText.h"
#include "ui/shops/Component_NGUI_BuildMenu.h"
#include "ui/shops/Component_NGUI_PremiumCurrencyMenu.h"
#include "ui/shops/Component_NGUI_ShopMenu.h"
#include "ui/shops/Component_NGUI_TimedShopMenu.h"
#include "ui/shops/Component_NGUI_UberShop.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

/// A camp with its shops and a rich player.
class UberShopTest : public EconomyTest {
  protected:
    UberShopTest() {
        while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
        }
        ShopMenu_ItemDefinition::Init_LoadDefinitions();
        BuildMenu_ItemDefinition::Init_LoadDefinitions();
        TimedShop::Init_LoadDefinitions();
        data.ShopTags = {"home"};
        MakeBoard(8, 8, true);
        Engine::SceneObject* root = Engine::Templates::Create("Interface");
        Engine::SceneObject::Create("Managers").AddComponent<GuiManager>();
        shop = Engine::Templates::CreateChild("UI_UberShop", *root->FindByPath("Shop"))
                   ->GetComponent<Component_NGUI_UberShop>();
    }
    ~UberShopTest() override { Engine::World::Clear(); }

    void Open(int tab) {
        shop->Show();
        shop->OnTabClicked(tab);
        Frame(2);
    }
    template <class Row>
    std::vector<Row*> Rows() const {
        return shop->Object().GetComponentsBelow<Row>();
    }
    static std::int32_t Stone() { return Currencies::GetCurrencyAmount(CurrencyID::Stone); }

    Component_NGUI_UberShop* shop = nullptr;
};

TEST_F(UberShopTest, StatisticsKnowWhichShopsAreVisited) {
    RecordedAnalytics& statistics = RecordedAnalytics::Boot();
    Open(Component_NGUI_UberShop::EggTab);
    Open(Component_NGUI_UberShop::ChestTab);
    Open(Component_NGUI_UberShop::BuildTab);
    std::string visited;
    for (const std::string& event : statistics.Take()) {
        if (event.starts_with("store_funnel")) visited += event.substr(0, event.find(" [")) + "\n";
    }
    EXPECT_EQ(visited,
              "store_funnel store_type=egg_shop type=storeOpen screen=in_game\n"
              "store_funnel store_type=shop type=storeOpen screen=in_game\n"
              "store_funnel store_type=build_shop type=storeOpen screen=in_game\n");
}

TEST_F(UberShopTest, ATapBuysForThePriceShownAndALockTakesATapOfItsOwn) {
    LevelDataManager::TotalLevelStarsEarned = 3;
    Open(Component_NGUI_UberShop::EggTab);
    const auto rows = Rows<Component_NGUI_ShopMenu_Scroll_Item>();
    ASSERT_GT(rows.size(), 2u);
    const std::int32_t price = rows[0]->ShownCost();
    rows[0]->Event_Pressed();
    EXPECT_EQ(Coins(), k_startAmount - price);
    EXPECT_EQ(Count("Dragon_Crimson_0"), 1);
    EXPECT_GT(rows[0]->ShownCost(), price) << "the next one is dearer at once";

    const std::int32_t left = Coins();
    const std::int32_t priceBehindTheLock = rows[1]->ShownCost();
    rows[1]->Event_Pressed();
    rows[1]->Event_Pressed();
    EXPECT_EQ(Coins(), left) << "the first tap opens the lock, and its second half is no purchase";
    Frame(30);
    rows[1]->Event_Pressed();
    EXPECT_EQ(Coins(), left - priceBehindTheLock);
    rows[2]->Event_Pressed();
    EXPECT_EQ(Coins(), left - priceBehindTheLock) << "stars are missing";
}

TEST_F(UberShopTest, APriceThatThePurseWillNeverHoldShowsThePurse) {
    Engine::SceneObject& info = *Engine::Templates::CreateChild("UI_CoinsInfo", *GuiManager::UIRoot());
    Currencies::CurrencyCaps.Item(CurrencyID::Emblems) = 10;
    Currencies::Charge(CurrencyID::Emblems, k_startAmount - 5, false);
    Open(Component_NGUI_UberShop::EggTab);
    auto& egg = *Rows<Component_NGUI_ShopMenu_Scroll_Item>().front();
    ASSERT_GT(egg.ShownCost(), 10);
    egg.Event_Pressed();
    EXPECT_TRUE(info.IsActive());
    EXPECT_EQ(Coins(), 5);

    info.SetActive(false);
    LevelDataManager::TotalLevelStarsEarned = 3;
    auto& locked = *Rows<Component_NGUI_ShopMenu_Scroll_Item>()[1];
    ASSERT_GT(locked.ShownCost(), 10);
    locked.Event_Pressed();
    locked.Event_Pressed();
    EXPECT_FALSE(info.IsActive()) << "a double click opens the lock alone";
}

TEST_F(UberShopTest, WhatIsBoughtComesWhereThePlayerSeesIt) {
    CameraManager::Instance()->Object().SetPosition(Engine::Vec3(board->Bounds().center.XY(), -10));
    // Over the middle of what the shop leaves in view.
    for (int x = 0; x < 8; ++x) board->m_fogMap->Set(x, 7, FogGroupID::A);
    Open(Component_NGUI_UberShop::EggTab);
    Component_NGUI_ShopMenu_Scroll_Item* row = Rows<Component_NGUI_ShopMenu_Scroll_Item>().front();
    std::size_t seen = 0;
    for (int i = 0; i < 4; ++i) row->Event_Pressed();
    for (const DrawnObject* egg : All("Dragon_Crimson_0")) {
        EXPECT_FALSE(board->m_fogMap->Touches(egg->m_metaCell)) << egg->ToString();
        const Engine::Vec3 pixel = CameraManager::Camera()->WorldToScreen(egg->Position());
        if (!Engine::InterfaceInput::WidgetAt(pixel.XY())) ++seen;
    }
    EXPECT_EQ(seen, 4u);
}

TEST_F(UberShopTest, WhatFloatsComesWhereThePlayerSeesItToo) {
    CameraManager* camera = CameraManager::Instance();
    camera->Object().SetPosition(Engine::Vec3(board->GetCell(1, 1)->Center(), -10));
    camera->SetZoom(1.5f);
    Frame();
    std::set<const Cell*> places;
    const auto buy = [&](const char* thing) {
        Purchase{.Currency = CurrencyID::Emblems, .Cost = 1, .Item = MatchObjectDefinition::Find(thing)}
            .MakeOnBoard(std::nullopt, bought);
        Frame(100);
        EXPECT_TRUE(camera->Shows(bought->Position2D())) << bought->ToString();
        EXPECT_TRUE(places.insert(board->GetCell(bought->Position2D())).second) << "one lies on another";
    };
    for (int i = 0; i < 3; ++i) buy("Life_Orb_1_Root");
    // The last free land lies out of sight, and eggs come in orbs.
    for (const Cell* cell : Board::Cells(board->EmptyLivingCells)) {
        if (cell->XIndex() + cell->YIndex() < 13) Put(Last, cell->XIndex(), cell->YIndex());
    }
    while (!board->BoardTooFullFor("Dragon_Crimson_0")) {
        const Cell* cell = board->EmptyLivingCells.front();
        Put(Last, cell->XIndex(), cell->YIndex());
    }
    for (int i = 0; i < 3; ++i) buy("Dragon_Crimson_0");
}

/// The question covers all land for another moment.
TEST_F(UberShopTest, WhatThePlayerWasAskedAboutDoesNotLieOnAnother) {
    constexpr const char* k_chest = "Dragon_Crimson_Chest";
    CameraManager::Instance()->Object().SetPosition(Engine::Vec3(board->Bounds().center.XY(), -10));
    while (!board->BoardTooFullFor(k_chest)) {
        const Cell* cell = board->EmptyLivingCells.front();
        Put(Last, cell->XIndex(), cell->YIndex());
    }
    std::set<const Cell*> places;
    for (int i = 0; i < 3; ++i) {
        GuiManager::ShowModal_PurchaseConfirmation(
            "", "", CurrencyID::Emblems, 1, true,
            [&] {
                Purchase{
                    .Currency = CurrencyID::Emblems, .Cost = 1, .Item = MatchObjectDefinition::Find(k_chest)}
                    .MakeOnBoard(std::nullopt, bought);
            },
            nullptr, k_chest, true);
        Frame(40);
        Engine::World::Find<Component_NGUI_ModalConfirmPurchase>()->ConfirmButtonPressed();
        Frame(200);
        EXPECT_TRUE(places.insert(board->GetCell(bought->Position2D())).second);
    }
}

TEST_F(UberShopTest, NothingIsBoughtIntoTheHidingOfASleepingTree) {
    for (const int x : {3, 4}) {
        for (const int y : {3, 4}) board->GetCell(x, y)->MakeDead(1);
    }
    const DrawnObject& tree = Put("Fruit_Tree_6", 3, 3);
    Frame(10);
    int hidden = 0;
    for (const Cell* cell : Board::Cells(board->EmptyLivingCells)) {
        const std::vector<DrawnObject*> things = Globals::GetObjectsUnderWorldPoint(cell->Center());
        if (things.empty() || things.front() != &tree) continue;
        ++hidden;
        Purchase{.Currency = CurrencyID::Emblems,
                 .Cost = 1,
                 .Item = MatchObjectDefinition::Find("Dragon_Crimson_0")}
            .MakeOnBoard(cell->Center(), bought);
        Frame(10);
        EXPECT_EQ(Globals::GetObjectsUnderWorldPoint(bought->DrawnCenter().XY()).front(), bought);
    }
    EXPECT_GT(hidden, 0);
}

TEST_F(UberShopTest, WhatHadToComeBehindTheShopIsShownOnceItCloses) {
    Engine::Templates::Create("FloatingTextManager");
    CameraManager* camera = CameraManager::Instance();
    auto* gemStore = Engine::Templates::CreateChild("UI_GemStore", *shop->Object().Parent())
                         ->GetComponent<Component_NGUI_PremiumCurrencyMenu>();
    // All that the shop leaves in view, and more.
    for (int y = 2; y < 8; ++y) {
        for (int x = 0; x < 8; ++x) board->m_fogMap->Set(x, y, FogGroupID::A);
    }
    for (const bool isFixed : {false, true}) {
        SCOPED_TRACE(isFixed);
        camera->isLocked = isFixed;
        camera->Object().SetPosition(Engine::Vec3(board->Bounds().center.XY(), -10));
        Open(Component_NGUI_UberShop::EggTab);
        Rows<Component_NGUI_ShopMenu_Scroll_Item>().front()->Event_Pressed();
        EXPECT_EQ(Engine::World::FindAll<FloatingText>().size(), isFixed ? 0u : 1u)
            << "who closes it at once reads that he bought one, not two";
        Frame(200);
        shop->OnTabClicked(Component_NGUI_UberShop::GemTab);
        EXPECT_FALSE(shop->Object().IsActive());
        EXPECT_TRUE(Engine::World::FindAll<FloatingText>().empty()) << "the gem store covers them";
        gemStore->HideMenu();
        Frame(60);
        shop->CloseShopClicked();
        EXPECT_EQ(Engine::World::FindAll<FloatingText>().size(), isFixed ? 1u : 0u);
    }
}

TEST_F(UberShopTest, WhatComesInABubbleIsNamedToo) {
    Engine::Templates::Create("FloatingTextManager");
    PutAnywhere(Last, 63);
    Open(Component_NGUI_UberShop::EggTab);
    Rows<Component_NGUI_ShopMenu_Scroll_Item>().front()->Event_Pressed();
    std::set<std::string> words;
    for (const FloatingText* text : Engine::World::FindAll<FloatingText>())
        words.insert(text->Object().GetComponent<Localization_TextObjectToggler>()->GetText());
    const auto bought = [](const char* kind) {
        return "+" + MatchObjectDefinition::Find(kind)->Name() + "!";
    };
    EXPECT_EQ(words, (std::set{bought("Loot_Orb_1_Root"), bought("Dragon_Crimson_0")}));
}

TEST_F(UberShopTest, WhoBuysWhileTheFixedViewGlidesDoesNotTurnItAside) {
    CameraManager* camera = CameraManager::Instance();
    const Engine::Vec2 aim = board->GetCell(5, 5)->Center();
    Open(Component_NGUI_UberShop::EggTab);
    camera->isLocked = true;
    camera->SwoopTo(aim.x, aim.y);
    Frame(5);
    Rows<Component_NGUI_ShopMenu_Scroll_Item>().front()->Event_Pressed();
    Frame(200);
    EXPECT_LT(Engine::Distance(camera->Position2D(), aim), 0.1f);
}

TEST_F(UberShopTest, WhatWasBoughtStandsInTheMiddleOnceTheShopIsClosed) {
    Open(Component_NGUI_UberShop::EggTab);
    Rows<Component_NGUI_ShopMenu_Scroll_Item>().front()->Event_Pressed();
    Frame(200);
    const Engine::Vec2 beside{20, 700};
    Engine::Input::Press(1, beside);
    Frame(5);
    Engine::Input::Release(1, beside);
    EXPECT_FALSE(shop->Object().IsActive());
    Frame(200);
    const DrawnObject* egg = All("Dragon_Crimson_0").front();
    EXPECT_NEAR(CameraManager::Camera()->WorldToScreen(egg->Position()).y, Engine::Input::ScreenSize().y / 2,
                2);
}

TEST_F(UberShopTest, ATapBesideAMessageClosesTheMessageAlone) {
    Open(Component_NGUI_UberShop::EggTab);
    GuiManager::ShowModal_1Button("", "", "", false);
    const auto tap = [] {
        const Engine::Vec2 beside{20, 700};
        Frame(60);
        Engine::Input::Press(1, beside);
        Frame(2);
        Engine::Input::Release(1, beside);
        Frame(30);
    };
    tap();
    EXPECT_FALSE(Engine::World::Find<Component_NGUI_ModalDialog1ButtonPlain>());
    EXPECT_TRUE(shop->Object().IsActive());
    tap();
    EXPECT_FALSE(shop->Object().IsActive());
}

TEST_F(UberShopTest, ATapBetweenTwoTabsLeavesItOpen) {
    Open(Component_NGUI_UberShop::EggTab);
    const Engine::Vec2 eggs = Engine::InterfaceInput::FindTapPlace("Eggs").position;
    const Engine::Vec2 chests = Engine::InterfaceInput::FindTapPlace("Chests").position;
    Engine::Input::Press(1, (eggs + chests) / 2);
    Frame(2);
    Engine::Input::Release(1, (eggs + chests) / 2);
    Frame(2);
    EXPECT_TRUE(shop->Object().IsActive());
}

TEST_F(UberShopTest, ACardThatIsCutOffIsNotBoughtUnseen) {
    LevelDataManager::TotalLevelStarsEarned = 1000;
    Open(Component_NGUI_UberShop::EggTab);
    const auto touchTheLastCardInView = [] {
        Engine::Vec2 pixel{1000, 100};
        const Engine::Widget* card = nullptr;
        while (!card || !card->Object().GetComponent<ShopRow>()) {
            --pixel.x;
            card = Engine::InterfaceInput::WidgetAt(pixel);
        }
        Engine::Input::Press(1, pixel);
        Frame(2);
        Engine::Input::Release(1, pixel);
        Frame(200);
    };
    touchTheLastCardInView();
    // One opens its lock, the next one buys.
    touchTheLastCardInView();
    EXPECT_EQ(Coins(), k_startAmount);
    touchTheLastCardInView();
    EXPECT_LT(Coins(), k_startAmount);
}

TEST_F(UberShopTest, ABuildingNeedsRoomForItsSite) {
    Open(Component_NGUI_UberShop::BuildTab);
    Component_NGUI_BuildMenu_Scroll_Item* house = Rows<Component_NGUI_BuildMenu_Scroll_Item>().front();
    house->Event_Pressed();
    EXPECT_EQ(Count("BuildSite_1x1"), 1);
    const std::int32_t left = Stone();
    EXPECT_EQ(left, k_startAmount - 15);
    PutAnywhere(Last, 63);
    Frame();
    house->Event_Pressed();
    EXPECT_EQ(Stone(), left);
    ASSERT_EQ(GuiManager::ModalDialogs.size(), 1u) << "the player is told why";
}

TEST_F(UberShopTest, TheMysteryComesWhenTheOtherSlotsAreSoldOutAndIsTurnedFirst) {
    TimedShop::GenerateItemsForSmartTimedShop();
    Open(Component_NGUI_UberShop::TimedShopTab);
    ASSERT_EQ(Rows<Component_NGUI_TimedShopMenu_Scroll_Item>().size(), 3u);
    for (SaveData_TimedShopEntry& entry : ShopSaveManager::Data().SmartTimedShopEntries) {
        if (&entry != &ShopSaveManager::Data().SmartTimedShopEntries.back())
            entry.m_timesPurchased = entry.m_saleLimit;
    }
    EconomyNews::Tell();
    Frame(2);
    EXPECT_TRUE(Rows<Component_NGUI_TimedShopMenu_Mystery_Item>().empty());
    const auto rows = Rows<Component_NGUI_TimedShopMenu_Scroll_Item>();
    ASSERT_EQ(rows.size(), 4u);
    const std::size_t things = DrawnObject::GetAllDrawnObjects().size();
    rows[3]->Event_Pressed();
    rows[0]->Event_Pressed();
    EXPECT_EQ(DrawnObject::GetAllDrawnObjects().size(), things);
    EXPECT_EQ(TimedShop::GetOffer(3).TimesPurchased, 0);
}

TEST_F(UberShopTest, NothingNewIsPromisedOnceItsTimeIsOver) {
    DailyQuestManager::ChooseNewQuest();
    Engine::Time::SetWallClock(Engine::Time::Utc() + 1);
    TimedShop::GenerateItemsForSmartTimedShop();
    Open(Component_NGUI_UberShop::TimedShopTab);
    const Engine::SceneObject* promise = shop->Object().FindByPath("Daily/Countdown");
    EXPECT_TRUE(promise->IsActive());
    constexpr double k_twoDays = 2 * 24 * 3600;
    Engine::Time::SetWallClock(Engine::Time::Utc() + k_twoDays);
    Frame();
    EXPECT_FALSE(promise->IsActive()) << "new things come with the next visit";
}

TEST_F(UberShopTest, OnlyPagesThatHaveSomethingOpenAndTheLastOneComesBack) {
    Open(Component_NGUI_UberShop::ChestTab);
    shop->CloseShopClicked();
    data.ShopTags = {"level"};
    shop->Show();
    EXPECT_FALSE(Component_NGUI_UberShop::GetIsActiveAtIndex(Component_NGUI_UberShop::ChestTab));
    EXPECT_TRUE(Rows<Component_NGUI_ShopMenu>().size() == 1);
    shop->CloseShopClicked();
    data.ShopTags = {"home"};
    shop->Show();
    EXPECT_FALSE(Rows<Component_NGUI_ShopMenu_Scroll_Item>().empty());
}

}  // namespace
}  // namespace Quorlan::Velmora
