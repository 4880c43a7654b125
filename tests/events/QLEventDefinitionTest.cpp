#include "events/QLEventDefinition.h"

#include <gtest/gtest.h>

#include "tests/framework/FrameworkTest.h"

namespace Quorlan::Velmora {
namespace {

LiveEventRO EventWithTiers(const std::vector<int>& thresholds) {
    LiveEventRO event;
    event.CustomData = "{}";
    for (const int threshold : thresholds) event.RewardData.Tiers.push_back({threshold, "Dreamflower_1"});
    return event;
}

using QLEventDefinitionTest = FrameworkTest;

TEST_F(QLEventDefinitionTest, PointsStandInATier) {
    const QLEventDefinition event(EventWithTiers({10, 30, 60}));
    struct Case {
        std::int32_t points, level, inside, span;
    };
    for (const Case& c : {Case{0, 0, 0, 10}, Case{10, 1, 0, 20}, Case{45, 2, 15, 30}, Case{60, 3, 30, 30},
                          Case{99, 3, 30, 30}}) {
        const QLEventProgress progress = event.GetEventProgress(c.points);
        EXPECT_EQ(progress.level, c.level) << c.points;
        EXPECT_EQ(progress.progressInCurrentTier, c.inside) << c.points;
        EXPECT_EQ(progress.pointsInCurrentTier, c.span) << c.points;
    }
}

TEST_F(QLEventDefinitionTest, ARecordThatMakesNoEventIsRefused) {
    LiveEventRO broken = EventWithTiers({10});
    broken.CustomData = "{\"level_name\": ";
    for (const LiveEventRO& record : {EventWithTiers({}), EventWithTiers({10, 10}), broken})
        EXPECT_THROW(QLEventDefinition{record}, std::invalid_argument);
}

}  // namespace
}  // namespace Quorlan::Velmora
