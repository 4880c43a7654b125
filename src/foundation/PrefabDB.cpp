/*
 * Looks up object templates by name and holds the table of particle names per currency. GetPrefab
 * reports a failed lookup and still returns the null, so callers must check it; PrefabExists suits
 * names that may be absent.
 */
#include "foundation/PrefabDB.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/scene/Templates.h"

namespace Quorlan::Velmora {

namespace {

UberDictionary<CurrencyID, std::string> CurrencyHitUIParticles() {
    UberDictionary<CurrencyID, std::string> names("s_currencyHitUIParticles", "PrefabDB");
    names.Add(CurrencyID::Emblems, "ParticleRoot_EmblemHitUI");
    names.Add(CurrencyID::Stone, "ParticleRoot_StoneHitUI");
    names.Add(CurrencyID::Premium, "ParticleRoot_PremiumHitUI");
    names.Add(CurrencyID::Energy, "ParticleRoot_EnergyHitUI");
    return names;
}

}  // namespace

// Filled during static initialisation, so static initialisers in other source files can't count on
// it being ready.
const UberDictionary<CurrencyID, std::string> PrefabDB::s_currencyHitUIParticles = CurrencyHitUIParticles();

ObjectTemplate PrefabDB::GetPrefab(std::string_view prefabName) {
    const ObjectTemplate prefab = Engine::Templates::Look(prefabName);
    if (!prefab) {
        Engine::DeveloperErrors::Report("Could not find a prefab to load with the name [" +
                                        std::string(prefabName) + "] in a 'Resources' folder.");
    }
    return prefab;
}

bool PrefabDB::PrefabExists(std::string_view prefabName) {
    return Engine::Templates::Exists(prefabName);
}

}  // namespace Quorlan::Velmora
