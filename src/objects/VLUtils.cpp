/*
 * Knows a gem-locked chest by its categories alone; either of the two is enough.
 */
#include "objects/VLUtils.h"

#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

bool VLUtils::IsGemLockedChest(const DrawnObject& drawnObject) {
    return drawnObject.HasCategory(CategoryID::EggChests) || drawnObject.HasCategory(CategoryID::NestVaults);
}

}  // namespace Quorlan::Velmora
