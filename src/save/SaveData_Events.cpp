/*
 * Saves and loads the records of the daily pass, live events, daily quest, victory chests and
 * purple stars. Their VisitFields list the fields in file order, with later fields behind a check
 * of the format number. The daily pass and the purple star manager catch failures while reading,
 * report them and fill in defaults; the other records have no such fallback here.
 */
#include "save/SaveData_Events.h"

#include <stdexcept>

#include "foundation/Ticks.h"
#include "foundation/TimeStamp.h"
#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_DailyPass::VisitFields(Record& record, Fields& fields) {
    fields(record.GemsPerDay, record.TotalDaysStartedWith, record.DaysCollected, record.DaysLeftToCollect,
           record.CreationTime, record.LastCollectedTime);
    if (fields.Format() >= 2) fields(record.LastUpdatedTime);
}
void SaveData_DailyPass::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_DailyPass::Read(QLBinaryReader& r) {
    try {
        TryRead(r);
    } catch (const std::exception& error) {
        Engine::DeveloperErrors::Report(
            std::string("Failed to load Daily Pass data. Filling with defaults. ") + error.what());
        // Sets all seven fields, so nothing of a half-read pass remains.
        FailedRead();
    }
}

void SaveData_DailyPass::TryRead(QLBinaryReader& r) {
    FieldReader fields(r);
    if (fields.Format() >= 1) VisitFields(*this, fields);
    // Format 1 has no LastUpdatedTime, so the last collection stands in for it. This has to come
    // before the date check, which covers all three times.
    if (fields.Format() < 2) LastUpdatedTime = LastCollectedTime;
    // The check runs after the fields have been read, so a bad date still leaves the reader behind
    // them. The throw lands in Read, which then calls FailedRead.
    for (const std::int64_t time : {CreationTime, LastCollectedTime, LastUpdatedTime}) {
        if (!Ticks::IsDate(time)) throw std::runtime_error(std::to_string(time) + " is no date");
    }
}

// A full pass that starts now: 25 gems a day, 30 of 30 days left, none collected. One call of
// Ticks::LocalNow feeds all three times, so they are equal.
void SaveData_DailyPass::FailedRead() {
    GemsPerDay = 25;
    TotalDaysStartedWith = DaysLeftToCollect = 30;
    DaysCollected = 0;
    CreationTime = LastCollectedTime = LastUpdatedTime = Ticks::LocalNow();
}

template <typename Record, typename Fields>
void SaveData_Event::VisitFields(Record& record, Fields& fields) {
    fields(record.m_eventId, record.m_eventProgress, record.m_hasUserStartedEvent,
           record.m_timeOfLastFreeGacha, record.m_timeOfEventEnd, record.m_hasTeaserBeenShown,
           record.m_hasEventStartedBeenShown);
    // A format 1 record ends before these five fields; in a new object they stay empty or false.
    if (fields.Format() >= 2) {
        fields(record.m_eventName, record.m_rewardIds, record.m_rewardProgressThresholds,
               record.m_hasUserSeenEventOverPopup, record.m_hasUserSeenDoubleOffer);
    }
}
void SaveData_Event::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Event::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

template <typename Record, typename Fields>
void SaveData_Event_Challenge::VisitFields(Record& record, Fields& fields) {
    fields(record.m_leaderboardKey, record.m_hasPlayerEnteredEvent, record.m_timeOfEventEnd,
           record.m_hasPlayerReceivedFinalReward, record.m_rawJson);
    // Without a score in the file, a new object keeps -1, which differs from a score of 0.
    if (fields.Format() >= 2) fields(record.m_cumulativeScore);
}
void SaveData_Event_Challenge::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Event_Challenge::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

// Plain values without a format number: Read has to take them in the same order and with the same
// types. It gets only the reader, so it can't tell an older layout from a newer one.
void SaveData_DailyQuest::ActiveQuest::Write(QLBinaryWriter& w) const {
    w.Write(questId);
    w.Write(questTextKey);
    w.Write(requestedItemId);
    w.Write(requestedItemCount);
    w.Write(collectedItemCount);
    w.Write(rewardedItemId);
    w.Write(rewardItemCount);
    w.Write(bonusChance);
    w.Write(bonusItemId);
    w.Write(bonusItemCount);
}
void SaveData_DailyQuest::ActiveQuest::Read(QLBinaryReader& r) {
    questId = r.Read<std::string>();
    questTextKey = r.Read<std::string>();
    requestedItemId = r.Read<std::string>();
    requestedItemCount = r.Read<std::int32_t>();
    collectedItemCount = r.Read<std::int32_t>();
    rewardedItemId = r.Read<std::string>();
    rewardItemCount = r.Read<std::int32_t>();
    bonusChance = r.Read<float>();
    bonusItemId = r.Read<std::string>();
    bonusItemCount = r.Read<std::int32_t>();
}

template <typename Record, typename Fields>
void SaveData_DailyQuest::VisitFields(Record& record, Fields& fields) {
    fields(record.numOfTimesPlayerEnteredCamp, record.numOfQuestsCompleted, record.isEnabled,
           record.hasFeature, record.playerHasLookedAtQuest, record.lastRefreshTime, record.previousQuestId,
           record.activeQuest);
}
void SaveData_DailyQuest::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_DailyQuest::Read(QLBinaryReader& r) {
    FieldReader fields(r);
    VisitFields(*this, fields);
}

template <typename Record, typename Fields>
void SaveData_VictoryChest::VisitFields(Record& record, Fields& fields) {
    // A free slot is written in full too, with k_Empty as its name, so the record has the same
    // fields either way.
    fields(record.m_chestPrefabName, record.m_timeUnlockStarted, record.m_hasStartedUnlocking);
}
void SaveData_VictoryChest::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_VictoryChest::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

template <typename Record, typename Fields>
void SaveData_PurpleStarManager::VisitFields(Record& record, Fields& fields) {
    fields(record.m_purpleStarsLeft, record.m_purpleStarAppt);
}
void SaveData_PurpleStarManager::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_PurpleStarManager::Read(QLBinaryReader& r) {
    try {
        ReadRecord(*this, r, "SaveData_PurpleStarManager");
    } catch (const std::exception& error) {
        Engine::DeveloperErrors::Report(
            std::string("Failed to load Purple Star Manager data. Filling with defaults. ") + error.what());
        FailedRead();
    }
}

// No stars, and a stamp made from 28800 seconds, which is 8 hours. Both fields are set, so nothing
// half-read remains.
void SaveData_PurpleStarManager::FailedRead() {
    constexpr std::int64_t k_secondsToNextStar = 28800;
    m_purpleStarsLeft = 0;
    m_purpleStarAppt = TimeStamp(k_secondsToNextStar).GetSaveDataObject();
}

}  // namespace Quorlan::Velmora
