#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/PremiumPackGrant.h"
#include "economy/ShopSaveManager.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/widgets/InterfaceInput.h"
#include "game/Game.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "tests/economy/EconomyTest.h"
#include "tests/ui/Screens.h"
#include "ui/quests/Component_NGUI_ModalDailyPassConfirm.h"
#include "ui/shops/Component_NGUI_PremiumCurrencyMenu.h"
#include "ui/shops/Component_NGUI_PremiumLand.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/UIPanelManager.h"

namespace Quorlan::Velmora {
namespace {

using Pack = PremiumCurrencyPackDefinition;

void LoadPacks() {
    if (Pack::Definitions.empty()) Pack::LoadDefinitions();
}

const Screen s_gemStore("gem store", [] {
    LoadPacks();
    Engine::SceneObject* screen = ShowScreen("UI_GemStore");
    screen->GetComponent<Component_NGUI_PremiumCurrencyMenu>()->TriggerMenu(false);
    return screen;
});
const Screen s_premiumLand("premium land", [] {
    LoadPacks();
    Engine::SceneObject* screen = ShowScreen("UI_PremiumLand");
    screen->GetComponent<Component_NGUI_PremiumLand>()->ShowForPremiumLandId("premium_land_2", false);
    return screen;
});

const Screen s_emptyGemStore("empty gem store", [] {
    LoadPacks();
    for (const Pack& pack : Pack::Definitions) {
        if (pack.IsCurrencyPack) ShopSaveManager::HardCoinPurchaseMade(pack);
    }
    ShopSaveManager::Data().m_dailyPass.emplace();
    Engine::SceneObject* screen = ShowScreen("UI_GemStore");
    screen->GetComponent<Component_NGUI_PremiumCurrencyMenu>()->TriggerMenu(false);
    return screen;
});

class GemStoreTest : public EconomyTest {
  protected:
    GemStoreTest() {
        LoadPacks();
        Engine::Templates::Create("Interface");
        Engine::SceneObject::Create("Managers").AddComponent<GuiManager>();
    }
    ~GemStoreTest() override { Engine::World::Clear(); }

    static std::int32_t Gems() { return Currencies::GetCurrencyAmount(CurrencyID::Premium); }
};

TEST_F(GemStoreTest, APackIsGivenOnceHoweverOftenItIsTapped) {
    MakeBoard(6, 6, true);
    auto* menu = ShowScreen("UI_GemStore")->GetComponent<Component_NGUI_PremiumCurrencyMenu>();
    menu->TriggerMenu(false);
    const auto rows = menu->Object().GetComponentsBelow<Component_NGUI_PremiumMenuScrollItem>();
    ASSERT_EQ(rows.size(), 6u);
    auto* firstGems = rows[4];
    firstGems->Event_Pressed();
    firstGems->Event_Pressed();
    EXPECT_EQ(Gems(), k_startAmount + 50);
    Frame(30);
    EXPECT_EQ(Count("Dragon_Crimson_0"), 3);
    menu->TriggerMenu(false);
    firstGems->Event_Pressed();
    EXPECT_EQ(Gems(), k_startAmount + 50) << "once in a lifetime";
}

TEST_F(GemStoreTest, WhoGoesForGemsComesBackToWhatNeedsThem) {
    MakeBoard(3, 3);
    const Engine::SceneObject* asking = ShowScreen("UI_BuyTime");
    Engine::SceneObject* store =
        Engine::Templates::CreateChild("UI_GemStore", UIPanelManager::Instance()->PremiumPanel->Object());
    store->GetComponent<Component_NGUI_PremiumCurrencyMenu>()->TriggerMenu(false);
    Frame(30);
    const auto* foremost = Engine::InterfaceInput::WidgetAt(Engine::Input::ScreenSize() / 2);
    ASSERT_TRUE(foremost);
    EXPECT_TRUE(foremost->Object().IsBelow(*store)) << foremost->Object().Name();
    Game::TEST_SimulateAndroidBackButtonPress = true;
    Frame(30);
    EXPECT_FALSE(store->IsActive());
    EXPECT_TRUE(asking->IsActive()) << "its offer still stands";
}

TEST_F(GemStoreTest, ADailyPassIsExplainedBeforeThePlayerTakesIt) {
    MakeBoard(3, 3, true);
    auto* dialog = ShowScreen("UI_DailyPassConfirm")->GetComponent<Component_NGUI_ModalDailyPassConfirm>();
    auto* menu = ShowScreen("UI_GemStore")->GetComponent<Component_NGUI_PremiumCurrencyMenu>();
    menu->TriggerMenu(false);
    menu->Object().GetComponentsBelow<Component_NGUI_PremiumMenuScrollItem>().back()->Event_Pressed();
    EXPECT_EQ(Gems(), k_startAmount);
    dialog->Event_OkayClicked();
    dialog->Event_OkayClicked();
    EXPECT_EQ(Gems(), k_startAmount + 5);
}

TEST_F(GemStoreTest, WhatComesOnTopWaitsInTheCampForWhoIsElsewhere) {
    MakeBoard(3, 3);
    PremiumPackGrant::GrantPack(*Pack::DefinitionMap.Item("gems_first"));
    EXPECT_EQ(Count("Dragon_Crimson_0"), 0);
    EXPECT_EQ(QLSaveLoad::LoadBringHomeData()->m_drawnObjectsData.size(), 3u);
}

TEST_F(GemStoreTest, TheLastPackLeftStandsInTheMiddle) {
    for (const Pack& pack : Pack::Definitions) ShopSaveManager::HardCoinPurchaseMade(pack);
    auto* menu = ShowScreen("UI_GemStore")->GetComponent<Component_NGUI_PremiumCurrencyMenu>();
    menu->TriggerMenu(false);
    Frame(30);
    const auto rows = menu->Object().GetComponentsBelow<Component_NGUI_PremiumMenuScrollItem>();
    ASSERT_EQ(rows.size(), 1u) << "the daily pass";
    EXPECT_NEAR(rows[0]->Object().Position().x, menu->Object().Position().x, 0.01f);
}

TEST_F(GemStoreTest, BothPricesOfTheSecondLandGiveTheSameLand) {
    PremiumPackGrant::GrantPack(*Pack::DefinitionMap.Item("premium_land_2a"));
    EXPECT_TRUE(ShopSaveManager::HasPremiumLand("premium_land_2"));
    EXPECT_FALSE(ShopSaveManager::HasPremiumLand("premium_land"));
    EXPECT_EQ(Gems(), k_startAmount);
}

}  // namespace
}  // namespace Quorlan::Velmora
