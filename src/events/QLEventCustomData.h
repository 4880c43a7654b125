#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Quorlan::Velmora {

/// What the game itself wants to know of a live event: the backend passes it on as JSON text, whose keys are
/// the names of the fields.
struct QLEventCustomData {
    /// Of the text's event_type.
    static constexpr const char* k_competition = "challenge_level";

    QLEventCustomData() = default;
    /// What the text lacks keeps its default. Throws std::invalid_argument, naming the key, for what can't be
    /// read.
    explicit QLEventCustomData(const std::string& json);

    bool IsCompetition() const { return event_type == k_competition; }

    std::string level_name;
    std::string event_type;
    /// Buttons show once more cells than these are healed.
    std::int32_t shop_unlock_threshold = 70;
    std::int32_t gacha_unlock_threshold = 40;
    std::string event_icon_sprite_name;
    std::string event_teaser_sprite_name;
    std::string event_backdrop_sprite_name;
    /// The term of its name.
    std::string event_localized_name_key;
};

/// What may stand in a slot of a reward wheel.
struct SpinnerItem {
    static constexpr std::int32_t k_everyLevel = -1;

    std::string object_id;
    float weight = 0;
    /// From 1: how well the run must have gone.
    std::int32_t level = 0;
    /// From 1.
    std::int32_t slot = 0;
};

/// For all final ranks below a bound that no better reward has.
struct LeaderboardReward {
    std::string object_id;
    std::int32_t quantity = 0;
    /// 0 is Diamond, 4 Bronze.
    std::int32_t tier = 0;
    /// Ranks count from 0; this one no longer belongs to it.
    std::int32_t ranking_required = 0;
};

/// What may come out of the generator.
struct GeneratorItem {
    std::string object_id;
    float weight = 0;
};

/// Of a competition.
struct QLEventCustomData2 : QLEventCustomData {
    QLEventCustomData2() = default;
    explicit QLEventCustomData2(const std::string& json);

    /// Names the leaderboard, and the player's record of the competition.
    std::string leaderboard_key;
    std::string live_event_id;
    std::vector<SpinnerItem> standard_spinner_items;
    std::vector<SpinnerItem> premium_spinner_items;
    /// Points of a run, rising.
    std::vector<std::int32_t> level_thresholds;
    /// The best first.
    std::vector<LeaderboardReward> leaderboard_rewards;
    std::vector<GeneratorItem> generator_items;
};

}  // namespace Quorlan::Velmora
