#pragma once

#include <string>
#include <vector>

namespace Quorlan::Velmora {

class SaveData_Tutorial;

/// The tips that introduce the game to a new player.
class TomeTip {
  public:
    /// By id: those that were read to the end.
    static std::vector<std::string> TipsShownBefore;

    static void ResetAllProgress() { TipsShownBefore.clear(); }

    static SaveData_Tutorial GetSaveDataObject();
    static void InitFromSaveData(const SaveData_Tutorial& data);
};

}  // namespace Quorlan::Velmora
