#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <iomanip>
#include <iostream>
#include <limits>
#include <map>
#include <sstream>

#include "creatures/MonsterDefinition.h"
#include "economy/BuildMenu_ItemDefinition.h"
#include "economy/Currencies.h"
#include "economy/DailyChestDefinition.h"
#include "economy/ShopSaveManager.h"
#include "economy/ShopStock.h"
#include "economy/TimedShop.h"
#include "engine/core/Random.h"
#include "foundation/Globals.h"
#include "levels/BringHomeOffer.h"
#include "levels/Goal.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "tests/economy/CoinWishes.h"
#include "tests/economy/Price.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

/// What some time in the camp brings in coins, and what it costs.
struct Balance {
    std::int32_t fromLevels = 0;
    std::int32_t fromCamp = 0;
    std::int32_t fromDragons = 0;
    std::int32_t spent = 0;
    std::int32_t purchases = 0;
    /// Visits at which the player could buy nothing at all.
    std::int32_t visitsInVain = 0;
    /// What the cheapest egg costs in the end.
    std::int32_t egg = 0;

    std::int32_t Earned() const { return fromLevels + fromCamp + fromDragons; }
};

std::ostream& operator<<(std::ostream& out, const Balance& balance) {
    for (const std::int32_t number : {balance.fromLevels, balance.fromCamp, balance.fromDragons,
                                      balance.spent, balance.purchases, balance.egg})
        out << std::setw(6) << number << " |";
    return out;
}

/// A sensible player in his first week. He comes to the camp four times a day, plays the levels that there is
/// energy for, takes home what is free, lets rested dragons harvest and sells the fruit. He never pays with
/// gems. Purses, prices, locks and luck are the game's own; how things merge is only counted.
class BalanceTest : public WholeGameTest {
  protected:
    static constexpr int k_days = 7;
    static constexpr int k_visitsADay = 4;

