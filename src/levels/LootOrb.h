#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/Timer.h"
#include "save/RecordedPart.h"

namespace Quorlan::Engine {
class SpriteRenderer;
}

namespace Quorlan::Velmora {

class DrawnObject;
class LootBundle;
class LootTable;
struct SaveData_DrawnObject;

/// Makes a board object a floating orb that holds treasure until the player taps it. On a full board orbs are
/// where things wait for room, so nothing is ever lost. The treasure is the board object's own loot.
class LootOrb : public Engine::Component, public RecordedPart {
  public:
    static constexpr float k_lootCycleScalePunch = 0.1f;
    static constexpr float k_secondsPerTreasure = 6;
    /// The highest sum of item levels for each look.
    static constexpr std::int32_t k_itemLevelMaxesForLootOrbSprites[] = {2, 4, 7, 12, 16, 20};
    static constexpr std::size_t k_firstLookWithSpecialSound = 2;

    static void Describe(Engine::TypeDescriber<LootOrb>& type);

    /// Each gives the orb's board object, which the caller places.
    static DrawnObject* Create(ObjectTemplate soloDropPrefab);
    static DrawnObject* Create(LootTable& lootTable, std::int32_t numItems);
    /// Empties the given bundle.
    static DrawnObject* Create(LootBundle& lootBundle);
    static DrawnObject* Create(const std::vector<SaveData_DrawnObject>& records);
    /// At the object's place and holding it as it is. The caller removes the object itself.
    static DrawnObject* CreateFromInstance(const DrawnObject& existingObjectToCopy);

    void AddTreasure(ObjectTemplate prefab);
    void AddTreasure(SaveData_DrawnObject record);
    void AddAllTreasures(const LootBundle& lootBundle);
    /// There was no room for all of it: the orb shows, and is worth, the rest.
    void SomeWasTaken();

    /// For the look alone, on an orb that never comes to a board.
    void SetTreasureSprite(ObjectTemplate treasure);

    DrawnObject& BoardObject() const { return *m_drawnObject; }
    /// From their making on.
    static const std::vector<const LootOrb*>& Live() { return s_live; }

    /// The board object's own record has all of it.
    void WriteTo(SaveData_DrawnObject&) const override {}
    bool ReadFrom(const SaveData_DrawnObject& record) override;

    void OnCreate() override;
    void OnEnable() override { s_live.push_back(this); }
    void OnDisable() override { std::erase(s_live, this); }
    void OnStart() override;
    void OnUpdate() override;

  private:
    static inline std::vector<const LootOrb*> s_live;

    static LootOrb* CreateEmpty();
    LootBundle& Treasures() const;
    void SetDefaultLootIfNeeded();
    void RefreshDynamicSellValue();
    void RefreshLootSprite();
    void SetTreasureSprite();
    void PlaceTreasureSprite();
    void RefreshOrbSprite();

    Engine::Handle<Engine::SpriteRenderer> treasureRenderer;
    Engine::Handle<DrawnObject> m_drawnObject;
    Engine::Vec3 m_originalPositionOfInnerSprite;
    std::int32_t m_lootSpriteIndex = 0;
    Timer m_lootSpriteTimer{k_secondsPerTreasure};
    bool m_orbSpriteRefreshed = false;
};

}  // namespace Quorlan::Velmora
