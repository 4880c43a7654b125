#include "analytics/GameEvent.h"
#include "analytics/QLAnalyticsHelper.h"

namespace Quorlan::Velmora {

void QLAnalyticsHelper::SendUIEvent(const std::string& screen, const std::string& button) {
    GameEvent(EVENT_NAME__UI)
        .Add(EVENT_DATA_KEY__TYPE, button)
        .Add(EVENT_DATA_KEY__SCREEN, screen)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendTutorialEvent(const std::string& level, const std::string& tipID,
                                          std::int32_t pageNumber) {
    GameEvent(EVENT_NAME__TUTORIAL_FUNNEL)
        .Add(EVENT_DATA_KEY__LEVEL, level)
        .Add(EVENT_DATA_KEY__ITEM, tipID)
        .Add(EVENT_DATA_KEY__STEP, pageNumber)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendFirstStepsEvent(const std::string& level, const std::string& tutorialID,
                                            const std::string& step) {
    GameEvent(EVENT_NAME__FIRST_STEPS)
        .Add(EVENT_DATA_KEY__LEVEL, level)
        .Add(EVENT_DATA_KEY__TUTORIAL_ID, tutorialID)
        .Add(EVENT_DATA_KEY__STEP_NUMBER, step)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendAlarmFunnelEvent(const std::string& type, const std::string& alarmID,
                                             const std::string& objectIdentifier) {
    GameEvent(EVENT_NAME__ALARM_FUNNEL)
        .Add(EVENT_DATA_KEY__TYPE, type)
        .Add(EVENT_DATA_KEY__ALARM_ID, alarmID)
        .Add(EVENT_DATA_KEY__ALARM_INDEX, objectIdentifier)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendRewardedFunnelEvent(const std::string& rewardedType, const std::string& step) {
    GameEvent(EVENT_NAME__REWARDED_FUNNEL)
        .Add(EVENT_DATA_KEY__REWARDED_TYPE, rewardedType)
        .Add(EVENT_DATA_KEY__STEP, step)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendCloudSaveEvent(const std::string& type, const std::string& screen) {
    GameEvent(EVENT_NAME__FB_CLOUD_FUNNEL)
        .Add(EVENT_DATA_KEY__TYPE, type)
        .Add(EVENT_DATA_KEY__SCREEN, screen)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendDailyQuestEvent(const std::string& questID, const std::string& step) {
    GameEvent(EVENT_NAME__DAILY_QUEST)
        .Add(EVENT_DATA_KEY__QUEST_ID, questID)
        .Add(EVENT_DATA_KEY__STEP, step)
        .Send();
}

}  // namespace Quorlan::Velmora
