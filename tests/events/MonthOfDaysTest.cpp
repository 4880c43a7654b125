#include <map>
#include <set>

#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/PremiumPackGrant.h"
#include "economy/ShopSaveManager.h"
#include "economy/TimedShop.h"
#include "engine/core/Random.h"
#include "engine/scene/World.h"
#include "events/DailyPass.h"
#include "events/DailyQuestManager.h"
#include "events/QLAlarmClockManager.h"
#include "events/VictoryChestManager.h"
#include "save/SaveSet.h"
#include "tests/events/CampTest.h"
#include "ui/quests/Component_NGUI_DailyPassHudButton.h"

namespace Quorlan::Velmora {
namespace {

using Quests = DailyQuestManager;
using Chests = VictoryChestManager;

/// All that a camp offers day by day, played for a month. The game is killed again and again, and each time
/// the player tries to get everything twice.
class MonthOfDaysTest : public CampTest {
  protected:
    static constexpr const char* k_chest = "Victory_Chest_T2";

    void PlayDay(int day) {
        SetHour(day, 8 + static_cast<int>(Engine::Random::Int(0, 13)));
        if (day % 4 == 0) {
            VisitCamp();
        } else {
            ComeBackToCamp();
        }
        MakeRoom();
        SaveSet::SaveNow();
        CollectGems(day);
        DoQuest(day);
        OpenChest(day);
        BuyOneOfEach();
        TakeClock(day);
    }

    /// The game ran on meanwhile.
    static void ComeBackToCamp() {
        Game::Instance->LoadLevel(k_camp);
        do Run(1);
        while (Game::IsChangingScenes);
        Run(30);
    }

    /// Perhaps the game ends here.
    static void PerhapsKill() {
        if (Engine::Random::Int(0, 19) == 0) VisitCamp();
    }

    void CollectGems(int day) {
        const auto& pass = *PremiumCurrencyPackDefinition::DefinitionMap.Item("gems_daily_30");
        if (day == k_dayOfPass) PremiumPackGrant::GrantPack(pass);
        if (day >= k_dayOfPass) m_gems += pass.NumberOfGems;
        for (int tries = 0; tries < 2; ++tries) {
            DailyPass::TryGiveTodaysGems();
            PerhapsKill();
            ASSERT_EQ(Gems(), m_gems) << "day " << day;
        }
    }

    void DoQuest(int day) {
        ASSERT_TRUE(Quests::HasQuest());
        ASSERT_EQ(Quests::GetCollectedItemCount(), 0) << "it is yesterday's";
        const std::string wanted = Quests::GetRequestedItemDefinition().PrefabName;
        const std::int32_t needed = Quests::GetRequestItemCount();
        m_wishes.insert(Quests::GetSaveDataObject().activeQuest->questId);
        while (Quests::GetRemainingItemCount() > 0) {
            Put(wanted, static_cast<int>(Engine::Random::Int(1, 3)));
            SaveSet::SaveNow();
            const auto had = Quests::GetCollectedItemCount() + static_cast<int>(All(wanted).size());
            Quests::CollectAvailableItemsFromCamp();
            PerhapsKill();
            Run(90);
            ASSERT_EQ(Quests::GetCollectedItemCount() + static_cast<int>(All(wanted).size()), had);
        }
        ASSERT_EQ(Quests::GetCollectedItemCount(), needed);
        // Every third day the player forgets to take what he earned. It comes with the next visit.
        if (day % 3 == 0) return;
        ++m_favours;
        for (int tries = 0; tries < 2; ++tries) {
            Quests::CompleteQuest();
            PerhapsKill();
            ASSERT_EQ(Quests::GetNumOfHelp(), m_favours + (day + 2) / 3);
            ASSERT_EQ(All("QuestGiver_Rucksack").size(), 1u);
        }
    }

    /// A chest is won today, opened tomorrow, and there the day after.
    void OpenChest(int day) {
        const bool isReady = Chests::chestsInventory[0].GetState() == VictoryChestState::Ready;
        ASSERT_EQ(isReady, day % 3 == 2);
        if (day % 3 == 0) {
            Chests::AddNewChestToInventory(k_chest);
            Chests::KeepNewChest();
            SaveSet::SaveNow();
        }
        if (day % 3 == 1) Chests::StartUnlocking(0);
        PerhapsKill();
        for (int tries = 0; tries < 2; ++tries) {
            Chests::CollectChest(0);
            PerhapsKill();
            ASSERT_EQ(All(k_chest).size(), isReady ? 1u : 0u);
        }
        ASSERT_EQ(Chests::NumberOfOccupiedSlots(), isReady ? 0 : 1);
    }

    /// Each day brings new wares, and what was bought stays sold.
    void BuyOneOfEach() {
        Currencies::SetCurrencyAmount(CurrencyID::Emblems, 10'000, true);
        for (std::size_t slot = 0; slot < TimedShop::k_mysterySlot; ++slot) {
            const TimedShop::Offer offer = TimedShop::GetOffer(slot);
            ASSERT_EQ(offer.TimesPurchased, 0);
            if (offer.Item->CurrencyType != CurrencyID::Emblems) continue;
            DrawnObject* bought = nullptr;
            ASSERT_EQ(TimedShop::Buy(slot, offer.GetCurrentCost(), {}, bought), PurchaseResult::Bought);
            PerhapsKill();
            ASSERT_EQ(TimedShop::GetOffer(slot).TimesPurchased, 1);
        }
    }

    /// Three goals of the camp bring one each.
    void TakeClock(int day) {
        const std::map<int, std::size_t> stars{{4, 10}, {11, 15}, {21, 22}};
        const auto today = stars.find(day);
        if (today != stars.end()) {
            ReachStars(today->second);
            SaveSet::SaveNow();
            PerhapsKill();
            TakeOffer();
            m_sleepReduction += 15;
            ASSERT_EQ(All("Alarm_Bonus_1").size(), 1u);
        }
        ASSERT_TRUE(All(k_alarm).empty());
        ASSERT_EQ(QLAlarmClockManager::totalSleepReduction, m_sleepReduction);
    }

    static constexpr int k_dayOfPass = 2;
    std::int32_t m_gems = 0;
    std::int32_t m_favours = 0;
    std::int32_t m_sleepReduction = 0;
    std::set<std::string> m_wishes;
};

TEST_F(MonthOfDaysTest, NothingIsPaidTwiceOrLost) {
    VisitCamp();
    SwitchClocksOn();
    m_gems = Gems();
    for (int day = 0; day < 30 && !HasFatalFailure(); ++day) PlayDay(day);
    EXPECT_GE(m_wishes.size(), 10u);
    EXPECT_EQ(DailyPass::Instance()->DaysCollected, 28);
    EXPECT_EQ(m_sleepReduction, 45);
}

TEST_F(MonthOfDaysTest, TheNewDaysGemsAreOfferedAlsoToWhoStays) {
    VisitCamp();
    DailyPass::CRM_CreditDailyGemPack();
    SetHour(1, 9);
    Run(90);
    const auto* button = Engine::World::Find<Component_NGUI_DailyPassHudButton>();
    EXPECT_TRUE(button && button->Object().IsActive());
}

}  // namespace
}  // namespace Quorlan::Velmora
