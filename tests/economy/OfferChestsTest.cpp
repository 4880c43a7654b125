#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "economy/BundleData.h"
#include "economy/Currencies.h"
#include "economy/IBundleService.h"
#include "economy/PremiumPackGrant.h"
#include "economy/ShopSaveManager.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/context/Context.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "ui/shops/Component_NGUI_ManualTimedOffer.h"
#include "ui/shops/Modal_TimedBundle.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

/// A camp with offers in it.
class OfferChestsTest : public WholeGameTest {
  protected:
    static DrawnObject& Put(const char* kind) {
        DrawnObject* object = DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(kind), {});
        Run(60);
        return *object;
    }
    /// The camp of a new player is full.
    static void MakeRoom() {
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (object->Definition->Draggable) object->DestroyDrawnObject();
        }
        Run(2);
    }
    static DrawnObject::List All(const char* kind) {
        const auto* all = DrawnObject::DrawnObjectLists.Find(MatchObjectDefinition::Find(kind));
        return all ? *all : DrawnObject::List();
    }
    static std::vector<std::int32_t> OrbSizes() {
        std::vector<std::int32_t> sizes;
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (object->HasCategory(CategoryID::LootOrbs) && !object->IsDying())
                sizes.push_back(object->CustomLootBundle().Count());
        }
        return sizes;
    }
    static std::int32_t Gems() { return Currencies::GetCurrencyAmount(CurrencyID::Premium); }
};

TEST_F(OfferChestsTest, ATimedChestIsPaidOnceAndOpensOnceItIsPaid) {
    Start("Level_Home");
    Framework::Context::GetInstance().PutData(VelmoraAppConfig::k_settingsContext,
                                              VLConsts::SETTINGS__KEY__PREMIUM_TIMED_BUNDLE_CHESTS_STATE, 2,
                                              true);
    Currencies::Credit(CurrencyID::Premium, 1000);
    const std::int32_t before = Gems();
    QLServices::GetBundleService().StartBundleTimer("timedbundlechest_1", true);
    DrawnObject& chest = Put("TimedBundleChest_1");
    chest.TriggerTapBehavior();
    auto* offer = InterfaceParts::Find<Modal_TimedBundle>();
    ASSERT_TRUE(offer && offer->Object().IsActive());
    EXPECT_EQ(All("TimedBundleChest_1").size(), 1u) << "it stays while one thinks about it";
    offer->OnPurchase();
    offer->OnPurchase();
    EXPECT_EQ(Gems(), before - 200);
    Run(30);
    chest.TriggerTapBehavior();
    EXPECT_EQ(OrbSizes(), std::vector{7});
    Run(2);
    EXPECT_TRUE(All("TimedBundleChest_1").empty());
}

TEST_F(OfferChestsTest, WhoLetsTheTimeRunOutGetsAConsolation) {
    Start("Level_Home");
    QLServices::GetBundleService().StartBundleTimer("timedbundlechest_1", true);
    Put("TimedBundleChest_1");
    SaveSet::SaveNow();
    Engine::Time::SetWallClock(Engine::Time::Utc() + 1300);
    Start();
    ASSERT_EQ(All("TimedBundleChest_1").size(), 1u);
    Run(10);
    EXPECT_EQ(QLServices::GetBundleService().GetBundleStatus("timedbundlechest_1"), BundleStatus::EXPIRED);
    All("TimedBundleChest_1").front()->TriggerTapBehavior();
    EXPECT_EQ(OrbSizes(), std::vector{6});
}

TEST_F(OfferChestsTest, TheGoldChestIsAGiftAndBringsTheStarterPacksVault) {
    Start("Level_Home");
    MakeRoom();
    Put("Gold_Chest_1").TriggerTapBehavior();
    Run(120);
    ASSERT_EQ(All("Gold_Vault_1").size(), 1u);
    const TimerData* timer = QLServices::GetTimerService().GetTimer("starter_pack_bundle");
    ASSERT_TRUE(timer);
    EXPECT_NEAR(timer->Duration, 600, 1);
    All("Gold_Vault_1").front()->TriggerTapBehavior();
    const std::int32_t before = Gems();
    InterfaceParts::Find<Modal_TimedBundle>()->OnPurchase();
    EXPECT_TRUE(ShopSaveManager::Data().DidPurchaseStarterPack);
    All("Gold_Vault_1").front()->TriggerTapBehavior();
    EXPECT_EQ(Gems(), before + 250);
    EXPECT_EQ(OrbSizes(), std::vector{6});
}

TEST_F(OfferChestsTest, AVaultThatWasSavedWithoutItsCountdownIsStillAnOffer) {
    Start("Level_Home");
    MakeRoom();
    Put("Gold_Chest_1").TriggerTapBehavior();
    Run(120);
    // Killed right after the chest's contents were saved.
    QLServices::GetBundleService().StopBundleTimer("starter_pack_bundle");
    Start();
    ASSERT_EQ(All("Gold_Vault_1").size(), 1u);
    All("Gold_Vault_1").front()->TriggerTapBehavior();
    EXPECT_TRUE(InterfaceParts::Find<Modal_TimedBundle>()->Object().IsActive());
    EXPECT_EQ(All("Gold_Vault_1").size(), 1u);
}

TEST_F(OfferChestsTest, TheServersOfferDeliversAsOftenAsItIsBought) {
    Start("Level_Home");
    Framework::Context::GetInstance().PutData(VelmoraAppConfig::k_settingsContext,
                                              VLConsts::SETTINGS__KEY__REMOTE_TIMED_BUNDLES_ENABLED, true,
                                              true);
    Currencies::Credit(CurrencyID::Premium, 1000);
    const std::int32_t before = Gems();
    auto* button = InterfaceParts::Find<Component_NGUI_ManualTimedOffer>();
    auto* offer = InterfaceParts::Find<Modal_TimedBundle>();
    button->Init();
    EXPECT_TRUE(button->Object().IsActive());
    button->OnButtonClicked();
    offer->OnPurchase();
    offer->OnPurchase();
    Run(30);
    EXPECT_EQ(OrbSizes().size(), 6u);
    for (const DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
        const bool isBought = object->HasCategory(CategoryID::LootOrbs);
        EXPECT_TRUE(!isBought || CameraManager::Instance()->Shows(object->Position2D())) << "out of sight";
    }
    button->OnButtonClicked();
    offer->OnPurchase();
    Run(30);
    EXPECT_EQ(Gems(), before - 2 * 50);
    EXPECT_EQ(OrbSizes().size(), 12u);

    Engine::Time::SetWallClock(Engine::Time::Utc() + 120'001);
    Run(120);
    EXPECT_FALSE(button->Object().IsActive());
    EXPECT_EQ(QLServices::GetBundleService().GetBundleStatus("remotetimedbundle_test"),
              BundleStatus::EXPIRED);
}

TEST_F(OfferChestsTest, WhatTheServersOfferSellsOnTheMapWaitsInTheCamp) {
    Start();
    ASSERT_EQ(Game::GameState, GameStateID::WorldMap);
    EXPECT_TRUE(
        PremiumPackGrant::DeliverBundle(*QLServices::GetBundleService().GetBundle("remotetimedbundle_test")));
    SaveSet::SaveNow();
    Start();
    const auto waiting = QLSaveLoad::LoadBringHomeData();
    ASSERT_TRUE(waiting);
    EXPECT_EQ(waiting->m_drawnObjectsData.size(), 6u);
}

}  // namespace
}  // namespace Quorlan::Velmora
