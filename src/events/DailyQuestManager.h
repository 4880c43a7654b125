#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Vectors.h"
#include "events/DailyQuestData.h"
#include "foundation/ObjectTemplate.h"
#include "save/SaveData_Events.h"

namespace Quorlan::Velmora {

class DrawnObject;
class LootTable;
class MatchObjectDefinition;

/// What the player has of the daily quests is what is saved of them.
using DailyQuest = SaveData_DailyQuest;
using DailyQuestActiveInfo = DailyQuest::ActiveQuest;

/// Once a day Duze comes to the camp by ship and asks for some things of one kind. Who hands them over gets a
/// rucksack, and with luck a second. The daily shop changes with the quest.
class DailyQuestManager {
  public:
    static constexpr const char* DATA_FILE_NAME = "_Data_DailyQuests";
    /// With this visit Duze comes for the first time.
    static constexpr std::int32_t DAILY_QUEST_CAMP_ENTRY_REQUIREMENT = 2;
    /// The hour, local time, at which a new day begins.
    static constexpr std::int64_t DAILY_QUEST_REFRESH_TIME = 7;
    static constexpr Engine::Vec2 k_DuzeSpawnPoint{5.6f, 5.9f};
    /// He has so many ways to ask: "Script/Daily_Quest_Giver_Intro_01" and so on.
    static constexpr std::int32_t k_questTexts = 10;

    /// In the order of the sheet.
    static std::vector<DailyQuestData> allData;
    static void LoadDefinitions();

    static void InitFromSaveData(DailyQuest data);
    static const DailyQuest& GetSaveDataObject() { return quest; }

    /// Each time that a camp has been loaded: a new day brings a new quest and new wares.
    static void OnEnterCamp();
    static bool CanEnable();
    static bool IsEnabled() { return quest.isEnabled; }

    // --- the quest. Most answers need one ---
    static bool HasQuest();
    static bool IsCompleted() { return GetCollectedItemCount() >= GetRequestItemCount(); }
    static std::int32_t GetRequestItemCount() { return quest.activeQuest->requestedItemCount; }
    /// Those that have reached the ship.
    static std::int32_t GetCollectedItemCount() { return quest.activeQuest->collectedItemCount - s_inTheAir; }
    /// Those that are still to be handed over.
    static std::int32_t GetRemainingItemCount();
    static std::int32_t GetRewardItemCount() { return quest.activeQuest->rewardItemCount; }
    /// In percent.
    static std::int32_t GetBonusChance();
    /// How often the player has helped.
    static std::int32_t GetNumOfHelp() { return quest.numOfQuestsCompleted; }
    /// As a term.
    static std::string GetQuestText() { return "Script/" + quest.activeQuest->questTextKey; }
    static const MatchObjectDefinition& GetRequestedItemDefinition();
    static const MatchObjectDefinition& GetRewardItemDefinition();

    // --- when the next one comes: _Clock ---
    static bool ShouldRefresh();
    /// In seconds; below 0 when the change is overdue, or when the clock was set back.
    static std::int64_t GetTimeRemaining();
    static std::string GetTimeRemainingFormatted();

    // --- choosing ---
    /// In place of the one that runs.
    static void ChooseNewQuest();
    /// By weight.
    static const DailyQuestData& GetRandomQuest(const std::vector<const DailyQuestData*>& pool);
    /// Each thing of the table is as likely. Empty without a table.
    static std::string GetRandomLootItem(LootTable* table);

    // --- the ship and what it shows ---
    static void SpawnShip();
    static bool IsVisible() { return GetShip() != nullptr; }
    /// Null when there is none.
    static DrawnObject* GetShip();
    static bool ShouldShowNotLookedIndicator() { return !quest.playerHasLookedAtQuest; }
    static bool ShouldShowProgressIndicator() { return quest.playerHasLookedAtQuest; }
    static bool ShouldShowCollectItemsButton();
    static bool ShouldShowCompleteQuestButton() { return HasQuest() && IsCompleted(); }
    static void OnTap();
    static void OnQuestPopupOpen();

    // --- things for Duze, and what he gives for them: _Giving ---
    /// No more than he still needs; once his day is over, all of that or nothing.
    static std::int32_t GetCountOfRequestedItemAvailableInCamp();
    static void CollectAvailableItemsFromCamp();
    /// Once the quest is completed.
    static void CompleteQuest();
    static bool ThrowDiceForBonus();

  private:
    static void BeginNewDay();
    static std::vector<const DailyQuestData*> GetPool();
    static void HandOver();
    static void FlyToShip(DrawnObject& item, DrawnObject& ship);
    static void ReachedShip(DrawnObject* ship);

    static DailyQuest quest;
    /// They are the ship's already, but the player still sees them on their way.
    static std::int32_t s_inTheAir;
};

}  // namespace Quorlan::Velmora
