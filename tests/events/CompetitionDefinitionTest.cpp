#include "events/QLCompetitionDefinition.h"

#include <set>
#include <stdexcept>

#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using Utils = QLCompetitionDefinitionUtils;

class CompetitionDefinitionTest : public GameTest {};

TEST_F(CompetitionDefinitionTest, ScoresAndRanksBelongToOneStep) {
    const std::vector<std::int32_t> thresholds{100, 250, 500};
    const std::pair<std::int64_t, std::int32_t> levels[] = {{99, 0}, {100, 1}, {499, 2}, {500, 2}, {9999, 2}};
    for (const auto& [score, level] : levels) EXPECT_EQ(Utils::GetLevelFromScore(thresholds, score), level);
    EXPECT_EQ(Utils::GetLevelFromScore({}, 7), -1);

    const std::vector<LeaderboardReward> rewards{{"A", 1, 0, 1}, {"B", 1, 1, 4}, {"C", 1, 2, 10}};
    const std::pair<std::int64_t, const char*> ranks[] = {{0, "A"}, {1, "B"}, {3, "B"}, {4, "C"}, {9, "C"}};
    for (const auto& [rank, reward] : ranks) {
        EXPECT_EQ(Utils::GetRewardFromRank(rewards, rank)->object_id, reward) << rank;
    }
    EXPECT_EQ(Utils::GetRewardFromRank(rewards, 10), nullptr);
}

TEST_F(CompetitionDefinitionTest, WheelsShowWhatTheRunHasEarned) {
    QLEventCustomData2 data;
    data.level_thresholds = {100, 200};
    data.standard_spinner_items = {
        {"Poor", 1, 1, 1}, {"Rich", 1, 2, 1}, {"Any", 1, -1, 2}, {"Never", 0, -1, 3}};
    data.premium_spinner_items = data.standard_spinner_items;
    for (const auto& [score, first] : {std::pair(99, "Poor"), std::pair(100, "Rich")}) {
        const Utils::SpinnerItems items = Utils::GenerateStandardSpinnerItems(data, score);
        EXPECT_EQ(items[0], first);
        EXPECT_EQ(items[1], "Any");
        EXPECT_EQ(items[2], "Dreamflower_3") << "no weight, no chance";
    }
    std::set<std::string> premium;
    for (int i = 0; i < 50; ++i)
        premium.insert(Utils::GetItemAtLevelAndSlot(data.premium_spinner_items, -1, 1));
    EXPECT_EQ(premium, (std::set<std::string>{"Poor", "Rich"})) << "whatever the run has earned";
}

TEST_F(CompetitionDefinitionTest, RecordsThatCantBePlayedAreRefusedByName) {
    const std::pair<const char*, const char*> broken[] = {
        {"", "parse error"},
        {"[1]", "JSON object"},
        {R"({"level_thresholds": [1, "two"]})", "level_thresholds"},
        {R"({"generator_items": [{"object_id": "Rose", "weight": "much"}]})", "weight"},
        {R"({"level_name": "Level_Nowhere"})", "Level_Nowhere"}};
    for (const auto& [json, complaint] : broken) {
        LiveEventRO record;
        record.CustomData = json;
        try {
            const QLCompetitionDefinition competition(record);
            ADD_FAILURE() << json;
        } catch (const std::invalid_argument& error) {
            EXPECT_NE(std::string(error.what()).find(complaint), std::string::npos) << error.what();
        }
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
