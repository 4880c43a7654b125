#pragma once

#include <cstdint>
#include <vector>

#include "economy/ShopMenu_ItemDefinition.h"

namespace Quorlan::Velmora {

class BuildMenu_ItemDefinition;

/// The two faces of the shop.
enum class ShopButtonID : std::int32_t { NONE, ChestShop, EggShop };
inline const char* const (&EnumNames(ShopButtonID))[3] {
    static constexpr const char* k_names[] = {"NONE", "ChestShop", "EggShop"};
    return k_names;
}

/// What the shops have for the player in the level or camp that runs.
namespace ShopStock {

struct Count {
    /// Something there is open, or waits only for a tap on its lock.
    bool isActive = false;
    /// So many of these the player could pay for now.
    std::int32_t affordable = 0;
};

/// Those that the level's tags name, in the order in which they are shown: what is open comes first, then
/// what needs the fewest stars.
ShopMenu_ItemDefinition::List GetCandidateShopItemDefinitions(ShopButtonID shop);
/// What is open, then what waits for a tap, then what is locked; each in the order of the sheet.
std::vector<const BuildMenu_ItemDefinition*> GetBuildings();

Count CountShop(ShopButtonID shop);
Count CountBuildings();

}  // namespace ShopStock

}  // namespace Quorlan::Velmora
