#pragma once

#include <vector>

namespace Quorlan::Velmora {

class DrawnObject;
struct SaveData_DrawnObject;

/// One large orb that holds all of these comes to the board. False when it could not.
bool DropRewardsOrb(const std::vector<SaveData_DrawnObject>& records);
/// An orb that comes out of a save is large again if it was one of these.
void RestoreRewardsOrb(DrawnObject& orb);

}  // namespace Quorlan::Velmora
