#pragma once

namespace Quorlan::Velmora {

class DrawnObject;

struct VLUtils {
    /// Eggs or nests are in it, and gems open it.
    static bool IsGemLockedChest(const DrawnObject& drawnObject);
};

}  // namespace Quorlan::Velmora
