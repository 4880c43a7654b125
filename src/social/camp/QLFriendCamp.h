#pragma once

#include <string>

#include "levels/MapData.h"
#include "save/SaveData_Level.h"
#include "save/SaveData_OwnedMonsters.h"

namespace Quorlan::Velmora {

/// A friend's camp as he saved it last: what a visit shows.
class QLFriendCamp {
  public:
    /// Only the map, which all camps share.
    QLFriendCamp() : map(LoadCampMapData({})) {}
    /// Both texts are save files as Base64. They come from another player: whatever is no camp throws a
    /// std::exception.
    QLFriendCamp(const std::string& campStr, const std::string& dragonsStr);

    /// With the land that the camp has bought.
    static MapData LoadCampMapData(const SaveData_Board& board);

    /// Before `map`, which depends on it.
    SaveData_Level level;
    SaveData_OwnedMonsters monsters;
    MapData map;
};

}  // namespace Quorlan::Velmora
