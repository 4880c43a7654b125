#pragma once

#include <cstdint>
#include <string>

namespace Quorlan::Velmora {

/// How far the player has come with the enemy towers of the larger world map, by their type: "camp",
/// "levelrewards", "star" or "duze".
class DazurevTowers {
  public:
    /// From the levels that were won.
    static void Init();

    /// Those that can be tapped, or were.
    static std::int32_t& Active(const std::string& type);
    /// Those that are gone.
    static std::int32_t& Destroyed(const std::string& type);
    static bool IsDuzeRescued() { return Destroyed("duze") > 2; }
};

}  // namespace Quorlan::Velmora
