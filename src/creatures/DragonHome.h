#pragma once

#include <cstdint>

namespace Quorlan::Velmora {

class Monster;

enum class HomeEnterReasonID : std::int32_t { Sleep, Relax };

/// A house as its dragons see it: a component of the house derives from this too.
class DragonHome {
  public:
    virtual ~DragonHome() = default;

    /// Until the last of those inside would wake.
    virtual float GetSleepSecondsLeftForAllOccupants() const = 0;
    virtual void EnterHome(Monster& dragon, HomeEnterReasonID reason, bool loadedFromSave) = 0;
    virtual void ForceDragonOutOfHome(Monster& dragon, bool spreadOut, bool setToWander) = 0;
};

}  // namespace Quorlan::Velmora
