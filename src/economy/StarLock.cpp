#include "economy/StarLock.h"

#include <algorithm>

#include "economy/ShopSaveManager.h"
#include "levels/LevelDataManager.h"

namespace Quorlan::Velmora {

bool StarLock::Unlocked() const {
    return StarsToUnlock < 1 || ShopSaveManager::DidPlayerActivateUnlock(SaveID);
}

bool StarLock::ReadyToUnlock() const {
    return !Unlocked() && !Locked();
}

bool StarLock::Locked() const {
    return LevelDataManager::TotalStarsEarned() < StarsToUnlock;
}

std::int32_t StarLock::UnlockIn() const {
    return std::max(StarsToUnlock - LevelDataManager::TotalStarsEarned(), 0);
}

}  // namespace Quorlan::Velmora
