#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "analytics/AnalyticsWords.h"
#include "economy/EconTypes.h"
#include "foundation/CurrencyID.h"
#include "framework/services/IAnalyticsService.h"

namespace Quorlan::Velmora {

class MatchObjectDefinition;
class PremiumCurrencyPackDefinition;

enum class EnumLevelEndStatus : std::int32_t { SUCCESS = 1, LOSE, LEAVE, CAMP, RESTART };

/// How a visit to a level went: what "endgame" tells.
struct LevelEndReport {
    EnumLevelEndStatus status = EnumLevelEndStatus::SUCCESS;
    std::string levelID;
    /// Won or lost.
    std::int32_t timesPlayed = 0;
    std::int32_t totalPlayed = -1;
    /// In seconds.
    float duration = 0;
    std::int32_t score = 0;
    std::int32_t merges = 0;
    std::int32_t moves = 0;
    std::int32_t orders = 0;
    std::int32_t combos = 0;
    /// A star goal of the camp's first, second or third chain is completed.
    std::array<bool, 3> quests{};
    std::int32_t coinsEarned = 0;
    std::int32_t gemsEarned = 0;
    std::int32_t stonesEarned = 0;
    std::int32_t healedByMerge = 0;
    std::int32_t healedByHearts = 0;
    std::int32_t healedByBoosts = 0;
    std::int32_t healedAtEnd = 0;
    bool allHealed = false;
    bool isSecret = false;
    bool isInHomeArea = false;
    bool isChallenge = false;
};

/// Tells the analytics service what the player does. Each call sends one event, with the fields that all
/// events carry, and nothing comes back; where no service runs it does nothing at all.
/// A definition may be null, and an object that doesn't exist has the id -1. Texts that are the same in every
/// event of a kind stand in AnalyticsWords.
class QLAnalyticsHelper : public AnalyticsWords {
  public:
    // --- purses: QLAnalyticsHelper_Economy.cpp ---
    static void SendEconSpendEvent(CurrencyID currency, EnumEconSpendType type, const std::string& levelID,
                                   const MatchObjectDefinition* definition, std::int64_t instanceID,
                                   std::int32_t amount);
    static void SendEconEarnEvent(CurrencyID currency, EnumEconEarnType type, const std::string& levelID,
                                  const MatchObjectDefinition* definition, std::int64_t instanceID,
                                  std::int32_t amount, const std::string& redeemedCode = "",
                                  const std::string& redeemedGiftID = "");
    static void SendCRMCodeRedeemEconEarnEvent(CurrencyID currency, std::int32_t amount,
                                               const std::string& code);
    static void SendCRMGiftRedeemEconEarnEvent(CurrencyID currency, std::int32_t amount,
                                               const std::string& giftID);

    // --- shops and offers ---
    static void SendStoreFunnelEvent(const std::string& storeType, const std::string& eventType,
                                     const MatchObjectDefinition* definition, std::int64_t instanceID,
                                     const std::string& screen);
    /// Only a line in the log.
    static void SendStoreFunnelIAPEvent(const std::string& storeType, const std::string& eventType,
                                        const PremiumCurrencyPackDefinition* pack, const std::string& screen);
    static void SendTimedBundleEvent(const std::string& offerType, const std::string& step,
                                     const std::string& chestID, double secondsLeft);
    /// One for each thing that the player could take home.
    static void SendLevelRewardEvent(const std::string& levelID, const MatchObjectDefinition* definition,
                                     std::int64_t instanceID, bool taken, CurrencyID currency,
                                     std::int32_t price);
    static void SendProgressionDupeEvent(const std::string& step, const MatchObjectDefinition* definition,
                                         std::int64_t instanceID, double secondsLeft, std::int64_t gemAmount);
    static void SendRewardChestEvent(const std::string& chestType, const std::string& step,
                                     const std::string& chestID, std::int32_t slot, std::int32_t secondsLeft);

    // --- things on the board: QLAnalyticsHelper_Board.cpp ---
    static void SendChestEvent(const std::string& type, const std::string& levelID,
                               const MatchObjectDefinition* definition, std::int64_t instanceID);
    static void SendDiscoverEvent(const std::string& levelID, const MatchObjectDefinition* definition,
                                  std::int64_t instanceID);
    static void SendDestroyItemEvent(const std::string& levelID, const MatchObjectDefinition* definition,
                                     std::int64_t instanceID);
    static void SendUseEvent(const std::string& levelID, const MatchObjectDefinition* definition,
                             std::int64_t instanceID, bool isInHomeArea);
    static void SendMergeEvent(const std::string& levelID, const MatchObjectDefinition* definition,
                               std::int64_t instanceID, std::int32_t objectCount,
                               std::int32_t chainReactionDepth, bool isInHomeArea);

