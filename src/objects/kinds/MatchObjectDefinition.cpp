/*
 * Keeps the registry of object kinds and answers questions about a single kind.
 * LoadMatchObjectDefs turns sheet rows into definitions step by step: it checks the name, fills
 * the fields, then hands the object to AddDefinitionToDictionary. Definitions holds plain pointers
 * for lookup, while a separate list owns the objects. Templates and projectiles are looked up when
 * first asked for and then remembered in the definition.
 */
#include "objects/kinds/MatchObjectDefinition.h"

#include <algorithm>

#include "board/MatchRecipe.h"
#include "creatures/MonsterDefinition.h"
#include "creatures/ProjectileDefinition.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/PrefabDB.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, MatchObjectDefinition*> MatchObjectDefinition::Definitions(
    "Definitions", "MatchObjectDefinition");
std::vector<std::string> MatchObjectDefinition::TapArrow_EverTappedList;
std::int32_t MatchObjectDefinition::s_maxStartingHPFound = 1;

namespace {

SheetInSteps s_sheet({"_Data_Object Definitions", "_Data_Object Definitions - Event"});

// Owns what Definitions points to. The objects sit behind unique_ptr, so their addresses stay the
// same when the vector grows.
std::vector<std::unique_ptr<MatchObjectDefinition>>& OwnedDefinitions() {
    static std::vector<std::unique_ptr<MatchObjectDefinition>> definitions;
    return definitions;
}

// Discoveries belong to the player and are reset apart from the kinds, which stay loaded for the
// whole process.
const StaticState::Registration s_resetDiscoveries(StaticState::Lifetime::Player, "discoveries",
                                                   MatchObjectDefinition::ResetDiscoveries);
const StaticState::Registration s_resetKinds(StaticState::Lifetime::Process, "MatchObjectDefinition", [] {
    s_sheet.CleanUp();
    // The dictionary is emptied before the objects are freed, so it doesn't hold pointers to dead
    // definitions.
    MatchObjectDefinition::Definitions.Clear();
    MatchObjectDefinition::s_maxStartingHPFound = 1;
    OwnedDefinitions().clear();
});

}  // namespace

MatchObjectDefinition::~MatchObjectDefinition() = default;

void MatchObjectDefinition::ResetDiscoveries() {
    TapArrow_EverTappedList.clear();
    for (const auto& [name, definition] : Definitions) {
        definition->EverTapped = false;
        // Gives the same state as ReadChain does on loading, so a reset matches a fresh load.
        definition->m_discoveryState =
            definition->Prediscovered ? DiscoveryItemStateID::Discovered : DiscoveryItemStateID::Undiscovered;
    }
}

MatchObjectDefinition* MatchObjectDefinition::Find(std::string_view prefabName) {
    MatchObjectDefinition* const* found = Definitions.Find(prefabName);
    return found ? *found : nullptr;
}

LoadProgress MatchObjectDefinition::LoadMatchObjectDefs() {
    return s_sheet.Step([](const ExcelRow& row) {
        const std::string& name = row["Prefab"].String();
        // Rows without a name are skipped silently, taken names with a report. This comes before
        // LoadRowBaseData because that may store a pointer to the new definition in a chain, and a
        // dropped row would leave it behind.
        if (name.empty() || !IsNewDefinition(name)) return;
        auto definition = std::make_unique<MatchObjectDefinition>();
        definition->LoadRowBaseData(row);
        AddDefinitionToDictionary(std::move(definition));
    });
}

void MatchObjectDefinition::CleanUpAfterLoad() {
    s_sheet.CleanUp();
}

bool MatchObjectDefinition::IsNewDefinition(const std::string& prefabName) {
    if (!Definitions.ContainsKey(prefabName)) return true;
    Engine::DeveloperErrors::Report(
        "ERROR: Found two Match Object Definitions with the same Prefab Name! --> [" + prefabName + "]");
    return false;
}

void MatchObjectDefinition::AddDefinitionToDictionary(std::unique_ptr<MatchObjectDefinition> definition) {
    // Asked again for callers that come here directly; on a taken name the first definition stays
    // and the new one is freed.
    if (!IsNewDefinition(definition->PrefabName)) return;
    // The plain pointer has to be taken before the next line moves the ownership away.
    Definitions.Add(definition->PrefabName, definition.get());
    OwnedDefinitions().push_back(std::move(definition));
}

ObjectTemplate MatchObjectDefinition::Prefab() const {
    if (prefabIsLoad) return prefab;
    // Set before the lookup, so a failure is remembered as well: the first call reports it, later
    // ones return null quietly.
    prefabIsLoad = true;
    if (!PrefabName.empty()) prefab = PrefabDB::GetPrefab(PrefabName);
    if (!prefab) Report("Failed to load a prefab with name: " + PrefabName);
    return prefab;
}

// Unlike Prefab(), a failed lookup isn't remembered. Each call tries again until the projectile is
// found, so the projectiles may be loaded after this kind.
const ProjectileDefinition* MatchObjectDefinition::ProjectileDef_BasicAttack() const {
    if (!m_projectile && !m_projectileID.empty())
        m_projectile = ProjectileDefinition::TryGetDef(m_projectileID);
    return m_projectile;
}

MonsterDefinition* MatchObjectDefinition::AsMonsterDef() {
    // The cast isn't checked at run time; it relies on Type being Monster only for real
    // MonsterDefinition objects.
    return IsAMonsterDef() ? static_cast<MonsterDefinition*>(this) : nullptr;
}

bool MatchObjectDefinition::HasCategory(CategoryID category) const {
    return std::find(Categories.begin(), Categories.end(), category) != Categories.end();
}

// The bonus goes only to undiscovered kinds that have a chance at all: 0.25 becomes 0.35, 0.95 is
// capped at 1, and 0 stays 0.
float MatchObjectDefinition::DupeChance() const {
    if (!HasDupeChance()) return 0;
    if (m_discoveryState != DiscoveryItemStateID::Undiscovered) return m_dupeChance;
    return std::min(m_dupeChance + k_firstTimeDupeChanceBonus, 1.0f);
}

std::vector<ObjectTemplate> MatchObjectDefinition::GetMatchOutputList() const {
    if (MatchRecipe) return MatchRecipe->GetPrefabsOfOutputs();
    Report("Trying to create a match output from an object that isn't matchable: " + PrefabName);
    return {};
}

void MatchObjectDefinition::Report(const std::string& problem) const {
    Engine::DeveloperErrors::Report(problem);
}

}  // namespace Quorlan::Velmora
