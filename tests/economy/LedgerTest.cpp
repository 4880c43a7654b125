#include <array>
#include <cstdlib>
#include <map>

#include "economy/Currencies.h"
#include "economy/RedeemedProducts.h"
#include "economy/ShopMenu_ItemDefinition.h"
#include "economy/TimedShop.h"
#include "engine/core/Random.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

/// A second pair of books beside the player's purses: whatever is earned and bought, and whenever the game is
/// killed, both say the same, to the coin. Whoever builds another way to earn or spend adds it to k_deeds.
class LedgerTest : public WholeGameTest {
  protected:
    static constexpr CurrencyID k_currencies[] = {CurrencyID::Emblems, CurrencyID::Stone, CurrencyID::Premium,
                                                  CurrencyID::Energy};
    struct Books {
        std::map<CurrencyID, int> purses;
        /// Eggs and chests of the camp, also those that wait in orbs.
        int things = 0;
        /// Coins and stone that no purse had room for, and that lie in the camp.
        std::int64_t heaps = 0;

        bool operator==(const Books&) const = default;
        friend void PrintTo(const Books& books, std::ostream* out) {
            for (const auto& [currency, amount] : books.purses)
                *out << EnumText::Of(currency) << " " << amount << ", ";
            *out << books.things << " things, heaps of " << books.heaps;
        }
    };

    static int Random(int low, int high) { return static_cast<int>(Engine::Random::Int(low, high)); }
    static CurrencyID AnyCurrency() { return k_currencies[Random(0, 3)]; }

