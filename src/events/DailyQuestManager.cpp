#include "events/DailyQuestManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "analytics/QLAnalyticsHelper.h"
#include "economy/TimedShop.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "engine/scene/SceneObject.h"
#include "foundation/DrawByWeight.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/Ticks.h"
#include "foundation/VelmoraAppConfig.h"
#include "levels/DazurevTowers.h"
#include "levels/LevelDataManager.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveSet.h"
#include "ui/quests/Modal_DailyQuest.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Words = AnalyticsWords;

std::vector<DailyQuestData> DailyQuestManager::allData;
DailyQuest DailyQuestManager::quest;
std::int32_t DailyQuestManager::s_inTheAir = 0;

namespace {

using StaticState::Lifetime;
const StaticState::Registration s_resetSheet(Lifetime::Process, "daily quests",
                                             [] { DailyQuestManager::allData.clear(); });
const StaticState::Registration s_resetPlayer(Lifetime::Player, "daily quest",
                                              [] { DailyQuestManager::InitFromSaveData({}); });

void SendEvent(const char* step) {
    QLAnalyticsHelper::SendDailyQuestEvent(
        DailyQuestManager::GetSaveDataObject().activeQuest.value_or(DailyQuestActiveInfo()).questId, step);
}

}  // namespace

void DailyQuestManager::LoadDefinitions() {
    allData.clear();
    for (const ExcelRow& row : ExcelTextDatabase({DATA_FILE_NAME}).Rows) {
        DailyQuestData data(row);
        if (MatchObjectDefinition::Find(data.requestedItemId) &&
            !GetRandomLootItem(data.rewardLootTable).empty()) {
            allData.push_back(std::move(data));
        } else {
            Engine::DeveloperErrors::Report(std::string(DATA_FILE_NAME) + ": the quest [" + data.questId +
                                            "] asks for [" + data.requestedItemId + "] and gives [" +
                                            data.rewardLootID + "], but one of them doesn't exist.");
        }
    }
}

void DailyQuestManager::InitFromSaveData(DailyQuest data) {
    quest = std::move(data);
    quest.hasFeature = VelmoraAppConfig::DAILY_QUEST_ENABLED();
    s_inTheAir = 0;
}

void DailyQuestManager::OnEnterCamp() {
    s_inTheAir = 0;
    ++quest.numOfTimesPlayerEnteredCamp;
    const bool isFirstQuest = !quest.isEnabled;
    if (isFirstQuest && !CanEnable()) return;
    quest.isEnabled = true;
    // The ship stands in the camp's save, which may have been lost.
    if (!IsVisible()) SpawnShip();
    if (!isFirstQuest && !ShouldRefresh()) {
        TimedShop::LoadItemsForSmartTimedShopFromSave();
        return;
    }
    BeginNewDay();
    if (isFirstQuest) SendEvent(Words::EVENT_DATA_VALUE__QUEST_VISIBLE);
}

void DailyQuestManager::BeginNewDay() {
    // Who was ready yesterday still gets what he was promised.
    CompleteQuest();
    ChooseNewQuest();
    TimedShop::GenerateItemsForSmartTimedShop();
    SaveSet::SaveNow();
}

bool DailyQuestManager::CanEnable() {
    return (!VelmoraAppConfig::TESSEL_ENABLED() || DazurevTowers::IsDuzeRescued()) && quest.hasFeature &&
           quest.numOfTimesPlayerEnteredCamp >= DAILY_QUEST_CAMP_ENTRY_REQUIREMENT;
}

// --- the quest ---

bool DailyQuestManager::HasQuest() {
    // Things may have left the game since he asked for them.
    return quest.activeQuest && MatchObjectDefinition::Find(quest.activeQuest->requestedItemId) &&
           MatchObjectDefinition::Find(quest.activeQuest->rewardedItemId);
}

std::int32_t DailyQuestManager::GetRemainingItemCount() {
    return quest.activeQuest->requestedItemCount - quest.activeQuest->collectedItemCount;
}

std::int32_t DailyQuestManager::GetBonusChance() {
    return static_cast<std::int32_t>(std::lround(quest.activeQuest->bonusChance));
}

