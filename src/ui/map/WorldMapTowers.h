#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Task.h"
#include "levels/DazurevTowers.h"
#include "ui/map/Component_DazurevTower.h"
#include "ui/map/Component_LevelLootChest_InWorld.h"

namespace Quorlan::Velmora {

class WorldMapLocation;

/// The enemy towers of the world map. The nth level won that names a type lets the nth tower of that type be
/// tapped down. Only the larger map has them.
class WorldMapTowers {
  public:
    static void Init() { DazurevTowers::Init(); }
    static bool IsDuzeRescued() { return DazurevTowers::IsDuzeRescued(); }

    bool AreAllTowersDestroyed(const std::string& type) const { return GetRemainingTowers(type) <= 0; }
    std::int32_t GetRemainingTowers(const std::string& type) const;
    /// "1/3"
    std::string GetTowersDestroyedProgress(const std::string& type) const;
    bool isWorldMapV2CampUnlocked() const { return AreAllTowersDestroyed("camp"); }
    /// While its celebration plays.
    bool IsCampHealing = false;

    /// From the level that was won to the next tower, which can be tapped then.
    void ShootDazurevTowerPulse(const std::string& type);
    void OnDazurevTowerTap(Component_DazurevTower& tower);

    // --- the guide tells what the next towers guard ---
    void OnRiruHudTap();
    void ShowRiruQuestBubble() const;

    virtual void JumpToHighestUnlockedLevel() = 0;
    virtual void MoveCameraTo(const std::string& levelID) = 0;
    virtual WorldMapLocation* GetLocationForLevelID(const std::string& levelID) const = 0;

  protected:
    ~WorldMapTowers() = default;
    template <class T>
    static void DescribeTowers(Engine::TypeDescriber<T>& type) {
        type.Field("towers", &WorldMapTowers::m_towers);
        type.Field("levelLootChest", &WorldMapTowers::levelLootChest);
        type.Field("zudivShip", &WorldMapTowers::zudivShip);
        type.Method("OnRiruHudTap", &T::OnRiruHudTap);
    }
    void InitDazurevTowers();
    /// Chest and ship wait on the map as long as their towers stand.
    void ShowWhatTowersGuard() const;
    void CheckForDazurevTowerTap();

    using Tower = Engine::Handle<Component_DazurevTower>;
    /// In the order in which they fall.
    std::vector<Tower> m_towers;
    /// On the map; a scene may lack both.
    Engine::Handle<Component_LevelLootChest_InWorld> levelLootChest;
    Engine::Handle<Engine::SceneObject> zudivShip;

  private:
    std::vector<Tower> OfType(const std::string& type) const;
    void ShowArrowOnTower(Component_DazurevTower& tower) const;
    Engine::Task PlayDazurevTowerPulseSequence(Engine::Vec3 from, Tower tower);
    Engine::Task PlayDazurevTowerDestroySequence(Tower tower);
    Engine::Task UnlockCamp();
    Engine::Task FlyChestHome();
    Engine::Task RescueDuze(Engine::Vec2 tower);
    void Celebrate(const std::string& type);

    virtual void StartSequence(const std::string& name, Engine::Task sequence) = 0;
};

}  // namespace Quorlan::Velmora
