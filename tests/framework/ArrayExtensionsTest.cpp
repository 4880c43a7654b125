/*
 * Checks that shuffling favours no order and that mixed lists of std::any are converted element by
 * element.
 */
#include "framework/ArrayExtensions.h"

#include <gmock/gmock.h>

#include <map>
#include <string>

using namespace Quorlan;
using namespace Quorlan::Framework;

TEST(ArrayExtensionsTest, EveryOrderIsEquallyLikely) {
    // A fixed seed makes the counts the same in each run.
    Engine::Random::Seed(1);
    std::map<std::vector<int>, int> orders;
    for (int i = 0; i < 6000; ++i) {
        std::vector<int> cards{1, 2, 3};
        ArrayExtensions::Shuffle(cards);
        ++orders[cards];
    }
    EXPECT_EQ(orders.size(), 6u);
    // Three cards have 6 orders, so 6000 shuffles give about 1000 of each.
    for (const auto& [order, times] : orders) EXPECT_NEAR(times, 1000, 150);
}

TEST(ObjectArrayExtensionsTest, WhatCannotBeConvertedIsLeftOut) {
    EXPECT_THAT(ObjectArrayExtensions::As<int>({1, std::any(), std::string("two"), 3}),
                testing::ElementsAre(1, 3));
    // Unlike As, which skips, converting a single value throws.
    EXPECT_THROW(ObjectArrayExtensions::ConvertTo<int>(std::any()), std::invalid_argument);
}
