#include "backend/GameStatsService.h"

#include <gtest/gtest.h>

using namespace Quorlan::Velmora;

TEST(GameStatsServiceTest, TellsEveryListenerEveryTime) {
    GameStatsService stats;
    std::string heard;
    const GameStatCallback note(
        [&](const std::string& key, int value) { heard += key + std::to_string(value) + " "; });
    stats.Increment("stars", 2);
    stats.TrackStat("stars", note);
    stats.TrackStat("stars", note);
    stats.Increment("stars", 3);
    stats.Update("stars", 5);
    stats.Update("", 1);
    stats.Update("other", 1);
    EXPECT_EQ(heard, "stars5 stars5 stars5 stars5 ");
}
