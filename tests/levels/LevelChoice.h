#pragma once

#include <map>
#include <string>

namespace Quorlan::Velmora {

class LevelData;

/// Where somebody who stands before the world map goes: along the path, then to what lies beside it, and at
/// last to levels that still have a star for him.
class LevelChoice {
  public:
    /// On the map. Null when nothing is left for him, or he has no energy for it.
    LevelData* Next() const;
    /// He tries something else first.
    void WasLost(const std::string& levelID) { ++m_losses[levelID]; }

  private:
    std::map<std::string, int> m_losses;
};

}  // namespace Quorlan::Velmora
