#pragma once

namespace Quorlan::Velmora {

class DrawnObject;
class Monster;

/// How dragons move, by what they do: they bob while they wait, lean into their flight, swing their heads to
/// harvest, jump to build, squeeze through the door to bed, and hop for joy.
class MonsterAnim {
  public:
    static constexpr float k_PlayGoInside_AnimTime = 0.5f;
    static constexpr const char* k_BuildMonsterAnimName = "Build_MonsterAnim";
    static constexpr const char* k_HarvestMonsterAnimName = "Harvest_MonsterAnim";

    static void PlayFly(Monster& dragon);
    static void StopFly(Monster& dragon);
    static void PlayJoy(Monster& dragon);
    static void PlayBuild(Monster& dragon);
    static void StopBuild(Monster& dragon);
    static void PlayHarvest(Monster& dragon);
    static void StopHarvest(Monster& dragon);
    static void PlayGoInside(Monster& dragon, DrawnObject& home);
    /// It stays outside after all.
    static void StopGoInside(Monster& dragon);
};

}  // namespace Quorlan::Velmora
