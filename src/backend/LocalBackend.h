#pragma once

#include <string>

namespace Quorlan::Velmora {

/// There is no server. What one would bring can be made up by the program itself (`./play --season NAME`);
/// all of it is off unless somebody asks for it.
struct LocalBackend {
    /// The live event or competition that runs: a file in content/events, without its ending. Empty for none.
    static std::string LiveEvent;
    /// Made-up players rank in competitions.
    static bool HasLeaderboard;
    /// Made-up friends have camps, and write back.
    static bool HasFriends;

    /// Alarm clocks, and chests that are offered for a time, which the game has only for some players.
    static bool HasAllOffers;

    /// Players can connect: a copy of their saves lies beside them, in cloud.json.
    static bool HasCloud;

    static void SwitchOn(const std::string& season);
    /// Once the settings have been read.
    static void ChangeSettings();
};

}  // namespace Quorlan::Velmora
