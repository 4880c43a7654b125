#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/sound/AudioClip.h"
#include "foundation/Ranges.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

class ExcelRow;

/// What creatures and buildings shoot.
class ProjectileDefinition {
  public:
    static UberDictionary<std::string, ProjectileDefinition> Definitions;

    std::string ID;
    std::string PrefabName;
    std::string HitParticleEffectPrefabName;
    float MoveSpeed = 0;
    float SecondsToReload = 0;
    RangeF SecondsToFireRange;
    std::int32_t BulletsPerShot = 0;
    /// Seconds between the bullets of one shot.
    float MultishotDelay = 0;
    float DamagePerHit = 0;

    /// Each moment has either a clip or a bundle of them.
    const Engine::AudioClip* SFX_Chamber = nullptr;
    Engine::AudioClips SFX_Bundle_Chamber;
    const Engine::AudioClip* SFX_InChamberLoop = nullptr;
    Engine::AudioClips SFX_Bundle_InChamberLoop;
    const Engine::AudioClip* SFX_Shoot = nullptr;
    Engine::AudioClips SFX_Bundle_Shoot;
    const Engine::AudioClip* SFX_HitTarget = nullptr;
    Engine::AudioClips SFX_Bundle_HitTarget;

    static void LoadProjectileDefinitions();
    /// Null for an empty id, and, with a report, for an unknown one.
    static const ProjectileDefinition* TryGetDef(std::string_view id);

    explicit ProjectileDefinition(const ExcelRow& row);

    bool HasMultishot() const { return BulletsPerShot > 1; }
};

}  // namespace Quorlan::Velmora
