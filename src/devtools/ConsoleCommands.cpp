#include "devtools/ConsoleCommands.h"
#include "foundation/Debug.h"

#include "board/MasterObjectMover.h"
#include "devtools/ConsoleClass.h"
#include "devtools/ScreenshotSet.h"
#include "engine/core/DebugSwitches.h"
#include "engine/input/Input.h"
#include "engine/widgets/TextEntry.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_toggleUIKey = "F9";
constexpr const char* k_captureScreenshotsKey = "F10";
constexpr const char* k_deleteKey = "Delete";

using C = ConsoleCommands;

}  // namespace

void ConsoleCommands::TellConsole(ConsoleClass& console) {
    console.Method("SpawnAllObjects", &C::SpawnAllObjects);
    console.Method("SpawnAllDragons", &C::SpawnAllDragons);
    console.Method("SpawnObjectType", static_cast<void (C::*)(std::string)>(&C::SpawnObjectType));
    console.Method("SpawnObjectType", static_cast<void (C::*)(std::string, int)>(&C::SpawnObjectType));
    console.Method("SpawnFromList", &C::SpawnFromList);
    console.Method("SpawnFlowers", &C::SpawnFlowers);
    console.Method("DestroyAllObjects", &C::DestroyAllObjects);

    console.Method("SetPremium", &C::SetPremium);
    console.Method("SetStone", &C::SetStone);
    console.Method("SetCoins", &C::SetCoins);
    console.Method("SetEnergy", &C::SetEnergy);
    console.Method("SetCapCoins", &C::SetCapCoins);
    console.Method("SetCapStone", &C::SetCapStone);
    console.Method("SetEnergySecsLeft", &C::SetEnergySecsLeft);
    console.Method("SetLifeSecsLeft", &C::SetLifeSecsLeft);

    console.Method("HealAllLand", &C::HealAllLand);
    console.Method("HealTiles", &C::HealTiles);
    console.Method("KillTiles", &C::KillTiles);
    console.Method("Win", &C::Win);
    console.Method("SetTimesWonSinceLastReward", &C::SetTimesWonSinceLastReward);
    console.Method("SetStars", &C::SetStars);
    console.Method("AddCampStars", &C::AddCampStars);
    console.Method("AddCampStars_ForChain", &C::AddCampStars_ForChain);
    console.Method("DisableGoalProgress", &C::DisableGoalProgress);
    console.Method("EnableGoalProgress", &C::EnableGoalProgress);
    console.Method("DiscoverAll", &C::DiscoverAll);
    console.Method("UnfogAll", &C::UnfogAll);
    console.Method("ToggleLevelUnlocks", &C::ToggleLevelUnlocks);

    console.Method("SpawnNextEnemy", &C::SpawnNextEnemy);
    console.Method("NextOnslaught", &C::NextOnslaught);
    console.Method("ForceAnEnemy", &C::ForceAnEnemy);
    console.Method("EnemiesOff", &C::EnemiesOff);
    console.Method("EnemiesOn", &C::EnemiesOn);
    console.Method("RelaxAll", &C::RelaxAll);
    console.Method("SleepAll", &C::SleepAll);
    console.Method("WakeAll", &C::WakeAll);
    console.Method("SetDragonPower", &C::SetDragonPower);
    console.Method("ToggleAutonomy", &C::ToggleAutonomy);
    console.Method("ToggleMatching", &C::ToggleMatching);

    console.Method("ToggleUI", &C::ToggleUI);
    console.Method("ToggleCameraDebug", &C::ToggleCameraDebug);
    console.Method("WorldMapFreePan", &C::WorldMapFreePan);
    console.Method("ShakeCamera", &C::ShakeCamera);
    console.Method("TimeScale", &C::TimeScale);
    console.Method("ShowRatingDialog", &C::ShowRatingDialog);
    console.Method("ResetRatingDialog", &C::ResetRatingDialog);
    console.Method("TryShowRatingDialog", &C::TryShowRatingDialog);
    console.Method("ShowPreRateDialog", &C::ShowPreRateDialog);
    console.Method("SimulateAndroidBackButtonPress", &C::SimulateAndroidBackButtonPress);

    console.Method("DeleteAllSaves", &C::DeleteAllSaves);
    console.Method("ResetTutorial", &C::ResetTutorial);
    console.Method("Shop_ResetOneTimePurchases", &C::Shop_ResetOneTimePurchases);
    console.Method("Shop_ResetUnlocks", &C::Shop_ResetUnlocks);
    console.Method("DeleteSavedVictoryChests", &C::DeleteSavedVictoryChests);
    console.Method("DailyPass_Clear", &C::DailyPass_Clear);
    console.Method("DailyPass_ClearToday", &C::DailyPass_ClearToday);
    console.Method("DailyPass_SetDaysLeft", &C::DailyPass_SetDaysLeft);
    console.Method("DumpTimerData", &C::DumpTimerData);
    console.Method("RemoveTimersFromDisk", &C::RemoveTimersFromDisk);
    console.Method("ToggleChallengesTestMode", &C::ToggleChallengesTestMode);
    console.Method("ToggleAlwaysProgressionDupe", &C::ToggleAlwaysProgressionDupe);

    console.Value("TEST_CHALLENGES_MODE_ENABLED", &C::TEST_CHALLENGES_MODE_ENABLED);
    console.Value("TEST_ALWAYS_PROGRESSION_DUPE", &DEBUG::TEST_ALWAYS_PROGRESSION_DUPE);
}

void ConsoleCommands::OnUpdate() {
    // Who writes means letters.
    if (Engine::TextEntry::IsAnyFocused()) return;
    if (Engine::Input::WasPressed(k_toggleUIKey)) return ToggleUI();
    if (Engine::Input::WasPressed(k_captureScreenshotsKey)) {
        // One set at a time: the next would find the game standing still, and leave it so.
        if (Engine::DebugSwitches::k_isDebugBuild && !ScreenshotSet::Exists())
            Globals::CreateFromPrefab(PrefabDB::kPrefabName_ScreenshotSetCapture);
        return;
    }
    if (!Engine::Input::IsHeld(k_deleteKey)) return;
    constexpr bool k_disableConfirm = true;
    constexpr bool k_ignoreSellable = true;
    if (DrawnObject* object = MasterObjectMover::Instance().ActiveObject())
        object->TrySell(k_disableConfirm, k_ignoreSellable);
}

}  // namespace Quorlan::Velmora
