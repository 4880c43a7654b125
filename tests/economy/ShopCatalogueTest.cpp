#include "economy/PermaCostIncManager.h"
#include "economy/ShopMenu_ItemDefinition.h"
#include "economy/ShopSaveManager.h"
#include "foundation/ExcelTextDatabase.h"
#include "levels/LevelDataManager.h"
#include "levels/LootBundle.h"
#include "tests/economy/EconomyTest.h"

namespace Quorlan::Velmora {
namespace {

/// A shop that sells fruit, and seeds whose price rises with the seeds on the board.
class ShopCatalogueTest : public EconomyTest {
  protected:
    static ShopMenu_ItemDefinition Row(const std::string& prefab,
                                       std::initializer_list<std::pair<const char*, const char*>> filled) {
        UberDictionary<std::string, ExcelCell> cells("cells", "test");
        for (const char* column :
             {"Save ID", "Currency", "Cost", "Cost Increment", "Perma-Increment", "Stars to Unlock",
              "Cost Increment Category", "Perma-Increment Tag", "Cost Cap", "Show in: Egg Button",
              "Show in: Chest Button", "Required Discovery", "Icon Scale Factor"}) {
            cells.Add(column, ExcelCell());
        }
        cells.Add("Prefab", ExcelCell(prefab));
        for (const auto& [column, text] : filled) cells.Item(column, ExcelCell(text));
        return ShopMenu_ItemDefinition(ExcelRow(std::move(cells), "test"));
    }
};

TEST_F(ShopCatalogueTest, APriceRisesWithWhatStandsThereAndWithEachPurchaseUpToItsCap) {
    MakeBoard(6, 6);
    ShopMenu_ItemDefinition seeds = Row("Seed_Pod_1", {{"Currency", "Emblems"},
                                                       {"Cost", "100"},
                                                       {"Cost Increment", "10"},
                                                       {"Cost Increment Category", "Seeds"},
                                                       {"Perma-Increment", "2"},
                                                       {"Perma-Increment Tag", "seeds"}});
    EXPECT_EQ(seeds.GetCurrentCost(), 100);
    EXPECT_EQ(seeds.Buy(100, {}, bought), PurchaseResult::Bought);
    EXPECT_EQ(bought->Definition->PrefabName, "Seed_Pod_1");
    EXPECT_EQ(Coins(), k_startAmount - 100);
    EXPECT_EQ(seeds.GetCurrentCost(), 112);
    seeds.CostCap = 105;
    EXPECT_EQ(seeds.GetCurrentCost(), 105);
    seeds.CostCap = 99;
    EXPECT_EQ(seeds.GetCurrentCost(), 112) << "a cap below the base cost is none";
}

TEST_F(ShopCatalogueTest, OnAFullBoardThePurchaseComesInAnOrbForThePriceThatWasRead) {
    MakeBoard(2, 2);
    for (int cell = 0; cell < 4; ++cell) Put(Last, cell / 2, cell % 2);
    Frame();
    const ShopMenu_ItemDefinition fruit = Row(A, {{"Currency", "Emblems"}, {"Cost", "100"}});
    EXPECT_EQ(fruit.Buy(80, {}, bought), PurchaseResult::Bought);
    EXPECT_EQ(Coins(), k_startAmount - 80);
    ASSERT_TRUE(bought->HasCategory(CategoryID::LootOrbs));
    EXPECT_EQ(bought->CustomLootBundle().Count(), 1);
}

TEST_F(ShopCatalogueTest, WhatCannotBePaidOrGivenChangesNothing) {
    MakeBoard(3, 3);
    const ShopMenu_ItemDefinition fruit = Row(A, {{"Currency", "Emblems"}, {"Cost", "100001"}});
    EXPECT_EQ(fruit.Buy(100'001, {}, bought), PurchaseResult::NotAffordable);
    const ShopMenu_ItemDefinition gems = Row(A, {{"Currency", "Premium"}, {"Cost", "20"}});
    Game::ChildModeOn = true;
    EXPECT_EQ(gems.Buy(20, {}, bought), PurchaseResult::NotAffordable);
    Game::ChildModeOn = false;
    const Purchase nothing{CurrencyID::Emblems, 10};
    EXPECT_EQ(nothing.MakeOnBoard({}, bought), PurchaseResult::NothingGiven);
    EXPECT_EQ(Coins(), k_startAmount);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), k_startAmount);
    EXPECT_TRUE(DrawnObject::GetAllDrawnObjects().empty());
}

TEST_F(ShopCatalogueTest, ARowWaitsForStarsAndThenForATap) {
    const ShopMenu_ItemDefinition row =
        Row(A, {{"Save ID", "fruit"}, {"Currency", "Stone"}, {"Stars to Unlock", "3"}});
    LevelDataManager::TotalLevelStarsEarned = 2;
    EXPECT_TRUE(row.Locked() && !row.ReadyToUnlock());
    EXPECT_EQ(row.UnlockIn(), 1);
    LevelDataManager::TotalLevelStarsEarned = 3;
    EXPECT_TRUE(row.ReadyToUnlock() && !row.Unlocked());
    ShopSaveManager::NewUnlockActivated("fruit");
    EXPECT_TRUE(row.Unlocked() && !row.ReadyToUnlock());
    ShopSaveManager::NewUnlockActivated("fruit");
    EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
}  // namespace Quorlan::Velmora
