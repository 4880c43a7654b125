#pragma once

#include <vector>

namespace Quorlan::Velmora {

struct SaveData_DrawnObject;

/// One large orb that holds all of these comes to the board. False when it could not.
bool DropRewardsOrb(const std::vector<SaveData_DrawnObject>& records);

}  // namespace Quorlan::Velmora
