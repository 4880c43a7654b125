#include "creatures/ProjectileDefinition.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/SheetReferences.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, ProjectileDefinition> ProjectileDefinition::Definitions("Definitions",
                                                                                    "ProjectileDefinition");

namespace {

const StaticState::Registration s_resetProjectiles(StaticState::Lifetime::Process, "ProjectileDefinition",
                                                   [] { ProjectileDefinition::Definitions.Clear(); });

}  // namespace

void ProjectileDefinition::LoadProjectileDefinitions() {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Projectiles"}).Rows) {
        const std::string& id = row["Projectile ID"].String();
        if (!id.empty()) Definitions.Add(id, ProjectileDefinition(row));
    }
}

const ProjectileDefinition* ProjectileDefinition::TryGetDef(std::string_view id) {
    if (id.empty()) return nullptr;
    const ProjectileDefinition* definition = Definitions.Find(id);
    if (!definition) {
        Engine::DeveloperErrors::Report("Could not find projectile definition with ID: " + std::string(id));
    }
    return definition;
}

ProjectileDefinition::ProjectileDefinition(const ExcelRow& row) {
    row.Read("Projectile ID", ID);
    row.Read("Prefab", PrefabName);
    row.Read("Move Speed", MoveSpeed);
    row.Read("Reload Seconds", SecondsToReload);
    row.Read("Damage per Hit", DamagePerHit);
    row.Read("Hit Effect Prefab", HitParticleEffectPrefabName);
    const float secondsToFire = row["Seconds to Fire"].Float();
    const float deviation = row["Seconds to Fire Deviation"].Float();
    SecondsToFireRange = {secondsToFire - deviation, secondsToFire + deviation};

    row.Read("Bullets per Shot", BulletsPerShot);
    if (HasMultishot() && !row.ReadIfValue("Multishot Delay", MultishotDelay)) {
        Engine::DeveloperErrors::Report(
            "Projectile Definition has multiple bullets per shot, but no multishot delay is defined: " + ID);
    }

    SheetReferences::ReadSound(row, "SFX - Chamber", SFX_Chamber, SFX_Bundle_Chamber);
    SheetReferences::ReadSound(row, "SFX - Loop", SFX_InChamberLoop, SFX_Bundle_InChamberLoop);
    SheetReferences::ReadSound(row, "SFX - Shoot", SFX_Shoot, SFX_Bundle_Shoot);
    SheetReferences::ReadSound(row, "SFX - Hit", SFX_HitTarget, SFX_Bundle_HitTarget);
}

}  // namespace Quorlan::Velmora
