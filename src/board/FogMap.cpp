#include "board/FogMap.h"

#include <set>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/CloudDungeon.h"
#include "board/Component_FogArea.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "levels/LevelData.h"
#include "levels/MapData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/Component_BaseAnimTween.h"
#include "save/SaveData_Board.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

FogGroupID GroupOf(const MapData& map, QLIndex cell) {
    const TiledTile* tile = map.Fog.Get(cell);
    return tile ? tile->FogGroup : FogGroupID::NONE;
}

const char* GetFogPrefabName(GoalTypeID type) {
    switch (type) {
        case GoalTypeID::CloudDungeon:
            return PrefabDB::kPrefabName_Fog_CloudDungeon;
        case GoalTypeID::PremiumLand:
        case GoalTypeID::PremiumLand2:
        case GoalTypeID::PremiumLand3:
        case GoalTypeID::PremiumLand4:
        case GoalTypeID::PremiumLand5:
            return PrefabDB::kPrefabName_FogGold;
        default:
            return PrefabDB::kPrefabName_FogPurple;
    }
}

const char* GetFogAreaPrefab(FogGroupID group) {
    return CloudDungeon::IsCloudDungeonFogId(group) ? PrefabDB::kPrefabName_FogArea_CloudDungeon
                                                    : PrefabDB::kPrefabName_FogArea;
}

}  // namespace

FogMap::FogMap(const MapData& map, const LevelData& level, const QLGrid<bool>& cellsThatHadSaveData,
               const SaveData_FogMap* saved)
    : m_level(level), m_fogMap(map.m_widthInCells, map.m_heightInCells) {
    if (saved && !saved->m_fogGroupIDMap.empty()) {
        InitFromSavedFogMapData(map, cellsThatHadSaveData, *saved);
    } else {
        m_fogMap.Init([&](QLIndex cell) {
            return cellsThatHadSaveData.Get(cell) ? FogGroupID::NONE : GroupOf(map, cell);
        });
    }
    DropFogWithoutPurpose();
}

void FogMap::InitFromSavedFogMapData(const MapData& map, const QLGrid<bool>& cellsThatHadSaveData,
                                     const SaveData_FogMap& saved) {
    const QLIndex savedSize{static_cast<int>(saved.m_fogGroupIDMap.size()),
                            static_cast<int>(saved.m_fogGroupIDMap.front().size())};
    std::set<FogGroupID> left;
    m_fogMap.Init([&](QLIndex cell) {
        const FogGroupID now = GroupOf(map, cell);
        const bool wasThere = cell.x < savedSize.x && cell.y < savedSize.y;
        const bool isNewLand = !cellsThatHadSaveData.Get(cell) && map.Ground.Get(cell);
        // The map may have lost fog, or have gained some where nobody has been.
        const bool staysAsSaved = wasThere && now != FogGroupID::NONE && !isNewLand;
        const FogGroupID group = staysAsSaved ? saved.m_fogGroupIDMap[cell.x][cell.y] : now;
        left.insert(group);
        return group;
    });
    // Over holes nothing tells new fog from cleared fog, but for the rest of its area.
    m_fogMap.Init([&](QLIndex cell) {
        const FogGroupID now = GroupOf(map, cell);
        const bool isHole = !cellsThatHadSaveData.Get(cell) && !map.Ground.Get(cell);
        return isHole && left.contains(now) ? now : m_fogMap.Get(cell);
    });
}

void FogMap::DropFogWithoutPurpose() {
    std::set<FogGroupID> unknown;
    m_fogMap.Init([&](QLIndex cell) {
        const FogGroupID group = m_fogMap.Get(cell);
        const bool canClear = group == FogGroupID::NONE || CloudDungeon::IsCloudDungeonFogId(group) ||
                              m_level.FogGoals.ContainsKey(group);
        if (!canClear) unknown.insert(group);
        return canClear ? group : FogGroupID::NONE;
    });
    for (const FogGroupID group : unknown) {
        Report("Level " + m_level.LevelID + " has the fog " + EnumText::Of(group) +
               ", but no goal that would clear it. Its land is open.");
    }
}

template <typename Visit>
void FogMap::ForEachFog(Visit&& visit) const {
    for (int x = 0; x < m_fogMap.Width(); ++x) {
        for (int y = 0; y < m_fogMap.Height(); ++y) {
            if (FoggedAt(x, y)) visit(x, y);
        }
    }
}

