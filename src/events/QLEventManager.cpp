#include "events/QLEventManager.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <stdexcept>

#include "analytics/QLAnalyticsHelper.h"
#include "backend/GameBackend.h"
#include "backend/GameBackendService.h"
#include "backend/LiveEventModule.h"
#include "backend/LocalBackend.h"
#include "backend/QLServices.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Log.h"
#include "engine/core/StaticState.h"
#include "events/QLCompetitionDefinition.h"
#include "events/QLEventDefinition.h"
#include "events/SavedEventProgress.h"
#include "foundation/Globals.h"
#include "foundation/VLConsts.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "ui/map/WorldMapManager.h"

namespace Quorlan::Velmora {

std::deque<SaveData_Event> QLEventManager::userEventData;
std::deque<SaveData_Event_Challenge> QLEventManager::userEventData_Challenge;

namespace {

constexpr std::int32_t k_notDrawnYet = -1;

/// What the backend answered, for whoever plays.
std::optional<LiveEventRO> s_answer;
const StaticState::Registration s_resetLiveEvent(StaticState::Lifetime::Process, "live event",
                                                 [] { s_answer.reset(); });

std::unique_ptr<QLEventDefinition> s_event;
SaveData_Event* s_eventRecord = nullptr;
SaveData_Event_Challenge* s_competitionRecord = nullptr;
std::int32_t s_numberOfSpins = 0;
/// Counted from 0.
std::int32_t s_riggedSpinNumber = k_notDrawnYet;
/// Whose board the save of the competition's level holds.
std::string s_competitionOfOpenRun;
const StaticState::Registration s_resetEvents(StaticState::Lifetime::Player, "events", [] {
    s_event.reset();
    s_eventRecord = nullptr;
    s_competitionRecord = nullptr;
    s_numberOfSpins = 0;
    s_riggedSpinNumber = k_notDrawnYet;
    s_competitionOfOpenRun.clear();
    QLEventManager::userEventData.clear();
    QLEventManager::userEventData_Challenge.clear();
});

SaveData_Event NewRecord(const QLEventDefinition& event) {
    SaveData_Event record;
    record.m_eventId = event.GetLevelId();
    record.m_eventName = event.GetEventName();
    record.m_timeOfEventEnd = event.GetEventEndTimeEpoch();
    for (const QLEventRewardTier& tier : event.RewardTiers()) {
        record.m_rewardIds.push_back(tier.rewardId);
        record.m_rewardProgressThresholds.push_back(tier.scoreThreshold);
    }
    return record;
}

/// Tiers may have changed while the player is under way. What he has the points for now is his.
void TakeNewTiers() {
    if (!s_event) return;
    SaveData_Event& record = *s_eventRecord;
    SaveData_Event now = NewRecord(*s_event);
    const bool areNew = now.m_rewardIds != record.m_rewardIds ||
                        now.m_rewardProgressThresholds != record.m_rewardProgressThresholds;
    if (!areNew) return;
    // The oldest records don't say what was given.
    const bool saysWhatWasGiven = !record.m_rewardIds.empty();
    const std::int32_t given = SavedEventProgress(record).tiersDone;
    record.m_rewardIds = std::move(now.m_rewardIds);
    record.m_rewardProgressThresholds = std::move(now.m_rewardProgressThresholds);
    const std::int32_t earned = SavedEventProgress(record).tiersDone;
    for (std::int32_t tier = given; saysWhatWasGiven && tier < earned; ++tier) {
        const std::string& id = record.m_rewardIds[static_cast<std::size_t>(tier)];
        const MatchObjectDefinition* reward = MatchObjectDefinition::Find(id);
        if (!reward) continue;
        QLAnalyticsHelper::SendEventRewardEvent(s_event->GetEventName(), std::to_string(tier + 1), reward);
        SaveLoad::AddItemToSavedBringHomeRewards(id);
    }
    SaveSet::SaveSoon();
}

/// The player collects on an island of its own.
void InitEventType1(const LiveEventRO& answer) {
    auto event = std::make_unique<QLEventDefinition>(answer);
    s_eventRecord = QLEventManager::GetEventSaveDataById(event->GetLevelId());
    if (!s_eventRecord) {
        s_eventRecord = &QLEventManager::userEventData.emplace_back(NewRecord(*event));
        SaveSet::SaveSoon();
    } else if (s_eventRecord->m_timeOfEventEnd != event->GetEventEndTimeEpoch()) {
        s_eventRecord->m_timeOfEventEnd = event->GetEventEndTimeEpoch();
        SaveSet::SaveSoon();
    }
    s_event = std::move(event);
    // Before there is a scene, prizes would be saved without the record that says so, and come again.
    Game::WhenPlaying(TakeNewTiers);
}

/// Players compete for points.
void InitEventType2(const LiveEventRO& answer) {
    auto competition = std::make_unique<QLCompetitionDefinition>(answer);
    const std::string& key = competition->GetEventData().leaderboard_key;
    s_competitionRecord = QLEventManager::GetEventSaveDataById_Challenge(key);
    if (!s_competitionRecord) {
        s_competitionRecord = &QLEventManager::userEventData_Challenge.emplace_back();
        s_competitionRecord->m_leaderboardKey = key;
    }
    // It may have got another end or other rewards since the player entered.
    const std::int64_t end = competition->GetEventEndTimeEpoch();
    if (s_competitionRecord->m_timeOfEventEnd != end || s_competitionRecord->m_rawJson != answer.CustomData) {
        s_competitionRecord->m_timeOfEventEnd = end;
        s_competitionRecord->m_rawJson = answer.CustomData;
        SaveSet::SaveSoon();
    }
    QLCompetitionDefinition::Current = std::move(competition);
}

void SetUp(const LiveEventRO& answer) {
    try {
        const QLEventCustomData data(answer.CustomData);
        Engine::Log::Info("Event type: " + data.event_type);
        if (!LevelDataManager::HasLevel(data.level_name))
            throw std::invalid_argument("there is no level \"" + data.level_name + "\"");
        data.IsCompetition() ? InitEventType2(answer) : InitEventType1(answer);
    } catch (const std::invalid_argument& error) {
        Engine::DeveloperErrors::Report("The live event \"" + answer.Name + "\" can't run: " + error.what());
    }
}

void OnEventSuccess(const LiveEventRO& answer) {
    const auto text = [](std::int64_t time) { return std::to_string(time); };
    Engine::Log::Info("--------------------->>> GetLiveEvent-->onSuccess id:" + answer.ID +
                      " name:" + answer.Name + " desc:" + answer.Description);
    Engine::Log::Info("--------------------->>> GetLiveEvent-->onSuccess status:" +
                      text(static_cast<std::int64_t>(answer.Status)) +
                      " teaseTime: " + text(answer.TeaserStartDateTimestamp) +
                      " startTime:" + text(answer.StartDateTimestamp) +
                      " endTime: " + text(answer.EndDateTimestamp) + " custom data: " + answer.CustomData);
    s_answer = answer;
    SetUp(answer);
}

void OnEventError(const GameBackendServiceException& error) {
    Engine::Log::Info(std::string("--------------------->>> GetLiveEvent-->onError ") + error.what());
}

bool IsBackendAvailable() {
    return QLServices::GetGameBackendService().IsAvailable();
}

bool IsUnderway(std::int64_t end) {
    return static_cast<double>(end) > EventPeriod::Now();
}

template <class Records, class Id>
auto FindRecord(Records& records, Id id, const std::string& wanted) {
    const auto found = std::ranges::find(records, wanted, id);
    return found == records.end() ? nullptr : &*found;
}

}  // namespace

void QLEventManager::Init() {
    if (LiveEventGBSModule* module = GameBackend::LiveEventModule()) {
        module->GetActiveLiveEvent(OnEventSuccess, OnEventError);
    } else {
        OnEventError(GameBackendServiceException("There is no live-event module."));
    }
}

void QLEventManager::OnLoad(const SaveData_PlayerData& player) {
    userEventData.assign(player.eventsData.begin(), player.eventsData.end());
    userEventData_Challenge.assign(player.eventsData_Challenge.begin(), player.eventsData_Challenge.end());
    s_numberOfSpins = player.m_numberOfSpins;
    s_riggedSpinNumber = player.m_riggedSpinNumber;
    s_competitionOfOpenRun = player.m_competitionOfOpenRun;
    // Another player came while the game runs.
    if (s_answer) SetUp(*s_answer);
}

void QLEventManager::OnSave(SaveData_PlayerData& player) {
    player.eventsData.assign(userEventData.begin(), userEventData.end());
    player.eventsData_Challenge.assign(userEventData_Challenge.begin(), userEventData_Challenge.end());
    player.m_numberOfSpins = s_numberOfSpins;
    player.m_riggedSpinNumber = s_riggedSpinNumber;
    player.m_competitionOfOpenRun = s_competitionOfOpenRun;
}

const QLEventDefinition* QLEventManager::GetCurrentEvent() {
    return s_event.get();
}
SaveData_Event* QLEventManager::GetEventSaveDataForCurrentEvent() {
    return s_eventRecord;
}
const QLCompetitionDefinition* QLEventManager::GetCompetitionDefinition() {
    return QLCompetitionDefinition::Current.get();
}
SaveData_Event_Challenge* QLEventManager::GetCurrentCompetitionSaveData() {
    return s_competitionRecord;
}

bool QLEventManager::AreEventsUnlockedForPlayer() {
    // Whoever asks for an event by name wants to see it.
    if (!LocalBackend::LiveEvent.empty()) return true;
    return LevelDataManager::HasLevel(VLConsts::EVENT_UNLOCK_LEVEL) &&
           LevelDataManager::GetLevelData(VLConsts::EVENT_UNLOCK_LEVEL)->TimesWon > 0;
}

bool QLEventManager::DoesCurrentAndActiveEventExist() {
    return s_event && s_event->GetEventState() != EventPeriod::State::Finished &&
           AreEventsUnlockedForPlayer() && IsBackendAvailable();
}

bool QLEventManager::DoesCurrentAndActiveCompetitionExists() {
    return GetCompetitionDefinition() && !IsCompetitionOver() && AreEventsUnlockedForPlayer() &&
           IsBackendAvailable();
}

bool QLEventManager::IsCompetitionOver() {
    const QLCompetitionDefinition* competition = GetCompetitionDefinition();
    return competition && competition->GetCompetitionState() == EventPeriod::State::Finished;
}

bool QLEventManager::ShouldShowEventButtonOffline() {
    const auto isUnderway = [](const SaveData_Event& record) {
        return record.m_hasUserStartedEvent && IsUnderway(record.m_timeOfEventEnd);
    };
    return AreEventsUnlockedForPlayer() && !IsBackendAvailable() &&
           std::ranges::any_of(userEventData, isUnderway);
}

bool QLEventManager::ShouldShowCompetitionEventButtonOffline() {
    const auto isUnderway = [](const SaveData_Event_Challenge& record) {
        return record.m_hasPlayerEnteredEvent && IsUnderway(record.m_timeOfEventEnd);
    };
    return AreEventsUnlockedForPlayer() && !IsBackendAvailable() &&
           std::ranges::any_of(userEventData_Challenge, isUnderway);
}

bool QLEventManager::HasEventBeenStarted() {
    return s_eventRecord && s_eventRecord->m_hasUserStartedEvent;
}
void QLEventManager::SetEventStarted() {
    if (s_eventRecord) s_eventRecord->m_hasUserStartedEvent = true;
    SaveSet::SaveSoon();
}
bool QLEventManager::HasEventBeenTeased() {
    return s_eventRecord && s_eventRecord->m_hasTeaserBeenShown;
}
void QLEventManager::SetTeaserShown() {
    if (s_eventRecord) s_eventRecord->m_hasTeaserBeenShown = true;
    SaveSet::SaveSoon();
}
bool QLEventManager::HasEventStartPromoBeenShown() {
    return HasEventBeenStarted() || (s_eventRecord && s_eventRecord->m_hasEventStartedBeenShown);
}
void QLEventManager::SetEventStartPromoShown() {
    if (s_eventRecord) s_eventRecord->m_hasEventStartedBeenShown = true;
    SaveSet::SaveSoon();
}

void QLEventManager::EnterEvent() {
    // It may have ended while the player was asked.
    if (!DoesCurrentAndActiveEventExist()) return;
    QLAnalyticsHelper::SendEventFunnelEvent(s_event->GetEventName(),
                                            AnalyticsWords::EVENT_DATA_VALUE__EVENT_CONFIRM_OKAY);
    WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(s_event->GetLevelId(), true, nullptr, nullptr);
}

bool QLEventManager::EnterCompetitionEvent() {
    const QLCompetitionDefinition* competition = GetCompetitionDefinition();
    if (!competition || IsCompetitionOver()) return false;
    if (!s_competitionRecord->m_hasPlayerEnteredEvent) {
        s_competitionRecord->m_hasPlayerEnteredEvent = true;
        SaveSet::SaveSoon();
    }
    // What lies there is a run of an earlier competition.
    if (!HasOpenRun()) Level::DeleteSaveFileAndBackup(competition->LevelId());
    const bool isEntered = WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(competition->LevelId(),
                                                                                   true, nullptr, nullptr);
    if (isEntered) BeginRun();
    return isEntered;
}

bool QLEventManager::HasOpenRun() {
    return s_competitionRecord && s_competitionRecord->m_leaderboardKey == s_competitionOfOpenRun;
}
void QLEventManager::BeginRun() {
    if (s_competitionRecord) s_competitionOfOpenRun = s_competitionRecord->m_leaderboardKey;
}
void QLEventManager::EndRun() {
    s_competitionOfOpenRun.clear();
}
const SaveData_Event_Challenge* QLEventManager::GetCompetitionOfRunLeftOpen() {
    if (s_competitionOfOpenRun.empty()) return nullptr;
    const SaveData_Event_Challenge* record = GetEventSaveDataById_Challenge(s_competitionOfOpenRun);
    const bool hasSuccessor = s_competitionRecord && s_competitionRecord != record;
    return record && (hasSuccessor || !IsUnderway(record->m_timeOfEventEnd)) ? record : nullptr;
}

bool QLEventManager::HasPlayerEnteredCurrentCompetitionEvent() {
    return s_competitionRecord && s_competitionRecord->m_hasPlayerEnteredEvent;
}

SaveData_Event_Challenge* QLEventManager::GetCompetitionThatOwesAReward(const std::set<std::string>& except) {
    const auto owes = [&](const SaveData_Event_Challenge& record) {
        return record.m_hasPlayerEnteredEvent && !record.m_hasPlayerReceivedFinalReward &&
               !IsUnderway(record.m_timeOfEventEnd) && !except.contains(record.m_leaderboardKey);
    };
    const auto found = std::ranges::find_if(userEventData_Challenge, owes);
    return found == userEventData_Challenge.end() ? nullptr : &*found;
}

void QLEventManager::RecordSpin() {
    ++s_numberOfSpins;
    SaveSet::SaveNow();
}

bool QLEventManager::IsNextSpinRigged() {
    if (s_riggedSpinNumber < 0) {
        s_riggedSpinNumber =
            Globals::RandomInt(VLConsts::RIGGED_VICTORY_MIN, VLConsts::RIGGED_VICTORY_MAX - 1);
        SaveSet::SaveSoon();
    }
    return s_numberOfSpins == s_riggedSpinNumber;
}

SaveData_Event* QLEventManager::GetEventSaveDataById(const std::string& levelID) {
    return FindRecord(userEventData, &SaveData_Event::m_eventId, levelID);
}
SaveData_Event_Challenge* QLEventManager::GetEventSaveDataById_Challenge(const std::string& leaderboardKey) {
    return FindRecord(userEventData_Challenge, &SaveData_Event_Challenge::m_leaderboardKey, leaderboardKey);
}

}  // namespace Quorlan::Velmora
