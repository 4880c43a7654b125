#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Quorlan::Velmora {

/// What the player has done with his friends, saved with him. Moments are UTC in Ticks since the year 1; 0
/// was never set.
struct QLPlayer {
    std::int32_t socialDragonClaimed = 0;
    /// Toward the next social dragon.
    std::int32_t invitesSent = 0;
    std::int64_t inviteResetTime = 0;
    /// In the current gifting period.
    std::int32_t giftsSent = 0;
    std::int64_t giftResetTime = 0;
    std::int64_t findFriendsResetTime = 0;
    /// Who was suggested last.
    std::vector<std::string> cachedFindFriendsIds;

    bool operator==(const QLPlayer&) const = default;
};

}  // namespace Quorlan::Velmora