    void EnterCamp() {
        Start("Level_Home");
        // What is bought needs room.
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (object->Definition->Draggable && !object->HasCategory(CategoryID::MonsterHouse))
                object->DestroyDrawnObject();
        }
        Run(2);
    }

    /// With the gift that stands in every camp, and as many goals as a beginner reaches.
    Balance FirstHour() {
        now = {};
        Take(*MatchObjectDefinition::Find("Magic_Coin_4_Root"), now.fromCamp);
        Visit(6);
        return now;
    }

    Balance Play(int day) {
        now = {};
        TimedShop::GenerateItemsForSmartTimedShop();
        Take(*MatchObjectDefinition::Find(DailyChestDefinition::GetChestDefinitionAfterDays(day)->ChestId),
             now.fromCamp);
        for (int visit = 0; visit < k_visitsADay; ++visit) Visit(1);
        return now;
    }

  private:
    void Visit(int goals) {
        for (int energy = Currencies::CurrencyCaps.Item(CurrencyID::Energy); energy > 0;)
            energy -= WinLevel();
        for (; goals > 0; --goals) ReachGoal();
        Harvest();
        const std::int32_t before = now.purchases;
        while (Build() || Buy()) {
        }
        if (now.purchases == before) ++now.visitsInVain;
        now.egg = CheapestEgg();
    }

    // --- earning ---
    /// Gives its price in energy.
    std::int32_t WinLevel() {
        constexpr int k_stars = 2;
        LevelData* level = nullptr;
        for (const auto& [id, data] : LevelDataManager::LevelData) {
            if (data->IsAHomeArea || data->IsEventLevel() || data->IsTest || data->IsSecret) continue;
            level = data.get();
            if (!level->EverCompleted()) break;
        }
        ++level->TimesWon;
        level->MaxStarsAchieved = k_stars;
        LevelDataManager::ReTallyNumStarsEarned(false);
        const BringHomeTotals totals{.allowed = LevelDataManager::GetNumPickAndChooseRewardsAllowed()};
        for (const BringHomeReward& reward :
             PickBringHomeOffer(*level, {}, totals, BringHomeChance::FromSeed(Engine::Random::Bits()))) {
            for (int i = 0; reward.isFree && i < reward.count; ++i) Take(*reward.kind, now.fromLevels);
        }
        const std::string earned = level->CountWinTowardReward();
        if (!earned.empty()) Take(*MatchObjectDefinition::Find(earned), now.fromLevels);
        return std::max(level->EnergyCost, 1);
    }

    void ReachGoal() {
        const LevelData::Goals goals = Game::CurrentLevel->Data().AllStarGoals();
        const auto next = std::ranges::min_element(
            goals, {}, [](const Goal* goal) { return std::pair(goal->m_completed, goal->ChainQuestNumber); });
        if (next == goals.end() || (*next)->m_completed) return;
        (*next)->ForceComplete();
        LevelDataManager::ReTallyNumStarsEarned(false);
        Take(KindOf((*next)->GetNormalRewardPrefab()), now.fromCamp);
    }

    /// All dragons come rested. While he is there each works until it is tired, and each home wakes one after
    /// another. They fetch no more than his trees grow in that time, or have left.
    void Harvest() {
        constexpr float k_minutes = 20;
        const MatchObjectDefinition& tree = *MatchObjectDefinition::Find("Fruit_Tree_4");
        std::int32_t work = 0;
        std::int32_t strongest = 0;
        for (std::size_t level = 0; level < dragons.size(); ++level) {
            const std::string kind = "Dragon_Crimson_" + std::to_string(level + 1) + "_Root";
            const std::int32_t each = MatchObjectDefinition::Find(kind)->AsMonsterDef()->WorkCapacity();
            work += dragons[level] * each;
            if (dragons[level] > 0) strongest = each;
        }
        for (const DrawnObject* home : *DrawnObject::CategoryObjects.Find(CategoryID::MonsterHouse)) {
            work += static_cast<std::int32_t>(k_minutes / home->Definition->FloatRegister2) * strongest;
        }
        std::int32_t grown =
            Trees() *
            static_cast<std::int32_t>(k_minutes * 60 / (tree.HarvestSeconds + tree.HarvestTimeoutSeconds));
        if (tree.HarvestCharges > 0) grown = std::min(grown, Trees() * tree.HarvestCharges - harvests);
        const std::int32_t fetched = std::min(work, grown);
        harvests += fetched;
        for (std::int32_t i = 0; i < fetched; ++i)
            Take(KindOf(tree.HarvestLoot->DropPrefab()), now.fromDragons);
    }

    /// One stands in every camp; saplings become more.
    std::int32_t Trees() const {
        constexpr std::int32_t k_saplingsOfATree = 27;
        return 1 + saplings / k_saplingsOfATree;
    }

    void Hatch() {
        if (++eggs % 3 != 0) return;
        ++dragons[0];
        for (std::size_t level = 0; level + 1 < dragons.size() && dragons[level] == 3; ++level) {
            dragons[level] = 0;
            ++dragons[level + 1];
        }
    }

    static const MatchObjectDefinition& KindOf(ObjectTemplate prefab) {
        return *MatchObjectDefinition::Find(prefab->TemplateName());
    }

    /// Collects, opens or sells it.
    void Take(const MatchObjectDefinition& thing, std::int32_t& coins) {
        const auto worth = static_cast<std::int32_t>(thing.Strength);
        const auto& tap = thing.TapBehavior;
        if (thing.PrefabName.starts_with("Magic_Coin_")) {
            coins += worth - Currencies::UpdateCurrencyAmount(CurrencyID::Emblems, worth, false);
        } else if (thing.PrefabName.starts_with("Stone_") && worth > 0) {
            Currencies::UpdateCurrencyAmount(CurrencyID::Stone, worth, false);
        } else if (thing.HasCategory(CategoryID::Fruit)) {
            coins += thing.SellValue() -
                     Currencies::UpdateCurrencyAmount(CurrencyID::Emblems, thing.SellValue(), false);
        } else if (thing.PrefabName.starts_with("Fruit_Tree_")) {
            saplings += static_cast<std::int32_t>(std::pow(3, thing.ItemLevel - 1));
        } else if (thing.IsEgg) {
            Hatch();
        } else if (tap && tap->CreateOnTap && tap->DieOnTap && !tap->HasOnTapGemCost()) {
            const RangeI range = tap->CreationCount_Range.value_or(RangeI(1, 1));
            for (int i = range.Random(); i > 0; --i) Take(KindOf(tap->CreateOnTap->DropPrefab()), coins);
        }
    }

    // --- spending ---
    bool Buy() {
        const std::vector<CoinWish> wishes = CoinWish::All();
        const std::int32_t coins = Currencies::GetCurrencyAmount(CurrencyID::Emblems);
        if (wishes.empty() || wishes.front().cost > coins) return false;
        const CoinWish* choice = &wishes.front();
        for (const CoinWish& wish : wishes) {
            if (3 * wish.cost <= coins) choice = &wish;
        }
        DrawnObject* bought = nullptr;
        if (choice->buy(bought) != PurchaseResult::Bought) return false;
        ++now.purchases;
        now.spent += choice->cost;
        Take(*bought->Definition, now.fromCamp);
        bought->DestroyDrawnObject();
        return true;
    }

    /// A home for every two dragons, and room in a purse that is half full.
    bool Build() {
        for (const BuildMenu_ItemDefinition* item : ShopStock::GetBuildings()) {
            if (item->ReadyToUnlock()) ShopSaveManager::NewUnlockActivated(item->SaveID);
            const std::int32_t cost = item->GetCurrentCost();
            if (!item->Unlocked() || !IsOfUse(*item->ObjectDef)) continue;
            if (!Currencies::CanAfford(item->CurrencyType, cost)) continue;
            Currencies::Charge(item->CurrencyType, cost);
            DrawnObject::CreateInFreeCell(item->Prefab, {})->MainInitialization();
            ++now.purchases;
            if (item->CurrencyType == CurrencyID::Emblems) now.spent += cost;
            return true;
        }
        return false;
    }

    bool IsOfUse(const MatchObjectDefinition& building) const {
        const auto isHalfFull = [](CurrencyID currency) {
            return 2 * Currencies::GetCurrencyAmount(currency) > Currencies::CurrencyCaps.Item(currency);
        };
        if (building.HasCategory(CategoryID::CoinStorage)) return isHalfFull(CurrencyID::Emblems);
        if (building.HasCategory(CategoryID::StoneStorage)) return isHalfFull(CurrencyID::Stone);
        const std::size_t homes = DrawnObject::CategoryObjects.Find(CategoryID::MonsterHouse)->size();
        return static_cast<std::size_t>(dragons[0] + dragons[1] + dragons[2]) > 2 * homes;
    }

    static std::int32_t CheapestEgg() {
        std::int32_t cheapest = std::numeric_limits<std::int32_t>::max();
        for (const auto* item : ShopStock::GetCandidateShopItemDefinitions(ShopButtonID::EggShop)) {
            if (item->Unlocked()) cheapest = std::min(cheapest, item->GetCurrentCost());
        }
        return cheapest;
    }

    Balance now;
    std::int32_t eggs = 0;
    std::int32_t saplings = 0;
    std::int32_t harvests = 0;
    /// By level; three of a level are one of the next.
    std::array<std::int32_t, 3> dragons{};
};

