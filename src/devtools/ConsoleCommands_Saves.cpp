/*
 * Commands that reset or show what is kept between sessions: saves, tutorial, shop, chests, daily
 * pass and timers. Nearly all hand the work to the class that owns the data, and the last two only
 * flip switches for testing. They run at once and ask nothing, not even DeleteAllSaves.
 */
#include "analytics/Track.h"
#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "devtools/ConsoleCommands.h"
#include "economy/ShopSaveManager.h"
#include "engine/core/Log.h"
#include "events/DailyPass.h"
#include "events/VictoryChestManager.h"
#include "foundation/Debug.h"
#include "foundation/VLConsts.h"
#include "framework/storage/IPersistencyService.h"
#include "save/QLSaveLoad.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {

void ConsoleCommands::DeleteAllSaves() {
    SaveLoad::DELETE_ALL_SAVES();
}

void ConsoleCommands::ResetTutorial() {
    // The progress is held in three places, the tips, the save and the tracking, and all three are
    // reset together so that they agree.
    TomeTip::ResetAllProgress();
    QLSaveLoad::DeleteTutorial();
    Track::ResetTutorial();
}

void ConsoleCommands::Shop_ResetOneTimePurchases() {
    ShopSaveManager::Debug_ResetOneTimePurchases();
}
void ConsoleCommands::Shop_ResetUnlocks() {
    ShopSaveManager::Debug_ResetShopUnlocks();
}

void ConsoleCommands::DeleteSavedVictoryChests() {
    VictoryChestManager::DeleteChestsInventory();
    // Saved right away, without waiting for the game's next save.
    SaveSet::SaveNow();
}

void ConsoleCommands::DailyPass_Clear() {
    DailyPass::Debug_ClearDailyPass();
}
void ConsoleCommands::DailyPass_ClearToday() {
    DailyPass::Debug_SetTodayAsNotCollected();
}
void ConsoleCommands::DailyPass_SetDaysLeft(int numDaysLeft) {
    DailyPass::Debug_SetDaysLeft(numDaysLeft);
}

void ConsoleCommands::DumpTimerData() {
    // Reads the text in storage, not the timers the service holds.
    const std::string timers =
        QLServices::GetDB().GetString(VLConsts::PERSISTENCY_KEY__TIMER_MANAGER_DATA, "");
    // With no text, the log says so plainly instead of showing a heading with nothing below it.
    Engine::Log::Info(timers.empty() ? "DumpTimerData: NULL" : "DumpTimerData:\n" + timers);
}

void ConsoleCommands::RemoveTimersFromDisk() {
    ITimerService& timers = QLServices::GetTimerService();
    // Timers are removed one by one through the service, by their ids, and not by wiping the text
    // that DumpTimerData reads.
    for (const std::string& id : timers.GetTimerIDList()) timers.RemoveTimer(id);
}

void ConsoleCommands::ToggleChallengesTestMode() {
    TEST_CHALLENGES_MODE_ENABLED = !TEST_CHALLENGES_MODE_ENABLED;
}
void ConsoleCommands::ToggleAlwaysProgressionDupe() {
    DEBUG::TEST_ALWAYS_PROGRESSION_DUPE = !DEBUG::TEST_ALWAYS_PROGRESSION_DUPE;
}

}  // namespace Quorlan::Velmora
