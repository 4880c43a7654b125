#include <functional>
#include <map>
#include <string>
#include <vector>

#include "creatures/Monster.h"
#include "creatures/QLDragonSleepingController.h"
#include "economy/BundleData.h"
#include "economy/IBundleService.h"
#include "economy/QLDailyChestsManager.h"
#include "events/DailyPass.h"
#include "events/VictoryChestManager.h"
#include "game/Game.h"
#include "social/ISocialModuleFriendService.h"
#include "tests/events/CampTest.h"

namespace Quorlan::Velmora {
namespace {

/// Something that comes or goes by the clock on the wall. What grows, recovers or is built in play time is
/// none, nor are Duze's wishes and wares: those change as the player enters the camp.
struct Wait {
    std::string name;
    std::function<void()> begin;
    /// How much of it there is.
    std::function<int()> look;
};

/// Whoever is away finds the same, whether the game stayed open, minimised or under a closed lid, or ended.
class NothingIsMissedTest : public CampTest {
  protected:
    static constexpr const char* k_offer = "TimedBundleChest_1";
    static constexpr const char* k_glassCase = "ProgressionDupe_Case_1x1";

    static void EnterCamp() {
        Load(k_camp);
        Game::TutorialOn = false;
        // Who wakes up doesn't tire.
        Game::CampAutonomyOn = false;
        LetSecondsPass(2);
    }
    static void LetSecondsPass(int seconds) {
        constexpr int k_framesASecond = 10;
        for (int frame = 0; frame < seconds * k_framesASecond; ++frame)
            Engine::RunFrame(1.0f / k_framesASecond);
    }

    // --- ways to be away ---
    /// Play time goes as fast as the clock.
    static void StayOpen(int minutes) {
        constexpr int k_frames = 50;
        const float secondsOfAFrame = static_cast<float>(minutes) * 60 / k_frames;
        Engine::Time::SetScale(secondsOfAFrame / Engine::Time::k_longestFrame);
        for (int frame = 0; frame < k_frames; ++frame) Engine::RunFrame(secondsOfAFrame);
        Engine::Time::SetScale(1);
    }
    /// The computer sleeps, and nobody tells the game.
    static void CloseLid(int minutes) { Engine::Time::SetWallClock(Engine::Time::Utc() + minutes * 60); }
    static void Minimise(int minutes) {
        Engine::World::Pause(true);
        CloseLid(minutes);
        Engine::World::Pause(false);
    }
    static void End(int minutes) {
        Engine::World::Quit();
        CloseLid(minutes);
        EnterCamp();
    }

    // --- what is waited for ---
    static void PutDragonsToBed() {
        constexpr int k_longestWay = 10;
        Put("MonsterHouse_1", 1);
        Put("Dragon_Crimson_1_Root", 6);
        for (Monster* dragon : Monster::List(Monster::ActiveMonsters)) dragon->ForceSleep();
        LetSecondsPass(k_longestWay);
    }
    static void EmptyPurse(CurrencyID currency, std::optional<TimeStamp>& next, std::int32_t interval) {
        Currencies::Charge(currency, Currencies::GetCurrencyAmount(currency));
        next = TimeStamp(interval);
    }

    // --- the law ---
    /// Of each thing how much there is as the player leaves, and at each visit.
    using Found = std::map<std::string, std::vector<int>>;

    Found Visit(const std::vector<Wait>& waits, const std::vector<int>& minutesBetween,
                void (*beAway)(int minutes)) {
        Found found;
        const auto lookAround = [&] {
            LetSecondsPass(2);
            for (const Wait& wait : waits) found[wait.name].push_back(wait.look());
        };
        SetHour(m_day += 3, 12);
        MakeRoom();
        for (const Wait& wait : waits) wait.begin();
        lookAround();
        for (const int minutes : minutesBetween) {
            beAway(minutes);
            lookAround();
        }
        return found;
    }
    void ExpectTheSameHoweverOneIsAway(const std::vector<Wait>& waits, const std::vector<int>& minutes) {
        EnterCamp();
        const Found byWhoStays = Visit(waits, minutes, StayOpen);
        for (const auto& [name, counts] : byWhoStays)
            EXPECT_NE(counts.front(), counts.back()) << name << ": nothing came of it";
        const auto isTheSame = testing::ContainerEq(byWhoStays);
        EXPECT_THAT(Visit(waits, minutes, Minimise), isTheSame);
        EXPECT_THAT(Visit(waits, minutes, CloseLid), isTheSame);
        EXPECT_THAT(Visit(waits, minutes, End), isTheSame);
    }

