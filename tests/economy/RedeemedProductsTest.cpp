#include "economy/RedeemedProducts.h"

#include <limits>

#include "economy/PremiumCurrencyPackDefinition.h"
#include "events/DailyPass.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "tests/economy/EconomyTest.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

class RedeemedProductsTest : public EconomyTest {
  protected:
    RedeemedProductsTest() { MakeBoard(3, 3); }

    static std::int32_t Held(CurrencyID currency) { return Currencies::GetCurrencyAmount(currency); }
    /// Room for a hundred.
    static void AlmostFill(CurrencyID currency) {
        Currencies::SetCurrencyAmount(currency, Currencies::CurrencyCaps.Item(currency) - 100, true);
    }
    template <class Implementation>
    static bool Redeem(const char* product, std::int32_t amount) {
        return Implementation().CompleteRedeem({.Code = "ABCD1234", .Amount = amount, .Product = product});
    }
};

TEST_F(RedeemedProductsTest, WhatThePurseRefusesWaitsInTheCamp) {
    AlmostFill(CurrencyID::Emblems);
    EXPECT_TRUE(Redeem<CRMServiceCurrencyEmblemRedeemCodeImpl>("velmora_coin", 500));
    EXPECT_EQ(Coins(), Currencies::CurrencyCaps.Item(CurrencyID::Emblems));
    float coins = 0;
    const auto waiting = QLSaveLoad::LoadBringHomeData();
    for (const SaveData_DrawnObject& thing : waiting.value().m_drawnObjectsData)
        coins += thing.GetDefIfValid()->Strength;
    EXPECT_EQ(coins, 400);

    AlmostFill(CurrencyID::Premium);
    const std::int32_t gems = Held(CurrencyID::Premium);
    EXPECT_TRUE(Redeem<CRMServiceCurrencyGemRedeemCodeImpl>("velmora_gem", 500));
    EXPECT_EQ(Held(CurrencyID::Premium), gems + 500) << "gems are never refused";
}

TEST_F(RedeemedProductsTest, BillionsComeAsAFewCoinsToTheLastOne) {
    constexpr std::int32_t k_most = std::numeric_limits<std::int32_t>::max();
    Currencies::Fill(CurrencyID::Emblems);
    EXPECT_TRUE(Redeem<CRMServiceCurrencyEmblemRedeemCodeImpl>("velmora_coin", k_most));
    std::int64_t coins = 0;
    const auto waiting = QLSaveLoad::LoadBringHomeData();
    for (const SaveData_DrawnObject& thing : waiting.value().m_drawnObjectsData)
        coins += static_cast<std::int64_t>(thing.m_dynamicStrength.value());
    EXPECT_EQ(coins, k_most);
    EXPECT_LE(waiting->m_drawnObjectsData.size(), 2u);
}

TEST_F(RedeemedProductsTest, ACodeForAnotherProductOrOfNoWorthGivesNothing) {
    EXPECT_FALSE(Redeem<CRMServiceCurrencyStoneRedeemCodeImpl>("velmora_coin", 500));
    EXPECT_FALSE(Redeem<CRMServiceCurrencyStoneRedeemCodeImpl>("velmora_stone", -500));
    EXPECT_EQ(Coins(), k_startAmount);
    EXPECT_EQ(Held(CurrencyID::Stone), k_startAmount);
}

TEST_F(RedeemedProductsTest, GiftsThatWaitAreGivenWithAMessageEach) {
    Currencies::SetCurrencyAmount(CurrencyID::Stone, 0, true);
    CRMServiceRedeemGiftImpl gifts;
    EXPECT_TRUE(gifts.CompleteRedeem({{"1", 10, "velmora_gem", "WAITING"},
                                      {"2", 10, "velmora_gem", "REDEEMED"},
                                      {"3", 20, "velmora_stone", "WAITING"},
                                      {"4", 20, "velmora_moon", "WAITING"},
                                      {"5", -20, "velmora_coin", "WAITING"}}));
    EXPECT_EQ(Held(CurrencyID::Premium), k_startAmount + 10);
    EXPECT_EQ(Held(CurrencyID::Stone), 20);
    EXPECT_EQ(Coins(), k_startAmount);
    EXPECT_EQ(GuiManager::ModalDialogs.size(), 2u);
    EXPECT_FALSE(gifts.CompleteRedeem({{"1", 10, "velmora_gem", "REDEEMED"}}));
    EXPECT_FALSE(gifts.CompleteRedeem({}));
}

TEST_F(RedeemedProductsTest, ThirtyDaysOfGemsBeginToday) {
    PremiumCurrencyPackDefinition::LoadDefinitions();
    CRMServiceRedeemGiftImpl gifts;
    EXPECT_TRUE(gifts.CompleteRedeem({{"1", 1, "velmora_gempack30day", "WAITING"}}));
    EXPECT_GT(Held(CurrencyID::Premium), k_startAmount);
    EXPECT_EQ(DailyPass::Instance()->DaysLeftToCollect, 29);
    EXPECT_EQ(GuiManager::ModalDialogs.size(), 1u);
}

}  // namespace
}  // namespace Quorlan::Velmora
