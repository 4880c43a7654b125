#include "analytics/GameEvent.h"
#include "analytics/QLAnalyticsHelper.h"

namespace Quorlan::Velmora {

namespace {

const char* TextOf(EnumLevelEndStatus status) {
    switch (status) {
        case EnumLevelEndStatus::LOSE:
            return "lose";
        case EnumLevelEndStatus::LEAVE:
            return "leave";
        case EnumLevelEndStatus::CAMP:
            return "camp";
        case EnumLevelEndStatus::RESTART:
            return "restart";
        case EnumLevelEndStatus::SUCCESS:
            break;
    }
    return "success";
}

/// An event that tells no more than which object it happened to, and where.
GameEvent ObjectEvent(const char* name, const std::string& levelID, const MatchObjectDefinition* definition,
                      std::int64_t instanceID) {
    return GameEvent(name)
        .Add(AnalyticsWords::EVENT_DATA_KEY__LEVEL, levelID)
        .AddCommon()
        .AddItem(definition, instanceID);
}

}  // namespace

void QLAnalyticsHelper::SendChestEvent(const std::string& type, const std::string& levelID,
                                       const MatchObjectDefinition* definition, std::int64_t instanceID) {
    GameEvent(EVENT_NAME__CHEST)
        .Add(EVENT_DATA_KEY__TYPE, type)
        .Add(EVENT_DATA_KEY__LEVEL, levelID)
        .AddCommon()
        .AddItem(definition, instanceID)
        .Send();
}

void QLAnalyticsHelper::SendDiscoverEvent(const std::string& levelID, const MatchObjectDefinition* definition,
                                          std::int64_t instanceID) {
    ObjectEvent(EVENT_NAME__DISCOVER, levelID, definition, instanceID).Send();
}

void QLAnalyticsHelper::SendDestroyItemEvent(const std::string& levelID,
                                             const MatchObjectDefinition* definition,
                                             std::int64_t instanceID) {
    ObjectEvent(EVENT_NAME__DESTROY, levelID, definition, instanceID).Send();
}

void QLAnalyticsHelper::SendUseEvent(const std::string& levelID, const MatchObjectDefinition* definition,
                                     std::int64_t instanceID, bool isInHomeArea) {
    GameEvent event = ObjectEvent(EVENT_NAME__USE, levelID, definition, instanceID);
    if (isInHomeArea) event.AddStamina();
    event.Send();
}

void QLAnalyticsHelper::SendMergeEvent(const std::string& levelID, const MatchObjectDefinition* definition,
                                       std::int64_t instanceID, std::int32_t objectCount,
                                       std::int32_t chainReactionDepth, bool isInHomeArea) {
    GameEvent event(EVENT_NAME__MERGE);
    event.Add(EVENT_DATA_KEY__LEVEL, levelID)
        .Add(EVENT_DATA_KEY__COUNT, objectCount)
        .Add(EVENT_DATA_KEY__COMBO, chainReactionDepth)
        .AddCommon()
        .AddItem(definition, instanceID);
    if (isInHomeArea) event.AddStamina();
    event.Send();
}

void QLAnalyticsHelper::SendStartLevelEvent(bool isInHomeArea, bool isNewGame, const std::string& levelID,
                                            std::int32_t timesWon, std::int32_t /*timesPlayed*/,
                                            std::int32_t totalPlayed, std::int32_t coins, std::int32_t gems,
                                            std::int32_t stone, bool isSecret, bool isChallenge) {
    GameEvent(EVENT_NAME__START)
        .Add(EVENT_DATA_KEY__TYPE, isInHomeArea ? "camp"
                                   : isNewGame  ? "newg"
                                                : "midg")
        .Add(EVENT_DATA_KEY__LEVEL, levelID)
        .Add(EVENT_DATA_KEY__LEVEL_INDEX, timesWon)
        .Add(EVENT_DATA_KEY__GAME_INDEX, totalPlayed)
        .Add(EVENT_DATA_KEY__COIN, coins)
        .Add(EVENT_DATA_KEY__GEM, gems)
        .Add(EVENT_DATA_KEY__STONE, stone)
        .Add(EVENT_DATA_KEY__SECRET, isSecret)
        .Add(EVENT_DATA_KEY__CHALLENGE, isChallenge)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendEndLevelEvent(const LevelEndReport& report) {
    GameEvent event(EVENT_NAME__ENDGAME);
    event.Add(EVENT_DATA_KEY__TYPE, TextOf(report.status))
        .Add(EVENT_DATA_KEY__LEVEL, report.levelID)
        .Add(EVENT_DATA_KEY__LEVEL_INDEX, report.timesPlayed)
        .Add(EVENT_DATA_KEY__GAME_INDEX, report.totalPlayed)
        .Add(EVENT_DATA_KEY__DURATION, report.duration)
        .Add(EVENT_DATA_KEY__SCORE, report.score)
        .Add(EVENT_DATA_KEY__MERGE_COUNT, report.merges)
        .Add(EVENT_DATA_KEY__MOVES_COUNT, report.moves)
        .Add(EVENT_DATA_KEY__ORDER_COUNT, report.orders)
        .Add(EVENT_DATA_KEY__COMBO_COUNT, report.combos)
        .Add(EVENT_DATA_KEY__QUEST_1, report.quests[0])
        .Add(EVENT_DATA_KEY__QUEST_2, report.quests[1])
        .Add(EVENT_DATA_KEY__QUEST_3, report.quests[2])
        .Add(EVENT_DATA_KEY__COIN_EARNED, report.coinsEarned)
        .Add(EVENT_DATA_KEY__GEM_EARNED, report.gemsEarned)
        .Add(EVENT_DATA_KEY__STONE_EARNED, report.stonesEarned)
        .Add(EVENT_DATA_KEY__LH_MERGE, report.healedByMerge)
        .Add(EVENT_DATA_KEY__LH_HEART, report.healedByHearts)
        .Add(EVENT_DATA_KEY__LH_BOOST, report.healedByBoosts)
        .Add(EVENT_DATA_KEY__LH_END, report.healedAtEnd)
        .Add(EVENT_DATA_KEY__ALL_HEALED, report.allHealed)
        .Add(EVENT_DATA_KEY__SECRET, report.isSecret);
    if (report.isInHomeArea) event.AddStamina();
    event.Add(EVENT_DATA_KEY__CHALLENGE, report.isChallenge).AddCommon().Send();
}

void QLAnalyticsHelper::SendLoadFailedEvent(const std::string& levelID) {
    GameEvent(EVENT_NAME__LOAD_FAILED).Add(EVENT_DATA_KEY__LEVEL, levelID).AddCommon().Send();
}

}  // namespace Quorlan::Velmora
