#pragma once

namespace Quorlan::Velmora {

/// Switches for developers: more log lines, slow checks, other rules for testing. A few have a command in the
/// console.
struct DEBUG {
    static inline bool SkipApplicationPauseEventInEditor = true;
    static inline bool PrintDebugLogMessages = true;
    static inline bool PrintInput = false;
    static inline bool PrintMouseCoords = false;
    static inline bool CheckErrors_ThisIsASlowOperation = false;
    static inline bool LogRecipes = false;
    static inline bool PrintClickedObjects = false;
    static inline bool PrintObjectCreation = false;
    static inline bool PrintLootTables = false;
    static inline bool PrintNoMatchRecipeWarning = false;
    static inline bool PrintHarvestableCount = false;
    /// Checked dictionaries report missing keys, and report and skip duplicate ones.
    static inline bool CheckForMissingOrDupedKeys = true;
    static inline bool PrintObjectDestruction = false;
    static inline bool PrintMatchChains = false;
    static inline bool PrintObjectCreationTimes = false;
    static inline bool PrintCurrencyCapUpdates = false;
    static inline bool PrintSaveLoadMessages = false;
    static inline bool PrintSharedDeadMaterialCounts = false;
    static inline bool ForceAllMonstersToRelax = false;
    static inline bool ForceAllMonstersToSleep = false;
    static inline bool EnemiesOff = false;
    static inline bool Tips_AllowRepeats = false;
    static inline bool UnlockAllLevels = false;
    /// Bad data stops a sheet's load where it fails instead of being reported.
    static inline bool AllowCrashIntoDataLoading = false;
    static inline bool CameraBoundsUnlocked = false;
    static inline bool CameraDebugCoordsEnabled = false;
    static inline bool CameraDebugStateEnabled = false;
    static inline bool DisableMatching = false;
    static inline bool PrintBackButtonStack = false;
    static inline bool PrintGoalsOnLoad = false;
    /// Each find offers a second one.
    static inline bool TEST_ALWAYS_PROGRESSION_DUPE = false;
};

}  // namespace Quorlan::Velmora
