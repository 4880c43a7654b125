#pragma once

#include <string>

#include "foundation/FogGroupID.h"

namespace Quorlan::Velmora {

class Cell;
class DrawnObject;
class MatchObjectDefinition;
class MetaCell;

/// Fog that opens with a key, and the keyholes for it.
class CloudDungeon {
  public:
    static bool IsCloudDungeonFogId(FogGroupID group) {
        return group >= FogGroupID::Key_A && group <= FogGroupID::Key_N;
    }
    /// Null while it lies under fog itself.
    static Cell* FindKeyholeCellForFogId(FogGroupID group);
    static void MakeCellKeyhole(const MetaCell& place, FogGroupID group,
                                const MatchObjectDefinition& keyDefinition);
    /// The shadow of its key shows what a locked keyhole asks for.
    static void CreateSilhoutte(const MetaCell& place);
    static bool FitsKeyhole(const DrawnObject& possibleKey, const Cell& keyholeCell);
    /// Its key has come to rest in the keyhole.
    static void UnlockCloudDungeon(FogGroupID group);
    /// Some land that can't be seen yet will need healing.
    static bool IsThereAnyCellWithFogAndDead();
};

}  // namespace Quorlan::Velmora