    int m_day = 0;
};

TEST_F(NothingIsMissedTest, HoweverThePlayerIsAway) {
    const std::vector<Wait> waits{
        {"strength of the dragons", PutDragonsToBed, Monster::GetTotalRemainingWorkCapacity},
        {"chalices",
         [] {
             EmptyPurse(CurrencyID::Energy, Currencies::s_nextEnergyTime, Currencies::k_energyEveryNSeconds);
         },
         [] { return Currencies::GetCurrencyAmount(CurrencyID::Energy); }},
        {"lives",
         [] { EmptyPurse(CurrencyID::Life, Currencies::s_nextLifeTime, Currencies::k_lifeEveryNSeconds); },
         [] {
             // As the competition's dialogs do.
             Currencies::UpdateLifeFromAppointment();
             return Currencies::GetCurrencyAmount(CurrencyID::Life);
         }},
        {"daily chest", QLDailyChestsManager::ResetDailyChestTimer,
         QLDailyChestsManager::IsDailyChestUnlocked},
        {"victory chest",
         [] {
             VictoryChestManager::DeleteChestsInventory();
             VictoryChestManager::AddNewChestToInventory("Victory_Chest_T1");
             VictoryChestManager::KeepNewChest();
             VictoryChestManager::StartUnlocking(0);
         },
         [] { return VictoryChestManager::Slot(0).GetState() == VictoryChestState::Ready; }},
        {"days of the daily pass",
         [] {
             DailyPass::Debug_ClearDailyPass();
             DailyPass::CRM_CreditDailyGemPack();
         },
         [] {
             DailyPass::TryGiveTodaysGems();
             return DailyPass::Instance()->DaysLeftToCollect;
         }},
        {"alarm clocks", [] { Put(k_alarm, 2); }, [] { return All(k_alarm).size(); }},
        {"chest on offer",
         [] {
             QLServices::GetBundleService().SetBundleStatus(k_offer, BundleStatus::ACTIVE);
             Put(k_offer, 1);
         },
         [] { return QLServices::GetBundleService().GetBundleStatus(k_offer) == BundleStatus::ACTIVE; }},
        {"copy under glass",
         [] {
             DrawnObject::CreateAndSwoopAndSetCustomLootBundle(PrefabDB::GetPrefab(k_glassCase), {},
                                                               PrefabDB::GetPrefab("Dreamflower_4"));
         },
         [] { return All(k_glassCase).size(); }},
        {"invitation to send", [] { QLServices::GetFriendService().SocialInviteSent(); },
         [] { return !QLServices::GetFriendService().IsSocialInviteInCooldown(); }},
    };
    ExpectTheSameHoweverOneIsAway(waits, {13, 50, 30 * 60});
}

TEST_F(NothingIsMissedTest, AlsoWhereAllDragonsSleepTogether) {
    QLServices::Init();
    QLServices::GetDB().SetInt(VLConsts::SETTINGS__KEY__DRAGON_SLEEPING_VARIANT, 1, true);
    const auto tireAll = [] {
        while (QLDragonSleepingController::TryUseAction()) {
        }
        PutDragonsToBed();
    };
    ExpectTheSameHoweverOneIsAway(
        {{"strength of the dragons", tireAll, Monster::GetTotalRemainingWorkCapacity}}, {20});
}

}  // namespace
}  // namespace Quorlan::Velmora
