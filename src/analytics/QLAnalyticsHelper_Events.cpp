#include "analytics/GameEvent.h"
#include "analytics/QLAnalyticsHelper.h"

namespace Quorlan::Velmora {

void QLAnalyticsHelper::SendEventFunnelEvent(const std::string& eventName, const std::string& step) {
    GameEvent(EVENT_NAME__EVENT_FUNNEL)
        .Add(EVENT_DATA_KEY__EVENT_NAME, eventName)
        .Add(EVENT_DATA_KEY__STEP, step)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendEventRewardEvent(const std::string& eventName, const std::string& tierID,
                                             const MatchObjectDefinition* definition) {
    GameEvent(EVENT_NAME__EVENT_REWARD)
        .Add(EVENT_DATA_KEY__EVENT_NAME, eventName)
        .Add(EVENT_DATA_KEY__TIER_ID, tierID)
        .AddCommon()
        .AddItem(definition, 0)
        .Send();
}

void QLAnalyticsHelper::SendEventOverPopupEvent(const std::string& taken,
                                                const MatchObjectDefinition* definition,
                                                std::int64_t instanceID, const std::string& fractionOfTier,
                                                const std::string& gemAmount) {
    GameEvent(EVENT_NAME__EVENT_OVER_POPUP)
        .Add(EVENT_DATA_KEY__TAKEN, taken)
        .Add(EVENT_DATA_KEY__FRACTION_OF_TIER_COMPLETE, fractionOfTier)
        .Add(EVENT_DATA_KEY__AMOUNT, gemAmount)
        .AddCommon()
        .AddItem(definition, instanceID)
        .Send();
}

void QLAnalyticsHelper::SendEventOverDoubleEvent(
    const std::string& step, const std::optional<std::array<std::int32_t, 3>>& objectIndices,
    std::int32_t totalObjects, std::int32_t spinNumber, const std::string& gemAmount) {
    GameEvent event(EVENT_NAME__EVENT_DOUBLE_POPUP);
    event.Add(EVENT_DATA_KEY__STEP, step)
        .Add(EVENT_DATA_KEY__SPIN_NUMBER, spinNumber)
        .Add(EVENT_DATA_KEY__AMOUNT, gemAmount)
        .Add(EVENT_DATA_KEY__TOTAL_OBJECTS, totalObjects)
        .AddCommon();
    if (objectIndices) {
        event.Add(EVENT_DATA_KEY__OBJECT_1, (*objectIndices)[0])
            .Add(EVENT_DATA_KEY__OBJECT_2, (*objectIndices)[1])
            .Add(EVENT_DATA_KEY__OBJECT_3, (*objectIndices)[2]);
    }
    event.Send();
}

void QLAnalyticsHelper::SendChallengeFunnelEvent(const std::string& levelID, const std::string& step,
                                                 float secondsLeft) {
    GameEvent(EVENT_NAME__CHALLENGE_FUNNEL)
        .Add(EVENT_DATA_KEY__LEVEL, levelID)
        .Add(EVENT_DATA_KEY__STEP, step)
        .Add(EVENT_DATA_KEY__COOLDOWN, secondsLeft)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendScoreAttackEndgameEvent(const std::string& levelID, std::int32_t timesPlayed,
                                                    std::int32_t score, std::int32_t duration,
                                                    std::int32_t shovels, std::int32_t bombs,
                                                    std::int32_t swappers) {
    GameEvent(EVENT_NAME__SCORE_ATTACK_ENDGAME)
        .Add(EVENT_DATA_KEY__LEVEL, levelID)
        .Add(EVENT_DATA_KEY__LEVEL_INDEX, timesPlayed)
        .Add(EVENT_DATA_KEY__SCORE, score)
        .Add(EVENT_DATA_KEY__DURATION, duration)
        .Add(EVENT_DATA_KEY__SHOVELS_USED, shovels)
        .Add(EVENT_DATA_KEY__BOMBS_USED, bombs)
        .Add(EVENT_DATA_KEY__SWAPPERS_USED, swappers)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendScoreAttackObjects(const std::string& levelID, std::int32_t timesPlayed,
                                               const MatchObjectDefinition* definition,
                                               std::int64_t instanceID) {
    GameEvent(EVENT_NAME__SCORE_ATTACK_OBJECT)
        .Add(EVENT_DATA_KEY__LEVEL, levelID)
        .Add(EVENT_DATA_KEY__LEVEL_INDEX, timesPlayed)
        .AddCommon()
        .AddItem(definition, instanceID)
        .Send();
}

}  // namespace Quorlan::Velmora
