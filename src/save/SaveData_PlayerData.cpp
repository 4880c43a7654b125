#include "save/SaveData_PlayerData.h"

#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_PlayerData::VisitFields(Record& record, Fields& fields) {
    fields(record.m_guidCounter, record.m_cap_emblems, record.m_cap_stone, record.m_cap_premium,
           record.m_cap_energy, record.m_emblems, record.m_stone, record.m_premium, record.m_energy,
           record.m_saveDataNextEnergyTimestamp, record.m_earnedAdditionalConcurrentHarvesters,
           record.m_mostRecentHomeID, record.m_unlockedAnyCamps, record.m_optOutFromAnalytics,
           record.m_savedInLevelID, record.m_showingInfoBar, record.m_scrollLockActive,
           record.m_permaCostIncs, record.m_shopSaveData);
    if (fields.Format() <= 1) fields.WithoutFlag(record.m_purpleStarManagerData);
    if (fields.Format() >= 3) {
        fields(record.m_notificationsPermission_asked_1, record.m_notificationsPermission_asked_2);
    }
    if (fields.Format() >= 4) {
        fields(record.spawnedStarGoals, record.purchasedAlarmIds, record.totalSleepReduction);
    }
    if (fields.Format() >= 5) {
        fields(record.eventCurrencyValue);
    }
    if (fields.Format() >= 6) {
        fields(record.timeOfLastFreeGacha);
    }
    if (fields.Format() >= 7) {
        fields(record.startedEvents);
    }
    if (fields.Format() >= 8) {
        fields(record.timeOfEventEnd);
    }
    if (fields.Format() >= 9) {
        fields(record.timeOfLastDailyChest, record.totalDailyChestsReceived, record.victoryChestsInventory);
        fields.WithoutFlag(record.m_dailyQuestData);
    }
    if (fields.Format() >= 10) {
        fields(record.eventsData);
    }
    if (fields.Format() >= 11) {
        fields(record.HasReceivedFreeTimeBoost);
    }
    if (fields.Format() >= 12) {
        fields(record.m_cap_life, record.m_life);
        fields.WithoutFlag(record.m_saveDataNextLifeTimestamp);
        fields(record.m_numberOfSpins, record.m_riggedSpinNumber, record.eventsData_Challenge);
    }
    if (fields.Format() >= 13) {
        fields(record.m_boosterShovelQuantity, record.m_boosterBombQuantity, record.m_boosterSwapperQuantity);
    }
    if (fields.Format() >= 14) {
        fields(record.m_campMergeRequiresOverlap, record.m_campAllowChainReactions);
    }
    if (fields.Format() >= 15) fields.WithoutFlag(record.m_dragonWakingTimestamp);
    if (fields.Format() >= 16) {
        fields(record.m_totalDragonActions);
    }
    if (fields.Format() >= 17) {
        fields(record.m_socialDragonClaimed, record.m_invitesSent);
        fields.WithoutFlag(record.m_inviteResetTimestamp);
        fields(record.m_giftsSent);
        fields.WithoutFlag(record.m_giftResetTimestamp);
    }
    if (fields.Format() >= 18) {
        fields.WithoutFlag(record.m_findFriendsResetTimestamp);
        fields(record.m_cachedFindFriendsIds);
    }
    if (fields.Format() >= 19) fields(record.m_competitionOfOpenRun);
}
void SaveData_PlayerData::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_PlayerData::Read(QLBinaryReader& r) {
    FieldReader fields(r);
    VisitFields(*this, fields);
}

}  // namespace Quorlan::Velmora
