#include "creatures/MonsterDefinition.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/ShopSaveManager.h"
#include "events/DailyPass.h"
#include "events/DailyQuestManager.h"
#include "events/QLAlarmClockManager.h"
#include "events/VictoryChestManager.h"
#include "foundation/PrefabDB.h"
#include "foundation/Ticks.h"
#include "objects/DrawnObject.h"
#include "tests/ui/Screens.h"
#include "ui/quests/Component_NGUI_ModalCollectDailyGems.h"
#include "ui/quests/Component_NGUI_ModalDailyPassConfirm.h"
#include "ui/quests/Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem.h"
#include "ui/quests/Modal_DailyQuest.h"
#include "ui/quests/Modal_TimedBonus.h"

namespace Quorlan::Velmora {
namespace {

void LoadAll() {
    if (!PremiumCurrencyPackDefinition::Definitions.empty()) return;
    while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
    }
    PremiumCurrencyPackDefinition::LoadDefinitions();
}

/// He asks for what has the longest name.
Engine::SceneObject* ShowQuest(std::int32_t collected) {
    DailyQuest quest;
    quest.lastRefreshTime = Ticks::FileTimeNow() - 3600 * Ticks::k_perSecond;
    quest.numOfQuestsCompleted = 12;
    quest.activeQuest = DailyQuestActiveInfo{.questId = "flowers",
                                             .questTextKey = "Daily_Quest_Giver_Intro_03",
                                             .requestedItemId = "Mushroom_4",
                                             .requestedItemCount = 5,
                                             .collectedItemCount = collected,
                                             .rewardedItemId = "Magic_Coin_2_Root",
                                             .rewardItemCount = 3,
                                             .bonusChance = 25};
    DailyQuestManager::InitFromSaveData(quest);
    DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Mushroom_4"), {.searchCenter = Engine::Vec2()})
        ->MainInitialization();
    Engine::SceneObject* screen = ShowScreen("UI_DailyQuest");
    screen->GetComponent<Modal_DailyQuest>()->Show();
    return screen;
}
const Screen s_quest("daily quest", [] { return ShowQuest(3); });
const Screen s_completedQuest("completed daily quest", [] { return ShowQuest(5); });

void FillChestRoom(bool isFirstReady) {
    auto& chests = VictoryChestManager::chestsInventory;
    chests[0].Fill("Victory_Chest_T2_Big");
    chests[0].StartUnlocking();
    chests[0].Debug_LeaveSeconds(isFirstReady ? 0 : 12345);
    chests[1].Fill("Victory_Chest_T3_Big");
    chests[2].SetEmpty();
}
const Screen s_chestRoom("chest room", [] {
    FillChestRoom(false);
    return ShowScreen("UI_VictoryChestRoom");
});
const Screen s_readyChestRoom("chest room with a chest that is ready", [] {
    FillChestRoom(true);
    return ShowScreen("UI_VictoryChestRoom");
});
const Screen s_openChest("open chest now", [] {
    FillChestRoom(false);
    Engine::SceneObject* screen = ShowScreen("UI_VictoryChestOpenNow");
    screen->GetComponent<Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem>()->ShowFor(1);
    return screen;
});

const Screen s_dailyPass("daily pass", [] {
    LoadAll();
    Engine::SceneObject* screen = ShowScreen("UI_DailyPassConfirm");
    screen->GetComponent<Component_NGUI_ModalDailyPassConfirm>()->ShowForSubscription(
        *PremiumCurrencyPackDefinition::DefinitionMap.Item("gems_daily_30"));
    return screen;
});
const Screen s_dailyGems("daily gems", [] {
    LoadAll();
    ShopSaveManager::Data().m_dailyPass = SaveData_DailyPass{.GemsPerDay = 15,
                                                             .TotalDaysStartedWith = 30,
                                                             .DaysCollected = 11,
                                                             .DaysLeftToCollect = 17,
                                                             .LastUpdatedTime = Ticks::LocalNow()};
    Engine::SceneObject* screen = ShowScreen("UI_CollectDailyGems");
    screen->GetComponent<Component_NGUI_ModalCollectDailyGems>()->Show();
    return screen;
});

const Screen s_alarmClock("alarm clock", [] {
    LoadAll();
    Engine::SceneObject* screen = ShowScreen("UI_TimedBonus");
    screen->GetComponent<Modal_TimedBonus>()->Show(QLAlarmClockManager::alarmClocks.front(), 1234);
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
