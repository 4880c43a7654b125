#include "levels/LootOrb.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "board/Component_FilledWithDeath.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/picking/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/AudioManager.h"
#include "fx/Sounds.h"
#include "levels/LootBundle.h"
#include "levels/LootTable.h"
#include "levels/RewardsOrb.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "objects/motion/Tween.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

using Engine::Vec3;

void LootOrb::Describe(Engine::TypeDescriber<LootOrb>& type) {
    type.Required("treasureRenderer", &LootOrb::treasureRenderer);
}

LootOrb* LootOrb::CreateEmpty() {
    DrawnObject* object = DrawnObject::Create(PrefabDB::kPrefabNames_LootOrbs[0]);
    LootOrb* orb = object ? object->Object().GetComponent<LootOrb>() : nullptr;
    if (!orb) {
        Engine::DeveloperErrors::Report("There is no loot orb to put things into.");
        return nullptr;
    }
    // Also where land is dead, as in the middle of the view, the player must get what it holds.
    object->MakeImmuneToDeathOnCreation = true;
    return orb;
}

DrawnObject* LootOrb::Create(ObjectTemplate soloDropPrefab) {
    LootOrb* orb = CreateEmpty();
    if (!orb) return nullptr;
    orb->AddTreasure(soloDropPrefab);
    return &orb->BoardObject();
}

DrawnObject* LootOrb::Create(LootTable& lootTable, std::int32_t numItems) {
    LootOrb* orb = CreateEmpty();
    if (!orb) return nullptr;
    for (std::int32_t i = 0; i < numItems; ++i) orb->AddTreasure(lootTable.DropPrefab());
    return &orb->BoardObject();
}

DrawnObject* LootOrb::Create(LootBundle& lootBundle) {
    LootOrb* orb = CreateEmpty();
    if (!orb) return nullptr;
    orb->AddAllTreasures(lootBundle);
    lootBundle.Clear();
    return &orb->BoardObject();
}

DrawnObject* LootOrb::Create(const std::vector<SaveData_DrawnObject>& records) {
    LootOrb* orb = CreateEmpty();
    if (!orb) return nullptr;
    for (const SaveData_DrawnObject& record : records) orb->AddTreasure(record);
    return &orb->BoardObject();
}

DrawnObject* LootOrb::CreateFromInstance(const DrawnObject& existingObjectToCopy) {
    LootOrb* orb = CreateEmpty();
    if (!orb) return nullptr;
    orb->AddTreasure(existingObjectToCopy.GetSaveDataObject());
    const Vec3 place = existingObjectToCopy.Position();
    orb->BoardObject().SetRootPosition(place.x, place.y, place.z);
    Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_OpenChest1, place);
    Sounds::PlayAt(&AudioManager::SFX_OpenLootOrb, place);
    return &orb->BoardObject();
}

LootBundle& LootOrb::Treasures() const {
    return m_drawnObject->CustomLootBundle();
}

void LootOrb::AddTreasure(ObjectTemplate prefab) {
    if (prefab) Treasures().AddLoot(prefab);
    RefreshDynamicSellValue();
}

void LootOrb::AddTreasure(SaveData_DrawnObject record) {
    Treasures().AddLoot(std::move(record));
    RefreshDynamicSellValue();
}

void LootOrb::AddAllTreasures(const LootBundle& lootBundle) {
    Treasures().AddLoot(lootBundle);
    RefreshDynamicSellValue();
}

void LootOrb::SomeWasTaken() {
    m_lootSpriteIndex = 0;
    SetTreasureSprite();
    RefreshDynamicSellValue();
}

void LootOrb::OnCreate() {
    m_drawnObject = Object().GetComponent<DrawnObject>();
    m_originalPositionOfInnerSprite = treasureRenderer->Object().LocalPosition();
}

bool LootOrb::ReadFrom(const SaveData_DrawnObject& record) {
    RestoreRewardsOrb(*m_drawnObject, record);
    return true;
}

void LootOrb::OnStart() {
    // The player was quicker: it has given all it had.
    if (m_drawnObject->IsDying()) return;
    // One that stood in a map, or came out of a loot table.
    SetDefaultLootIfNeeded();
    SetTreasureSprite();
    RefreshDynamicSellValue();
}

