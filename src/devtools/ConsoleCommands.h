#pragma once

#include <string>

#include "foundation/Singleton.h"

namespace Quorlan::Velmora {

class ConsoleClass;

/// What developers type into the console to come to a place in the game quickly. Each command changes one
/// thing. Most is only saved with whatever the game saves next.
class ConsoleCommands : public Singleton<ConsoleCommands> {
  public:
    static void TellConsole(ConsoleClass& console);

    /// Places of the map that have a challenge always offer it.
    static inline bool TEST_CHALLENGES_MODE_ENABLED = false;

    void OnUpdate() override;

    // --- things on the board: ConsoleCommands_Objects.cpp ---
    void SpawnAllObjects();
    void SpawnAllDragons();
    /// One of each kind whose template's name has this text in it.
    void SpawnObjectType(std::string prefabSubstring) { SpawnObjectType(std::move(prefabSubstring), 1); }
    void SpawnObjectType(std::string prefabSubstring, int numToSpawn);
    /// Both are lists with commas: "Dreamflower_1,Life_Essence_1" and "3,5".
    void SpawnFromList(std::string ids, std::string counts);
    void SpawnFlowers();
    void DestroyAllObjects();

    // --- purses: ConsoleCommands_Purses.cpp ---
    void SetPremium(int amount);
    void SetStone(int amount);
    void SetCoins(int amount);
    void SetEnergy(int amount);
    void SetCapCoins(int amount);
    void SetCapStone(int amount);
    void SetEnergySecsLeft(int secondsLeft);
    void SetLifeSecsLeft(int secondsLeft);

    // --- land, levels and goals: ConsoleCommands_Levels.cpp ---
    void HealAllLand();
    void HealTiles(int numToHeal);
    void KillTiles(int numToKill);
    void Win();
    void SetTimesWonSinceLastReward(int timesWon);
    void SetStars(int numStars);
    /// The next goals of the camp are met.
    void AddCampStars(int numStars);
    /// The same for the chain "A", "B" or "C".
    void AddCampStars_ForChain(std::string chainID, int numStars);
    void DisableGoalProgress();
    void EnableGoalProgress();
    void DiscoverAll();
    void UnfogAll();
    void ToggleLevelUnlocks();

    // --- enemies and dragons: ConsoleCommands_Creatures.cpp ---
    void SpawnNextEnemy();
    void NextOnslaught();
    void ForceAnEnemy();
    void EnemiesOff();
    void EnemiesOn();
    void RelaxAll(bool relax);
    void SleepAll(bool sleep);
    void WakeAll();
    void SetDragonPower(int power);
    void ToggleAutonomy();
    void ToggleMatching();

    // --- the screen: ConsoleCommands_Screen.cpp ---
    void ToggleUI();
    void ToggleCameraDebug();
    void WorldMapFreePan();
    void ShakeCamera(float amount, float seconds);
    void TimeScale(float timeScale);
    void ShowRatingDialog();
    void ResetRatingDialog();
    void TryShowRatingDialog();
    void ShowPreRateDialog();
    void SimulateAndroidBackButtonPress();

    // --- what is saved: ConsoleCommands_Saves.cpp ---
    void DeleteAllSaves();
    void ResetTutorial();
    void Shop_ResetOneTimePurchases();
    void Shop_ResetUnlocks();
    void DeleteSavedVictoryChests();
    void DailyPass_Clear();
    /// Today's gems can be collected once more.
    void DailyPass_ClearToday();
    void DailyPass_SetDaysLeft(int numDaysLeft);
    void DumpTimerData();
    void RemoveTimersFromDisk();
    void ToggleChallengesTestMode();
    void ToggleAlwaysProgressionDupe();
};

}  // namespace Quorlan::Velmora
