#include "economy/Currencies.h"

#include "foundation/Globals.h"
#include "tests/foundation/GameTest.h"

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

}  // namespace
}  // namespace Quorlan::Velmora
