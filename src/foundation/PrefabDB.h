#pragma once

#include <string>
#include <string_view>

#include "foundation/CurrencyID.h"
#include "foundation/PrefabNames.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Engine {
class SceneObject;
}

namespace Quorlan::Velmora {

/// An object template, to look at and to make copies of; it stands in no scene.
using ObjectTemplate = const Engine::SceneObject*;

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
