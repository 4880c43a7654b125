#include "economy/Currencies.h"

#include "economy/CurrencyStorage_FixUp.h"
#include "foundation/Globals.h"
#include "levels/LevelDataManager.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/foundation/GameTest.h"
#include "tests/start/WholeGameTest.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

class CurrenciesTest : public GameTest {
  protected:
    CurrenciesTest() {
        for (const CurrencyID currency : {CurrencyID::Emblems, CurrencyID::Stone, CurrencyID::Premium,
                                          CurrencyID::Energy, CurrencyID::Life}) {
            Globals::CurrencyBaseStorageAmounts.Item(currency, currency == CurrencyID::Energy ? 30 : 100);
        }
        Currencies::k_energyEveryNSeconds = 300;
        Currencies::Init();
    }
};

TEST_F(CurrenciesTest, WhatDoesNotFitIsGivenBackButGemsAlwaysFit) {
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, 95, false);
    EXPECT_EQ(Currencies::Credit(CurrencyID::Emblems, 10), 5);
    EXPECT_EQ(Currencies::Credit(CurrencyID::Emblems, 10), 10);
    Currencies::Charge(CurrencyID::Emblems, 1000);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Emblems), 0);

    Currencies::SetCurrencyAmount(CurrencyID::Premium, 90, false);
    EXPECT_EQ(Currencies::Credit(CurrencyID::Premium, 25), 0);
    EXPECT_EQ(Currencies::CurrencyCaps.Item(CurrencyID::Premium), 115);
}

TEST_F(CurrenciesTest, EnergyComesWithTimeUpToTheCap) {
    Currencies::SetNewGameData();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Energy), 38);
    Engine::Time::SetWallClock(k_noon + 1300);
    Currencies::UpdateEnergyFromAppointment();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Energy), 38) << "it was full already";
    EXPECT_EQ(Currencies::s_nextEnergyTime->SecondsLeft(), 200);

    Currencies::SetCurrencyAmount(CurrencyID::Energy, 5, false);
    Engine::Time::SetWallClock(k_noon + 1300 + 1200);
    Currencies::UpdateEnergyFromAppointment();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Energy), 9);
}

TEST_F(CurrenciesTest, ACapNeverSinksBelowWhatThePlayerBeganWith) {
    Currencies::UpdateCurrencyCap(CurrencyID::Emblems, 50, false);
    EXPECT_EQ(Currencies::Credit(CurrencyID::Emblems, 140), 0);
    Currencies::UpdateCurrencyCap(CurrencyID::Emblems, -30, false);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Emblems), 140) << "nothing is taken on a move";
    Currencies::UpdateCurrencyCap(CurrencyID::Emblems, -50, true);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Emblems), 100);
    EXPECT_EQ(TakeErrors().size(), 1u);
    EXPECT_EQ(Currencies::Credit(CurrencyID::Premium, -5), 0);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), 0);
    EXPECT_EQ(TakeErrors().size(), 1u);
}

using CurrenciesInGameTest = WholeGameTest;

TEST_F(CurrenciesInGameTest, ChalicesComeAlsoWhileTheGameIsClosed) {
    Start("Level_Home");
    const std::int32_t interval = Currencies::k_energyEveryNSeconds;
    Currencies::SetCurrencyAmount(CurrencyID::Energy, 1, false);
    const double due = Engine::Time::Utc() + Currencies::s_nextEnergyTime->SecondsLeft();
    Engine::World::Pause(true);
    Restart();
    // Two full intervals and a half after the first one came due.
    Engine::Time::SetWallClock(due + interval * 2.5);
    Start();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Energy), 4);
    EXPECT_NEAR(Currencies::s_nextEnergyTime->SecondsLeft(), interval / 2, 30);
}

TEST_F(CurrenciesInGameTest, WhoHasNoChalicesIsLedToTheCampOnceThereIsOne) {
    Load();
    Game::Instance->Request_LoadWorldMap();
    Run(200);
    Currencies::Event_BuyEnergyCancelledAfterNotEnoughEnergyDialog();
    EXPECT_TRUE(GuiManager::ModalDialogs.empty());

    LevelDataManager::GetLevelData(Globals::k_homeLevelID)->Parents.front()->TimesWon = 1;
    Currencies::Event_BuyEnergyCancelledAfterNotEnoughEnergyDialog();
    ASSERT_EQ(GuiManager::ModalDialogs.size(), 1u);
    GuiManager::ModalDialogs.front().m_callback1();
    Run(200);
    EXPECT_TRUE(Game::InAHomeArea()) << "he was never there before";
}

TEST_F(CurrenciesInGameTest, StoragesOfTheCampMakeRoomAtLeast) {
    Start("Level_Home");
    std::int32_t expected = Globals::CurrencyBaseStorageAmounts.Item(CurrencyID::Emblems);
    for (const DrawnObject* storage : DrawnObject::CategoryObjects.Item(CategoryID::CoinStorage))
        expected += static_cast<std::int32_t>(storage->Definition->Strength);
    Currencies::CurrencyCaps.Item(CurrencyID::Emblems, 1);
    CurrencyStorage_FixUp::CheckStorage();
    EXPECT_EQ(Currencies::CurrencyCaps.Item(CurrencyID::Emblems), expected);
    Currencies::CurrencyCaps.Item(CurrencyID::Emblems, expected + 100);
    CurrencyStorage_FixUp::CheckStorage();
    EXPECT_EQ(Currencies::CurrencyCaps.Item(CurrencyID::Emblems), expected + 100);
}

TEST_F(CurrenciesInGameTest, RedeemedCoinsComeAsThings) {
    Start("Level_Home");
    Currencies::CreateCurrencyInCamp(CurrencyID::Emblems, 25);
    Run(2);
    const auto& orbs = DrawnObject::CategoryObjects.Item(CategoryID::LootOrbs);
    ASSERT_EQ(orbs.size(), 1u);
    float coins = 0;
    LootBundle& loot = orbs.front()->CustomLootBundle();
    for (std::int32_t i = 0; i < loot.Count(); ++i)
        coins += MatchObjectDefinition::Find(loot.GetPrefabAtIndex(i)->TemplateName())->Strength;
    EXPECT_EQ(coins, 25);
}

}  // namespace
}  // namespace Quorlan::Velmora
