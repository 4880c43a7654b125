#pragma once

#include <any>
#include <string>

#include "framework/context/KeyValueContainer.h"

namespace Quorlan::Velmora {

class IVLStats {
  public:
    virtual ~IVLStats() = default;
    virtual void Reset() = 0;
};

/// Statistics by name, each of its own type.
class AbstractVLStats : public IVLStats {
  public:
    void HardReset() { statMap.Clear(); }

  protected:
    Framework::KeyValueContainer<std::string, std::any> statMap;
};

}  // namespace Quorlan::Velmora
