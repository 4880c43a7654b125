#pragma once

#include <cstdint>

namespace Quorlan::Velmora {

enum class CurrencyID : std::int32_t {
    NONE,
    Emblems,  // coins
    Stone,
    Premium,  // gems
    Energy,   // chalices
    Life,
    Booster_Shovel,
    Booster_Bomb,
    Booster_Swapper,
};

}  // namespace Quorlan::Velmora
