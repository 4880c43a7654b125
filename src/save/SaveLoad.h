#pragma once

namespace Quorlan::Velmora {

/// Whether the game may save its scene now.
struct SaveLoad {
    /// Until the loader scene has begun, there is nothing worth keeping.
    static inline bool GameRecompiled_SAVE_DISABLED = true;
    /// Every save was deleted: quitting must not bring one back.
    static inline bool DISABLE_SAVE_FOR_SAVE_DELETION = false;

    static bool SAVE_DISABLED() { return GameRecompiled_SAVE_DISABLED || DISABLE_SAVE_FOR_SAVE_DELETION; }
};

}  // namespace Quorlan::Velmora