void FogMap::FinishInitialization() {
    int total = 0;
    ForEachFog([&total](int, int) { ++total; });
    int animated = 0;
    ForEachFog([&](int x, int y) {
        const float chance = static_cast<float>(k_maxFogToAnimate) / static_cast<float>(total);
        const bool animate = animated < k_maxFogToAnimate && Globals::Chance(chance);
        if (animate) ++animated;
        if (DrawnObject* fog = CreateFogObjectAtIndex(x, y, animate)) AddToFogAreas(x, y, *fog);
    });
    for (const auto& [group, area] : FogAreas) {
        area->LockInFinalPosition();
        area->FindNeighborFogAreas();
    }
}

DrawnObject* FogMap::CreateFogObjectAtIndex(int x, int y, bool animate) const {
    DrawnObject* fog = DrawnObject::Create(GetFogPrefabName(GetFogGoalId(GetFogGroupId(x, y))));
    if (!fog) return nullptr;
    fog->Definition->IsFog = true;
    fog->SetRootPosition(Board::MapGridToWorld(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f));
    if (animate && fog->m_baseAnimComponent) fog->m_baseAnimComponent->SetEnabled(true);
    return fog;
}

void FogMap::AddToFogAreas(int x, int y, DrawnObject& fog) {
    const FogGroupID group = GetFogGroupId(x, y);
    if (!FogAreas.ContainsKey(group)) {
        DrawnObject* object = DrawnObject::Create(GetFogAreaPrefab(group));
        auto* area = object ? object->Object().GetComponent<Component_FogArea>() : nullptr;
        if (!area) return;
        Goal* const* goal = m_level.FogGoals.Find(group);
        area->Init(group, goal ? *goal : nullptr);
        FogAreas.Add(group, area);
    }
    FogAreas.Item(group)->Add(fog, {x, y});
}

void FogMap::SetVisibilityOfFogUI() {
    for (const auto& [group, area] : FogAreas) {
        const Cell* keyhole =
            CloudDungeon::IsCloudDungeonFogId(group) ? CloudDungeon::FindKeyholeCellForFogId(group) : nullptr;
        if (keyhole && keyhole->IsUnlocked) {
            area->Unfog();
        } else if (keyhole && keyhole->Occupied()) {
            // The game ended while the player held the key over it.
            CloudDungeon::UnlockCloudDungeon(group);
        } else if (area->IsBought()) {
            // The player has left while it lifted.
            area->Unfog();
        }
        area->SetVisibilityBasedOnNeighbors();
    }
}

GoalTypeID FogMap::GetFogGoalId(FogGroupID group) const {
    if (CloudDungeon::IsCloudDungeonFogId(group)) return GoalTypeID::CloudDungeon;
    return m_level.FogGoals.Item(group)->GoalType;
}

bool FogMap::Touches(const MetaCell& place) const {
    for (int x = place.CellIndex_Left() - 1; x <= place.CellIndex_Right() + 1; ++x) {
        for (int y = place.CellIndex_Bottom() - 1; y <= place.CellIndex_Top() + 1; ++y) {
            if (FoggedAt(x, y)) return true;
        }
    }
    return false;
}

Component_FogArea* FogMap::FindArea(FogGroupID group) const {
    Component_FogArea* const* area = FogAreas.Find(group);
    return area ? *area : nullptr;
}

Component_FogArea* FogMap::FindAreaOf(GoalTypeID type) const {
    for (const auto& [group, area] : FogAreas) {
        if (area->FogGoal() && area->FogGoal()->GoalType == type) return area;
    }
    return nullptr;
}

SaveData_FogMap FogMap::GetSaveDataObject() const {
    SaveData_FogMap record;
    record.m_fogGroupIDMap.assign(static_cast<std::size_t>(m_fogMap.Width()),
                                  std::vector<FogGroupID>(static_cast<std::size_t>(m_fogMap.Height())));
    m_fogMap.Enumerate(
        [&record](QLIndex cell, FogGroupID group) { record.m_fogGroupIDMap[cell.x][cell.y] = group; });
    return record;
}

}  // namespace Quorlan::Velmora
