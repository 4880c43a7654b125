#include "foundation/DrawByWeight.h"

#include "foundation/Globals.h"

namespace Quorlan::Velmora {

std::int32_t DrawBelow(std::int32_t totalWeight) {
    return Globals::RandomInt(1, std::max(totalWeight, 1));
}

float DrawBelow(float totalWeight) {
    return Globals::Random(totalWeight);
}

}  // namespace Quorlan::Velmora
