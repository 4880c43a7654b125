/*
 * Checks the random helpers by drawing many times and comparing the counts with the expected
 * share, within a tolerance wide enough for chance. ChanceBag, WeightedList and the weighted map
 * draw are held to the same weights, so they can stand in for one another. Enumeration parsing,
 * noise and day counting have fixed results and are compared directly.
 */
#include <map>

#include "foundation/ChanceBag.h"
#include "foundation/Globals.h"
#include "foundation/WeightedList.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

enum class Fruit { None, Apple, Pear };

using RandomTest = GameTest;

TEST_F(RandomTest, WholeNumbersAreEquallyLikelyAlsoBelowZero) {
    std::map<int, int> seen;
    // Both ends can be drawn, so -1, 0 and 1 share 3000 draws, about 1000 each.
    for (int i = 0; i < 3000; ++i) ++seen[Globals::RandomInt(-1, 1)];
    EXPECT_EQ(seen.size(), 3u);
    for (const auto& [number, count] : seen) EXPECT_NEAR(count, 1000, 120) << number;
}

TEST_F(RandomTest, WeightsSayHowOftenSomethingIsDrawn) {
    // The weights add up to 4, so 'c' gets 3/4 of 4000 draws, about 3000, and 'b' with weight 0
    // must not turn up.
    const std::map<char, float> weights{{'a', 1}, {'b', 0}, {'c', 3}};
    ChanceBag<char> bag;
    WeightedList<char> list;
    for (const auto& [letter, weight] : weights) {
        bag.Add(letter, weight);
        list.Add(letter, weight);
    }
    std::map<char, int> fromMap, fromBag, fromList;
    for (int i = 0; i < 4000; ++i) {
        ++fromMap[Globals::RandomElementWeighted(weights)];
        ++fromBag[bag.Random()];
        ++fromList[list.GetRandomElementWeighted()];
    }
    for (auto& seen : {fromMap, fromBag, fromList}) {
        EXPECT_EQ(seen.count('b'), 0u);
        EXPECT_NEAR(seen.at('c'), 3000, 150);
    }
}

TEST_F(RandomTest, ABagForgetsAPairThatWasTakenOut) {
    ChanceBag<char> bag{{'a', 2}, {'b', 3}};
    const ChanceBagPair<char>* taken = bag.RandomPair();
    // The letter is read before Remove, because the pair must not be looked at once it has left
    // the bag.
    const char left = taken->Item == 'a' ? 'b' : 'a';
    bag.Remove(taken);
    for (int i = 0; i < 50; ++i) EXPECT_EQ(bag.Random(), left);
    bag.Remove(bag.RandomPair());
    // An empty bag answers with the default value of its type instead of failing.
    EXPECT_EQ(bag.Random(), '\0');
    EXPECT_FALSE(bag.HasElements());
}

TEST_F(RandomTest, DrawingFromAListTakesEachElementOnce) {
    std::vector<int> list{1, 2, 3, 4, 5};
    EXPECT_THAT(Globals::RandomizedListCopy(list), testing::UnorderedElementsAreArray(list));
    int sum = 0;
    while (!list.empty()) sum += Globals::RemoveRandomElement(list);
    EXPECT_EQ(sum, 15);
    // The loop above has emptied the list, and drawing from it then gives 0.
    EXPECT_EQ(Globals::RandomElement(list), 0);
}

TEST_F(RandomTest, EnumerationsAreReadByNameOrNumber) {
    EXPECT_EQ(Globals::GetEnumValue<Fruit>("Pear"), Fruit::Pear);
    EXPECT_EQ(Globals::GetEnumValue<Fruit>("1"), Fruit::Apple);
    // Case counts in names. An unknown one falls back to None and is reported.
    EXPECT_EQ(Globals::GetEnumValue<Fruit>("pear"), Fruit::None);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("from string [pear] with enum type [Fruit]")));
}

TEST_F(RandomTest, NoiseIsFixedAndSmooth) {
    EXPECT_FLOAT_EQ(Globals::IntegerNoise(0), 1 - 1376312589 * 0x1p-30f);
    EXPECT_EQ(Globals::CoherentNoise(2), Globals::IntegerNoise(2));
    // Halfway between two whole numbers the noise is the mean of both neighbours.
    EXPECT_FLOAT_EQ(Globals::CoherentNoise(2.5f), (Globals::IntegerNoise(2) + Globals::IntegerNoise(3)) / 2);
}

TEST_F(RandomTest, DaysTurnAtLocalMidnight) {
    const auto now = static_cast<std::int64_t>(k_noon);
    // Twelve hours before noon is midnight, which still belongs to today; one second earlier is
    // yesterday, and the next midnight counts as -1.
    EXPECT_EQ(Globals::DaysAgo(now - 12 * 3600), 0);
    EXPECT_EQ(Globals::DaysAgo(now - 12 * 3600 - 1), 1);
    EXPECT_EQ(Globals::DaysAgo(now + 12 * 3600), -1);
    // Eleven hours back, local time is 01:00, so two hours ago was 23:00 of the day before.
    Engine::Time::SetLocalOffsetSeconds(-11 * 3600);
    EXPECT_FALSE(Globals::IsToday(now - 2 * 3600));
}

}  // namespace
}  // namespace Quorlan::Velmora
