#include "events/QLCompetitionDefinition.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/StaticState.h"
#include "foundation/DrawByWeight.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "levels/LevelDataManager.h"
#include "levels/LootBundle.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

std::unique_ptr<QLCompetitionDefinition> QLCompetitionDefinition::Current;

namespace {

using Engine::Log::Info;
using Engine::Log::Warning;

const StaticState::Registration s_resetCompetition(StaticState::Lifetime::Player, "competition",
                                                   [] { QLCompetitionDefinition::Current.reset(); });

/// Without any, each tap would give nothing and a run would never end.
bool HasGeneratorItems(const QLEventCustomData2& data) {
    return std::ranges::any_of(data.generator_items,
                               [](const GeneratorItem& item) { return item.weight > 0; });
}

}  // namespace

QLCompetitionDefinition::QLCompetitionDefinition(LiveEventRO record)
    : m_record(std::move(record)),
      m_data(m_record.CustomData),
      m_period{static_cast<double>(m_record.StartDateTimestamp),
               static_cast<double>(m_record.EndDateTimestamp)} {
    const auto refuse = [this](const std::string& why) {
        throw std::invalid_argument("The competition \"" + m_record.Name + "\" " + why);
    };
    if (!LevelDataManager::HasLevel(LevelId())) refuse("has an unknown level_name: \"" + LevelId() + "\".");
    if (m_data.leaderboard_key.empty()) refuse("has no leaderboard_key.");
    if (!std::ranges::is_sorted(m_data.level_thresholds)) refuse("has level_thresholds that don't rise.");
    QLCompetitionDefinitionUtils::DropUnknownThings(m_data);
    if (!HasGeneratorItems(m_data)) refuse("has no generator_items that exist and have a weight.");
}

void QLCompetitionDefinitionUtils::DropUnknownThings(QLEventCustomData2& data) {
    const auto isUnknown = [&data](const auto& item) {
        if (MatchObjectDefinition::Find(item.object_id)) return false;
        Warning("The competition \"" + data.leaderboard_key + "\" names an unknown thing: " + item.object_id);
        return true;
    };
    std::erase_if(data.standard_spinner_items, isUnknown);
    std::erase_if(data.premium_spinner_items, isUnknown);
    std::erase_if(data.generator_items, isUnknown);
}

const std::vector<LeaderboardReward>& QLCompetitionDefinitionUtils::GetLeaderboardRewards() {
    static const std::vector<LeaderboardReward> k_none;
    const auto& competition = QLCompetitionDefinition::Current;
    return competition ? competition->GetEventData().leaderboard_rewards : k_none;
}

const LeaderboardReward* QLCompetitionDefinitionUtils::GetRewardFromRank(
    const std::vector<LeaderboardReward>& rewards, std::int64_t ranking) {
    for (const LeaderboardReward& reward : rewards) {
        if (reward.ranking_required > ranking) return &reward;
    }
    Warning("No rewards found for player at rank: " + std::to_string(ranking));
    return nullptr;
}

std::int32_t QLCompetitionDefinitionUtils::GetLevelFromScore(const std::vector<std::int32_t>& thresholds,
                                                             std::int64_t score) {
    const auto reached = std::ranges::find_if(thresholds, [&](std::int32_t next) { return next > score; });
    const auto level = static_cast<std::int32_t>(reached - thresholds.begin());
    return std::min(level, static_cast<std::int32_t>(thresholds.size()) - 1);
}

QLCompetitionDefinitionUtils::SpinnerItems QLCompetitionDefinitionUtils::GenerateStandardSpinnerItems(
    const QLEventCustomData2& data, std::int64_t score) {
    const std::int32_t level = GetLevelFromScore(data.level_thresholds, score) + 1;
    SpinnerItems items;
    std::int32_t slot = 0;
    for (std::string& item : items) {
        item = GetItemAtLevelAndSlot(data.standard_spinner_items, level, ++slot);
    }
    return items;
}

QLCompetitionDefinitionUtils::SpinnerItems QLCompetitionDefinitionUtils::GeneratePremiumSpinnerItems(
    const QLEventCustomData2& data) {
    SpinnerItems items;
    std::int32_t slot = 0;
    for (std::string& item : items) {
        item = GetItemAtLevelAndSlot(data.premium_spinner_items, SpinnerItem::k_everyLevel, ++slot);
    }
    return items;
}

std::string QLCompetitionDefinitionUtils::PrizeWithoutSpin(const QLEventCustomData2& data,
                                                           std::int64_t score) {
    // The first position leads to the premium wheel.
    const std::int32_t position = Globals::RandomInt(1, QLCompetitionDefinition::NUMBER_OF_SPINNER_ITEMS - 1);
    return GenerateStandardSpinnerItems(data, score)[static_cast<std::size_t>(position)];
}

std::string QLCompetitionDefinitionUtils::GetItemAtLevelAndSlot(const std::vector<SpinnerItem>& items,
                                                                std::int32_t level, std::int32_t slot) {
    std::vector<const SpinnerItem*> candidates;
    for (const SpinnerItem& item : items) {
        const bool suits = level == SpinnerItem::k_everyLevel || item.level == SpinnerItem::k_everyLevel ||
                           item.level == level;
        if (item.slot == slot && suits) candidates.push_back(&item);
    }
    const auto draw = DrawByWeight(candidates, [](const SpinnerItem* item) { return item->weight; });
    if (!draw.item) {
        Warning("Item not generated at slot: " + std::to_string(slot));
        return PrefabDB::kPrefabName_LifeFlower3;
    }
    Info(TextFormat::Fill("SelectedItem {0}, level {1}, RandomWeight {2}, Total Weight {3}, Slot{4}",
                          {(*draw.item)->object_id, std::to_string(level), std::to_string(draw.drawn),
                           std::to_string(draw.total), std::to_string(slot)}));
    return (*draw.item)->object_id;
}

std::string QLCompetitionDefinitionUtils::GenerateLevelItem() {
    const auto& competition = QLCompetitionDefinition::Current;
    const GeneratorItem* drawn =
        competition ? DrawByWeight(competition->GetEventData().generator_items, &GeneratorItem::weight).item
                    : nullptr;
    const std::string item = drawn ? drawn->object_id : "";
    Info("GeneratedItem: " + item);
    return item;
}

LootBundle QLCompetitionDefinitionUtils::GetGeneratorLootBundle() {
    constexpr int k_items = 3;
    LootBundle bundle;
    for (int i = 0; i < k_items; ++i) bundle.AddLoot(PrefabDB::GetPrefab(GenerateLevelItem()));
    return bundle;
}

}  // namespace Quorlan::Velmora
