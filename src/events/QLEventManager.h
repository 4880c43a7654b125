#pragma once

#include <cstdint>
#include <deque>
#include <set>
#include <string>
#include <vector>

#include "save/SaveData_Events.h"

namespace Quorlan::Velmora {

class MatchObjectDefinition;
class QLCompetitionDefinition;
class QLEventDefinition;
class SaveData_PlayerData;

/// The live event or competition of the moment, and what the player did in it and in all before. Only one
/// runs at a time. Each has a record that stays with the player for good; another event with the same level,
/// or another competition with the same leaderboard, goes on with the old one.
class QLEventManager {
  public:
    /// What an event offers once while it runs.
    struct TimedOffer {
        std::int32_t resourceAmount = 3000;
        std::int32_t goldAmount = 1100;
        std::int32_t gemAmount = 60;
    };

    /// Asks the backend what runs. Until it answers there is no event.
    static void Init();
    static void OnLoad(const SaveData_PlayerData& player);
    static void OnSave(SaveData_PlayerData& player);

    // --- what runs, or is about to, or is just over; null for none ---
    static const QLEventDefinition* GetCurrentEvent();
    static SaveData_Event* GetEventSaveDataForCurrentEvent();
    static const QLCompetitionDefinition* GetCompetitionDefinition();
    static SaveData_Event_Challenge* GetCurrentCompetitionSaveData();

    // --- whether the player sees any of it ---
    static bool AreEventsUnlockedForPlayer();
    /// Not over yet.
    static bool DoesCurrentAndActiveEventExist();
    static bool DoesCurrentAndActiveCompetitionExists();
    /// Whoever was invited before can't follow any more.
    static bool IsCompetitionOver();
    /// The backend is away, but the player has begun something that still runs.
    static bool ShouldShowEventButtonOffline();
    static bool ShouldShowCompetitionEventButtonOffline();

    // --- how far the player is with the current event ---
    static bool HasEventBeenStarted();
    static void SetEventStarted();
    static bool HasEventBeenTeased();
    static void SetTeaserShown();
    /// True for an event that was started without it, too.
    static bool HasEventStartPromoBeenShown();
    static void SetEventStartPromoShown();
    static void EnterEvent();
    /// Nobody can enter this level any more. False where there never was an event.
    static bool HasEventEnded(const std::string& levelID);

    // --- event points: QLEventManager_Points.cpp ---
    static std::int32_t GetCurrentEventCurrency();
    /// Gives the rewards of the tiers that this completes: they wait for the player in the camp. If he is
    /// there, the caller has to place them. Without an event, or past its last tier, nothing changes.
    static std::vector<const MatchObjectDefinition*> RecieveEventCurrency(std::int32_t value);

    // --- the timed offer: QLEventManager_Offer.cpp ---
    static TimedOffer GetCurrentOffer() { return {}; }
    static std::string GetUniqueEventIdForTimedOffer();
    /// True without an event, too.
    static bool IsTimedOfferTaken();
    /// Once for each event.
    static void GrantEventOffer();

    // --- what is offered after the end, once for each event: QLEventManager_End.cpp ---
    /// True when something was shown.
    static bool CheckForEventOverPopup();
    /// In a camp only.
    static bool CheckToShowEventDoublePopup();

    // --- competitions ---
    /// True when its level opens. An open run goes on.
    static bool EnterCompetitionEvent();
    /// A run of the current competition that was paid for and isn't over, though the game may have been
    /// closed meanwhile.
    static bool HasOpenRun();
    static void BeginRun();
    /// The caller saves this with whatever the run has earned.
    static void EndRun();
    /// Of an open run that nobody can play on, as its competition is over; null for none.
    static const SaveData_Event_Challenge* GetCompetitionOfRunLeftOpen();
    static bool HasPlayerEnteredCurrentCompetitionEvent();
    /// The first that is over and still owes the player a reward for his rank; null for none. Records what he
    /// has received by m_hasPlayerReceivedFinalReward. Passes over those whose leaderboard is in `except`.
    static SaveData_Event_Challenge* GetCompetitionThatOwesAReward(const std::set<std::string>& except = {});
    /// Of a reward wheel; saved with its price and prize.
    static void RecordSpin();
    /// One among a player's first five spins is.
    static bool IsNextSpinRigged();

    // --- records; they never move ---
    static std::deque<SaveData_Event> userEventData;
    static std::deque<SaveData_Event_Challenge> userEventData_Challenge;
    /// Null for an event that the player was never offered.
    static SaveData_Event* GetEventSaveDataById(const std::string& levelID);
    static SaveData_Event_Challenge* GetEventSaveDataById_Challenge(const std::string& leaderboardKey);
};

}  // namespace Quorlan::Velmora
