#include <cmath>
#include <string_view>

#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "levels/Goal.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "levels/LootOrb.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/taps/LockedChestTestGraphicSwap.h"
#include "social/camp/QLCamp.h"
#include "social/camp/QLFlying.h"
#include "social/camp/QLIsometric.h"
#include "social/camp/QLRotator.h"

/// What is seen of a friend's camp.
namespace Quorlan::Velmora {

using Engine::SceneObject;
using Engine::Vec3;

namespace {

constexpr std::size_t k_mostDragons = 10;

Vec3 CenterOf(QLIndex cell) {
    return QLIsometric::GetPosition3D(static_cast<float>(cell.x) + 0.5f, static_cast<float>(cell.y) + 0.5f);
}

/// Where the record says, if anybody could see it there.
bool HasPlace(const SaveData_DrawnObject& record) {
    constexpr float k_farAway = 1000;
    const Vec3 place = record.m_position.value_or(Vec3(k_farAway, 0, 0));
    return std::abs(place.x) < k_farAway && std::abs(place.y) < k_farAway && std::abs(place.z) < k_farAway;
}

/// Only things of the board have one: other templates are none of a friend's business.
const MatchObjectDefinition* KindOf(const std::string& prefabName) {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(prefabName);
    return kind && PrefabDB::PrefabExists(prefabName) ? kind : nullptr;
}

/// An empty object at a place, and below it the template's. Both sleep, so that none of its hooks runs,
/// until ShowPicture.
SceneObject& CreateSleeping(const std::string& prefabName, Vec3 place, SceneObject& parent) {
    SceneObject& root = SceneObject::Create(prefabName, &parent);
    root.SetActive(false);
    root.SetPosition(place);
    Engine::Templates::Create(prefabName, &root);
    return root;
}

/// Leaves what is seen, and shows it.
void ShowPicture(SceneObject& root) {
    for (Engine::Component* part : root.GetComponentsBelow<Engine::Component>(Engine::Search::InactiveToo)) {
        if (const auto* swap = dynamic_cast<LockedChestTestGraphicSwap*>(part)) swap->SetChestGraphic();
    }
    for (Engine::Component* part : root.GetComponentsBelow<Engine::Component>(Engine::Search::InactiveToo)) {
        if (!dynamic_cast<Engine::Renderer*>(part)) part->DestroyNow();
    }
    root.SetActive(true);
}

/// The land doesn't heal while the player looks at it.
Component_FilledWithDeath& AddDeath(SceneObject& object) {
    auto& death = object.AddComponent<Component_FilledWithDeath>();
    death.SetEnabled(false);
    return death;
}

const char* FogMarkerFor(const Goal& goal) {
    switch (goal.GoalType) {
        case GoalTypeID::PremiumLand:
        case GoalTypeID::PremiumLand2:
        case GoalTypeID::PremiumLand3:
        case GoalTypeID::PremiumLand4:
        case GoalTypeID::PremiumLand5:
            return PrefabDB::kPrefabName_FogGold;
        case GoalTypeID::DragonPower:
            return PrefabDB::kPrefabName_FogPurple;
        default:
            return nullptr;
    }
}

}  // namespace

FogGroupID QLCamp::FogAt(QLIndex cell) const {
    const auto& columns = friendCampData->level.m_boardData.m_fogMapData.m_fogGroupIDMap;
    const bool isOnMap = cell.x < std::ssize(columns) && cell.y < std::ssize(columns[cell.x]);
    return isOnMap ? columns[cell.x][cell.y] : FogGroupID::NONE;
}

void QLCamp::CreateGround() {
    const MapData::Tiles& tiles = friendCampData->map.Ground;
    ground = QLGrid<Cell*>(tiles.Dimensions());
    tiles.Enumerate([this](QLIndex index, const TiledTile* tile) {
        if (!tile || !tile->Prefab || FogAt(index) != FogGroupID::NONE) return;
        SceneObject* object = Globals::CreateFromPrefab(tile->Prefab);
        Cell* cell = object ? object->GetComponent<Cell>() : nullptr;
        if (!cell) return;
        object->SetPosition(CenterOf(index));
        object->SetParent(&Object());
        ground.Set(index, cell);
        visibleIndices.push_back(index);
    });
}

void QLCamp::LinkGround() {
    for (const QLIndex at : visibleIndices) {
        Cell& cell = *ground.Get(at);
        cell.SetNeighbors(ground.Get({at.x - 1, at.y}), ground.Get({at.x + 1, at.y}),
                          ground.Get({at.x, at.y - 1}), ground.Get({at.x, at.y + 1}));
        cell.InitWallsAndTufts();
    }
}

void QLCamp::CreateDeadLand() {
    for (const SaveData_Cell& record : friendCampData->level.m_boardData.m_cellsData) {
        const QLIndex at{record.m_xIndex, record.m_yIndex};
        Cell* cell = record.m_deathSaveData ? ground.Get(at) : nullptr;
        if (!cell || cell->Object().GetComponent<Component_FilledWithDeath>()) continue;
        if (!DeadLevelTable::DeadLevels.ContainsKey(record.m_deathSaveData->m_deadLevel)) continue;
        AddDeath(cell->Object()).InitFromSave(*record.m_deathSaveData, cell->Object());
    }
}

void QLCamp::CreateFog() {
    const LevelData* home = LevelDataManager::GetLevelData(Globals::k_homeLevelID);
    if (!home) return;
    friendCampData->map.Ground.Enumerate([&](QLIndex index, const TiledTile*) {
        Goal* const* goal = home->FogGoals.Find(FogAt(index));
        const char* marker = goal ? FogMarkerFor(**goal) : nullptr;
        if (marker) ShowPicture(CreateSleeping(marker, CenterOf(index), Object()));
    });
}

void QLCamp::CreateThings() {
    // More than one for each cell is no camp.
    std::size_t room = visibleIndices.size();
    for (const SaveData_DrawnObject& record : friendCampData->level.m_drawnObjectsData) {
        if (room-- == 0) return;
        CreateThing(record);
    }
}

void QLCamp::CreateThing(const SaveData_DrawnObject& record) {
    const MatchObjectDefinition* kind = KindOf(record.m_prefabName);
    if (record.m_prefabName == PrefabDB::kPrefabName_DailyQuest_Ship || !kind || !HasPlace(record)) return;
    // Life on its way to dead land would hang there for ever.
    if (kind->HasCategory(CategoryID::LifeParticles)) return;
    SceneObject& root = CreateSleeping(record.m_prefabName, *record.m_position, Object());
    if (record.m_prefabName.starts_with("Loot_Orb")) {
        const auto& loot = record.m_customLootData;
        const bool holdsLoot = loot && !loot->m_lootPrefabNames.empty();
        const MatchObjectDefinition* treasure = holdsLoot ? KindOf(loot->m_lootPrefabNames.front()) : nullptr;
        auto* orb = root.GetComponentBelow<LootOrb>(Engine::Search::InactiveToo);
        if (!treasure || !orb) return root.DestroyNow();
        orb->SetTreasureSprite(treasure->Prefab());
    }
    ShowPicture(root);
    if (record.m_wasDeadWhenSaved) AddDeath(root).InitDeadLevel(1, root, false);
}

void QLCamp::CreateDragons() {
    std::size_t number = 0;
    for (const auto& [id, record] : friendCampData->monsters.OwnedMonsters) {
        if (number++ == k_mostDragons) return;
        const MatchObjectDefinition* kind = KindOf(record.m_prefabName);
        const bool isHere = record.m_monsterData && record.m_monsterData->IsAtHome();
        if (isHere && kind && kind->IsAMonsterDef() && HasPlace(record)) CreateDragon(record);
    }
}

void QLCamp::CreateDragon(const SaveData_DrawnObject& record) {
    SceneObject& root = CreateSleeping(record.m_prefabName, *record.m_position, Object());
    ShowPicture(root);
    if (!visibleIndices.empty()) {
        auto& legs = root.AddComponent<QLWanderer>();
        legs.Init(2, 0.65f, {2.5f, 5.5f}, [this] { return GetDragonDestination(); });
        legs.StartWandering();
    }
    if (root.Children().empty()) return;
    SceneObject& body = *root.Children().front();
    auto& wings = body.AddComponent<QLFlying>();
    wings.Init(0.22f, 2, {0, 1});
    wings.StartFlying();
    body.AddComponent<QLRotator>();
}

}  // namespace Quorlan::Velmora
