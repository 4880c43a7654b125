#pragma once

#include <vector>

namespace Quorlan::Velmora {

class DrawnObject;
struct SaveData_DrawnObject;

/// One large orb that holds all of these comes to the board. False when it could not.
bool DropRewardsOrb(const std::vector<SaveData_DrawnObject>& records);
/// An orb is large again if it was one of these when it was saved.
void RestoreRewardsOrb(DrawnObject& orb, const SaveData_DrawnObject& record);

}  // namespace Quorlan::Velmora
