#pragma once

#include <optional>

#include "save/SaveData_InnerMetrics.h"

namespace Quorlan::Velmora {

/// What the game itself remembers about its player's sessions, purchases and milestones. It is saved with the
/// essential files, not at each change.
class InnerMetrics {
  public:
    /// Without a stored record the player is new.
    static void Init(std::optional<SaveData_InnerMetrics> data);
    static const SaveData_InnerMetrics& GetSaveDataObject() { return Data(); }
    /// Its fields are read and written here.
    static SaveData_InnerMetrics& Data();
};

}  // namespace Quorlan::Velmora
