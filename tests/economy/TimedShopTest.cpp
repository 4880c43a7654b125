#include "economy/TimedShop.h"

#include "economy/ShopSaveManager.h"
#include "engine/core/Random.h"
#include "events/DailyQuestManager.h"
#include "tests/economy/EconomyTest.h"

namespace Quorlan::Velmora {
namespace {

class TimedShopTest : public EconomyTest {
  protected:
    TimedShopTest() {
        MakeBoard(8, 8, true);
        TimedShop::Init_LoadDefinitions();
        // One row waits for a dragon, and there are none here.
        TakeErrors();
    }

    void SellOut(std::size_t slot) {
        while (!TimedShop::GetOffer(slot).SoldOut()) {
            const std::int32_t cost = TimedShop::GetOffer(slot).GetCurrentCost();
            ASSERT_EQ(TimedShop::Buy(slot, cost, {}, bought), PurchaseResult::Bought);
        }
        EXPECT_EQ(TimedShop::Buy(slot, 0, {}, bought), PurchaseResult::NothingGiven);
    }
};

TEST_F(TimedShopTest, EachDayHasFourOffersAndTheMysteryComesLast) {
    EXPECT_FALSE(TimedShop::IsOpen());
    for (std::uint64_t day = 0; day < 50; ++day) {
        Engine::Random::Seed(day);
        TimedShop::GenerateItemsForSmartTimedShop();
        for (std::size_t slot = 0; slot < TimedShop::k_slots; ++slot)
            ASSERT_FALSE(TimedShop::GetOffer(slot).SoldOut()) << "day " << day << ", slot " << slot;
    }
    EXPECT_EQ(TimedShop::Buy(TimedShop::k_mysterySlot, 1000, {}, bought), PurchaseResult::NothingGiven);
    for (std::size_t slot = 0; slot < TimedShop::k_mysterySlot; ++slot) {
        EXPECT_FALSE(TimedShop::IsMysteryItemUnlocked());
        SellOut(slot);
    }
    EXPECT_TRUE(TimedShop::IsMysteryItemUnlocked());
    SellOut(TimedShop::k_mysterySlot);
}

TEST_F(TimedShopTest, EachPurchaseMakesTheNextDearerUntilTomorrow) {
    TimedShop::GenerateItemsForSmartTimedShop();
    const TimedShop::Offer before = TimedShop::GetOffer(0);
    TimedShop::Buy(0, before.GetCurrentCost(), {}, bought);
    EXPECT_EQ(TimedShop::GetOffer(0).GetCurrentCost(), before.GetCurrentCost() + before.Item->CostIncrement);
}

TEST_F(TimedShopTest, TheButtonCountsWhatThePlayerCanPay) {
    TimedShop::GenerateItemsForSmartTimedShop();
    // It may cost gems; the other two cost coins.
    SellOut(2);
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, 0, true);
    EXPECT_EQ(TimedShop::TimedShopCount(), 0);
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, k_startAmount, true);
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 0, true);
    EXPECT_EQ(TimedShop::TimedShopCount(), 2);
}

TEST_F(TimedShopTest, ASlotWithoutAnythingToOfferNeverBlocksTheMystery) {
    TimedShop::SlotDefinitions[1].clear();
    TimedShop::GenerateItemsForSmartTimedShop();
    // A thing that has left the game since it was drawn.
    ShopSaveManager::Data().SmartTimedShopEntries[2].m_prefabId = "Gone";
    SellOut(0);
    EXPECT_TRUE(TimedShop::IsMysteryItemUnlocked());
    EXPECT_FALSE(TimedShop::GetOffer(TimedShop::k_mysterySlot).SoldOut());
}

TEST_F(TimedShopTest, ANewDayBeginsAtSevenInTheMorningAfterTheLast) {
    constexpr std::int64_t k_hour = 3600;
    EXPECT_TRUE(DailyQuestManager::ShouldRefresh());
    // The clock stands at noon.
    DailyQuestManager::ChooseNewQuest();
    Engine::Time::SetWallClock(k_noon + 1);
    EXPECT_EQ(DailyQuestManager::GetTimeRemaining(), 19 * k_hour - 1);
    Engine::Time::SetWallClock(k_noon + 19 * k_hour);
    EXPECT_FALSE(DailyQuestManager::ShouldRefresh());
    Engine::Time::SetWallClock(k_noon + 19 * k_hour + 1);
    EXPECT_TRUE(DailyQuestManager::ShouldRefresh());
    // East of here it is later.
    Engine::Time::SetWallClock(k_noon + 18 * k_hour + 1);
    EXPECT_FALSE(DailyQuestManager::ShouldRefresh());
    Engine::Time::SetLocalOffsetSeconds(k_hour);
    EXPECT_TRUE(DailyQuestManager::ShouldRefresh());
    Engine::Time::SetWallClock(k_noon - k_hour);
    EXPECT_LT(DailyQuestManager::GetTimeRemaining(), 0) << "the clock was set back";
}

}  // namespace
}  // namespace Quorlan::Velmora