const MatchObjectDefinition& DailyQuestManager::GetRequestedItemDefinition() {
    return *MatchObjectDefinition::Find(quest.activeQuest->requestedItemId);
}
const MatchObjectDefinition& DailyQuestManager::GetRewardItemDefinition() {
    return *MatchObjectDefinition::Find(quest.activeQuest->rewardedItemId);
}

// --- choosing ---

void DailyQuestManager::ChooseNewQuest() {
    if (quest.activeQuest) {
        SendEvent(Words::EVENT_DATA_VALUE__QUEST_TIME_OUT);
        quest.previousQuestId = quest.activeQuest->questId;
        quest.activeQuest.reset();
    }
    quest.lastRefreshTime = Ticks::FileTimeNow();
    quest.playerHasLookedAtQuest = false;
    if (allData.empty()) return;
    const DailyQuestData& data = GetRandomQuest(GetPool());
    const std::int32_t text = Globals::RandomInt(1, k_questTexts);
    quest.activeQuest = DailyQuestActiveInfo{.questId = data.questId,
                                             .questTextKey = std::string("Daily_Quest_Giver_Intro_") +
                                                             (text < 10 ? "0" : "") + std::to_string(text),
                                             .requestedItemId = data.requestedItemId,
                                             .requestedItemCount = data.requestItemCount.Random(),
                                             .collectedItemCount = 0,
                                             .rewardedItemId = GetRandomLootItem(data.rewardLootTable),
                                             .rewardItemCount = data.rewardItemCount,
                                             .bonusChance = data.bonusChance * 100,
                                             .bonusItemId = GetRandomLootItem(data.bonusLootTable),
                                             .bonusItemCount = data.bonusItemCount};
}

std::vector<const DailyQuestData*> DailyQuestManager::GetPool() {
    const std::int32_t levelsWon = LevelDataManager::GetNumLevelsWon();
    std::vector<const DailyQuestData*> pool;
    for (const DailyQuestData& data : allData) {
        if (data.levelRange.Contains(levelsWon)) pool.push_back(&data);
    }
    if (pool.size() > 1)
        std::erase_if(pool, [](const auto* data) { return data->questId == quest.previousQuestId; });
    if (pool.empty()) pool.push_back(&allData.front());
    return pool;
}

const DailyQuestData& DailyQuestManager::GetRandomQuest(const std::vector<const DailyQuestData*>& pool) {
    const auto* drawn = DrawByWeight(pool, [](const DailyQuestData* data) { return data->weight; }).item;
    return drawn ? **drawn : *pool.front();
}

std::string DailyQuestManager::GetRandomLootItem(LootTable* table) {
    if (!table) return "";
    std::vector<ObjectTemplate> things = table->GetAllLoots();
    std::erase(things, nullptr);
    return things.empty() ? "" : Globals::RandomElement(things)->TemplateName();
}

// --- the ship ---

void DailyQuestManager::SpawnShip() {
    if (DrawnObject* ship = DrawnObject::Create(PrefabDB::kPrefabName_DailyQuest_Ship))
        ship->SetRootPosition(k_DuzeSpawnPoint);
}

DrawnObject* DailyQuestManager::GetShip() {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(PrefabDB::kPrefabName_DailyQuest_Ship);
    const DrawnObject::List* ships = kind ? DrawnObject::DrawnObjectLists.Find(kind) : nullptr;
    return ships && !ships->empty() ? ships->front() : nullptr;
}

bool DailyQuestManager::ShouldShowCollectItemsButton() {
    return HasQuest() && !IsCompleted() && GetCountOfRequestedItemAvailableInCamp() > 0;
}

void DailyQuestManager::OnTap() {
    auto* dialog = InterfaceParts::Find<Modal_DailyQuest>();
    if (dialog && HasQuest()) dialog->Show();
}

void DailyQuestManager::OnQuestPopupOpen() {
    quest.playerHasLookedAtQuest = true;
    SendEvent(Words::EVENT_DATA_VALUE__QUEST_CLICK);
}

}  // namespace Quorlan::Velmora
