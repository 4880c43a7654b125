#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/PremiumPackGrant.h"
#include "economy/ShopSaveManager.h"
#include "events/DailyPass.h"
#include "tests/economy/EconomyTest.h"

namespace Quorlan::Velmora {
namespace {

class DailyPassTest : public EconomyTest {
  protected:
    DailyPassTest() {
        MakeBoard(3, 3, true);
        PremiumCurrencyPackDefinition::LoadDefinitions();
        m_start = Gems();
    }
    static const PremiumCurrencyPackDefinition& Pack() {
        return *PremiumCurrencyPackDefinition::DefinitionMap.Item("gems_daily_30");
    }
    static std::int32_t Gems() { return Currencies::GetCurrencyAmount(CurrencyID::Premium); }
    /// Days whose gems the player has.
    std::int32_t DaysPaid() const { return (Gems() - m_start) / Pack().NumberOfGems; }
    static void SetDay(double day) { Engine::Time::SetWallClock(k_noon + day * 24 * 3600); }

    std::int32_t m_start = 0;
};

TEST_F(DailyPassTest, EachDayPaysOnceAndMissedDaysAreLost) {
    PremiumPackGrant::GrantPack(Pack());
    DailyPass::TryGiveTodaysGems();
    EXPECT_EQ(DaysPaid(), 1);
    EXPECT_EQ(DailyPass::Instance()->DaysLeftToCollect, 29);
    SetDay(3);
    EXPECT_TRUE(DailyPass::HasGemsToCollectToday());
    DailyPass::TryGiveTodaysGems();
    EXPECT_EQ(DaysPaid(), 2);
    EXPECT_EQ(DailyPass::DaysMissed(), 2);
    EXPECT_EQ(DailyPass::Instance()->DaysLeftToCollect, 26);
    // A minute before midnight, and a minute after.
    SetDay(4.4993);
    DailyPass::TryGiveTodaysGems();
    SetDay(4.5007);
    DailyPass::TryGiveTodaysGems();
    EXPECT_EQ(DaysPaid(), 4);
}

TEST_F(DailyPassTest, AGiftMakesThePassLongerButPaysNoDayTwice) {
    DailyPass::CRM_CreditDailyGemPack();
    EXPECT_EQ(DaysPaid(), 1);
    DailyPass::CRM_CreditDailyGemPack();
    EXPECT_EQ(DaysPaid(), 1);
    EXPECT_EQ(DailyPass::Instance()->DaysLeftToCollect, 60);
    EXPECT_EQ(DailyPass::Instance()->TotalDaysStartedWith, 60);
    ShopSaveManager::Data().m_dailyPass->TotalDaysStartedWith = 29;
    ShopSaveManager::Data().m_dailyPass->DaysLeftToCollect = 10;
    DailyPass::CRM_CreditDailyGemPack();
    EXPECT_EQ(DailyPass::Instance()->DaysLeftToCollect, 40);
}

TEST_F(DailyPassTest, AfterItsLastDayThePassIsGoneWithTheNextStart) {
    PremiumPackGrant::GrantPack(Pack());
    DailyPass::Debug_SetDaysLeft(1);
    SetDay(1);
    DailyPass::TryGiveTodaysGems();
    SetDay(2);
    EXPECT_FALSE(DailyPass::HasGemsToCollectToday());
    EXPECT_TRUE(DailyPass::Instance());
    DailyPass::AfterLoad();
    EXPECT_FALSE(DailyPass::Instance());
    PremiumPackGrant::GrantPack(Pack());
    SetDay(400);
    DailyPass::AfterLoad();
    EXPECT_FALSE(DailyPass::Instance()) << "the player was away too long";
    EXPECT_FALSE(DailyPass::HasGemsToCollectToday());
    // Or the clock was wrong.
    SetDay(3);
    DailyPass::AfterLoad();
    DailyPass::TryGiveTodaysGems();
    EXPECT_EQ(DailyPass::Instance()->DaysLeftToCollect, 28);
}

}  // namespace
}  // namespace Quorlan::Velmora