    static bool IsSold(const MatchObjectDefinition& kind) {
        return kind.IsEgg || kind.HasCategory(CategoryID::TreasureChests);
    }
    static int SoldThingsIn(const LootBundle& bundle) {
        int count = 0;
        for (int i = 0; i < bundle.Count(); ++i)
            count += IsSold(*MatchObjectDefinition::Find(bundle.GetPrefabAtIndex(i)->TemplateName()));
        return count;
    }
    static std::int64_t HeapsIn(const LootBundle& bundle) {
        std::int64_t sum = 0;
        for (const SaveData_DrawnObject& record : bundle.InstanceLoot)
            sum += static_cast<std::int64_t>(record.m_dynamicStrength.value_or(0));
        return sum;
    }
    /// What the game itself says.
    static Books Look() {
        Books books;
        for (const CurrencyID currency : k_currencies)
            books.purses[currency] = Currencies::GetCurrencyAmount(currency);
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            const bool isOrb = object->HasCategory(CategoryID::LootOrbs);
            books.things += isOrb ? SoldThingsIn(object->CustomLootBundle()) : IsSold(*object->Definition);
            if (isOrb) books.heaps += HeapsIn(object->CustomLootBundle());
        }
        return books;
    }

    void Earn() {
        const CurrencyID currency = AnyCurrency();
        const int amount = Random(0, 60);
        ledger.purses[currency] += amount - Currencies::UpdateCurrencyAmount(currency, amount, false);
    }
    /// More than there is room for.
    void RedeemRiches() {
        const int stone = Random(100'000, 200'000);
        const int refused = stone - Room(CurrencyID::Stone);
        CRMServiceCurrencyStoneRedeemCodeImpl code;
        EXPECT_TRUE(code.CompleteRedeem({.Code = "", .Amount = stone, .Product = code.GetProductType()}));
        ledger.purses[CurrencyID::Stone] += stone - refused;
        ledger.heaps += refused;
        saved = ledger;
    }
    static int Room(CurrencyID currency) {
        return std::max(Currencies::CurrencyCaps.Item(currency) - Currencies::GetCurrencyAmount(currency), 0);
    }
    void Spend() {
        const CurrencyID currency = AnyCurrency();
        const int cost = Random(1, 80);
        if (!Currencies::CanAfford(currency, cost)) return;
        Currencies::Charge(currency, cost, EnumEconSpendType::SPEEDUP, nullptr, -1);
        ledger.purses[currency] -= cost;
    }
    void BuyInShop() {
        const auto& rows = ShopMenu_ItemDefinition::MenuItemDefinitionsPerTag.Item("home");
        const ShopMenu_ItemDefinition& row = *rows[Random(0, static_cast<int>(rows.size()) - 1)];
        const int cost = row.GetCurrentCost();
        NotePurchase(row.Buy(cost, {}, bought), row.CurrencyType, cost, *row.ObjectDef);
    }
    void BuyToday() {
        if (Random(0, 5) == 0) TimedShop::GenerateItemsForSmartTimedShop();
        const std::size_t slot = Random(0, 3);
        const TimedShop::Offer offer = TimedShop::GetOffer(slot);
        const int cost = offer.GetCurrentCost();
        const PurchaseResult result = TimedShop::Buy(slot, cost, {}, bought);
        if (offer.Item) NotePurchase(result, offer.Item->CurrencyType, cost, *offer.ObjectDef);
    }
    void RefillEnergy() {
        const int cost = Currencies::CostToRefillEnergy();
        if (cost == 0 || !Currencies::CanAfford(CurrencyID::Premium, cost)) return;
        Currencies::Event_EnergyRefillPurchaseRequested();
        ledger.purses[CurrencyID::Premium] -= cost;
        ledger.purses[CurrencyID::Energy] = Currencies::CurrencyCaps.Item(CurrencyID::Energy);
        saved = ledger;
    }
    void RedeemCode() {
        const int gems = Random(1, 50);
        CRMServiceCurrencyGemRedeemCodeImpl code;
        EXPECT_TRUE(code.CompleteRedeem({.Code = "", .Amount = gems, .Product = code.GetProductType()}));
        ledger.purses[CurrencyID::Premium] += gems;
        saved = ledger;
    }
    void NotePurchase(PurchaseResult result, CurrencyID currency, int cost,
                      const MatchObjectDefinition& kind) {
        if (result != PurchaseResult::Bought) return;
        ledger.purses[currency] -= cost;
        ledger.things += IsSold(kind);
        saved = ledger;
    }
    /// So that there is room for more.
    void ThrowAway() {
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (IsSold(*object->Definition) || object->HasCategory(CategoryID::LootOrbs))
                object->DestroyDrawnObject();
        }
        Run(1);
        SaveSet::SaveNow();
        ledger.things = 0;
        ledger.heaps = 0;
        saved = ledger;
    }

    /// The program is gone in the middle of anything, and starts again.
    void Kill() {
        Start();
        ledger = saved;
        // Time gives chalices, too.
        ledger.purses[CurrencyID::Energy] = Currencies::GetCurrencyAmount(CurrencyID::Energy);
    }

    struct Deed {
        int weight;
        void (LedgerTest::*action)();
    };
    static constexpr Deed k_deeds[] = {{499, &LedgerTest::Earn},       {1, &LedgerTest::RedeemCode},
                                       {490, &LedgerTest::Spend},      {5, &LedgerTest::BuyInShop},
                                       {1, &LedgerTest::RedeemRiches}, {3, &LedgerTest::BuyToday},
                                       {1, &LedgerTest::RefillEnergy}};

    void DoAnything() {
        int drawn = Random(1, 1000);
        for (const Deed& deed : k_deeds) {
            if (drawn <= deed.weight) return (this->*deed.action)();
            drawn -= deed.weight;
        }
    }

    Books ledger;
    /// When the game was saved last.
    Books saved;
    DrawnObject* bought = nullptr;
};

TEST_F(LedgerTest, EveryCoinIsAccountedFor) {
    constexpr int k_deedsBetweenKills = 5000;
    // A night's run takes more: each costs half a second.
    const char* wanted = std::getenv("LEDGER_KILLS");
    const int kills = wanted ? std::atoi(wanted) : 20;
    Start("Level_Home");
    ledger = saved = Look();
    for (int kill = 0; kill < kills; ++kill) {
        for (int deed = 0; deed < k_deedsBetweenKills; ++deed) {
            ASSERT_NO_FATAL_FAILURE(DoAnything());
            if (deed % 100 == 0) {
                ASSERT_EQ(Look(), ledger) << "deed " << deed << " after kill " << kill;
            }
        }
        if (kill % 4 == 3) ThrowAway();
        Kill();
        ASSERT_EQ(Look(), ledger) << "after kill " << kill;
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
