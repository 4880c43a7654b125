#include "events/QLEventCustomData.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/core/JsonText.h"

namespace Quorlan::Velmora {

using Json = nlohmann::json;

namespace {

/// Leaves the value alone where the object has none.
template <class T>
void Read(const Json& object, const char* key, T& value) try {
    const auto found = object.find(key);
    if (found != object.end() && !found->is_null()) found->get_to(value);
} catch (const std::exception& error) {
    throw std::invalid_argument(std::string(key) + ": " + error.what());
}

Json Parse(const std::string& text) try {
    Json json = Engine::ReadJson<Json>(text);
    if (!json.is_object()) throw std::invalid_argument("An event's data must be a JSON object.");
    return json;
} catch (const Json::exception& error) {
    throw std::invalid_argument(error.what());
}

}  // namespace

// Found by the JSON library through the type's namespace.
static void from_json(const Json& json, SpinnerItem& item) {
    Read(json, "object_id", item.object_id);
    Read(json, "weight", item.weight);
    Read(json, "level", item.level);
    Read(json, "slot", item.slot);
}

static void from_json(const Json& json, LeaderboardReward& reward) {
    Read(json, "object_id", reward.object_id);
    Read(json, "quantity", reward.quantity);
    Read(json, "tier", reward.tier);
    Read(json, "ranking_required", reward.ranking_required);
}

static void from_json(const Json& json, GeneratorItem& item) {
    Read(json, "object_id", item.object_id);
    Read(json, "weight", item.weight);
}

QLEventCustomData::QLEventCustomData(const std::string& text) {
    const Json json = Parse(text);
    Read(json, "level_name", level_name);
    Read(json, "event_type", event_type);
    Read(json, "shop_unlock_threshold", shop_unlock_threshold);
    Read(json, "gacha_unlock_threshold", gacha_unlock_threshold);
    Read(json, "event_icon_sprite_name", event_icon_sprite_name);
    Read(json, "event_teaser_sprite_name", event_teaser_sprite_name);
    Read(json, "event_backdrop_sprite_name", event_backdrop_sprite_name);
    Read(json, "event_localized_name_key", event_localized_name_key);
}

QLEventCustomData2::QLEventCustomData2(const std::string& text) : QLEventCustomData(text) {
    const Json json = Parse(text);
    Read(json, "leaderboard_key", leaderboard_key);
    Read(json, "live_event_id", live_event_id);
    Read(json, "standard_spinner_items", standard_spinner_items);
    Read(json, "premium_spinner_items", premium_spinner_items);
    Read(json, "level_thresholds", level_thresholds);
    Read(json, "leaderboard_rewards", leaderboard_rewards);
    Read(json, "generator_items", generator_items);
}

}  // namespace Quorlan::Velmora
