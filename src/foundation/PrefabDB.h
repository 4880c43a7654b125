#pragma once

#include <string>
#include <string_view>

#include "foundation/CurrencyID.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/PrefabNames.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

/// Gives object templates by name.
class PrefabDB : public PrefabNames {
  public:
    /// The particles that play when a currency reaches its counter; some currencies have none.
    static const UberDictionary<CurrencyID, std::string> s_currencyHitUIParticles;

    /// A missing template is reported and gives null.
    static ObjectTemplate GetPrefab(std::string_view prefabName);
    /// Never reports.
    static bool PrefabExists(std::string_view prefabName);
};

}  // namespace Quorlan::Velmora
