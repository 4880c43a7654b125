/*
 * Checks a dictionary that keeps the order of insertion and names itself in its error messages.
 * Most tests start from the same two prices and then look at both the result and the messages,
 * because some calls report, some throw and some stay silent. That difference is what callers rely
 * on when they pick a method.
 */
#include "foundation/UberDictionary.h"

#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

enum class KnownFruit { None, Apple, Pear };

using UberDictionaryTest = GameTest;

UberDictionary<std::string, int> Prices() {
    UberDictionary<std::string, int> prices("Prices", "Shop");
    // "Pear" goes in before "Apple", so that sorted order and order of insertion can be told
    // apart.
    prices.Add("Pear", 2);
    prices.Add("Apple", 1);
    return prices;
}

TEST_F(UberDictionaryTest, EnumeratesInOrderOfInsertionAndNeverMovesItsValues) {
    UberDictionary<int, int> squares("Squares", "Test");
    squares.Add(-1, 1);
    // The pointer is held across 1000 insertions and 500 removals; it must stay valid, since
    // callers may keep what Find gives them.
    const int* first = squares.Find(-1);
    for (int i = 1000; i > 0; --i) squares.Add(i, i * i);
    for (int i = 1; i <= 1000; i += 2) squares.Remove(i);
    EXPECT_EQ(squares.Find(-1), first);
    // Starts 2 above the first key left. Keys went in from 1000 downwards and the odd ones are
    // gone, so 1000, 998 and so on down to 2 are expected.
    int expected = 1002;
    for (const auto& [key, value] : squares) {
        if (key == -1) continue;
        EXPECT_EQ(key, expected -= 2);
    }
    EXPECT_EQ(squares.Count(), 501);
}

TEST_F(UberDictionaryTest, ReportsADuplicateAndKeepsTheFirstValue) {
    auto prices = Prices();
    prices.Add("Pear", 9);
    EXPECT_THAT(TakeErrors(),
                ElementsAre("*** Trying to add Duplicate Key: Pear\n--> In dictionary: Prices[Shop]"));
    EXPECT_EQ(prices.Item("Pear"), 2);
    // Adding a ready pair throws on a duplicate, while key and value given apart merely report it.
    EXPECT_THROW(prices.Add({"Pear", 9}), std::invalid_argument);
    prices.Item("Pear", 3);
    EXPECT_EQ(prices.Item("Pear"), 3);
    EXPECT_THAT(prices.GetKeysAsStrings(), ElementsAre("Pear", "Apple"));
}

TEST_F(UberDictionaryTest, ReportsAMissingKeyOnTheCheckedReadOnly) {
    auto prices = Prices();
    int price = 5;
    EXPECT_FALSE(prices.TryGetValue("pear", price));
    // A failed try overwrites the 5 with 0, so a default put there beforehand is lost.
    EXPECT_EQ(price, 0);
    EXPECT_THAT(TakeErrors(), IsEmpty());
    EXPECT_THROW(prices.Item("pear"), std::out_of_range);
    // The checked read does both: it reports the key and throws.
    EXPECT_THAT(TakeErrors(), ElementsAre("*** Key Not Found: pear\n--> In dictionary: Shop::Prices[pear]"));
}

TEST_F(UberDictionaryTest, RemovesAPairOnlyWhenItsValueMatches) {
    auto prices = Prices();
    // The key is there but holds 2, so nothing may be removed.
    EXPECT_FALSE(prices.Remove("Pear", 1));
    EXPECT_TRUE(prices.Remove("Pear", 2));
    EXPECT_EQ(prices.Count(), 1);
}

TEST_F(UberDictionaryTest, CopiesStandOnTheirOwn) {
    auto prices = Prices();
    const auto copy = prices;
    prices.Clear();
    EXPECT_EQ(copy.Item("Apple"), 1);
    // Assigning into the emptied dictionary must bring back its pairs.
    prices = copy;
    EXPECT_EQ(prices.Item("Pear"), 2);
}

TEST_F(UberDictionaryTest, WritesKeysAsPeopleReadThem) {
    UberDictionary<KnownFruit, int> fruit("KnownFruit", "Test");
    fruit.Add(KnownFruit::Pear, 1);
    // A number without a name in the enumeration is written as the number.
    fruit.Add(static_cast<KnownFruit>(7), 1);
    EXPECT_THAT(fruit.GetKeysAsStrings(), ElementsAre("Pear", "7"));
    UberDictionary<float, int> depths("Depths", "Test");
    depths.Add(0.5f, 1);
    EXPECT_THAT(depths.GetKeysAsStrings(), ElementsAre("0.5"));
}

}  // namespace
}  // namespace Quorlan::Velmora