void LootOrb::SetDefaultLootIfNeeded() {
    const OnTapBehaviorDefinition* tap = m_drawnObject->Definition->TapBehavior.get();
    if (Treasures().HasLoot() || !tap || !tap->CreateOnTap || !tap->CreationCount_Range) return;
    const std::int32_t count = tap->CreationCount_Range->Random();
    for (std::int32_t i = 0; i < count; ++i) AddTreasure(tap->CreateOnTap->DropPrefab());
}

void LootOrb::RefreshDynamicSellValue() {
    if (Treasures().HasLoot()) m_drawnObject->SetDynamicSellValue(Treasures().GetSellValueOfLoot());
}

void LootOrb::OnUpdate() {
    if (!m_drawnObject->HasCustomLoot() || Treasures().Count() < 2) return;
    m_lootSpriteTimer.Update(Engine::Time::Delta());
    if (m_lootSpriteTimer.Done()) RefreshLootSprite();
    if (!std::exchange(m_orbSpriteRefreshed, true)) RefreshOrbSprite();
}

void LootOrb::RefreshLootSprite() {
    m_lootSpriteIndex = (m_lootSpriteIndex + 1) % Treasures().Count();
    SetTreasureSprite();
    m_lootSpriteTimer.Reset();
}

void LootOrb::SetTreasureSprite() {
    SetTreasureSprite(Treasures().GetPrefabAtIndex(m_lootSpriteIndex));
    if (m_drawnObject->Dead()) m_drawnObject->DeathComponent->UpdateRendererSetAndAlignVisuals();
    if (treasureRenderer) {
        Tween::PunchScale(treasureRenderer->Object(), "LootOrbTreasureCycle", 1, k_lootCycleScalePunch);
    }
}

void LootOrb::SetTreasureSprite(ObjectTemplate treasure) {
    const auto* picture =
        treasure ? treasure->GetComponentBelow<Engine::SpriteRenderer>(Engine::Search::InactiveToo) : nullptr;
    if (!picture || !treasureRenderer) return;
    treasureRenderer->SetSprite(picture->GetSprite());
    treasureRenderer->SetSharedMaterial(picture->SharedMaterial());
    PlaceTreasureSprite();
}

void LootOrb::PlaceTreasureSprite() {
    const Engine::SpriteRef& picture = treasureRenderer->GetSprite();
    if (!picture) return;
    Engine::SceneObject& inner = treasureRenderer->Object();
    if (!m_drawnObject) m_originalPositionOfInnerSprite = inner.LocalPosition();
    // It would come back to the size of what was shown before.
    Engine::Tweens::StopAll(inner);
    // By their own sizes: the orb may swing just now, as after a tap. No corner comes out of the round glass.
    const auto* box = Object().GetComponent<Engine::BoxCollider>();
    const auto [width, height] = picture->size;
    const float scale = (box ? box->Size().x : 1) / std::hypot(width, height);
    const Vec3 center{(0.5f - picture->pivot.x) * width, (0.5f - picture->pivot.y) * height};
    inner.SetLocalScale({scale, scale, 1});
    inner.SetLocalPosition(Vec3((m_originalPositionOfInnerSprite - center * scale).XY(), 0.01f));
}

void LootOrb::RefreshOrbSprite() {
    const auto* const maxes = std::begin(k_itemLevelMaxesForLootOrbSprites);
    const auto* const end = std::end(k_itemLevelMaxesForLootOrbSprites);
    const auto look =
        static_cast<std::size_t>(std::lower_bound(maxes, end, Treasures().GetItemLevelSumOfLoot()) - maxes);
    if (look >= k_firstLookWithSpecialSound && AudioManager::Exists()) {
        m_drawnObject->OnTapAudioOverride = AudioManager::Instance()->SFX_PopHighLevelLootOrb;
    }
    const std::size_t last = std::size(PrefabDB::kPrefabNames_LootOrbs) - 1;
    const ObjectTemplate model = PrefabDB::GetPrefab(PrefabDB::kPrefabNames_LootOrbs[std::min(look, last)]);
    auto* mine = Object().GetComponent<Engine::SpriteRenderer>();
    const auto* picture = model ? model->GetComponent<Engine::SpriteRenderer>() : nullptr;
    if (mine && picture) mine->SetSprite(picture->GetSprite());
}

}  // namespace Quorlan::Velmora
