#pragma once

#include <cstdint>
#include <string>

namespace Quorlan::Velmora {

/// What a row of the shop or of the build menu waits for: enough stars, and then a tap on its lock.
class StarLock {
  public:
    /// The row's own name, by which the opened lock is remembered.
    std::string SaveID;
    /// Below 1 there is no lock.
    std::int32_t StarsToUnlock = 0;

    bool Unlocked() const;
    /// The stars are there; the player has to tap the lock.
    bool ReadyToUnlock() const;
    /// The player hasn't earned enough stars yet.
    bool Locked() const;
    /// How many stars are missing.
    std::int32_t UnlockIn() const;
};

}  // namespace Quorlan::Velmora
