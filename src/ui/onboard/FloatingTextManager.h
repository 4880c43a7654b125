#pragma once

#include <string>
#include <vector>

#include "engine/core/Vectors.h"
#include "foundation/CurrencyID.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/Singleton.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

/// Knows which floating text suits a chain, a currency or a score.
class FloatingTextManager : public Singleton<FloatingTextManager> {
  public:
    static void Describe(Engine::TypeDescriber<FloatingTextManager>& type) {
        type.Required("ChainTextPrefabs", &FloatingTextManager::ChainTextPrefabs);
        type.Required("PointsAmountPrefabs", &FloatingTextManager::PointsAmountPrefabs);
    }

    /// Template names. By chain count; the last serves every longer chain.
    std::vector<std::string> ChainTextPrefabs;
    std::vector<std::string> PointsAmountPrefabs;
    static const UberDictionary<CurrencyID, std::string> CurrencyFloatingTextPrefabNames;

    /// Null, with a report, for a currency without a text.
    ObjectTemplate GetCurrencyFloatingText(CurrencyID currency) const;
};

}  // namespace Quorlan::Velmora
