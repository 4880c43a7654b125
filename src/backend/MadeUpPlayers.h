#pragma once

#include <string>
#include <vector>

#include "backend/VLSocialRecords.h"

namespace Quorlan::Velmora {

/// A player that the game comes with, so that there is somebody to be friends with.
struct MadeUpPlayer {
    PlayerProfileRO profile;
    /// "friend", "asking" to become one, or "stranger".
    std::string is;
    /// What he has sent; empty for nothing.
    std::string gift;

    /// Those of content/friends, in the order of the file.
    static std::vector<MadeUpPlayer> LoadAll();
};

}  // namespace Quorlan::Velmora
