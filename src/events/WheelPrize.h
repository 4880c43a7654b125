#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Quorlan::Velmora {

/// What a reward wheel shows as won. From the moment it is paid for it waits among the rewards to take home,
/// so a game that is killed has it; another spin puts its own in place of it.
class WheelPrize {
  public:
    /// In place of what it held. Whoever calls saves it together with the price.
    void Hold(const std::vector<std::string>& prefabNames);
    /// The player has taken it; the next one comes on top.
    void Keep() { m_held.clear(); }

  private:
    /// Of the things that wait.
    std::vector<std::uint64_t> m_held;
};

}  // namespace Quorlan::Velmora