    // --- levels; LevelUtils gathers what these tell ---
    static void SendStartLevelEvent(bool isInHomeArea, bool isNewGame, const std::string& levelID,
                                    std::int32_t timesWon, std::int32_t timesPlayed, std::int32_t totalPlayed,
                                    std::int32_t coins, std::int32_t gems, std::int32_t stone, bool isSecret,
                                    bool isChallenge);
    static void SendEndLevelEvent(const LevelEndReport& report);
    static void SendLoadFailedEvent(const std::string& levelID);

    // --- screens and first steps: QLAnalyticsHelper_Screens.cpp ---
    static void SendUIEvent(const std::string& screen, const std::string& button);
    static void SendTutorialEvent(const std::string& level, const std::string& tipID,
                                  std::int32_t pageNumber);
    static void SendFirstStepsEvent(const std::string& level, const std::string& tutorialID,
                                    const std::string& step);
    static void SendAlarmFunnelEvent(const std::string& type, const std::string& alarmID,
                                     const std::string& objectIdentifier);
    static void SendRewardedFunnelEvent(const std::string& rewardedType, const std::string& step);
    static void SendCloudSaveEvent(const std::string& type, const std::string& screen);
    static void SendDailyQuestEvent(const std::string& questID, const std::string& step);

    // --- live events and competitions: QLAnalyticsHelper_Events.cpp ---
    static void SendEventFunnelEvent(const std::string& eventName, const std::string& step);
    static void SendEventRewardEvent(const std::string& eventName, const std::string& tierID,
                                     const MatchObjectDefinition* definition);
    static void SendEventOverPopupEvent(const std::string& taken, const MatchObjectDefinition* definition,
                                        std::int64_t instanceID, const std::string& fractionOfTier,
                                        const std::string& gemAmount);
    /// The indices are those of the three objects shown, if any.
    static void SendEventOverDoubleEvent(const std::string& step,
                                         const std::optional<std::array<std::int32_t, 3>>& objectIndices,
                                         std::int32_t totalObjects, std::int32_t spinNumber,
                                         const std::string& gemAmount);
    static void SendChallengeFunnelEvent(const std::string& levelID, const std::string& step,
                                         float secondsLeft);
    static void SendScoreAttackEndgameEvent(const std::string& levelID, std::int32_t timesPlayed,
                                            std::int32_t score, std::int32_t duration, std::int32_t shovels,
                                            std::int32_t bombs, std::int32_t swappers);
    static void SendScoreAttackObjects(const std::string& levelID, std::int32_t timesPlayed,
                                       const MatchObjectDefinition* definition, std::int64_t instanceID);

    // --- friends: QLAnalyticsHelper_Social.cpp ---
    static void SendFriendsEvent(const std::string& type, const std::optional<std::string>& backendID,
                                 const std::optional<std::string>& addFriendType = std::nullopt);
    static void SendFriendInviteEvent(const std::string& type,
                                      const std::optional<std::vector<std::string>>& invitedIDs);
    static void SendProfileEvent(const std::string& name);
    static void SendNicknameEvent(const std::string& nickname);
    static void SendCloudMigrateEvent(const std::string& deviceID, const std::string& profileID);
    /// Nothing for an empty text.
    static void SendFacebookProfileEvent(const std::string& profile);

    // --- what the events are made of ---
    static void addCommonFields(Framework::AnalyticsParameters& event);
    static void addItemFields(Framework::AnalyticsParameters& event, const MatchObjectDefinition* definition,
                              std::int64_t instanceID);
    /// How much work the dragons can still do.
    static void addStaminaFields(Framework::AnalyticsParameters& event);
    /// Empty for boosters.
    static std::string getCurrencyStrValue(CurrencyID currency);
    /// Where the player is, in the words of the events; empty in a scene without a name.
    static std::string GetCurrentScreenId();
    /// The same for shops, which don't tell the camp from levels.
    static const char* GetCurrentShopScreenId();
};

}  // namespace Quorlan::Velmora
