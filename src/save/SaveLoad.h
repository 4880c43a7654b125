#pragma once

#include <string>

namespace Quorlan::Velmora {

struct SaveData_DrawnObject;

/// Whether the game may save its scene now, and what is done with saves from the outside.
struct SaveLoad {
    /// Until the loader scene has begun, there is nothing worth keeping.
    static inline bool GameRecompiled_SAVE_DISABLED = true;
    /// Every save was deleted: quitting must not bring one back.
    static inline bool DISABLE_SAVE_FOR_SAVE_DELETION = false;

    /// Other files have taken the place of all saves, but the game still has what was in the old ones: that
    /// must not get into the new. Until Game::ReloadFromSave.
    static inline bool RELOAD_PENDING = false;

    static bool SAVE_DISABLED() {
        return GameRecompiled_SAVE_DISABLED || DISABLE_SAVE_FOR_SAVE_DELETION || RELOAD_PENDING;
    }

    /// For developers: asks first, then the game ends.
    static void DELETE_ALL_SAVES();
    static void DELETE_ALL_SAVES_CONFIRMED();

    /// Whether things can come to the camp's board right now. Once it has been saved for leaving, they would
    /// be lost there.
    static bool IsInOpenCamp();
    /// Rewards that wait until the player comes to the camp.
    static void AddItemToSavedBringHomeRewards(SaveData_DrawnObject record);
    /// A fresh one of this kind; gives what was added.
    static SaveData_DrawnObject AddItemToSavedBringHomeRewards(const std::string& prefabName);
    /// A dragon that is a reward lives in no level yet.
    static void ProcessRewardObjectForSave(SaveData_DrawnObject& record);
};

}  // namespace Quorlan::Velmora
