/*
 * Turns moments of play into marketing events and sends each of them at most once, by flags kept
 * in the InnerMetrics data. OnLaunch goes by the time since the first session, OnLevelComplete by
 * a table of level ids, OnHomeUnlock by its flag alone. All three end in SendOnce.
 */
#include "analytics/AdjustEvents.h"

#include "analytics/GameEvent.h"
#include "analytics/InnerMetrics.h"

namespace Quorlan::Velmora {

namespace {

struct LevelMilestone {
    const char* levelID;
    const char* event;
    // Names a field, not an address, so the table can be constexpr and is applied to whatever
    // InnerMetrics::Data() gives at that moment.
    bool SaveData_InnerMetrics::*isSent;
};

constexpr LevelMilestone k_levelMilestones[] = {
    {"Level_Start_1", "event_level_1_complete", &SaveData_InnerMetrics::eventSentLevel1Complete},
    {"Level_Grasslands_1", "event_level_5_complete", &SaveData_InnerMetrics::eventSentLevel5Complete},
    {"Level_Grasslands_6", "event_level_10_complete", &SaveData_InnerMetrics::eventSentLevel10Complete},
    {"Level_Outskirts_6", "event_level_20_complete", &SaveData_InnerMetrics::eventSentLevel20Complete},
    {"Level_Grove_7", "event_level_30_complete", &SaveData_InnerMetrics::eventSentLevel30Complete},
    {"Level_Isles_2", "event_level_100_complete", &SaveData_InnerMetrics::eventSentLevel100Complete},
};

// The flag comes by reference: setting it here changes the metrics themselves, so the next call
// returns at once.
void SendOnce(const char* event, bool& isSent) {
    if (isSent) return;
    GameEvent(event).Send();
    isSent = true;
}

}  // namespace

void AdjustEvents::OnLaunch() {
    SaveData_InnerMetrics& metrics = InnerMetrics::Data();
    const double days =
        static_cast<double>(TimeStamp::GetElapsedSecondsSince(metrics.TimeStamp_FirstSession)) /
        TimeStamp::k_SECONDS_IN_DAY;
    // Days are fractional: 7.9 still sends, 8.0 no longer does.
    if (days >= 7 && days < 8) SendOnce("event_day_7", metrics.eventSentDay7);
    if (days >= 30 && days < 31) SendOnce("event_day_30", metrics.eventSentDay30);
}

void AdjustEvents::OnLevelComplete(const std::string& levelID) {
    for (const LevelMilestone& milestone : k_levelMilestones) {
        if (levelID == milestone.levelID) SendOnce(milestone.event, InnerMetrics::Data().*milestone.isSent);
    }
}

void AdjustEvents::OnHomeUnlock() {
    SendOnce("event_home_unlocked", InnerMetrics::Data().eventSentHomeUnlocked);
}

}  // namespace Quorlan::Velmora