// BALANCE_TABLE=1 shows the curve. content/README.md holds it, too.
TEST_F(BalanceTest, PricesKeepPaceWithIncomeThroughTheFirstWeek) {
    EnterCamp();
    std::ostringstream curve;
    curve << "      | levels | camp | dragons | spent | purchases | cheapest egg\n";
    const Balance hour = FirstHour();
    curve << "hour  |" << hour << "\n";
    std::vector<Balance> week;
    for (int day = 0; day < k_days; ++day) {
        week.push_back(Play(day));
        curve << "day " << day + 1 << " |" << week.back() << "\n";
    }
    if (std::getenv("BALANCE_TABLE")) std::cout << curve.str();
    SCOPED_TRACE(curve.str());
    EXPECT_GE(hour.purchases, 7) << "a beginner buys something every few minutes";
    for (const Balance& day : week) {
        EXPECT_EQ(day.visitsInVain, 0) << "each visit is good for something";
        EXPECT_GE(day.purchases, 10) << "too dear";
        EXPECT_LE(day.purchases, 60) << "too cheap: one taps more than one chooses";
        EXPECT_GE(day.spent * 10, day.Earned() * 8) << "there is nothing to save for";
        EXPECT_LE(day.egg * 5, day.Earned()) << "even the simplest egg takes a day";
        EXPECT_GE(day.egg * 80, day.Earned()) << "eggs are small change";
    }
}

TEST_F(BalanceTest, NoDailyChestIsALetDownAfterTheOneBefore) {
    EnterCamp();
    const auto worthOf = [](const std::string& chest) {
        constexpr int k_rolls = 2000;
        const OnTapBehaviorDefinition& tap = *MatchObjectDefinition::Find(chest)->TapBehavior;
        std::map<ObjectTemplate, int> drops;
        for (int i = 0; i < k_rolls; ++i) ++drops[tap.CreateOnTap->DropPrefab()];
        float worth = 0;
        for (const auto& [thing, times] : drops)
            worth += PriceOf(*MatchObjectDefinition::Find(thing->TemplateName())) * static_cast<float>(times);
        return worth / k_rolls *
               static_cast<float>(tap.CreationCount_Range->Min + tap.CreationCount_Range->Max) / 2;
    };
    constexpr float k_luck = 0.85f;
    float before = 0;
    for (const DailyChestDefinition& day : DailyChestDefinition::Definitions) {
        const float worth = worthOf(day.ChestId);
        EXPECT_GE(worth, before * k_luck) << "day " << day.Step;
        before = worth;
    }
}

TEST_F(BalanceTest, NothingIsSoldForMoreThanItCosts) {
    EnterCamp();
    for (const auto& [tag, items] : ShopMenu_ItemDefinition::MenuItemDefinitionsPerTag) {
        for (const ShopMenu_ItemDefinition* item : items) {
            if (item->CurrencyType == CurrencyID::Emblems) {
                EXPECT_GT(item->BaseCost, item->ObjectDef->SellValue()) << item->SaveID;
            }
        }
    }
    for (const auto& slot : TimedShop::SlotDefinitions) {
        for (const TimedShopMenu_ItemDefinition& item : slot) {
            const MatchObjectDefinition* thing = item.RollObject();
            if (item.CurrencyType == CurrencyID::Emblems) {
                EXPECT_GT(item.BaseCost, thing->SellValue()) << item.TimedShopId;
            }
        }
    }
    for (const BuildMenu_ItemDefinition& item : BuildMenu_ItemDefinition::MenuItemDefinitions) {
        if (item.CurrencyType == CurrencyID::Emblems) {
            EXPECT_GT(item.BaseCost, item.ObjectDef->SellValue()) << item.SaveID;
        }
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
