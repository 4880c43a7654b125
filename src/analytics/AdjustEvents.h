#pragma once

#include <string>

namespace Quorlan::Velmora {

/// Milestones by which marketing judges where its players came from. Each is sent once in a player's life.
class AdjustEvents {
  public:
    /// The seventh and the thirtieth day; who doesn't play on that day never sends it.
    static void OnLaunch();
    static void OnLevelComplete(const std::string& levelID);
    static void OnHomeUnlock();
};

}  // namespace Quorlan::Velmora
